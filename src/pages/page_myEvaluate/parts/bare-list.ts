import { listOf } from '@/config/verdict'

/** The rows of a reply that is the list itself. A record in its place may turn the request down. */
export const bareList = <Row>(reply: Row[] | undefined) => listOf(reply, rows => (Array.isArray(rows) ? rows : undefined))
