/** One transaction of the open account, with the ways to the next and to the one before. */
import { ledger } from '#legacy/runtime/navigation/home';
import { transactionView } from '#legacy/runtime/profile/transaction-list';
import { goToStep } from '#legacy/runtime/steps/go-to-step';
import { bind, elementWithId } from '#legacy/toolkit/elements';
import { showMarkup } from '#legacy/toolkit/templates';
import { insideOf, offerDeeds } from './inside';
import { openAccount } from './open-account';
import render from './transaction-details.hbs';

const steps = { list: 'ledgerViewContentSection', transaction: 'activity-details' } as const;

const transactions = () => openAccount().details?.transactions ?? [];

const find = (refNo: string | undefined) =>
  [...transactions(), ...(openAccount().details?.pendingTransactions ?? [])].find(
    (one) => one.refNo === refNo,
  );

/** The one so many further down the list. A pending transaction has no neighbours. */
function neighbour(distance: number) {
  const place = transactions().findIndex(({ refNo }) => refNo === openAccount().transaction);
  return place < 0 ? undefined : transactions()[place + distance];
}

function loadTransactionDetailsPage(refNo: string | undefined): void {
  const transaction = find(refNo);
  const place = document.getElementById('transactionDetails');
  if (!transaction || !place) return;
  openAccount().transaction = refNo;
  showMarkup(place, render({ ...transaction, ...transactionView(transaction, insideOf(transaction)) }));
  for (const [id, distance] of Object.entries(moves)) {
    const button = elementWithId(id, HTMLButtonElement);
    if (button) button.disabled = !neighbour(distance);
  }
}

/** The list has the latest first. */
const moves = { previousTransaction: -1, nextTransaction: 1 } as const;

const getPrevTransaction = () => loadTransactionDetailsPage(neighbour(moves.previousTransaction)?.refNo);
const getNextTransaction = () => loadTransactionDetailsPage(neighbour(moves.nextTransaction)?.refNo);

/** The bank's word on it may have changed. */
export const redrawTransaction = (): void => loadTransactionDetailsPage(openAccount().transaction);

function open(row: HTMLElement): void {
  openAccount().scrolledTo = scrollY;
  loadTransactionDetailsPage(row.dataset['transaction']);
  goToStep(steps.transaction);
}

/** Back to the row that the customer has come from. */
function close(): void {
  const { transaction, scrolledTo = 0 } = openAccount();
  openAccount().transaction = undefined;
  goToStep(steps.list, 'reverse');
  scrollTo(0, scrolledTo);
  document
    .querySelector<HTMLElement>(`#${steps.list} [data-transaction='${transaction}']`)
    ?.focus({ preventScroll: true });
}

offerDeeds(ledger, find);
bind(document, {
  [`tap #${steps.list} [data-transaction]`]: open,
  'tap .transactionBack': close,
  'tap #previousTransaction': getPrevTransaction,
  'tap #nextTransaction': getNextTransaction,
});
