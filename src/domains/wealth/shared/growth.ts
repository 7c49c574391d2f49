import { inject, Injectable } from '@angular/core';
import { map, type Observable } from 'rxjs';
import type { Reply, Request } from '#bank/calls';
import { type Day, today } from '#base/days';
import { type Decimal, readDecimal } from '#base/money';
import { numberIn } from '#base/told';
import { ApiBase } from '#business/api/api-base';
import { needed } from '#core/calls/reply';
import { AppUtils } from '#core/market/app-utils';

/** What an investment could be worth on a day. */
interface FutureValue {
  readonly date: Day;
  readonly investedAmount: Decimal;
  readonly expectedAmount: Decimal;
  /** If the markets do badly. Missing where nothing is known of how it swings. */
  readonly unfavourableAmount?: Decimal;
}

export interface Growth {
  /** Percent: as it was asked for, or what the bank's money-market funds have brought. */
  readonly annualReturnRate: number;
  /** The market's own, unless the bank says another. */
  readonly currencyCode: string;
  /** Year by year, from today on. */
  readonly values: readonly FutureValue[];
}

export interface GrowthWish {
  readonly investmentId: 'MODEL_PORTFOLIO' | 'MONEY_MARKET_FUND';
  readonly initial: Decimal;
  readonly monthly: Decimal;
  /** Percent a year. Without one, that of the bank's money-market funds. */
  readonly rate?: number;
  readonly years: number;
  /** By how many percent a year it swings. */
  readonly volatility?: Decimal;
}

/** The bank works out how an investment could grow. */
@Injectable({ providedIn: 'root' })
export class GrowthApi extends ApiBase {
  private readonly utils = inject(AppUtils);

  calculate({ initial, monthly, rate, years, ...wish }: GrowthWish): Observable<Growth> {
    const body = {
      ...wish,
      initialInvestmentAmount: initial,
      monthlyInvestmentAmount: monthly,
      annualReturnRate: rate,
      timePeriod: years * 12,
      investmentStartDate: today(),
    };
    return this.call('mmf/futureValuesCalculation', { body }).pipe(
      map((reply) => growthIn(reply, this.utils.getLocalCurrency(), rate)),
    );
  }

  /** Percent a year that the bank's money-market funds have brought. */
  moneyMarketRate({ initial, monthly }: Pick<GrowthWish, 'initial' | 'monthly'>) {
    const body = {
      investmentId: 'MONEY_MARKET_FUND' as const,
      initialInvestmentAmount: Number(initial),
      monthlyInvestmentAmount: Number(monthly),
      timePeriod: 6,
      investmentStartDate: today(),
    };
    return this.call('mmf/futureValuesCalculation', { body }).pipe(
      map(({ annualReturnRate, currencyCode = this.utils.getLocalCurrency() }) => ({
        annualReturnRate: needed(numberIn(annualReturnRate)),
        currencyCode,
      })),
    );
  }

  /** The day on which an investor in the money market has what he saves for. */
  getInvestAchievementByPeriodsCalculation(
    plan: Omit<Request<'mmf/byPeriodsCalculation'>['body'], 'investmentId'>,
  ): Observable<Day> {
    const body = { ...plan, investmentId: 'MONEY_MARKET_FUND' as const };
    return this.call('mmf/byPeriodsCalculation', { body }).pipe(
      map((reply) => needed(reply.achievementDate)),
    );
  }
}

function growthIn(
  { annualReturnRate, currencyCode, values }: Reply<'mmf/futureValuesCalculation'>,
  localCurrency: string,
  asked = 0,
): Growth {
  const points = needed(values).flatMap(({ date, ...amounts }) => {
    const investedAmount = readDecimal(amounts.investedAmount);
    const expectedAmount = readDecimal(amounts.expectedAmount);
    if (!date || !investedAmount || !expectedAmount) return [];
    return {
      date,
      investedAmount,
      expectedAmount,
      unfavourableAmount: readDecimal(amounts.unfavourableAmount),
    };
  });
  return {
    annualReturnRate: numberIn(annualReturnRate) ?? asked,
    currencyCode: currencyCode ?? localCurrency,
    // A graph without a point would say nothing.
    values: needed(points.length > 0 ? points : undefined),
  };
}
