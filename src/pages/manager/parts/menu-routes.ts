/** The staff pages, each with the privilege codes that open it. An entry with any other code brings its own address. */
const codesByRoute = {
  '/page_appeal/appeal_list': ['800103'],
  '/page_complaint/complaint_all_list': ['800115', '800907'],
  '/page_complaint/complaint_audit': ['800113', '800908'],
  '/page_complaint/complaint_list': ['800102', '800909', '800916'],
  '/page_decoration/decorate_patrol': ['800913'],
  '/page_handbook/handbook_list': ['800903'],
  '/page_knowledge/knowledge_list': ['800555'],
  '/page_notice/notice_list': ['800108'],
  '/page_quality_inspection/addRectification': ['800105', '800914'],
  '/page_quality_inspection/quality_rectify': ['800107'],
  '/page_release/release_list': ['800104', '800128'],
  '/page_repair/repair_add': ['800116', '800905', '800915'],
  '/page_repair/repair_list': ['800114', '800904', '800917'],
  '/page_service_note/service_note': ['800112'],
  '/page_sporadicCollection/sporadicCollection': ['800918'],
  '/page_visitor/visitor_list': ['800106', '800129'],
  '/page_workplan/plan_all_list': ['800118', '800911'],
  '/page_workplan/plan_list': ['800117', '800910'],
}

/**
 * Turns the table round, from codes by route to route by code: the three codes of
 * '/page_repair/repair_list' become three entries, so '800904' finds that route. The keys are
 * strings, so a numeric code must be converted before the lookup. Keep each code under one route:
 * a Map keeps the last entry for a repeated key.
 */
export const staffMenuCodeTable = new Map(Object.entries(codesByRoute).flatMap(([route, codes]) => codes.map(code => [code, route])))
