import Big from 'big.js';
import type { Answers, ServiceCall } from '#stand-ins/bank/answer';
import { plainDecimal } from '#stand-ins/bank/books/amounts';
import { checkControl } from '#stand-ins/bank/books/families';
import type { DebitCard } from '#stand-ins/bank/books/records';
import { protect } from '#stand-ins/bank/proofs';
import { Refusal } from '#stand-ins/bank/refusal';
import { remember } from '#stand-ins/bank/sessions';

/** At the first market's prices. */
const usual = { spending: 50_000, withdrawal: 20_000 };
const timesUsual = 2;
/** The smallest note that cash machines give. */
const note = 10;

type Kind = keyof typeof usual;

const changed = remember((_: DebitCard) => new Map<Kind, Big>());

function cardIn({ customer: { books }, body }: ServiceCall): DebitCard {
  const card = books.debitCard(body['cardId']);
  if (card.status !== 'active') throw new Refusal('NOT_ACTIVE', 'This card is not in use.');
  return card;
}

function limitsOf(call: ServiceCall) {
  const card = cardIn(call);
  return (Object.keys(usual) as Kind[])
    .filter((kind) => kind === 'withdrawal' || !card.isAtmCard)
    .map((kind) => {
      const amount = new Big(usual[kind]).times(call.market.priceLevel);
      return {
        kind,
        current: (changed(card).get(kind) ?? amount).toFixed(),
        maxLimit: amount.times(timesUsual).toFixed(),
      };
    });
}

/** What a debit card can pay and withdraw in a day. */
export const dailyLimits: Answers = {
  ways: [
    {
      group: 'Cards',
      label: 'Daily limits of a debit card',
      key: 'managecards',
      taps: ['Debit Card ••••6604', 'Daily limits'],
      shows: 'Daily limits',
      markets: ['SG'],
    },
  ],
  rules: { featureRules: { debitCardMenu: { LUMORA_DAILYLIMITS: false } } },
  markets: { SG: { featureRules: { debitCardMenu: { LUMORA_DAILYLIMITS: true } } } },
  services: {
    'debitCards/dailyLimits': limitsOf,
    'debitCards/updateDailyLimit': protect('authentication/debitCardLimit', (call) => {
      checkControl(call);
      const limit = limitsOf(call).find(({ kind }) => kind === call.body['kind']);
      const amount = plainDecimal(call.body['amount'], 0);
      const isGiven = limit?.kind !== 'withdrawal' || amount.mod(note).eq(0);
      if (!limit || amount.gt(limit.maxLimit) || !isGiven)
        throw new Refusal('BAD_LIMIT', 'The bank offers no such limit.');
      changed(cardIn(call)).set(limit.kind, amount);
      return {};
    }),
  },
};
