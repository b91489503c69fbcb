/** The stores want a whole number that grows with every release: 1.4.2 is 1004002. */
export const buildNumber = (version: string) => version.split('.', 3).reduce((number, part) => number * 1000 + parseInt(part), 0)
