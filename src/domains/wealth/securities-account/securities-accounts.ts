import { inject, Injectable } from '@angular/core';
import { type Observable, tap } from 'rxjs';
import { ApiBase } from '#business/api/api-base';
import { rsData, type ServiceReply } from '#core/calls/reply';
import { Steps } from '#core/step-up/steps';
import type { Plan } from '#core/step-up/submission';
import type { SettlementCurrency } from '#core/stores/values';
import type { MarketId } from '../shared/stock-records';

export interface Option {
  readonly key: string;
  readonly title: string;
}

/** What the bank wants to know of an investor. */
export type Question = 'invest_obj' | 'invest_exp' | 'product' | 'knowledge' | 'annual_income';

export interface Market extends Option {
  readonly key: MarketId;
  readonly currencyCode: string;
}

export interface Form {
  readonly currencyCodeList: readonly SettlementCurrency[];
  readonly marketList: readonly Market[];
  readonly questions: Readonly<Record<Question, readonly Option[]>>;
}

export interface Application {
  /** By market, what pays there. */
  readonly settlementAccounts: Readonly<Record<string, string>>;
  /** Of whoever works for a company that deals in securities. */
  readonly employerName: string;
  readonly answers: Readonly<Partial<Record<Question, string | readonly string[]>>>;
}

export interface TradingAccount {
  readonly applicationId: string;
  readonly applicationStatus: string;
}

export const ACQ_PRODUCT_CONSTANTS = { BOOKED: 'BOOKED' } as const;

const group = 'ebrokerage';

@Injectable({ providedIn: 'root' })
export class SecuritiesAccounts extends ApiBase {
  private readonly steps = inject(Steps);

  /** Also leaves what can pay for shares where the brokerage pages look for it. */
  getSecuBrokerageCurrencyCheckList(): Observable<ServiceReply<Form> | null> {
    return this.request<Form>(group, 'getSecuBrokerageCurrencyCheckList').pipe(
      tap((reply) => {
        const { currencyCodeList } = rsData(reply);
        this.appStore.addCustStore('eligibleSettlementAccForTradeAcc', { currencyCodeList });
      }),
    );
  }

  open(application: Application): Plan<TradingAccount> {
    return this.steps
      .given(application)
      .stepUp('SecuritiesAccountOpening')
      .request((all) => this.request<TradingAccount>(group, 'openTradingAccount', all), {
        whereToLook: 'accounts',
        expects: ({ applicationStatus }) => applicationStatus,
      });
  }
}
