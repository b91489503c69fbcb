import { type AgreementHouse, type AgreementHouses, postBankHouseApi, postBankHouseListApi } from '@/api/withholding_api'
import { listOf } from '@/config/verdict'
import { estateFields } from '@/utils/requests/resident-fields'

/** A card pays for payers, not for houses. The server writes their ids as numbers and as text; "" where it names none. */
export const payerOf = (house: AgreementHouse) => String(house.bbpar_pay_cust_id ?? '')

/** The first house of each payer, without the payers of `taken`. */
function byPayer(houses: AgreementHouse[], taken: AgreementHouse[] = []) {
  const seen = new Set(taken.map(payerOf))
  return houses.filter(house => !seen.has(payerOf(house)) && seen.add(payerOf(house)))
}

const housesOf = (reply?: AgreementHouses) => listOf(reply, ({ houseMap }) => houseMap && Object.values(houseMap).flatMap(list => list ?? []))

export const askCoveredHouses = async (agreement_id?: string) =>
  byPayer(housesOf(await postBankHouseListApi({ ...estateFields(), agreement_id })))

/** Every payer once: covered by this card, by another one, or by none. */
export async function askHouseChoice(agreement_id?: string) {
  const [covered, all] = await Promise.all([askCoveredHouses(agreement_id), postBankHouseApi({ ...estateFields(), agreement_id })])
  const elsewhere = byPayer(all?.houseListAgreementOthers ?? [], covered)
  return { covered, elsewhere, free: byPayer(housesOf(all), [...covered, ...elsewhere]) }
}
