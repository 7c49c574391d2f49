/*
 * Shows the customer's securities accounts for one market at a time, with their payers, incoming
 * funds and counted usage. The first request names no market and serves to find the markets; its
 * first market is then chosen, which starts a second request for the accounts there. A tap on a
 * tab takes the same path through `fetchAcntData`, so `market` and `accounts` change together.
 * While either load has no value, the page shows its loading state instead.
 */
import { AsyncPipe } from '@angular/common';
import { Component, inject } from '@angular/core';
import { EMPTY, map, tap } from 'rxjs';
import { amountInWords, type Decimal, decimalsOf, withCurrency } from '#base/money';
import { spokenAccountNumber } from '#base/text';
import { LumoraPages } from '#core/app/lumora-pages';
import { WayBack } from '#core/app/way-back';
import { controls } from '#core/controls/controls';
import { Loading } from '#core/controls/loading';
import { AppUtils } from '#core/market/app-utils';
import { CommonService } from '#core/market/common-service';
import { TabList } from '#lumora/primitives/tab-list/tab-list';
import { StockAccountsApi } from '../../shared/stock-accounts-api';
import {
  type BrokerageAccounts,
  type BrokerageSettlementAccount,
  marketsOf,
  type StockMarket,
  tradesOn,
} from '../../shared/stock-records';
import { loadNotices, loadTexts, type ScreenTexts } from '../texts';
import { accountTags } from './tags';

/**
 * Taken from the record itself, so that `spokenFunds` follows when the shape of the receivables
 * changes.
 */
type Receivable = BrokerageSettlementAccount['receivables'][number];

/** Market by market the customer's securities accounts, and what pays for shares there. */
@Component({
  selector: 'ebrk-account-info',
  imports: [AsyncPipe, controls, TabList],
  template: `
    @if (texts$ | async; as texts) {
      <zorv-page>
        <page-header
          [title]="texts.Hdr_eBrkAccountInfo_Header"
          [backLabel]="texts.Txt_Aria_Close"
          (back)="leave()"
        />
        <main class="page-body">
          @if (markets.value; as all) {
            @if (all.length > 1) {
              <lumora-uiux-tab-list [attr.aria-label]="texts.Lbl_Markets">
                @for (one of all; track one) {
                  <button
                    type="button"
                    role="tab"
                    [attr.aria-selected]="one === market"
                    (click)="choose(one, texts.markets[one])"
                  >
                    {{ texts.markets[one] }}
                  </button>
                }
              </lumora-uiux-tab-list>
            }
            @if (all.length === 0) {
              <p class="empty-list">{{ texts.Txt_None }}</p>
            } @else if (accounts.value; as found) {
              @let usage = usageIn(found, texts);
              @for (account of found.brokerageAccounts; track account.accountId) {
                <card-section [title]="account.accountName">
                  <zorv-label-value
                    [labelValue]="texts.Txt_SecuritiesAccount_Tilte"
                    [contentValue]="account.displayAccountNumber"
                    [a11yUIUXAria]="
                      texts.Txt_SecuritiesAccount_Tilte +
                      ' ' +
                      spokenAccountNumber(account.displayAccountNumber)
                    "
                  />
                </card-section>
                <card-section [title]="texts.Hdr_Settlement">
                  @for (payer of account.settlementAccounts; track payer.settlementAccountId) {
                    <details [open]="payer.receivables.length > 0">
                      <summary list-row>{{ payer.accountName }}</summary>
                      <div list-row>
                        <span role="text" [attr.aria-label]="spokenAccountNumber(payer.displayAccountNumber)">
                          {{ payer.displayAccountNumber }}
                        </span>
                        <span end>
                          @for (one of payer.receivables; track one.currencyCode) {
                            <span role="text" [attr.aria-label]="spokenFunds(one, texts)">
                              <small>{{ texts.Txt_LinkedAccount_ReceivableFunds }}</small>
                              {{ withCurrency(one.currencyCode, exact(one.receivableFunds)) }}
                            </span>
                          }
                        </span>
                      </div>
                    </details>
                  }
                </card-section>
              }
              @if (usage.length) {
                <card-section [title]="texts.Txt_eBrkAccountInfo_Snapshots">
                  @for (one of usage; track one.label) {
                    <zorv-label-value [labelValue]="one.label" [contentValue]="one.value" />
                  }
                </card-section>
              }
              @if (notices$ | async; as notices) {
                <card-section [title]="notices.Txt_AccountInfo_ImportantNotice">
                  <div list-row>{{ notices.Txt_AccountInfo_NoticeInfo }}</div>
                </card-section>
              }
            } @else {
              <loading-state [of]="accounts" [failure]="texts.Err_Load" />
            }
            <div class="card">
              @if (all.length) {
                <button type="button" list-row icon="account" (click)="open('LUMORA_EBROKERAGEAOP')">
                  {{ texts.Btn_Markets }}
                </button>
              } @else {
                <button type="button" list-row icon="account" (click)="open('LUMORA_ACQEBROKERAGE')">
                  {{ texts.Btn_Open }}
                </button>
              }
              <button type="button" list-row icon="document" (click)="open('LUMORA_EBROKERAGEDOCUMENTS')">
                {{ texts.Btn_Documents }}
              </button>
              <button type="button" list-row icon="star" (click)="open('LUMORA_CUSTOMERACCOUNTREVIEW')">
                {{ texts.Btn_Experience }}
              </button>
            </div>
          } @else {
            <loading-state [of]="markets" [failure]="texts.Err_Load" />
          }
        </main>
      </zorv-page>
    }
  `,
  styles: `
    span {
      font-variant-numeric: tabular-nums;
      text-align: end;
    }

    span > :is(small, span) {
      display: block;
    }
  `,
})
export class AccountInformation {
  private readonly brokerage = inject(StockAccountsApi);
  private readonly pages = inject(LumoraPages);
  private readonly common = inject(CommonService);
  protected readonly utils = inject(AppUtils);
  private readonly wayBack = inject(WayBack);
  /**
   * `accountTags` calls `inject`, so it has to run while the component is being made, as it does
   * in a field.
   */
  private readonly tags = accountTags();
  protected readonly texts$ = loadTexts('AccountInfo');
  /**
   * Loaded apart from the accounts, which don't wait for it. The card with the notice appears
   * below them once its texts are there.
   */
  protected readonly notices$ = loadNotices('accountInfo');
  /**
   * This function and the next are imported, and a template reaches only members of its class, so
   * they are held here as fields.
   */
  protected readonly spokenAccountNumber = spokenAccountNumber;
  protected readonly withCurrency = withCurrency;
  /**
   * Unset until the markets have come, and unset for good if there are none. The tabs compare
   * themselves with it to tell which one is selected.
   */
  protected market?: StockMarket;
  /**
   * The function reads `market` when it runs, not when the field is made, so one loader serves all
   * the tabs. Without a market it completes with no value and asks the bank nothing. `markets`
   * stands below it because its `tap` sets off this loader.
   */
  protected readonly accounts = new Loading(() => (this.market ? this.accountsOn(this.market) : EMPTY));
  /** Those on which at least one of his accounts trades. */
  protected readonly markets = new Loading(() =>
    this.brokerage.getBrokerageEquitySettlementAccounts().pipe(
      map(({ brokerageAccounts }) => marketsOf(brokerageAccounts)),
      tap(([first]) => first && this.fetchAcntData(first)),
    ),
  );

  /**
   * The page view is told as soon as the component is made, whether or not the accounts can be
   * loaded later.
   */
  constructor() {
    this.tags.open();
  }

  protected leave(): void {
    this.tags.leave();
    this.wayBack.leave();
  }

  /**
   * `name` is the tab's text and goes into the tag only; `market` is what the request needs. A tap
   * on the tab already selected is told too, and loads its accounts again.
   */
  protected choose(market: StockMarket, name: string): void {
    this.tags.choose(name);
    this.fetchAcntData(market);
  }

  private fetchAcntData(market: StockMarket): void {
    // The market has to be set before `again`, since the loader reads it from the field. The other
    // way round it could ask for the accounts of the market shown before.
    this.market = market;
    this.accounts.again();
  }

  /**
   * The template picks the link by what was found: with at least one market the first button leads
   * to adding markets, with none it leads to opening an account. The other two buttons are the
   * same in both cases.
   */
  protected open(link: string): void {
    this.pages.navigateWithDeeplink(link);
  }

  /** The bank may answer with all of them, whichever market it is asked about. */
  private accountsOn(market: StockMarket) {
    // Just the list of accounts is narrowed to those that trade on this market. The rest of the
    // answer is kept by the spread, because `usageIn` needs its `marketDataUsage`.
    return this.brokerage.getBrokerageEquitySettlementAccounts(market).pipe(
      map((found) => ({
        ...found,
        brokerageAccounts: found.brokerageAccounts.filter(tradesOn(market)),
      })),
    );
  }

  /** Funds of a foreign market may have a third decimal. */
  protected exact(amount: Decimal): string {
    // The number of decimals is held between 2 and 3: an amount with one decimal, such as 1234.5,
    // is formatted with 2, 0.125 with 3, and one with five decimals also with 3.
    return this.utils.formatAmount(amount, Math.min(3, Math.max(2, decimalsOf(amount))));
  }

  /** "On its way in, 1,234.50 Hong Kong dollars" */
  protected spokenFunds(
    { currencyCode, receivableFunds }: Receivable,
    { Txt_LinkedAccount_ReceivableFunds: label }: ScreenTexts['AccountInfo'],
  ): string {
    // Serves as the `aria-label` of the funds, so that a screen reader says the amount in words
    // instead of the currency code and digits. The locale is read at each call.
    return `${label}, ${amountInWords(currencyCode, receivableFunds, this.common.getCurrentLocale())}`;
  }

  /** Only what is counted. */
  protected usageIn({ marketDataUsage: usage }: BrokerageAccounts, texts: ScreenTexts['AccountInfo']) {
    const counts = [
      { label: texts.Lbl_FreeUsage, count: usage.availableFreeUsageCount },
      { label: texts.Lbl_Chargeable, count: usage.chargeableSnapshots },
      { label: texts.Lbl_ChargeableSms, count: usage.chargeableSmsCount },
    ];
    // The test is for undefined, not for a falsy count, so a zero is still shown. Counts of 0,
    // undefined and 12 give two rows, "0" and "12". If no row is left, the template drops the
    // whole card.
    return counts.flatMap(({ label, count }) =>
      count === undefined ? [] : [{ label, value: this.utils.formatAmount(count, 0) }],
    );
  }
}
