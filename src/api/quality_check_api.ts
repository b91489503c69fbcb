/*
 * Describes rectification orders and the calls that take them from creation to the final check.
 * Options and handlers fill the form for a new order, counts and lists lead to one order's detail,
 * and the step calls move that order on. The step calls share QualityStep: sending and changing
 * add the next handler, confirming and checking add a judgement. Calls under `optimization` carry
 * their payload in `result`, the others in `data`, so code that reads one kind finds nothing in
 * the other.
 */
import { getSuffix, json, type Sent } from './calls'
import type { DataReply, ResultReply, Texts, Values } from './replies'

/** A rectification order in a list. `handleUserId` is one person, or several joined by ",". */
export type QualityWork =
  & Values<'workId' | 'eventId' | 'workType' | 'handleUserId'>
  & Texts<'status' | 'statusName' | 'isTimeOut' | 'createTime' | 'sourceName' | 'workTypeName' | 'description' | 'addr' | 'timeLimit'>

/** `picture` is the JSON text of a list of addresses. */
export type QualityWorkInfo =
  & Omit<QualityWork, 'isTimeOut'>
  & Texts<'isTimeout' | 'createUserName' | 'positionName' | 'degreeName' | 'picture'>

/**
 * Every field may be missing, the next handler's included, so a page must cope with a step that
 * names nobody.
 */
export type QualityWorkStep = Texts<
  'currentNode' | 'handleTime' | 'handleUserName' | 'handleUserPositionName' | 'nextHandleUserName' | 'nextHandleUserPositionName'
  | 'description' | 'picture'
>

export interface QualityWorkDetail {
  /**
   * The time-out flag is spelt `isTimeout` here but `isTimeOut` in a list row, so code that serves
   * both must read each by its own name.
   */
  workInfo?: QualityWorkInfo
  /** The newest step first. */
  workSteps?: QualityWorkStep[]
  subWorkList?: (Values<'workId'> & Texts<'type' | 'status' | 'statusName'>)[]
}

/**
 * Unlike the counts typed as Values, `count` is a required number and can be added up without
 * conversion.
 */
export type QualityWorkCount = Texts<'workCountMark'> & { count: number }

interface Option {
  name: string
  code: string
}

/**
 * A first level of `workType` has a name and its second levels under `value`, but no code of its
 * own; only the second levels have one.
 */
export interface QualityOptions {
  /** Types in two levels. */
  workType?: { name: string, value: Option[] }[]
  /** Only of the kind "CREATE". */
  degree?: Option[]
  /** Only of the kind "COMMON". */
  responsibleParty?: Option[]
}

export interface QualityHandlers {
  roleInfo?: Texts<'roleName' | 'roleCode'>[]
  staffInfo?: (Values<'id' | 'workNum' | 'workAge'> & Texts<'name' | 'head_portrait' | 'skillsLabel'>)[]
}

type Handler = Sent<'nextHandleUserId' | 'nextHandleUserName'>
/** Without photos there is no `picture`. */
type Pictures = { picture?: (string | undefined)[] }

/**
 * `picture` goes out as a list, while QualityWorkInfo holds it as JSON text: a received
 * '["a","b"]' must be parsed before it can be sent again.
 */
type NewQualityWork =
  & Handler
  & Pictures
  & Sent<
    'workTypeName' | 'workType' | 'degree' | 'serviceId' | 'addr' | 'description' | 'timeLimit' | 'source' | 'createUserId'
    | 'createUserName' | 'createUserClient'
  >

/** What every step of an order says. */
export type QualityStep = Sent<'workId' | 'serviceId' | 'requestClient' | 'description'> & Pictures

/**
 * The path ends in "/" because the kind follows it: "CREATE" asks for `getOptions/CREATE`, whose
 * reply can have `degree`, and "COMMON" for the one with `responsibleParty`.
 */
export const getQualityOptionsApi = getSuffix<DataReply<QualityOptions>>('/web-cust/mobile/qualityCheck/getOptions/')
/**
 * There are two messages in this reply, its own `message` and the one inside `data`.
 */
export const postQualityCreateWorkApi = json<DataReply<Texts<'message'>>, NewQualityWork>('/web-cust/mobile/qualityCheck/createWork')
/**
 * Any of the three groups may be missing, so fall back to an empty list before looking for a mark.
 */
export const postQualityWorkCountApi =
  json<DataReply<Partial<Record<'handle' | 'create' | 'all', QualityWorkCount[]>>>>('/web-cust/mobile/qualityCheck/getWorkCount')
export const postQualityWorksApi = json<DataReply<QualityWork[]>>('/web-cust/mobile/qualityCheck/getWorks')
export const postQualityWorkDetailApi = json<DataReply<QualityWorkDetail>>('/web-cust/mobile/qualityCheck/getAppWorkDetails')
/**
 * No body type is declared here, unlike for the steps below, so the caller has to get the field
 * names right.
 */
export const postQualityAssignWorkApi = json<DataReply>('/web-cust/mobile/qualityCheck/assignWork')
export const postQualitySendWorkApi = json<DataReply, QualityStep & Handler>('/web-cust/mobile/qualityCheck/sendWork')
export const postQualityChangeWorkApi = json<DataReply, QualityStep & Handler>('/web-cust/mobile/qualityCheck/changeWork')
/**
 * Takes no next handler, unlike sending and changing.
 */
export const postQualityHandleWorkApi = json<DataReply, QualityStep>('/web-cust/mobile/qualityCheck/handleWork')
/**
 * Names the person who judges as well as the judgement; the check below sends the judgement alone.
 */
export const postQualityConfirmWorkApi =
  json<DataReply, QualityStep & Sent<'judgeResult' | 'currentUserId' | 'currentUserName'>>('/web-cust/mobile/qualityCheck/confirmWork')
export const postQualityCheckWorkApi = json<DataReply, QualityStep & Sent<'judgeResult'>>('/web-cust/mobile/qualityCheck/checkWork')

export const postQualityDirectProcessingApi =
  json<ResultReply, QualityStep & Sent<'tokenObj'>>('/web-cust/mobile/optimization/qualityCheck/directProcessing')
export const postQualityHandlePersonApi =
  json<ResultReply<QualityHandlers>>('/web-cust/mobile/optimization/qualityCheck/queryQualityCheckHandlePersonByQuestionType')
/** `result` is missing for a type without a default handler. */
export const postQualityDefaultHandlePersonApi =
  json<ResultReply<Values<'systemUserId'> & Texts<'staffName'>>>(
    '/web-cust/mobile/optimization/qualityCheck/queryDefaultQualityCheckHandlePersonByQuestionType')
