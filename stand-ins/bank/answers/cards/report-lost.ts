import type { Answers, FormCall } from '#stand-ins/bank/answer';
import { describeDebitCard, masked } from '#stand-ins/bank/profile';
import { protect } from '#stand-ins/bank/proofs';
import { Refusal } from '#stand-ins/bank/refusal';
import { remember } from '#stand-ins/bank/sessions';
import { outOfOrder } from '#stand-ins/bank/steps';

/** The cards that a flow has listed. */
const listed = remember(() => new Set<string>());

function list({ customer: { books }, flow, fields }: FormCall) {
  if (fields['modFunc'] !== 'lostCard') throw outOfOrder();
  // One that is blocked waits for its replacement.
  const cards = books.debitCards.filter(({ status }) => status !== 'blocked');
  if (cards.length === 0)
    throw new Refusal('NO_CARD', '<span>You have no debit card that could be blocked.</span>');
  for (const { id } of cards) listed(flow).add(id);
  return {
    transID: 'loadLostCard' as const,
    cards: cards.map((card) => ({
      cardUUID: card.id,
      cardName: describeDebitCard(card).accountName,
      cardNumber: masked(card),
      accUUID: card.account.id,
    })),
  };
}

function block({ customer: { books }, flow, fields }: FormCall) {
  const card = books.debitCard(fields['cardUUID']);
  if (!listed(flow).has(card.id)) throw new Refusal('NO_SUCH_CARD', 'Please choose one of your cards.');
  card.status = 'closed';
  return { transID: 'lostCardConfirm' as const };
}

/** Debit cards that are lost or stolen. */
export const reportLost: Answers = {
  ways: [
    {
      group: 'Cards',
      label: 'Report a lost debit card',
      key: 'LUMORA_REPORTLOST',
      shows: 'Report a lost card',
    },
  ],
  forms: {
    'tw_report_lost/ktro_common_noForm': {
      '': list,
      blockCard: protect('tw_report_lost/ktro_common_noForm', block),
    },
  },
};
