import { inject, Injectable } from '@angular/core';
import { map, type Observable } from 'rxjs';
import { type Day, today } from '#base/days';
import type { Decimal } from '#base/money';
import { AppController } from '#core/calls/app-controller';
import { rsData, type ServiceReply } from '#core/calls/reply';

/** What an investment could be worth on a day. */
export interface FutureValue {
  readonly date: Day;
  readonly investedAmount: Decimal;
  readonly expectedAmount: Decimal;
  /** If the markets do badly. Missing where nothing is known of how it swings. */
  readonly unfavourableAmount?: Decimal;
}

export interface Growth {
  /** Percent: as it was asked for, or what the bank's money-market funds have brought. */
  readonly annualReturnRate: number;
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
  readonly volatility?: string;
}

/** The bank works out how an investment could grow. */
@Injectable({ providedIn: 'root' })
export class GrowthApi {
  private readonly bank = inject(AppController);

  calculate({ initial, monthly, rate, years, ...wish }: GrowthWish): Observable<Growth> {
    const request = {
      ...wish,
      initialInvestmentAmount: initial,
      monthlyInvestmentAmount: monthly,
      annualReturnRate: rate,
      timePeriod: years * 12,
      investmentStartDate: today(),
    };
    return this.bank.post<ServiceReply<Growth>>('mmf', 'futureValuesCalculation', request).pipe(map(rsData));
  }
}
