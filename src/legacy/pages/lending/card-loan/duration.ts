/** How long the customer pays the loan back, and what is due when. */
import { type BankAmount, showAmount } from '#base/money';
import { fillIn } from '#base/text';
import { KT } from '#legacy/record/record';
import { SiteCatalystAPI } from '#legacy/runtime/analytics/analytics';
import { siteCatalyst } from '#legacy/runtime/analytics/tags';
import { writtenAmount } from '#legacy/runtime/fields/amounts';
import { dayLabel } from '#legacy/runtime/fields/dates';
import { bankStep } from '#legacy/runtime/flow/form-flow';
import { openSheet } from '#legacy/runtime/page/sheets';
import { follow, notPossibleHere, showRefusal } from '#legacy/runtime/steps/send';
import { needing, showSteps } from '#legacy/runtime/steps/show-steps';
import renderDurations from './durations.hbs';
import { type Duration, money, page, percent, road } from './flow';
import renderRepayments from './repayments.hbs';
import { amountToBorrow, askDurations, durationsIn, loanSelectionDoneUi } from './set-up';
import { texts } from './texts';

/**
 * Holds the durations of the latest reply. A row on the page carries no more than its number of
 * months, so offerOf needs this list to get back to the amount and prices behind it. It is empty
 * until a reply has come.
 */
const offered = road.keep((): { durations: readonly Duration[] } => ({ durations: [] }));

export function callToSelectLoanDuration(): void {
  const amount = amountToBorrow();
  if (amount === undefined) return;
  void follow(askDurations(amount), (reply) => {
    // Each duration is stamped with the amount it was asked for. The set-up later compares that
    // with the amount field to tell whether the price still holds.
    offered().durations = durationsIn(reply, amount);
    // With nothing to offer, the list isn't shown and the customer stays on the step he came from.
    if (offered().durations.length === 0) return showRefusal(notPossibleHere());
    const rows = offered().durations.map(({ months, rate, instalment }) => ({
      months,
      isChosen: months === road.state.duration?.months,
      instalment: money(instalment),
      rate: percent(rate),
    }));
    showSteps(page, renderDurations({ amount: money(amount), rows }));
  });
}

/**
 * Data attributes are text, so the months are compared as text: a row with "12" finds the duration
 * of 12 months. An element without the attribute finds none.
 */
const offerOf = ({ dataset }: HTMLElement) =>
  offered().durations.find(({ months }) => String(months) === dataset['durationid']);

/** Takes the duration of this row. */
export function choose(row: HTMLElement): void {
  const duration = offerOf(row);
  if (duration) loanSelectionDoneUi(duration);
}

/** Shows what is due when, over the page: for the duration of a row, or for the one that is chosen. */
export function callToRepaymentTable(row: HTMLElement): void {
  // An element that names no offered duration stands for the chosen one. If there is none either,
  // nothing is asked.
  const duration = offerOf(row) ?? road.state.duration;
  if (!duration) return;
  SiteCatalystAPI.addToSiteCatalyst(siteCatalyst.locLoanRepaySchedule);
  // The amount is the one this duration was priced for, not what the field holds now, which may
  // have been changed since.
  const { amount, months } = duration;
  const cardId = road.state.setUp?.cardId ?? '';
  const fields = { cardId, amount: writtenAmount(amount), duration: months };
  const step = bankStep('uvro/ktro_uvro_repayments', 'repayments', fields);
  const asking = road.state.flow.ask({ ...step, viewmode: 'popup' });
  void follow(needing(asking, 'repayments'), ({ repayments }) => {
    const title = fillIn(texts.repaymentsOver, { months });
    // All in one currency, which the page behind has named.
    const plain = (amount: BankAmount) => showAmount(amount, KT.getMoneyFormat());
    const rows = repayments.map(({ dueOn, ...due }) => ({
      day: dayLabel(dueOn),
      amount: plain(due.amount),
      interest: plain(due.interest),
      left: plain(due.left),
    }));
    openSheet(title, renderRepayments({ title, rows }));
  });
}
