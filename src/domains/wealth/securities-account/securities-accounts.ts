import { inject, Injectable } from '@angular/core';
import { type Observable, tap } from 'rxjs';
import { ApiBase } from '#business/api/api-base';
import { readBy, rsData, type ServiceReply } from '#core/calls/reply';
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

/** The customer alone, or with others. */
export interface Investor {
  readonly relationshipId: string;
  readonly relationshipTitle: string;
  readonly isJoint: boolean;
  /** Missing where they have no securities account yet. */
  readonly account?: {
    readonly accountId: string;
    readonly accountName: string;
    readonly displayAccountNumber: string;
  };
  /** Where they can still begin to trade. */
  readonly marketList: readonly Market[];
}

export interface Form {
  readonly currencyCodeList: readonly SettlementCurrency[];
  readonly investors: readonly Investor[];
  /** Missing where the bank reviews the customer's experience instead. */
  readonly questions?: Readonly<Record<Question, readonly Option[]>>;
  /** The last review has run out, or there was none. */
  readonly isReviewDue: boolean;
  /** The bank has not heard for long where his money comes from. */
  readonly isWealthDue: boolean;
}

/** By market, what pays there. */
type SettlementAccounts = Readonly<Record<string, string>>;

export interface Application {
  readonly relationshipId: string;
  readonly settlementAccounts: SettlementAccounts;
  /** Of whoever works for a company that deals in securities. */
  readonly employerName: string;
  readonly answers?: Readonly<Partial<Record<Question, string | readonly string[]>>>;
}

export interface Addition {
  readonly accountId: string;
  readonly settlementAccounts: SettlementAccounts;
}

/** The tax form for shares from the United States, the customer's tax residence, and his proof of identity. */
export type PendingDocument = 'W8BEN' | 'CRS' | 'PASSPORT';

export interface Documents {
  readonly documents: readonly PendingDocument[];
}

export interface TradingAccount extends Documents {
  readonly applicationId?: string;
  readonly applicationStatus?: string;
}

/** "AWAITING_DOC": the account is open, and waits for the tax form. */
export interface PendingApplications {
  readonly applicationDetails: readonly { readonly applicationStage: 'AWAITING_DOC' | 'IN_PROGRESS' }[];
}

export const ACQ_PRODUCT_CONSTANTS = { BOOKED: 'BOOKED' } as const;

const group = 'ebrokerage';

/** Where the bank says nothing of documents, it waits for none. */
const withDocuments = <Opened extends Documents>(replies: Observable<ServiceReply<Opened> | null>) =>
  replies.pipe(readBy((opened): Opened => ({ ...opened, documents: opened.documents ?? [] })));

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

  getLiabilityPendingList(): Observable<ServiceReply<PendingApplications> | null> {
    return this.request(group, 'getLiabilityPendingList');
  }

  getPendingDocuments(): Observable<ServiceReply<Documents> | null> {
    return this.request(group, 'getPendingDocuments');
  }

  open(application: Application, whereToLook: string): Plan<TradingAccount> {
    return this.steps
      .given(application)
      .stepUp('SecuritiesAccountOpening')
      .request((all) => this.request<TradingAccount>(group, 'openTradingAccount', all).pipe(withDocuments), {
        whereToLook: { text: whereToLook },
      });
  }

  addMarkets(addition: Addition): Plan<Documents> {
    return this.steps
      .given(addition)
      .stepUp('SecuritiesAccountOpening')
      .request((all) => this.request<Documents>(group, 'addTradingMarkets', all).pipe(withDocuments), {
        whereToLook: 'accounts',
      });
  }
}
