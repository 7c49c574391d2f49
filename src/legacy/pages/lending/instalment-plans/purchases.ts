/** Which purchase the customer wants to pay in instalments, and how much of it. */
import type { FlowReply } from '#base/flow';
import { showMoney } from '#legacy/runtime/fields/amounts';
import { dayLabel } from '#legacy/runtime/fields/dates';
import { fieldWithId } from '#legacy/runtime/fields/field';
import { amountIn, fillAmount } from '#legacy/runtime/steps/amounts';
import { elementWithId } from '#legacy/toolkit/elements';
import { addTemplates } from '#legacy/toolkit/templates';
import { road, showNext } from './flow';
import renderRows from './purchase-rows.hbs';
import renderPurchases from './purchases.hbs';
import { texts } from './texts';

addTemplates({ 'purchase-rows': renderRows });

interface Purchase {
  readonly transactionRefNo: string;
  readonly transDesc: string;
  readonly transAmount: string;
  readonly transDate: string;
  /** By which plans it can be paid. */
  readonly eppType: 'partner' | 'purchase';
}

export interface Purchases extends FlowReply {
  readonly cardName: string;
  readonly currency: string;
  /** The smallest amount that can be paid in instalments. */
  readonly least: string;
  readonly eppEligibleTransList: readonly Purchase[];
}

const types = [
  { eppType: 'partner', title: texts.partner, note: texts.partnerNote },
  { eppType: 'purchase', title: texts.purchase, note: texts.purchaseNote },
] as const;

const offered = road.keep((): { purchases: readonly Purchase[] } => ({ purchases: [] }));

export function showPurchases({
  cardName,
  currency,
  least,
  eppEligibleTransList: purchases,
}: Purchases): void {
  offered().purchases = purchases;
  const rows = purchases.map((purchase) => ({
    ...purchase,
    day: dayLabel(purchase.transDate),
    amount: showMoney(purchase.transAmount, currency),
  }));
  const groups = types
    .map(({ eppType, ...type }) => ({ ...type, purchases: rows.filter((row) => row.eppType === eppType) }))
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
  showNext(renderPurchases({ cardName, types: shown, amount }));
}

/** Asks below the purchase how much of it is to be paid in instalments: all, unless the customer says less. */
export function choosePurchase(row: HTMLElement): void {
  const chosen = chosenPurchase();
  const place = document.getElementById('eppAmount');
  const field = fieldWithId('eppBilledAmount');
  if (!chosen || !place || !field) return;
  row.closest('li')?.append(place);
  place.hidden = false;
  field.dataset['max'] = chosen.transAmount;
  fillAmount(field.id, chosen.transAmount);
}

function chosenPurchase(): Purchase | undefined {
  const chosen = document.querySelector<HTMLInputElement>('#transSelection [name=eppPurchase]:checked');
  return offered().purchases.find(({ transactionRefNo }) => transactionRefNo === chosen?.value);
}

export const purchaseData = () => ({
  transactionRefNo: chosenPurchase()?.transactionRefNo,
  eppBilledAmount: amountIn('eppBilledAmount'),
});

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
