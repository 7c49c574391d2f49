/*
 * Projects savings in two services that share no state: one turns an investment into a value for
 * each year, the other turns a target into the date on which it is reached. Both parse the request
 * body before they reckon with it. The yearly rate comes from the request or, failing that, from
 * the return of a money market fund, preferably one in the currency of the market.
 */
import Big from 'big.js';
import * as v from 'valibot';
import type { Answer } from '#bank/calls';
import { addMonths } from '#base/days';
import type { Answers, ServiceCall } from '#stand-ins/bank/answer';
import { funds, isMoneyMarket, returnOver } from '#stand-ins/bank/books/funds';
import { portfolioCurrency } from '#stand-ins/bank/books/portfolios';

const amount = v.union([v.number(), v.pipe(v.string(), v.decimal(), v.transform(Number))]);
const investment = v.object({
  investmentId: v.picklist(['MODEL_PORTFOLIO', 'MONEY_MARKET_FUND']),
  initialInvestmentAmount: amount,
  monthlyInvestmentAmount: amount,
  annualReturnRate: v.optional(v.pipe(v.number(), v.minValue(-50), v.maxValue(50))),
  timePeriod: v.pipe(v.number(), v.integer(), v.minValue(6), v.maxValue(600)),
  investmentStartDate: v.pipe(v.string(), v.isoDate()),
  volatility: v.optional(amount),
});

/** Year by year, as if each brought the same. */
function grow({ market, body }: ServiceCall): Answer<'mmf/futureValuesCalculation'> {
  const { volatility, ...wish } = v.parse(investment, body);
  const { initialInvestmentAmount: once, monthlyInvestmentAmount: monthly } = wish;
  const cashFunds = funds.filter(isMoneyMarket);
  const cashFund = cashFunds.find(({ currency }) => currency === market.currency) ?? cashFunds[0];
  // A rate sent as 0 stands, because `??` passes over a missing one only. With neither a rate nor
  // a cash fund, it is 0.
  const annualReturnRate = wish.annualReturnRate ?? Number((cashFund && returnOver(cashFund, 12)) ?? 0);
  const isPortfolio = wish.investmentId === 'MODEL_PORTFOLIO';
  const text = (worth: number) => new Big(worth).toFixed(2);
  const worthAfter = (years: number, rate: number) => {
    // Twelve of these monthly factors multiply to the yearly one: at a rate of 12 they make 1.12.
    const factor = (1 + rate / 100) ** (1 / 12);
    const months = 12 * years;
    // Adds up what one unit paid at the end of each month has become, the last one earning
    // nothing. At a rate of 0 the quotient would be 0 / 0, so the months are counted instead.
    const payments = factor === 1 ? months : (factor ** months - 1) / (factor - 1);
    return text(once * factor ** months + monthly * payments);
  };
  // A period of 30 months gives the years 0, 1 and 2. With a rate of 5 and a volatility of 10, the
  // unfavourable rate is -5 in year 1 and 0 in year 4; year 0 is taken as 1 so that nothing is
  // divided by zero.
  return {
    annualReturnRate,
    currencyCode: isPortfolio ? portfolioCurrency : (cashFund?.currency ?? market.currency),
    values: Array.from({ length: Math.floor(wish.timePeriod / 12) + 1 }, (_, year) => ({
      date: addMonths(wish.investmentStartDate, 12 * year),
      investedAmount: text(once + monthly * 12 * year),
      expectedAmount: worthAfter(year, annualReturnRate),
      ...(volatility !== undefined && {
        // Good years and bad ones make up for one another, the longer the better.
        unfavourableAmount: worthAfter(year, annualReturnRate - volatility / Math.sqrt(Math.max(year, 1))),
      }),
    })),
  };
}

const savings = v.object({
  initialInvestmentAmount: v.number(),
  monthlyInvestmentAmount: v.number(),
  startDate: v.pipe(v.string(), v.isoDate()),
  targetAmount: v.number(),
});

/** Interest left aside. */
function reach({ body }: ServiceCall): Answer<'mmf/byPeriodsCalculation'> {
  const { startDate, targetAmount, ...plan } = v.parse(savings, body);
  // Wanting 1000 with 100 at once and 200 a month takes 4.5, so 5 payments. The first falls on the
  // start date, the fifth 4 months later. Paying nothing monthly gives no finite number, and so no
  // date.
  const payments = Math.ceil((targetAmount - plan.initialInvestmentAmount) / plan.monthlyInvestmentAmount);
  return Number.isFinite(payments)
    ? { achievementDate: addMonths(startDate, Math.max(payments - 1, 0)) }
    : {};
}

/** Customers see how an investment could grow. */
export const growth: Answers = {
  services: { 'mmf/futureValuesCalculation': grow, 'mmf/byPeriodsCalculation': reach },
};
