/*
 * Ends the posting of one type of statement. Within a flow, validateOtp stores the type, the
 * enroll event marks it as reviewed, and the confirmation deletes it from the types on paper. The
 * last two refuse to run when the step before them has left nothing in the flow.
 */
import type { Answers, FormCall } from '#stand-ins/bank/answer';
import { onPaper, type StatementType } from '#stand-ins/bank/books/paper';
import { protect } from '#stand-ins/bank/proofs';
import { Refusal } from '#stand-ins/bank/refusal';
import { remember } from '#stand-ins/bank/sessions';
import { outOfOrder } from '#stand-ins/bank/steps';

const chosen = remember((): { type?: StatementType; isReviewed?: boolean } => ({}));

const stillOnPaper = ({ customer, fields }: FormCall): StatementType => {
  // Searching the set gives a typed value, and refuses a type that the customer does not get on
  // paper.
  const type = [...onPaper(customer)].find((one) => one === fields['eStatementType']);
  if (!type) throw new Refusal('NOT_ON_PAPER', 'You get no such statements by post.');
  return type;
};

function review(call: FormCall) {
  const { type } = chosen(call.flow);
  // The type has to be sent again and match the stored one.
  if (!type || type !== stillOnPaper(call)) throw outOfOrder();
  chosen(call.flow).isReviewed = true;
  return {};
}

const confirm = protect('enroll_estatement/ktro_common_noForm', ({ customer, flow }: FormCall) => {
  const { type, isReviewed } = chosen(flow);
  if (!type || !isReviewed) throw outOfOrder();
  onPaper(customer).delete(type);
  return {};
});

/** Statements that come by the app, and no longer on paper. */
export const paperless: Answers = {
  ways: [
    {
      group: 'Accounts',
      label: 'Statements by post',
      key: 'LUMORA_PAPERLESS',
      shows: 'Statements by post',
    },
  ],
  forms: {
    'enroll_estatement/ktro_common_noForm': {
      ''(call) {
        // One form serves three purposes. The eventId is looked at first, and without either sign
        // the answer is the list.
        const { eventId, statementType } = call.fields;
        if (eventId === 'enroll') return review(call);
        if (statementType === 'Confirmation') return confirm(call);
        return { eStatementTypes: [...onPaper(call.customer)] };
      },
    },
    'enroll_estatement/validateOtp': {
      ''(call) {
        chosen(call.flow).type = stillOnPaper(call);
        return {};
      },
    },
  },
};
