import Big from 'big.js';
import * as v from 'valibot';
import type { Answers, Call } from '#stand-ins/bank/answer';
import { plainDecimal } from '#stand-ins/bank/books/amounts';
import { checkControl, childrenOf } from '#stand-ins/bank/books/families';
import type { DebitCard } from '#stand-ins/bank/books/records';
import { protect } from '#stand-ins/bank/proofs';
import { Refusal } from '#stand-ins/bank/refusal';
import { remember } from '#stand-ins/bank/sessions';

/** At the first market's prices. */
const highest = {
  daily: 100_000,
  dailyNotPresent: 100_000,
  monthly: 1_000_000,
  monthlyNotPresent: 1_000_000,
  withdrawal: 40_000,
};
/** Of the highest, for whoever has changed nothing. */
const usualShare = 0.5;
const usual = ['daily', 'dailyNotPresent', 'withdrawal'] as const;

type Name = keyof typeof highest;
type Amounts = Partial<Record<Name, string>>;

const settled = remember((_: DebitCard): { amounts?: Amounts; isContactless: boolean } => ({
  isContactless: true,
}));

function functionsOf({ market }: Call, card: DebitCard) {
  const names = (Object.keys(highest) as Name[]).filter((name) => !card.isAtmCard || name === 'withdrawal');
  const most = Object.fromEntries(
    names.map((name) => [name, new Big(highest[name]).times(market.priceLevel).toFixed()]),
  ) as Amounts;
  const amounts = Object.fromEntries(
    usual.flatMap((name) => (most[name] ? [[name, new Big(most[name]).times(usualShare).toFixed()]] : [])),
  ) as Amounts;
  return { cardId: card.id, highest: most, amounts, ...settled(card) };
}

/** Each limit that the card has, and both of the monthly ones or none. */
function readAmounts(sent: unknown, most: Amounts): Amounts {
  const given = v.parse(v.record(v.string(), v.string()), sent);
  const refuse = (words: string) => new Refusal('BAD_LIMIT', words);
  const names = Object.keys(given) as Name[];
  if (names.includes('monthly') !== names.includes('monthlyNotPresent'))
    throw refuse('A monthly limit is missing.');
  if (usual.some((name) => most[name] && !given[name])) throw refuse('A daily limit is missing.');
  for (const name of names)
    if (plainDecimal(given[name], 0).gt(most[name] ?? 0)) throw refuse('The bank offers no such limit.');
  for (const whole of ['daily', 'monthly'] as const)
    if (new Big(given[`${whole}NotPresent`] ?? 0).gt(given[whole] ?? 0))
      throw refuse('This is more than the card can pay in all.');
  return given;
}

/** What a debit card can pay, and in which ways. */
export const cardFunctions: Answers = {
  ways: [
    {
      group: 'Cards',
      label: 'Limits and functions of a debit card',
      key: 'managecards',
      taps: ['Debit Card ••••6604', 'Limits and functions'],
      shows: 'Limits and functions',
      markets: ['HK'],
    },
  ],
  rules: { featureRules: { debitCardMenu: { LUMORA_CARDFUNCTIONS: false } } },
  markets: { HK: { featureRules: { debitCardMenu: { LUMORA_CARDFUNCTIONS: true } } } },
  services: {
    /** Of the customer's own cards, and of those of his children. */
    'cardnotpresent/Overseas_Settings': (call) =>
      [call.customer, ...childrenOf(call.customer, call)]
        .flatMap(({ books }) => books.debitCards)
        .filter(({ status }) => status === 'active')
        .map((card) => functionsOf(call, card)),
    'cardnotpresent/updateFunctions': protect('authentication/debitCardFunctions', (call) => {
      checkControl(call);
      const card = call.customer.books.debitCard(call.body['cardId']);
      if (card.status !== 'active') throw new Refusal('NOT_ACTIVE', 'This card is not in use.');
      const amounts = readAmounts(call.body['amounts'], functionsOf(call, card).highest);
      Object.assign(settled(card), {
        amounts,
        isContactless: v.parse(v.boolean(), call.body['isContactless']),
      });
      return {};
    }),
  },
};
