/** Which purchase the customer wants to pay in instalments, and how much of it. */
import type { EntryOf } from '#bank/calls';
import { readDay } from '#base/days';
import { type Decimal, readDecimal } from '#base/money';
import { showMoney } from '#legacy/runtime/fields/amounts';
import { dayLabel } from '#legacy/runtime/fields/dates';
import { fieldWithId } from '#legacy/runtime/fields/field';
import { amountIn, fillAmount, writtenIn } from '#legacy/runtime/steps/amounts';
import { emptyFields } from '#legacy/runtime/steps/send';
import { elementWithId } from '#legacy/toolkit/elements';
import { addTemplates } from '#legacy/toolkit/templates';
import { cardOf, type Purchase, road, showNext, type Told } from './flow';
import renderRows from './purchase-rows.hbs';
import renderPurchases from './purchases.hbs';
import { texts } from './texts';

addTemplates({ 'purchase-rows': renderRows });

type Listed = EntryOf<Told['eppEligibleTransList']>;

/** Those with a card from which the customer chooses. The bank knows each by its place. */
interface Purchases {
  readonly cardName?: string;
  readonly currency: string;
  /** The smallest amount that can be paid in instalments. */
  readonly least?: Decimal;
  /** Nothing where the bank hasn't listed any, not even none. */
  readonly purchases?: readonly Listed[];
}

export const purchasesIn = ({ least, eppEligibleTransList: purchases, ...told }: Told): Purchases => ({
  ...cardOf(told),
  least: readDecimal(least),
  purchases,
});

const types = [
  { eppType: 'partner', title: texts.partner, note: texts.partnerNote },
  { eppType: 'purchase', title: texts.purchase, note: texts.purchaseNote },
] as const;

const offered = road.keep((): { purchases: readonly Listed[] } => ({ purchases: [] }));

const isSamePurchase = (one: Purchase, other: Purchase) =>
  one.transDesc === other.transDesc &&
  readDay(one.transDate) === readDay(other.transDate) &&
  readDecimal(one.transAmount) === readDecimal(other.transAmount);

const typeOf = ({ eppType }: Listed) => (eppType === 'partner' ? eppType : 'purchase');

/** Where the list has it; below 0 where it doesn't. */
export const placeOf = (purchase: Purchase, { purchases = [] }: Purchases): number =>
  purchases.findIndex((one) => isSamePurchase(one, purchase));

export function showPurchases({ cardName, currency, least, purchases: listed }: Purchases): void {
  const purchases = listed ?? [];
  offered().purchases = purchases;
  const rows = purchases.map((purchase, place) => ({
    ...purchase,
    place,
    day: dayLabel(purchase.transDate),
    amount: showMoney(purchase.transAmount, currency),
  }));
  const groups = types
    .map(({ eppType, ...type }) => ({ ...type, purchases: rows.filter((row) => typeOf(row) === eppType) }))
    .filter((group) => group.purchases.length > 0);
  const amount = {
    id: 'eppBilledAmount',
    label: texts.amount,
    isAmount: true,
    sign: currency,
    input: { 'data-min': least },
  };
  // A single group needs no heading.
  const shown = groups.length > 1 ? groups : [{ purchases: rows }];
  const isEmpty = purchases.length === 0;
  showNext(renderPurchases({ cardName, types: isEmpty ? [] : shown, amount, isEmpty, listed }));
}

/** Asks below the purchase how much of it is to be paid in instalments: all, unless the customer says less. */
export function choosePurchase(row: HTMLElement): void {
  const chosen = chosenPurchase();
  const place = document.getElementById('eppAmount');
  const field = fieldWithId('eppBilledAmount');
  if (!chosen || !place || !field) return;
  row.closest('li')?.append(place);
  place.hidden = false;
  const all = readDecimal(chosen.transAmount);
  // Nothing is left of a purchase that was chosen before.
  if (!all) {
    delete field.dataset['max'];
    return emptyFields(place, `#${field.id}`);
  }
  field.dataset['max'] = all;
  fillAmount(field.id, all);
}

const chosenPlace = () =>
  Number(document.querySelector<HTMLInputElement>('#transSelection [name=eppPurchase]:checked')?.value);

const chosenPurchase = (): Listed | undefined => offered().purchases[chosenPlace()];

/** As the bank takes it. What is chosen is remembered for the last look. */
export function purchaseData() {
  const transAmount = amountIn('eppBilledAmount');
  const purchase = chosenPurchase();
  road.state.chosen = { ...purchase, transAmount };
  return {
    eligibleListIndex: chosenPlace(),
    eppBilledAmount: writtenIn('eppBilledAmount'),
    eppType: purchase?.eppType,
  };
}

/** At most one group is open, and nothing stays chosen in one that closes. */
export function turnGroup(group: HTMLElement): void {
  if (!group.matches('[open]')) return dropChoice(group);
  for (const other of document.querySelectorAll('.eppAccordianRow[open]'))
    if (other !== group) other.removeAttribute('open');
}

function dropChoice(group: HTMLElement): void {
  const chosen = group.querySelector<HTMLInputElement>('[name=eppPurchase]:checked');
  const place = document.getElementById('eppAmount');
  const next = elementWithId('eppContinueBtnConfigure', HTMLButtonElement);
  if (!chosen || !place || !next) return;
  chosen.checked = false;
  place.hidden = true;
  next.disabled = true;
}
