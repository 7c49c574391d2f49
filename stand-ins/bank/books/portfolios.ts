/** The mixes of funds that the bank recommends, by how much risk suits an investor. */
import Big from 'big.js';
import { currencyDecimals } from '#base/money';
import { Refusal } from '../refusal';
import { largest, smallest, sum } from './amounts';
import type { Customer } from './customers';
import { type Fund, fundOf } from './funds';
import type { Relationship } from './records';
import { horizonOf, investorAnswersOf, ratingOf } from './suitability';

export interface Portfolio {
  /** An investor with this rating may buy all of it. */
  readonly risk: number;
  readonly type: 'INCOME' | 'INCOME_GROWTH' | 'GROWTH';
  readonly name: string;
  /** For how long the money should be left in it at least. */
  readonly years: number;
  readonly parts: Mix;
}

/** A few funds that are bought together. Their shares make up 100 percent. */
export type Mix = readonly { readonly fund: Fund; readonly percent: number }[];

/** A figure of a mix is the average of its funds, as far as they have one. */
export function averageOf(parts: Mix, figureOf: (fund: Fund) => string | undefined): Big {
  const known = parts.flatMap(({ fund, percent }) => {
    const figure = figureOf(fund);
    return figure === undefined ? [] : [{ percent, share: new Big(figure).times(percent) }];
  });
  const whole = known.reduce((all, { percent }) => all + percent, 0);
  return sum(known.map(({ share }) => share)).div(whole || 1);
}

/** Of all their funds. */
export const portfolioCurrency = 'USD';

const mix = (shares: Readonly<Record<string, number>>): Mix =>
  Object.entries(shares).map(([code, percent]) => ({ fund: fundOf(code), percent }));

/** The most careful first. Whoever has the lowest rating is better off with deposits. */
export const portfolios: readonly Portfolio[] = [
  {
    risk: 2,
    type: 'INCOME',
    name: 'Steady Income',
    years: 0,
    parts: mix({ SHBD: 45, GLBD: 35, USMM: 20 }),
  },
  {
    risk: 3,
    type: 'INCOME_GROWTH',
    name: 'Income and Growth',
    years: 1,
    parts: mix({ GLBD: 40, BALN: 35, ASIN: 25 }),
  },
  {
    risk: 4,
    type: 'GROWTH',
    name: 'World Growth',
    years: 3,
    parts: mix({ GLEQ: 45, BALN: 30, GLBD: 25 }),
  },
  {
    risk: 5,
    type: 'GROWTH',
    name: 'Ambitious Growth',
    years: 3,
    parts: mix({ GLEQ: 40, WTEC: 25, BALN: 20, HLTH: 15 }),
  },
  {
    risk: 6,
    type: 'GROWTH',
    name: 'Highest Growth',
    years: 7,
    parts: mix({ WTEC: 40, GLEQ: 35, HLTH: 15, FRNT: 10 }),
  },
];

/** In how many years he will need the money at the earliest, by what he has answered. */
const horizons: Readonly<Record<string, number>> = { YEAR: 0, SOON: 1, LATER: 3, LONG: 7 };

/** Who has said in digital wealth that he needs it within a year can buy funds of the money market only. */
const wantsCashOnly = ({ segment }: Customer, relationship: Relationship): boolean =>
  segment === 'ZORV_KRQ' && horizonOf(relationship) === 1;

/** The one for his rating, or a refusal that says what stands against it. */
export function recommendTo(customer: Customer, relationship: Relationship, priceLevel: number): Portfolio {
  const rating = ratingOf(relationship);
  if (!relationship.knowledge.includes('fund'))
    throw new Refusal('K&ECheckFailed', 'Please tell us first what you know of funds.');
  const portfolio = portfolios.findLast(({ risk }) => risk <= rating);
  if (!portfolio) throw new Refusal('P2PCheckFailed', 'No portfolio is as careful as you are.');
  const answers = investorAnswersOf(customer, relationship, priceLevel);
  const years = horizons[answers?.choices['HORIZON'] ?? ''] ?? 0;
  if (years < portfolio.years || wantsCashOnly(customer, relationship))
    throw new Refusal('TenorCheckFailed', 'You may need your money too soon for this portfolio.');
  return portfolio;
}

/** The boldest of them first. */
export const calmerThan = ({ risk }: Portfolio): readonly Portfolio[] =>
  portfolios.filter((one) => one.risk < risk).toReversed();

const whole = 100;

/** A mix as if it were one fund: each of its parts can be bought for its share of these amounts. */
export function termsOf(
  parts: Mix,
): Pick<Fund, 'currency' | 'minimum' | 'monthlyMinimum' | 'maximum' | 'fee'> {
  const inShare = (amountOf: (fund: Fund) => Big) =>
    parts.map(({ fund, percent }) => amountOf(fund).times(whole).div(percent));
  const [first] = parts;
  return {
    currency: first?.fund.currency ?? portfolioCurrency,
    minimum: largest(...inShare(({ minimum }) => minimum)).round(0, Big.roundUp),
    monthlyMinimum: largest(...inShare(({ monthlyMinimum }) => monthlyMinimum)).round(0, Big.roundUp),
    maximum: smallest(...inShare(({ maximum }) => maximum)).round(0, Big.roundDown),
    fee: sum(parts.map(({ fund, percent }) => fund.fee.times(percent))).div(whole),
  };
}

/** What each fund gets of an amount. What rounding leaves goes to the first. */
export function shareOut(parts: Mix, amount: Big): readonly Big[] {
  const others = parts
    .slice(1)
    .map(({ fund, percent }) =>
      amount.times(percent).div(whole).round(currencyDecimals(fund.currency), Big.roundDown),
    );
  return [amount.minus(sum(others)), ...others];
}
