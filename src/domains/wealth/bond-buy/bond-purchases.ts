import { inject, Injectable } from '@angular/core';
import { forkJoin, map, type Observable, of } from 'rxjs';
import type { Day } from '#base/days';
import { accountLabel } from '#base/text';
import { proposed } from '#base/told';
import { lookUp } from '#base/words';
import { MessagesApi } from '#business/api/messages-api';
import type { SelectorRow } from '#core/controls/list-search-selector';
import { AppUtils } from '#core/market/app-utils';
import { AppStore } from '#core/stores/app-store';
import { kindOf, lastTried } from '../bond-detail/public';
import { accountRow, type Payer } from '../shared/account-row';
import { BondInvestorsApi } from '../shared/bond-investors-api';
import { BondOrdersApi } from '../shared/bond-orders-api';
import type { BondDocument, BondRecord, ReviewedBondOrder } from '../shared/bond-records';
import { BondsApi } from '../shared/bonds-api';
import { ChosenInvestor } from '../shared/chosen-investor';
import type { FundAccount } from '../shared/fund-records';
import { ownFirst } from '../shared/relationships';
import { type BondPurchase, bondPurchaseRoad } from './road';
import { preferring } from './settlement';

/** What there is to choose from. */
export interface OrderForm {
  /** Of those for whom he buys: each can hold the bond. */
  readonly accounts: readonly (FundAccount & SelectorRow)[];
  readonly payers: readonly (Payer & SelectorRow)[];
  readonly days: readonly Day[];
}

/** What the bank's letter calls the documents of these kinds. */
const papers = {
  TERMSCONDITIONS: 'TNC_URL',
  TERMSHEET: 'TERMSHEET_URL',
  PROSPECTUS: 'PROSPECTUS_PART_A_URL',
  DISCLOSURES: 'DISCLOSURES_URL',
} as const;

const sameAs =
  (chosen?: FundAccount) =>
  ({ accountId }: FundAccount): boolean =>
    accountId === chosen?.accountId;

/** What the purchase of a bond asks the bank for. */
@Injectable({ providedIn: 'root' })
export class BondPurchases {
  private readonly investors = inject(BondInvestorsApi);
  private readonly orders = inject(BondOrdersApi);
  private readonly bonds = inject(BondsApi);
  private readonly investor = inject(ChosenInvestor);
  private readonly messages = inject(MessagesApi);
  private readonly store = inject(AppStore);
  private readonly utils = inject(AppUtils);

  /** Fills in what the customer has not chosen yet. */
  form(): Observable<OrderForm> {
    return forkJoin([
      this.bond(),
      this.investors.getCustomerValidation(true),
      this.investors.getSettlementAccounts(),
      this.orders.getDaysToWait(this.order.goodTillDate),
    ]).pipe(
      map(([bond, investors, payers, days]) => {
        const { order } = this;
        const relationship = investors.find((one) => one.relationshipId === order.relationshipId);
        const form: OrderForm = {
          accounts: this.withNew(relationship?.investmentAccount ?? []).map((account) => ({
            ...account,
            label: accountLabel(account),
          })),
          payers: ownFirst(
            preferring(
              payers.map((account) => accountRow(account, this.utils)),
              [bond.securityCurrencyCode, this.utils.getLocalCurrency()],
            ),
            this.store.getCustomerProfile(),
            order.relationshipId,
          ),
          days,
        };
        this.fillIn(bond, form);
        return form;
      }),
    );
  }

  /** The bank's lists may not have an account yet that he has opened on the way. */
  private withNew(known: readonly FundAccount[]): readonly FundAccount[] {
    const { account, isAccountNew } = this.order;
    if (!account || !isAccountNew || known.some(sameAs(account))) return known;
    // Some of them know it by its number only.
    return [...known.filter(({ accountId }) => accountId !== account.displayAccountNumber), account];
  }

  /** At today's price, whatever the customer has typed. */
  bond(): Observable<BondRecord> {
    return this.bonds.getProductDetails(this.order.securityCode);
  }

  /**
   * What the bank makes of the order. Nothing while something is missing.
   * @param known What it has warned him of by refusing it.
   */
  review(known: readonly string[]): Observable<ReviewedBondOrder | undefined> {
    const { order } = this;
    const { quantity, customerPrice } = order.amounts;
    const { account, settlementAccount, securityCode, goodTillDate } = order;
    if (!account || !settlementAccount || !quantity || !customerPrice) return of(undefined);
    return this.orders.preprocess({
      known,
      securityCode,
      orderTransactionType: 'BUY',
      quantity,
      customerPrice,
      goodTillDate,
      nightOrderFlag: order.nightOrderFlag,
      specialTransactionTypes: order.specialTransactionTypes,
      accountId: account.accountId,
      settlementAccountId: settlementAccount.accountId,
    });
  }

  /** The bank writes to the customer what he has ordered, and where he reads of it. Nobody has to know how that ends. */
  mailOrder(bond: BondRecord, documents: readonly BondDocument[] = []): void {
    const notes: Readonly<Record<string, string | undefined>> = {
      BOND_CODE: bond.securityCode,
      BOND_NAME: bond.securityName,
      CCY: bond.securityCurrencyCode,
      COUPON_TYPE: bond.securitySubtype,
      COUPON_RATE: bond.couponRate,
      MATURITY_DATE: bond.maturityDate,
      // The letter's own spelling.
      PERPECTUAL_FLAG: bond.isPerpetual ? 'Y' : 'N',
      TRANSACTION_TYPE: 'BUY',
      // The first of each kind.
      ...Object.fromEntries(documents.toReversed().map((one) => [lookUp(papers, kindOf(one), ''), one.url])),
    };
    this.messages
      .notifyAlert({
        messageCode: 'EBONDS_EMAIL_ALERT',
        notes: Object.entries(notes).flatMap(([name, value]) => (name && value ? [{ name, value }] : [])),
      })
      .subscribe({ error: () => undefined });
  }

  private fillIn(bond: BondRecord, { accounts, payers, days }: OrderForm): void {
    const { order } = this;
    if (!order.bond) this.beginAnew(bond);
    order.bond = bond;
    order.account = accounts.find(sameAs(order.account)) ?? this.investor.accountIn(accounts);
    order.settlementAccount = proposed(payers, sameAs(order.settlementAccount));
    if (!days.includes(order.goodTillDate)) order.goodTillDate = days.at(-1) ?? '';
  }

  /** The smallest order at today's price, or what he has tried out. */
  private beginAnew({
    securityCode,
    minimumTradingLot: quantity,
    askPrice: customerPrice,
  }: BondRecord): void {
    this.order.amounts = lastTried(securityCode) ?? { quantity, customerPrice };
  }

  private get order(): BondPurchase {
    return bondPurchaseRoad.state;
  }
}
