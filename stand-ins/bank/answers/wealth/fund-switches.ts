/*
 * Offers the funds that a holding can be switched into, and carries out a switch in two steps.
 * Preprocess reads the request into a FundSwitch, checks it and keeps it in reviewed, which gives
 * the controlFlowId. Confirm gets the same FundSwitch back from reviewed and books it, so it
 * relies on an earlier preprocess. The documents are built from papers, whose titles also make
 * their paths.
 */
import * as v from 'valibot';
import { today } from '#base/days';
import type { Answer } from '#bank/calls';
import type { Answers, ServiceCall } from '#stand-ins/bank/answer';
import { plainDecimal } from '#stand-ins/bank/books/amounts';
import { oneOf } from '#stand-ins/bank/books/books';
import {
  checkSwitch,
  dealLater,
  type FundSwitch,
  switchedUnits,
  switchFund,
  switchTargets,
  switchWaits,
} from '#stand-ins/bank/books/fund-orders';
import { type Fund, fundOf, fundTypes } from '#stand-ins/bank/books/funds';
import { orders } from '#stand-ins/bank/orders';
import { pdfOf } from '#stand-ins/bank/pdf';
import { protect } from '#stand-ins/bank/proofs';

/**
 * The order of the keys in fundTypes is the order in which switch targets are listed by type.
 */
const types = Object.keys(fundTypes);
/**
 * Gives a sort key: funds of the first type get 0, those of the second 1. Funds of one type tie,
 * and as toSorted is stable they keep the order that switchTargets gave them.
 */
const placeOf = ({ type }: Fund) => types.indexOf(type);

const targetView = ({ code, name, type, risk, currency, price }: Fund) => ({
  fundCode: code,
  fundName: name,
  fundAssetTypeName: fundTypes[type],
  currencyCode: currency,
  productRiskLevel: String(risk),
  latestPrice: price.toFixed(),
});

const sent = v.object({
  mfAccountId: v.string(),
  fundCode: v.string(),
  switchInFundCode: v.string(),
  unitsToSwitch: v.string(),
});

/**
 * Resolves both fund codes and the account before anything is checked, so checkSwitch,
 * switchedUnits and switchFund all work on the same objects. The account is looked for only among
 * this customer’s investment accounts.
 */
function switchIn(call: ServiceCall): FundSwitch {
  const wish = v.parse(sent, call.body);
  return {
    account: oneOf(call.customer.books.accounts('investment'), wish.mfAccountId),
    fund: fundOf(wish.fundCode),
    target: fundOf(wish.switchInFundCode),
    units: plainDecimal(wish.unitsToSwitch, 4),
  };
}

/**
 * Shared by preprocess and confirm. Both must use this one store, or confirm couldn’t find what
 * was reviewed.
 */
const reviewed = orders<FundSwitch>();

function preprocess(call: ServiceCall): Answer<'mutualFund/switchPreprocess'> {
  const wish = switchIn(call);
  // If this throws, review isn’t reached and there is no controlFlowId to confirm with.
  checkSwitch(call.customer.books, wish);
  // The switchInUnits are worked out from the wish at this moment, and are only shown: the kept
  // wish holds the units to give up, not those to receive.
  return {
    controlFlowId: reviewed.review(call, wish),
    orderDate: today(),
    orderApplicableInNextCycleFlag: switchWaits(wish),
    switchInUnits: switchedUnits(wish).toFixed(),
  };
}

const confirm = (call: ServiceCall): Answer<'mutualFund/switchConfirm'> =>
  reviewed.confirm(call, (wish) => {
    // Unlike sellFund, which returns an object with a reference, switchFund returns the reference
    // itself. The order is booked before dealLater is called for the customer.
    const orderReferenceId = switchFund(call.customer.books, wish);
    dealLater(call.customer);
    return { orderReferenceId };
  });

/** What a customer should read before he sells or switches. */
const papers = {
  'Terms for selling and switching funds': [
    'We sell at the price of the fund’s next dealing day, which nobody knows beforehand.',
    'The money reaches your account some days later. Each fund says how many.',
    'A switch sells units of one fund, and buys another of the same fund house for what they bring.',
  ],
  'Key facts of selling and switching funds': [
    'You may get less than you have invested.',
    'An order can’t be taken back once it is carried out.',
    'A switch costs nothing. The new fund has yearly costs of its own, which its fact sheet names.',
  ],
};

/** Investors switch what they hold of one fund into another. */
export const fundSwitches: Answers = {
  markets: { AE: { lumora: { functionsEligible: { mutualFundLumoraRule: { keyfactFlag: true } } } } },
  ways: [
    { group: 'Wealth', label: 'Your funds', key: 'LUMORA_FUNDHOLDINGS', shows: 'Your funds' },
    { group: 'Wealth', label: 'Sell a fund', key: 'MUTUALFUNDSELL', shows: 'Sell a fund' },
  ],
  services: {
    'mutualFund/getSwitchInFunds': ({ query }) => ({
      funds: switchTargets(fundOf(query.get('fundCode')))
        .toSorted((one, other) => placeOf(one) - placeOf(other))
        .map(targetView),
    }),
    'mutualFund/switchPreprocess': preprocess,
    'mutualFund/switchConfirm': protect('authentication/mutualFundSwitch', confirm),
  },
  documents: Object.fromEntries(
    Object.entries(papers).map(([title, lines]) => [
      `/fund-documents/${title.toLowerCase().replaceAll(' ', '-')}.pdf`,
      () => pdfOf(title, lines),
    ]),
  ),
};
