/*
 * Lists the payments a customer still has ahead of him and lets him delete one. A row from the
 * ledger carries the id of its plan as refNo, and through it the plan is found again for what the
 * row lacks: its source, its recurrence and what may be done with it. Deleting answers with the
 * list built anew, so both requests end in the same shape.
 */
import type { Answers, FormCall } from '#stand-ins/bank/answer';
import { oneOf } from '#stand-ins/bank/books/books';
import { targetOf } from '#stand-ins/bank/books/payees';
import { recurrenceText, removePlan } from '#stand-ins/bank/books/planned';
import { coverEndWithout } from '#stand-ins/bank/books/policies';
import type { Scheduled } from '#stand-ins/bank/books/records';
import { scheduledOf } from '#stand-ins/bank/ledger';
import { labelOf } from '#stand-ins/bank/profile';
import { Refusal } from '#stand-ins/bank/refusal';

/** Of one account, or all that the customer pays: from his accounts, and from those at other banks. */
function rowsFor(call: FormCall) {
  const { books } = call.customer;
  const { uuidfield } = call.fields;
  if (uuidfield) return scheduledOf(books, books.account(uuidfield));
  // His accounts at other banks are in no book here.
  const payers = new Set(books.scheduled.map(({ from, to }) => (typeof from === 'string' ? to : from)));
  // A plan that is paid from another bank is found through the account it reaches, so its row is
  // turned round: 50.00 coming in is told as -50.00, with that account as counterpart. A plan
  // between two of his own accounts is kept at the payer and dropped at the receiver, or it could
  // be listed twice.
  return [...payers]
    .filter((payer) => typeof payer !== 'string')
    .flatMap((account) =>
      scheduledOf(books, account).flatMap((row) => {
        const { from } = planWith(call, row.refNo);
        if (from === account) return row;
        return typeof from === 'string'
          ? { ...row, counterpart: account.name, tranAmt: `-${row.tranAmt}` }
          : [];
      }),
    )
    .sort((one, other) => one.trnPostDate.localeCompare(other.trnPostDate));
}

const planWith = ({ customer: { books } }: FormCall, id: string | undefined): Scheduled =>
  oneOf(books.scheduled, id);

const list = (call: FormCall) => ({
  transactions: rowsFor(call).map((row) => {
    const plan = planWith(call, row.refNo);
    const { from, to } = plan;
    const isKnown = targetOf(call.customer.books, plan) !== undefined;
    // A payee marked as gone counts as removed only while no target is found for the plan.
    const isGone = plan.isPayeeGone && !isKnown;
    const card = [from, to].find((party) => typeof party !== 'string' && party.kind === 'card');
    return {
      ...row,
      counterpart: isGone ? `${row.counterpart}, removed` : row.counterpart,
      source: typeof from === 'string' ? from : labelOf(from),
      recurrence: recurrenceText(plan) ?? '',
      // What the bank is looking at can only be deleted.
      canChange: isKnown && !plan.isKept,
      canDelete: !plan.isInstalment,
      coverEndsOn: coverEndWithout(call.customer, plan),
      cardId: typeof card === 'object' ? card.id : undefined,
    };
  }),
});

function remove(call: FormCall) {
  const plan = planWith(call, call.fields['levelThreeReferenceNo']);
  // canDelete only tells the page; the rule is kept here, before anything is removed.
  if (plan.isInstalment) throw new Refusal('OWED', 'This pays back what you owe. It can not be deleted.');
  removePlan(call.customer.books, plan);
  return list(call);
}

/** Payments that are still to come. */
export const scheduled: Answers = {
  ways: [
    {
      group: 'Payments',
      label: 'Planned payments',
      key: 'PNT_ViewScheduledTran',
      isLegacy: true,
      shows: 'Planned payments',
    },
  ],
  forms: { 'viewScheduled/ktro_common_noForm': { viewScheduled: list, deleteScheduled: remove } },
  pages: { viewScheduled: { action: 'PNT/scheduled/flow.action' } },
};
