import { inject } from '@angular/core';
import { forkJoin, map } from 'rxjs';
import { accountLabel } from '#base/text';
import { foremost } from '#base/told';
import { dataOr } from '#business/api/answers';
import type { Line } from '#lumora/providers/views';
import { StockAccountsApi } from '../shared/stock-accounts-api';
import { type BrokerageAccount, StockMarketCode } from '../shared/stock-records';
import { SecuritiesProvider } from './provider-base';
import { ACQ_PRODUCT_CONSTANTS, type Market, type PendingDocument } from './securities-accounts';
import { stopAt } from './standing';
import * as tags from './tags';

/** What has come of the order, and what the customer can do with the account from now on. */
export class SecuritiesResultFdm extends SecuritiesProvider {
  private readonly brokerage = inject(StockAccountsApi);

  isBooked = () => this.road.live(({ opened }) => opened?.applicationStatus === ACQ_PRODUCT_CONSTANTS.BOOKED);
  isNotOpened = () =>
    this.road.live(
      ({ opened }) => opened !== undefined && opened.applicationStatus !== ACQ_PRODUCT_CONSTANTS.BOOKED,
    );
  hasAdded = () => this.road.has('added');

  // Why there is no account yet

  whereItStands = () => this.ending.title;
  howItStands = () => this.ending.text;

  private get ending() {
    return this.messages[stopAt(this.road.need('opened').applicationStatus)];
  }

  // On which markets he can trade

  /** Shares from the United States wait for the tax form. */
  canTrade = () => this.road.live(() => this.isAbleToTrade);

  private get isAbleToTrade(): boolean {
    return this.road.state.markets.some((market) => !this.waitsForForm(market));
  }

  private waitsForForm({ key }: Market): boolean {
    return key === 'US' && this.lacking?.includes('W8BEN') === true;
  }

  /** What the bank still needs of him. Missing: nobody knows. */
  private get lacking(): readonly PendingDocument[] | undefined {
    const { opened, added } = this.road.state;
    return (opened ?? added)?.documents;
  }

  /** What else the bank needs may keep him from it, too. */
  whenToTrade = () =>
    this.road.live(() => {
      if (!this.isAbleToTrade) return this.text.Txt_OpenedLater;
      if (!this.lacking) return this.text.Txt_OpenedFirst;
      const isFormOnly = this.lacking.every((one) => one === 'W8BEN');
      return isFormOnly ? this.text.Txt_Opened : this.text.Txt_OpenedLacking;
    });

  /** With what pays there, as the bank has it from now on. */
  openedFor = () =>
    forkJoin(
      this.road.state.markets.map((market) =>
        this.brokerage.getBrokerageEquitySettlementAccounts(StockMarketCode[market.key]).pipe(
          map((reply) => reply.brokerageAccounts),
          dataOr([]),
          map((accounts): Line => ({ title: this.nameOf(market), note: this.payerIn(accounts, market) })),
        ),
      ),
    );

  private payerIn(accounts: readonly BrokerageAccount[], market: Market): string | undefined {
    if (this.waitsForForm(market)) return this.text.Txt_Waits;
    const { relationshipId } = this.road.need('investor');
    const opened = accounts.find((one) => one.relationshipId === relationshipId);
    const payer = foremost(opened?.settlementAccounts) ?? this.road.payerOf(market);
    return payer && accountLabel(payer);
  }

  // What the bank still needs

  lacksDocuments = () => this.road.live(() => this.lacking?.length !== 0);

  bringDocuments = () => ({ key: 'documents', args: { isOpened: true } }) as const;

  /** He has signed it, and may come back to the result: nothing waits for it any longer. */
  takeTaxForm(): void {
    const { opened, added } = this.road.state;
    const documents = this.lacking?.filter((document) => document !== 'W8BEN');
    this.road.set({ opened: opened && { ...opened, documents }, added: added && { ...added, documents } });
  }

  // What the analytics hear

  getAccConfirmation = () => {
    const { applicationId = '', applicationStatus } = this.road.need('opened');
    if (this.isFromPhone) return tags.fromPhone.opened(this.road.state.markets.map(this.nameOf));
    if (!this.road.takesReview) return tags.accountOpened(this.commonService.isKrqFlow, applicationId);
    return tags.accountEnded(applicationStatus === ACQ_PRODUCT_CONSTANTS.BOOKED, this.isAbleToTrade);
  };
  tradeTag = () => (this.isFromPhone ? tags.fromPhone.trade : tags.endings.trade);
  leaveTag = () => (this.isFromPhone ? tags.fromPhone.leave : tags.endings.leave);
}
