import type { StatusReply } from '@/api/replies'
import { type AgreementHouse, type AgreementHouses, postBankHouseApi, postBankHouseListApi } from '@/api/withholding_api'
import { answered, listOf, Refusal, succeeded } from '@/config/verdict'
import { estateFields } from '@/utils/requests/resident-fields'

/** A card pays for payers, not for houses. The server writes their ids as numbers and as text; "" where it names none. */
export const payerOf = (house: AgreementHouse) => String(house.bbpar_pay_cust_id ?? '')

/** The first house of each payer, without the payers of `taken`. */
function byPayer(houses: AgreementHouse[], taken: AgreementHouse[] = []) {
  const seen = new Set(taken.map(payerOf))
  return houses.filter(house => !seen.has(payerOf(house)) && seen.add(payerOf(house)))
}

/** Who has no card, or none of whose houses it pays for, may get a refusal, and goes on all the same. "fs": the server itself has failed. */
export function unlessFailed<Reply extends StatusReply>(reply: Reply | undefined) {
  const given = answered(reply)
  if (succeeded<StatusReply>(given, { status: 'fs' })) throw new Refusal(given.msg)
  return given
}

const joined = (houseMap: AgreementHouses['houseMap'] = {}) => Object.values(houseMap).flatMap(list => list ?? [])

export const askCoveredHouses = async (agreement_id?: string) =>
  byPayer(joined(unlessFailed(await postBankHouseListApi({ ...estateFields(), agreement_id })).houseMap))

/** Every payer once: covered by this card, by another one, or by none. */
export async function askHouseChoice(agreement_id?: string) {
  const [covered, all] = await Promise.all([askCoveredHouses(agreement_id), postBankHouseApi({ ...estateFields(), agreement_id })])
  const elsewhere = byPayer(all?.houseListAgreementOthers ?? [], covered)
  return { covered, elsewhere, free: byPayer(listOf(all, ({ houseMap }) => houseMap && joined(houseMap)), [...covered, ...elsewhere]) }
}
