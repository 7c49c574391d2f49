/*
 * Lists and changes whether a customer agrees to be identified on stock markets. The consents are
 * kept with the agreements of his books, by market key. Reading and changing both go through the
 * markets of his investment accounts, so a consent can be changed only where it is also listed.
 */
import * as v from 'valibot';
import type { Answers, ServiceCall } from '#stand-ins/bank/answer';
import { agreementsOf, type IdentifiedIn, identifiedIn } from '#stand-ins/bank/books/stock-agreements';
import { marketsOf, ordersIn } from '#stand-ins/bank/books/stocks';
import { Refusal } from '#stand-ins/bank/refusal';

/** Of the markets on which he can trade. */
function consentsOf({ customer: { books } }: ServiceCall) {
  const { identification } = agreementsOf(books);
  const markets = books.accounts('investment').flatMap(marketsOf);
  // Markets that ask for no identification drop out through the empty list, and the set keeps a
  // key once even if several accounts or markets lead to it.
  const keys = new Set(markets.flatMap((market) => identifiedIn({ market }) ?? []));
  return [...keys].map((marketKey) => ({ marketKey, agreeFlag: identification.get(marketKey) }));
}

const answered = v.object({ agreeFlag: v.boolean() });

const update = (marketKey: IdentifiedIn) => (call: ServiceCall) => {
  const { books } = call.customer;
  const { agreeFlag } = v.parse(answered, call.body);
  // Both refusals come before the consent is set, so a refused call leaves it as it was.
  if (!consentsOf(call).some((one) => one.marketKey === marketKey))
    throw new Refusal('WRONG_MARKET', "You can't trade on this market.");
  const isOrdered = books
    .accounts('investment')
    .flatMap((account) => ordersIn(books, account))
    .some(
      ({ side, status, stock }) =>
        side === 'BUY' && status === 'PENDING' && identifiedIn(stock) === marketKey,
    );
  // Only a withdrawal is held up, and only by pending orders to buy under the same key; orders to
  // sell don't count.
  if (!agreeFlag && isOrdered)
    throw new Refusal('OPEN_ORDERS', 'You still have orders to buy there. Please cancel them first.');
  agreementsOf(books).identification.set(marketKey, agreeFlag);
  return {};
};

/** Investors say whether exchanges get to know their names. */
export const investorConsent: Answers = {
  ways: [
    {
      group: 'Wealth',
      label: 'Your name at exchanges',
      key: 'LUMORA_INVESTORCONSENT',
      shows: 'Your name at exchanges',
    },
  ],
  rules: { featureRules: { isEbrokerageBCANSupported: true } },
  services: {
    'ebrokerage/retrieveInvestorConsents': (call) => ({ consents: consentsOf(call) }),
    'ebrokerage/showHKConsent': update('HK'),
    'ebrokerage/showCNConsent': update('CN'),
  },
};
