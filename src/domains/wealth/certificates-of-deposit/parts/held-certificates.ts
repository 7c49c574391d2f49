/*
 * Shows the orders in progress and the holdings of one investment account, with a choice of
 * account when there are several. Control runs in a chain: `accounts` loads, its `tap` picks an
 * account through `show`, and `show` makes `lists` load for it. Opening an order loads its details
 * into a bottom sheet, while a holding opens a screen of its own. The loaders read the fields
 * `account` and `openedId` when they run, so these have to be set before `again()` is called.
 */
import { AsyncPipe } from '@angular/common';
import { Component, EventEmitter, inject, Output } from '@angular/core';
import { EMPTY, forkJoin, map, tap } from 'rxjs';
import { fillIn } from '#base/text';
import { AppService } from '#core/app/app-service';
import { controls } from '#core/controls/controls';
import type { SelectorRow } from '#core/controls/list-search-selector';
import { Loading } from '#core/controls/loading';
import { AppUtils } from '#core/market/app-utils';
import { AnimationService } from '#core/routing/animation-service';
import { BondFacts } from '../../bond-detail/public';
import { BondInvestorsApi } from '../../shared/bond-investors-api';
import { ChosenInvestor } from '../../shared/chosen-investor';
import { CertificateDepositApiService } from '../certificate-api';
import { hasMatured, inCurrency, lackIn, orderFacts, showDate } from '../facts';
import type { CertificateHolding, CertificateOrder } from '../records';
import { steps } from '../road';
import { loadTexts, type Texts } from '../texts';

/**
 * A row for the account selector that also carries the ids: `accountId` for the calls, and
 * `relationshipId` for `ChosenInvestor`, which is handed the whole row.
 */
interface AccountRow extends SelectorRow {
  readonly accountId: string;
  readonly relationshipId?: string;
}

/** What the customer has of certificates: those that he holds, and those that he has ordered. */
@Component({
  selector: 'held-certificates',
  imports: [AsyncPipe, BondFacts, controls],
  template: `
    @if (texts$ | async; as texts) {
      @if (accounts.value; as all) {
        @if (all.length > 1) {
          <div class="card">
            <choice-row
              [label]="texts.Lbl_Account"
              [options]="all"
              [chosen]="account"
              (chosenChange)="chooseAccount($event)"
            />
          </div>
        }
        @if (!all.length || (lists.value && !lists.hasFailed && !isSome(lists.value))) {
          <p class="empty-list">{{ texts.Txt_HoldingsList_NoHoldings }}</p>
          <zorv-button quiet [text]="texts.Link_HoldingsList_InvestNow" (onTapEmitter)="investNow.emit()" />
        } @else if (lists.value; as lists) {
          @if (lists.orders.length) {
            <card-section [title]="texts.Hdr_InProgress">
              @for (order of lists.orders; track order.orderId) {
                <button type="button" list-row (click)="showOrder(order)">
                  {{ order.securityName ?? order.orderId }}
                  <small>{{
                    inCurrency(order.investmentAmountCurrencyCode, order.investmentAmount, utils)
                  }}</small>
                  <small>{{ fillIn(texts.Txt_Begins, { date: showDate(order.valueDate) }) }}</small>
                  @if (lackIn(order, texts)) {
                    <small class="lacking">{{ texts.Txt_Lacking }}</small>
                  }
                </button>
              }
            </card-section>
          }
          @if (lists.holdings.length) {
            <card-section [title]="texts.Hdr_Holdings">
              @for (holding of lists.holdings; track holding.securityCode) {
                <button type="button" list-row (click)="showHolding(holding)">
                  {{ holding.securityName ?? holding.securityCode }}
                  <small>{{ inCurrency(holding.securityCurrencyCode, holding.nominalAmount, utils) }}</small>
                  <small>{{
                    fillIn(hasMatured(holding) ? texts.Txt_Ended : texts.Txt_Runs, {
                      date: showDate(holding.maturityDate),
                    })
                  }}</small>
                </button>
              }
            </card-section>
          }
        }
        @if (all.length && (!lists.value || lists.hasFailed)) {
          <loading-state [of]="lists" [failure]="texts.Err_Holdings" />
        }
      } @else {
        <loading-state [of]="accounts" [failure]="texts.Err_Holdings" />
      }
      <zorv-bottomsheet [status]="isOrderOpen" (resetContent)="isOrderOpen = false">
        @if (opened.value; as order) {
          <h2>{{ order.securityName ?? order.orderId }}</h2>
          @if (lackIn(order, texts); as lack) {
            <notice-box kind="warn" [text]="lack" />
            <zorv-button [text]="texts.Btn_MoveMoney" (onTapEmitter)="moveMoney()" />
          }
          <bond-facts [facts]="orderFacts(order, texts, utils)" />
        } @else if (openedId) {
          <loading-state [of]="opened" [failure]="texts.Err_Order" />
        }
      </zorv-bottomsheet>
    }
  `,
  styles: `
    :host {
      display: contents;
    }

    .lacking {
      color: var(--bad);
    }
  `,
})
export class HeldCertificates {
  private readonly animation = inject(AnimationService);
  private readonly app = inject(AppService);
  private readonly api = inject(CertificateDepositApiService);
  private readonly investors = inject(BondInvestorsApi);
  private readonly investor = inject(ChosenInvestor);
  protected readonly utils = inject(AppUtils);
  protected readonly texts$ = loadTexts();
  /**
   * Angular templates reach only members of the class, so the imported functions that the template
   * calls are made fields here.
   */
  protected readonly fillIn = fillIn;
  protected readonly inCurrency = inCurrency;
  protected readonly hasMatured = hasMatured;
  protected readonly orderFacts = orderFacts;
  protected readonly showDate = showDate;
  /**
   * The account whose lists are shown. It is undefined until the accounts have come, and stays so
   * if there is none to pick.
   */
  protected account?: AccountRow;
  /**
   * Kept apart from `openedId`, so that closing the sheet doesn't take away the order it shows.
   */
  protected isOrderOpen = false;
  protected openedId?: string;
  /** Stays while its sheet sinks. */
  protected readonly opened = new Loading(() =>
    this.openedId ? this.api.getInproccessOrderDetail(this.openedId) : EMPTY,
  );
  /** To the certificates on offer. */
  @Output() readonly investNow = new EventEmitter<void>();

  /**
   * Loads both lists for the chosen account. `forkJoin` by itself fails as soon as one source
   * does, so each call is marked dispensable with an empty list. The template allows for a value
   * together with `hasFailed`: it then shows what there is beside the failure, and doesn't claim
   * that there are no holdings.
   */
  protected readonly lists = new Loading((dispensable) => {
    // Without an account there is nothing to ask for, and `EMPTY` completes without a value.
    if (!this.account) return EMPTY;
    const { accountId } = this.account;
    return forkJoin({
      orders: this.api.getInproccessOrderList(accountId).pipe(dispensable([])),
      holdings: this.api.getExsitHoldingList(accountId).pipe(dispensable([])),
    });
  });
  /**
   * Makes one flat list from the accounts of all relationships: two relationships with 2 and 1
   * accounts give 3 rows. The `tap` then starts the lists. `lists` is declared above because class
   * fields are set from top to bottom, and `show` needs it even if the reply is there at once.
   */
  protected readonly accounts = new Loading(() =>
    this.investors.getCustomerValidation().pipe(
      map((all) =>
        all.flatMap(({ relationshipId, investmentAccount }) =>
          investmentAccount.map(({ accountId, accountName, displayAccountNumber }): AccountRow => ({
            accountId,
            relationshipId,
            label: accountName,
            note: displayAccountNumber,
          })),
        ),
      ),
      tap((all) => this.show(this.investor.accountIn(all))),
    ),
  );

  /**
   * One list with something in it is enough. The text for an empty account appears only when both
   * are empty.
   */
  protected isSome({ orders, holdings }: NonNullable<typeof this.lists.value>): boolean {
    return orders.length > 0 || holdings.length > 0;
  }

  /**
   * Hands the choice to `ChosenInvestor` as well, which is also asked for the account when the
   * rows load.
   */
  protected chooseAccount(account: AccountRow): void {
    this.investor.choose(account);
    this.show(account);
  }

  private show(account?: AccountRow): void {
    // Has to come before `again()`: the loader reads the account from this field, and would
    // otherwise ask for the previous one.
    this.account = account;
    this.lists.again();
  }

  protected showOrder({ orderId }: CertificateOrder): void {
    // The id comes first, because the loader of `opened` reads it. The sheet shows the details
    // loaded for this id, and not the order from the list, which may tell less.
    this.openedId = orderId;
    this.opened.again();
    this.isOrderOpen = true;
  }

  /**
   * Adds the currency of the paying account, which the order doesn't have. The list uses the
   * result only as a yes or no, and the sheet shows it as text. A `topUpAmount` of 0 gives
   * `undefined` and so no warning, while 500 gives one. The call inside goes to the imported
   * function of the same name, not back to this method.
   */
  protected lackIn(order: CertificateOrder, texts: Texts): string | undefined {
    const currency = this.api.currencyOf(order.settlementAccount?.displayAccountNumber);
    return lackIn(order, currency, texts, this.utils);
  }

  protected moveMoney(): void {
    this.isOrderOpen = false;
    this.app.navigateWithDeeplink('LUMORA_TRANSFER');
  }

  protected showHolding({ securityCode }: CertificateHolding): void {
    const { accountId } = this.account ?? {};
    // The holding is named in the address by its security code and account, so nothing about it
    // has to be left in shared state.
    this.animation.routingService('forward', '', steps.holding, { queryParams: { securityCode, accountId } });
  }
}
