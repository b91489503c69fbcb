import { relations } from '@/utils/estate/relations'

export const VISITOR = String(relations.visitor)

/** As whom a house can be applied for; `type` is the relation's code. */
export const identities = [
  { type: String(relations.tenant), name: '租户', hint: '我租住在这套房屋', head: 'static/images/house/head_tenant.svg', tint: '#e6efff' },
  { type: String(relations.family), name: '家属', hint: '我是业主的家人', head: 'static/images/house/head_family.svg', tint: '#fff0e0' },
  { type: VISITOR, name: '游客', hint: '暂无房产，先逛逛小区', head: 'static/images/house/head_visitor.svg', tint: '#e2f7ec' },
]
