/** A value that the operator keeps in its configuration; pickers and filters are made of them. */
export interface ConfigValue {
  table_name: string
  column_name: string
  code_val: string
  code_name: string
  code_type?: string
  code_val1?: string
  code_val2?: string
  code_notes?: string
}

export const configValues: ConfigValue[] = []

/** `configTable('work_staff', 'position', { 1: '管家', 2: '电工' })` */
export function configTable(table_name: string, column_name: string, names: Record<string, string>) {
  for (const [code_val, code_name] of Object.entries(names)) configValues.push({ table_name, column_name, code_val, code_name })
}
