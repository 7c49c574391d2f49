/** What is still to come on the account: the other list of its details. */
import '#legacy/runtime/page/failed';
import { isSame } from '#base/same';
import { noValue } from '#base/text';
import { lookUp } from '#base/words';
import { KT } from '#legacy/record/record';
import { bankStep, type Step } from '#legacy/runtime/flow/form-flow';
import { transactionDay, transactionView } from '#legacy/runtime/profile/transaction-list';
import { telling } from '#legacy/runtime/steps/show-steps';
import { turnTo } from '#legacy/runtime/steps/views';
import { bind } from '#legacy/toolkit/elements';
import { draw } from '#legacy/toolkit/templates';
import { type Posting, postingsIn } from './details';
import { askOfAccount, openAccount, ownCurrency, reasonFor } from './open-account';
import render from './scheduled.hbs';
import { texts } from './texts';

/**
 * Shows either the past transactions or the scheduled ones, and keeps the scheduled ones with the
 * open account. A kept list is drawn without asking; undefined means that the bank has to be
 * asked. An answer is compared with what is kept, stored, and drawn only if it differs. Taps on
 * the tab, on the button for trying again and on a row's deed all lead in here.
 */
const [transactions, scheduledList] = ['transListInnerConatiner', 'scheduledDisplayTxn'] as const;

/**
 * Where the list is not in the document this is false too, because undefined is not false.
 */
export const isScheduledShown = (): boolean => document.getElementById(scheduledList)?.hidden === false;

/** Asks the bank once. After a failure the tab tries again, and so does the button in the list's place. */
export async function getScheduleTransData(): Promise<void> {
  const { scheduled } = openAccount();
  // Nothing to do if the list is kept and on show. After the section has been drawn anew the list
  // may be kept but hidden, and then it goes on to be drawn from what is kept.
  if (scheduled && isScheduledShown()) return;
  turnTo(scheduledList);
  if (scheduled) renderScheduleTransData(scheduled);
  else await ask({ errCallback: showInlineErrorMessage });
}

/** Something may have been paid, or planned. A list that the customer looks at stays until there is news. */
export function refreshScheduled(): void {
  // A list on show is asked for quietly, and a failure leaves it as it is. One out of sight is
  // just forgotten, so that the next tap on the tab asks again.
  if (isScheduledShown()) void ask({ errCallback: () => {}, isQuiet: true });
  else openAccount().scheduled = undefined;
}

async function ask(how: Pick<Step, 'errCallback' | 'isQuiet'>): Promise<void> {
  // Held from before the wait, so that the answer is stored with the account that the question was
  // about.
  const open = openAccount();
  const step = bankStep('accountDetails/ktro_ada_futureTransaction', 'scheduleTrans', open.which);
  const outcome = await telling(askOfAccount(step, how), 'transactions');
  if (outcome.kind === 'refused' && outcome.why.errorMsg && !how.isQuiet)
    showInlineErrorMessage(outcome.why.errorMsg);
  if (outcome.kind !== 'done') return;
  const scheduled = postingsIn(outcome.reply.transactions);
  // The comparison has to come before the assignment: after it the list would be compared with
  // itself, and news would not be drawn.
  const isKnown = isSame(scheduled, open.scheduled);
  open.scheduled = scheduled;
  if (!isKnown) renderScheduleTransData(scheduled);
}

function renderScheduleTransData(scheduled: readonly Posting[]): void {
  const deeds = [{ name: 'scheduled', label: texts.changeScheduled }];
  const rows = scheduled.map((one) => transactionView(one, { facts: factsOf(one), deeds }, ownCurrency()));
  draw(scheduledList, render({ rows }));
  openLatest();
}

/** The one that the customer has just planned or changed. */
function openLatest(): void {
  // The reference is cleared only once its row is found. Until then it waits for a later drawing,
  // and afterwards further drawings leave the row as the customer has it.
  const { l3refNum } = KT.viewSchedule;
  const row =
    l3refNum && document.querySelector(`#${scheduledList} [data-of='${l3refNum}']`)?.closest('details');
  if (!row) return;
  KT.viewSchedule.l3refNum = undefined;
  row.open = true;
  row.scrollIntoView({ block: 'nearest' });
}

const showInlineErrorMessage = (message: string): void =>
  draw(scheduledList, render({ errorMsg: reasonFor(message) }));

const often = { once: texts.once, weekly: texts.weekly, monthly: texts.monthly, yearly: texts.yearly };

/**
 * The sign of the amount decides the first label: "-25.00" goes to the counterpart, "25.00" comes
 * from it.
 */
const factsOf = ({ tranAmt, counterpart = '', trnPostDate, repeats }: Posting) => [
  { label: tranAmt.startsWith('-') ? texts.to : texts.from, value: counterpart },
  { label: texts.nextOn, value: transactionDay(trnPostDate) },
  { label: texts.repeats, value: lookUp(often, repeats, noValue) },
];

bind(document, {
  'tap #viewtransbtn': () => turnTo(transactions),
  // Both can share one way, since a first question that failed has stored no list and the next tap
  // therefore asks the bank again.
  [`tap #schldTransationBtn, #${scheduledList} [data-again]`]: () => void getScheduleTransData(),
  [`tap #${scheduledList} [data-deed]`]: ({ dataset }: HTMLElement) =>
    KT.viewSchedule.open(openAccount().which.accountId, dataset['of']),
});
