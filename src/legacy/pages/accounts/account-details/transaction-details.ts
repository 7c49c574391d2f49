/** One transaction of the open account, with the ways to the next and to the one before. */
import { ledger } from '#legacy/runtime/navigation/home';
import { transactionAmount } from '#legacy/runtime/profile/transaction-list';
import { goToStep } from '#legacy/runtime/steps/go-to-step';
import { bind, elementWithId } from '#legacy/toolkit/elements';
import { showMarkup } from '#legacy/toolkit/templates';
import { insideOf, offerDeeds } from './inside';
import { openAccount, viewOf } from './open-account';
import render from './transaction-details.hbs';
import { paginationAdaAjaxCall } from './transactions';

const steps = { list: 'ledgerViewContentSection', transaction: 'activity-details' } as const;

const transactions = () => openAccount().details?.transactions ?? [];

const find = (rowId: string | undefined) =>
  [...transactions(), ...(openAccount().details?.pendingTransactions ?? [])].find(
    (one) => one.rowId === rowId,
  );

/** Where it stands in the list, which has the latest first. A pending one does not: it has no neighbours. */
const placeOfShown = () => transactions().findIndex(({ rowId }) => rowId === openAccount().transaction);

function loadTransactionDetailsPage(rowId: string | undefined): void {
  const transaction = find(rowId);
  const view = document.getElementById('transactionDetails');
  if (!transaction || !view) return;
  openAccount().transaction = rowId;
  // The currency stands beside it.
  const amount = transactionAmount(transaction);
  showMarkup(view, render({ ...transaction, ...viewOf(transaction, insideOf(transaction)), amount }));
  const place = placeOfShown();
  const isLast = place === transactions().length - 1 && openAccount().details?.paginationFlag !== 'Y';
  offer('previousTransaction', place > 0);
  offer('nextTransaction', place >= 0 && !isLast);
}

function offer(buttonId: string, isOffered: boolean): void {
  const button = elementWithId(buttonId, HTMLButtonElement);
  if (!button) return;
  // The focus would be nowhere.
  if (!isOffered && button === document.activeElement) elementWithId(steps.transaction, HTMLElement)?.focus();
  button.disabled = !isOffered;
}

const getPrevTransaction = () => loadTransactionDetailsPage(transactions()[placeOfShown() - 1]?.rowId);

/** The list may go on where it has not come yet. */
async function getNextTransaction(): Promise<void> {
  const place = placeOfShown();
  if (place === transactions().length - 1) await paginationAdaAjaxCall(false);
  if (place === placeOfShown()) loadTransactionDetailsPage(transactions()[place + 1]?.rowId);
}

/** The bank's word on it may have changed. */
export const redrawTransaction = (): void => loadTransactionDetailsPage(openAccount().transaction);

function open(row: HTMLElement): void {
  openAccount().scrolledTo = scrollY;
  loadTransactionDetailsPage(row.dataset['transaction']);
  goToStep(steps.transaction);
}

/** Back to where the customer has left the list, or to the row that he has moved on to. */
function close(): void {
  const { transaction = '', scrolledTo = 0 } = openAccount();
  openAccount().transaction = undefined;
  goToStep(steps.list, 'reverse');
  scrollTo(0, scrolledTo);
  const row = document.querySelector<HTMLElement>(
    `#${steps.list} [data-transaction='${CSS.escape(transaction)}']`,
  );
  row?.focus({ preventScroll: true });
  row?.scrollIntoView({ block: 'nearest' });
}

offerDeeds(ledger, find);
bind(document, {
  [`tap #${steps.list} [data-transaction]`]: open,
  'tap .transactionBack': close,
  'tap #previousTransaction': getPrevTransaction,
  'tap #nextTransaction': () => void getNextTransaction(),
});
