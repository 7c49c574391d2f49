import { inject, Injectable } from '@angular/core';
import { forkJoin, map, type Observable, of, switchMap } from 'rxjs';
import type { EntryOf, Reply } from '#bank/calls';
import { maskNumber } from '#base/text';
import { type Having, listedOrNone, numberIn } from '#base/told';
import { dataOr, orAsk } from '#business/api/answers';
import { ApiBase } from '#business/api/api-base';
import { listed } from '#core/calls/reply';
import { Steps } from '#core/step-up/steps';
import type { Plan } from '#core/step-up/submission';
import { accountBy, type CustomerProfile, knownBy } from '#core/stores/customer-profile';
import type { SettlementCurrency } from '#core/stores/values';
import type { Receipt } from '#domains/servicing/document-upload/public';
import { relationshipBy } from '../shared/relationships';
import { StockAccountsApi } from '../shared/stock-accounts-api';
import {
  type BrokerageAccount,
  exchangeOf,
  marketBy,
  type MarketId,
  marketIdOf,
  StockMarketCode,
} from '../shared/stock-records';
import { CustomerMarkets } from '../stock-trade/public';
import { ownersIn, type Owner, type Relationship } from './owners';
import { settlementProducts } from './settlement';

/** What the bank wants to know of an investor. */
export type Question = 'invest_obj' | 'invest_exp' | 'product' | 'knowledge' | 'annual_income';

export interface Market {
  readonly key: MarketId;
  readonly currencyCode: string;
}

interface MarketFields {
  readonly fields: Readonly<
    Record<
      'market_usenable' | 'market2',
      { readonly options: readonly { readonly key: string; readonly title: string }[] }
    >
  >;
}

/** As the form calls it. The one for customers who can't trade in the United States lacks that market. */
export const nameOfMarket = ({ key }: Market, { fields }: MarketFields): string =>
  [...fields.market_usenable.options, ...fields.market2.options].find((one) => one.key === key)?.title ?? key;

/** The customer alone, or with others. */
export interface Investor {
  readonly relationshipId: string;
  readonly relationshipTitle: string;
  /** Missing where they have no securities account yet. */
  readonly account?: {
    readonly accountId: string;
    readonly accountName: string;
    readonly displayAccountNumber: string;
  };
  /** Where they can still begin to trade: those markets whose money one of the customer's accounts can pay. */
  readonly marketList: readonly Market[];
  /** They could begin on others, too, if he had an account that can pay there. */
  readonly lacksPayer: boolean;
}

export interface Form {
  readonly currencyCodeList: readonly SettlementCurrency[];
  readonly investors: readonly Investor[];
  readonly pending: readonly PendingApplication[];
}

export type SettlementAccount = NonNullable<
  SettlementCurrency['eligibleProductDetails'][number]['eligibleSettlementAccounts']
>[number];

/** By market, what pays there. */
type Payers = readonly (readonly [Market, SettlementAccount])[];

export interface Application {
  readonly relationshipId: string;
  readonly payers: Payers;
  /** Of whoever works for a company that deals in securities. */
  readonly employerName?: string;
  readonly answers?: {
    readonly invest_obj: string;
    readonly invest_exp: string;
    readonly product: readonly string[];
    readonly knowledge?: string;
    readonly annual_income: string;
  };
}

interface PaperApplication {
  readonly relationshipId: string;
  readonly market: Market;
  readonly docIds: readonly string[];
}

interface Addition {
  readonly accountId: string;
  readonly payers: Payers;
}

/** The tax form for shares from the United States, the customer's tax residence, and his proof of identity. */
export type KnownDocument = 'W8BEN' | 'CRS' | 'PASSPORT';
/** "OTHER": whatever else a branch takes. */
export type PendingDocument = KnownDocument | 'OTHER';

export interface Documents {
  /** Missing: nobody knows whether the bank needs any. */
  readonly documents: readonly PendingDocument[] | undefined;
}

export interface TradingAccount extends Documents {
  readonly applicationId?: string;
  readonly applicationStatus?: string;
}

/** "AWAITING_DOC": the account is open, and waits for the tax form. "BOOKED": it is open. Else people look at it. */
export interface PendingApplication {
  readonly applicationStage?: string;
  readonly documents: readonly PendingDocument[];
}

/** Shares from the United States can't be traded until the customer has signed the tax form. */
export const lackTaxForm = (pending: readonly PendingApplication[]): boolean =>
  pending.some(({ documents }) => documents.includes('W8BEN'));

export const ACQ_PRODUCT_CONSTANTS = { BOOKED: 'BOOKED' } as const;

const stepUp = 'SecuritiesAccountOpening';

@Injectable({ providedIn: 'root' })
export class SecuritiesAccounts extends ApiBase {
  private readonly customerMarkets = inject(CustomerMarkets);
  private readonly brokerage = inject(StockAccountsApi);
  private readonly steps = inject(Steps);

  /**
   * All that an application begins with. Also leaves what can pay for shares where other pages look for it. What else is
   * under way is good to know, but keeps nobody from going on.
   */
  getForm(): Observable<Form> {
    return forkJoin({
      currencyCodeList: this.getSecuBrokerageCurrencyCheckList(),
      relationships: this.getRelationships(),
      pending: this.getLiabilityPendingList().pipe(dataOr([])),
    }).pipe(
      map(({ currencyCodeList, relationships, pending }) => {
        const profile = this.appStore.getCustomerProfile();
        const payers = settlementProducts(currencyCodeList);
        const isFormDue = lackTaxForm(pending);
        const investors = relationships.map((one): Investor => {
          const investor = investorIn(one, profile);
          const canPay = ({ currencyCode }: Market) =>
            payers[currencyCode]?.eligibleSettlementAccounts?.length;
          const isAdded = ({ key }: Market) => key === 'US' && one.isReckoned === true && isFormDue;
          const left = investor.marketList.filter((market) => !isAdded(market));
          const marketList = left.filter(canPay);
          return { ...investor, marketList, lacksPayer: marketList.length < left.length };
        });
        return { currencyCodeList, investors, pending };
      }),
    );
  }

  private getRelationships(): Observable<readonly Owner[]> {
    return this.call('ebrokerageAcctOpening/relationshipList').pipe(
      map(({ relationshipList }) => listed('relationshipId', relationshipList)),
      switchMap((relationships) =>
        this.getAccountsBeside(relationships).pipe(
          map((accounts) => ownersIn(relationships, accounts, (own) => this.customerMarkets.besides(own))),
        ),
      ),
    );
  }

  /** None where the bank has named the account and the markets of each. */
  private getAccountsBeside(relationships: readonly Relationship[]): Observable<readonly BrokerageAccount[]> {
    const haveMarkets = relationships.every(({ stockMarketList }) => stockMarketList);
    const haveAccounts = relationships.length > 0 && relationships.every(({ accountId }) => accountId);
    if (haveMarkets && haveAccounts) return of([]);
    const accounts = this.brokerage
      .getBrokerageEquitySettlementAccounts()
      .pipe(map((reply) => reply.brokerageAccounts));
    // Who has none may get no answer.
    return haveMarkets ? accounts.pipe(dataOr([])) : accounts;
  }

  private getSecuBrokerageCurrencyCheckList() {
    const profile = this.appStore.getCustomerProfile();
    return this.call('ebrokerage/getSecuBrokerageCurrencyCheckList').pipe(
      map(({ currencyCodeList: all = [] }) => {
        // Where nothing of his can pay for shares, the bank may leave the list out.
        const currencyCodeList = listed('currencyCode', all).map((one) => currencyIn(one, profile));
        this.appStore.addCustStore('eligibleSettlementAccForTradeAcc', { currencyCodeList });
        return currencyCodeList;
      }),
    );
  }

  getLiabilityPendingList(): Observable<readonly PendingApplication[]> {
    return this.call('ebrokerage/getLiabilityPendingList').pipe(
      map(({ applicationDetails = [] }) =>
        listed('applicationStage', applicationDetails).map(({ applicationStage, pendingDocuments }) => ({
          applicationStage,
          documents: documentsIn(
            pendingDocuments?.length || applicationStage !== 'AWAITING_DOC' ? pendingDocuments : ['W8BEN'],
          ),
        })),
      ),
    );
  }

  /** What the bank still needs of him, for all that is under way. */
  getPendingDocuments() {
    return this.getLiabilityPendingList().pipe(
      map((pending) => ({ documents: [...new Set(pending.flatMap(({ documents }) => documents))] })),
    );
  }

  /** Whether the customer has proved who he is, and the proof still holds. */
  getExpiryDateValidation(): Observable<boolean> {
    return this.call('ebrokerageAcctOpening/getExpiryDateValidation').pipe(
      // Some markets say just yes or no.
      map((proof: unknown) => proof === true || Object.values(Object(proof) as object).some(Boolean)),
    );
  }

  open({ payers, ...application }: Application, whereToLook: string): Plan<TradingAccount> {
    return this.steps
      .given({ ...application, settlementAccounts: payers.map(settlementAccount) })
      .stepUp(stepUp)
      .request(
        (body) =>
          this.call('ebrokerageAcctOpening/createBrokerageAccount', { body }).pipe(
            map(({ pendingDocuments, ...opened }) => ({
              ...opened,
              documents: pendingDocuments && documentsIn(pendingDocuments),
            })),
            orAsk<TradingAccount>('documents', this.getPendingDocuments()),
          ),
        { whereToLook: { text: whereToLook } },
      );
  }

  /** Where the bank takes applications on a form: people look at it, and at the documents. */
  applyOnPaper({ relationshipId, market, docIds }: PaperApplication, whereToLook: string): Plan<Receipt> {
    return this.steps
      .given({ relationshipId, stockMarket: StockMarketCode[market.key], docIds })
      .request(
        (body) =>
          this.call('servicing/submitBrokerageForm', { body }).pipe(
            map(({ referenceNumber: referenceId }) => ({ referenceId })),
          ),
        { whereToLook: { text: whereToLook } },
      );
  }

  addMarkets({ accountId, payers }: Addition): Plan<Documents> {
    return this.steps
      .given({ accountId, settlementAccounts: payers.map(settlementAccount) })
      .stepUp(stepUp)
      .request(
        (body) =>
          this.call('ebrokerageAcctOpening/addMarkets', { body }).pipe(
            map(({ pendingDocuments }) => ({
              documents: pendingDocuments && documentsIn(pendingDocuments),
            })),
            orAsk<Documents>('documents', this.getPendingDocuments()),
          ),
        { whereToLook: 'accounts' },
      );
  }
}

const settlementAccount = ([{ key, currencyCode }, payer]: Payers[number]) => ({
  stockMarket: StockMarketCode[key],
  settlementAccountId: payer.accountId,
  settlementAccountProductCode: payer.accountProductCode,
  settlementAccountCurrencyCode: payer.accountCurrencyCode || currencyCode,
});

const known: readonly KnownDocument[] = ['W8BEN', 'CRS', 'PASSPORT'];

const documentsIn = (documents: readonly string[] = []): readonly PendingDocument[] => [
  ...known.filter((document) => documents.includes(document)),
  ...(documents.some((document) => !known.some((one) => one === document)) ? (['OTHER'] as const) : []),
];

type Currency = EntryOf<Reply<'ebrokerage/getSecuBrokerageCurrencyCheckList'>['currencyCodeList']>;

const currencyIn = (
  { currencyCode, eligibleProductDetails = [] }: Having<'currencyCode', Currency>,
  profile: CustomerProfile | undefined,
): SettlementCurrency => ({
  currencyCode,
  eligibleProductDetails: listed(({ productPriorityCode, eligibleSettlementAccounts: told }) => {
    if (productPriorityCode === undefined && !told) return [];
    const accounts = listed('accountId', told ?? []).map(
      ({ accountId, displayAccountNumber, accountProductCode = '', accountCurrencyCode = '' }) => {
        const { accountName, accountNumber } = knownBy(profile, accountId);
        return {
          accountId,
          accountProductCode,
          accountCurrencyCode,
          accountName,
          displayAccountNumber: maskNumber(displayAccountNumber) || accountNumber,
        };
      },
    );
    return {
      productPriorityCode: numberIn(productPriorityCode) ?? Infinity,
      // An empty list can't settle either.
      eligibleSettlementAccounts: accounts.length > 0 ? accounts : undefined,
    };
  }, eligibleProductDetails),
});

function investorIn(
  { relationshipId, relationshipName, accountId, stockMarketList }: Relationship,
  profile: CustomerProfile | undefined,
): Omit<Investor, 'lacksPayer'> {
  const known = accountBy(profile, accountId);
  return {
    relationshipId,
    relationshipTitle: relationshipName ?? relationshipBy(profile, relationshipId).accountNames,
    account: accountId
      ? {
          accountId,
          accountName: known?.accountName ?? '',
          displayAccountNumber: known?.accountNumber ?? '',
        }
      : undefined,
    marketList: listedOrNone('stockMarket', stockMarketList).flatMap(({ stockMarket, currencyCode }) => {
      const market = marketBy(stockMarket);
      const key = marketIdOf(market);
      return market && key ? [{ key, currencyCode: currencyCode ?? exchangeOf(market).currency }] : [];
    }),
  };
}
