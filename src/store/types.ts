/** An estate, as the signed-in person stands to it. */
export interface Project {
  /** 0 where none is chosen. */
  service_id?: string | number
  service_name?: string
  /** 1 owner, 2 tenant, 3 family, 4 visitor. */
  rel_type?: string | number
  /** The person's phone. */
  contact?: string
  cust_id?: string | number
  cust_name?: string
  nick_name?: string
  sex_name?: string
  is_visitor?: string | number
  /** "1" for the default estate. */
  def_service?: string | number
  org_id?: string | number
  area_id?: string | number
  area_name?: string
  [field: string]: unknown
}

export interface UserInfo {
  cust_id?: string | number
  phone?: string
  nickname?: string
  avatarUrl?: string
  sex_name?: string
  email?: string
  cust_name?: string
  areaCode?: string
  newCust?: string | number
  is_visitor?: string | number
  service_id?: string | number
  projectList?: Project[]
  project?: Project
  /** A staff member's sign-in adds the whole staff record. */
  [field: string]: unknown
}

/** A node of the privilege menu that the server keeps for each estate. */
export interface MenuItem {
  privilegeId: string | number
  /** "0" for a tab. */
  parentPrivilegeId?: string | number
  position?: number
  privilegeName: string
  privilegeCode: string
  privilegePicUrl?: string
  privilegeHighPicUrl?: string
  /** A route of the app, a web link, or the JSON of a mini program. */
  privilegePath?: string
  /** What an icon of the home tab has as its path: "1" a route, "2" a web link, "3" a mini program. */
  pathTypeCode?: string | number
  /** The partner behind its web link; 0 for none. */
  thirdPathTypeCode?: string | number
  /** "1" a group, "2" an entry. */
  privilegeType?: string
  serviceId?: string | number
  isNeedLogin?: boolean
  /** Who may open it: see `utils/links/menu-entry`. */
  allowedAccessTypeId?: string | number
  /** A second line of text. */
  privilegeDescribe?: string
  /** A text at the right of its cell. */
  value?: string
  children?: MenuItem[]
}

/** An entry of the menu of a member of staff. */
export type StaffMenuItem = Record<'code' | 'text' | 'iconPath' | 'selectedIconPath' | 'path', string>

export interface TabItem {
  code: string
  text: string
  iconPath: string
  selectedIconPath: string
  pagePath: string
  dotNum: number
}
