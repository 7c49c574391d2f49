import { amount, maybe, number, text, word } from '../fields';
import type { ServiceRows } from '../rows';

/** What customers can work out before they invest. */
export const mmf = {
  /** How an investment could grow. */
  'mmf/futureValuesCalculation': {
    body: {
      investmentId: word('MODEL_PORTFOLIO', 'MONEY_MARKET_FUND'),
      initialInvestmentAmount: amount,
      monthlyInvestmentAmount: amount,
      investmentStartDate: text,
      /** Months. */
      timePeriod: number,
      /** Percent. Without it, what the bank's money-market funds have brought. */
      annualReturnRate: maybe(number),
      /** By how many percent a year it swings. */
      volatility: maybe(amount),
    },
    reply: {
      annualReturnRate: amount,
      currencyCode: text,
      /** Year by year, from the first day on. */
      values: [
        {
          date: text,
          investedAmount: amount,
          expectedAmount: amount,
          /** If the markets do badly. */
          unfavourableAmount: amount,
        },
      ],
    },
  },

  /** When an investor in the money market has what he saves for. */
  'mmf/byPeriodsCalculation': {
    body: {
      initialInvestmentAmount: number,
      monthlyInvestmentAmount: number,
      /** Of the savings plan. */
      startDate: text,
      targetAmount: number,
      investmentId: word('MONEY_MARKET_FUND'),
    },
    reply: { achievementDate: text },
  },
} as const satisfies ServiceRows;
