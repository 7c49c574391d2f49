/*
 * Collects what an order for a certificate needs and has the bank check it before the review. The
 * certificate and the investment accounts load together; the account then chosen starts the
 * loading of the accounts that can pay. Amount and choices are written straight into the order in
 * `certificateRoad.state`, which the later screens read. The bank's answer first stays in this
 * class and goes to the notices; only when they report `passed` does it enter the shared order and
 * the review open.
 */
import { AsyncPipe } from '@angular/common';
import { Component, DestroyRef, inject, ViewChild } from '@angular/core';
import { takeUntilDestroyed } from '@angular/core/rxjs-interop';
import Big from 'big.js';
import { EMPTY, finalize, forkJoin, map, type Observable, tap } from 'rxjs';
import { isPositive, showPercent } from '#base/money';
import { fillIn, joined } from '#base/text';
import { proposed } from '#base/told';
import { ProfileApi } from '#business/api/profile-api';
import { WayBack } from '#core/app/way-back';
import { controls } from '#core/controls/controls';
import type { SelectorRow } from '#core/controls/list-search-selector';
import { type Dispensable, Loading } from '#core/controls/loading';
import { AppUtils } from '#core/market/app-utils';
import { AnimationService } from '#core/routing/animation-service';
import { AppStore } from '#core/stores/app-store';
import { accountBy } from '#core/stores/customer-profile';
import { accountRow, type Payer } from '../../shared/account-row';
import { BondInvestorsApi } from '../../shared/bond-investors-api';
import type { BondRelationship } from '../../shared/bond-records';
import { ChosenInvestor } from '../../shared/chosen-investor';
import type { FundAccount } from '../../shared/fund-records';
import { ownFirst } from '../../shared/relationships';
import { wayToRiskProfile } from '../../shared/way-to-risk-profile';
import { CertificateDepositApiService } from '../certificate-api';
import { inCurrency } from '../facts';
import { type Obstacle, obstaclesFor, obstacleTexts } from '../investor';
import { OrderNotices } from '../parts/order-notices';
import type { CertificateRecord, ReviewedCertificateOrder } from '../records';
import { refusalText } from '../refusals';
import { certificateRoad, listedAs, offerFor, steps } from '../road';
import { loadTexts, type Texts } from '../texts';

/**
 * An investment account as a row to choose from. It carries its owner, so the obstacles can be
 * worked out from the chosen row without another search.
 */
interface AccountRow extends FundAccount, SelectorRow {
  readonly owner: BondRelationship;
}

/**
 * Both parts arrive together. No accounts at all is a valid form: the template then offers to open
 * one in place of the review.
 */
interface Form {
  readonly certificate: CertificateRecord;
  readonly accounts: readonly AccountRow[];
}

/** How much of a certificate the customer wants, and from where he pays. Who can't order it yet sees why. */
@Component({
  selector: 'certificate-order',
  imports: [AsyncPipe, controls, OrderNotices],
  template: `
    @if (texts$ | async; as texts) {
      <zorv-page>
        <page-header [title]="texts.Hdr_Order" />
        <main class="page-body" [attr.inert]="isAsking ? '' : null">
          @if (form.value; as form) {
            @let certificate = form.certificate;
            <div class="card">
              <div list-row>
                {{ certificate.securityName ?? certificate.securityCode }}
                @if (certificate.yieldRate) {
                  <small>{{ fillIn(texts.Txt_Yield_Year, { rate: percent(certificate) }) }}</small>
                }
              </div>
            </div>
            @if (accountIn(form); as account) {
              <div class="card">
                <choice-row
                  [label]="texts.Txt_BondAccount_Title"
                  [options]="form.accounts"
                  [chosen]="account"
                  (chosenChange)="chooseAccount($event)"
                />
              </div>
              @let obstacles = obstaclesFor(account.owner);
              @for (obstacle of obstacles; track obstacle) {
                @let words = obstacleTexts[obstacle];
                <notice-box kind="warn" [title]="texts[words.title]" [text]="texts[words.text]" />
                <zorv-button
                  quiet
                  [text]="texts[words.button]"
                  (onTapEmitter)="putRight(obstacle, account.owner)"
                />
              }
              @if (obstacles.length) {
                <small
                  >{{ texts.Txt_UpdateCustProfile_Disclaimer }} {{ texts.Link_RelationshipManager }}.</small
                >
              } @else {
                <div>
                  <zorv-textbox
                    valueType="amount"
                    [labelText]="texts.Lbl_Amount"
                    [currencySymbol]="certificate.currencyCode"
                    [value]="typed"
                    [errorText]="isTried && faultIn(form) ? errorIn(certificate, texts) : ''"
                    (onChangeEmitter)="type($event)"
                  />
                  @if (minimumOf(certificate); as minimum) {
                    @if (!isTried || !faultIn(form)) {
                      <small>{{ texts.Txt_BuyTradeInp_MinInvAmt }} {{ minimum }}</small>
                    }
                  }
                </div>
                @if (payers.value?.length) {
                  <div class="card">
                    <choice-row
                      [label]="texts.Lbl_From"
                      [options]="payers.value!"
                      [chosen]="payerIn(payers.value!)"
                      (chosenChange)="order.settlementAccount = $event"
                    />
                  </div>
                }
                @if (payers.hasFailed || !payers.value) {
                  <loading-state [of]="payers" [failure]="texts.Err_Payers" />
                } @else if (!payers.value.length) {
                  <notice-box
                    kind="warn"
                    [text]="fillIn(texts.Txt_NoPayer, { currency: certificate.currencyCode })"
                  />
                }
              }
            } @else {
              <notice-box kind="warn" [title]="texts.Txt_NoBondAccount_Title" [text]="noAccountIn(texts)" />
              <small>{{ texts.Txt_NoBondAccount_Disc }} {{ texts.Link_RelationshipManager }}.</small>
            }
          } @else {
            <loading-state [of]="form" [failure]="texts.Err_Input" />
          }
        </main>
        @if (form.value; as form) {
          <div class="page-actions">
            @if (!form.accounts.length) {
              <zorv-button [text]="texts.Btn_NoBondAccount_Next" (onTapEmitter)="openAccount()" />
            } @else if (canOrder(form)) {
              <notice-box
                kind="bad"
                [title]="why ? texts.Txt_eCDRecapErrCode_Title1 : ''"
                [text]="why ? refusalText(why, texts) : ''"
              />
              <zorv-button
                [text]="texts.Btn_Review"
                [disabled]="!payers.value?.length"
                [spinnerBtn]="isAsking"
                (onTapEmitter)="review(form)"
              />
            }
          </div>
        }
        <order-notices (passed)="proceedNextToRecap()" />
      </zorv-page>
    }
  `,
  styles: `
    small {
      color: var(--ink-soft);
    }
  `,
})
export class CertificateOrderInput {
  private readonly animation = inject(AnimationService);
  private readonly investors = inject(BondInvestorsApi);
  private readonly certificates = inject(CertificateDepositApiService);
  private readonly investor = inject(ChosenInvestor);
  private readonly destroyed = inject(DestroyRef);
  private readonly profiles = inject(ProfileApi);
  private readonly store = inject(AppStore);
  private readonly toRiskProfile = wayToRiskProfile();
  private readonly utils = inject(AppUtils);
  private readonly wayBack = inject(WayBack);
  protected readonly texts$ = loadTexts();
  protected readonly fillIn = fillIn;
  protected readonly obstaclesFor = obstaclesFor;
  protected readonly obstacleTexts = obstacleTexts;
  protected readonly refusalText = refusalText;
  /**
   * The shared object itself, not a copy: what is written here is what the next screens find, and
   * what he entered before is still there when he returns.
   */
  protected readonly order = certificateRoad.state.order;
  /**
   * The text in the field, kept apart from the number in `order.amount`. It starts from the amount
   * of an earlier visit, if there is one.
   */
  protected typed = this.order.amount ? this.utils.amountFormatter(this.order.amount) : '';
  /**
   * Holds back the complaint about the amount until he has first asked for the review.
   */
  protected isTried = false;
  /**
   * While true, the page body is inert, the button spins and `review` sends nothing more.
   */
  protected isAsking = false;
  /**
   * What the bank's check failed with. The template has `refusalText` put it into words, and
   * `review` clears it before each new try.
   */
  protected why?: unknown;
  /** No way leads to its review before he has heard what speaks against it. */
  private reviewed?: ReviewedCertificateOrder;
  /**
   * Declared before `form`, since loading the form reaches `payers.again()` by way of
   * `chooseAccount`.
   */
  protected readonly payers = new Loading((dispensable) => this.loadPayers(dispensable));
  protected readonly form = new Loading(() => this.load());

  @ViewChild(OrderNotices) private readonly notices?: OrderNotices;

  /**
   * Only the bank's earlier answer goes; amount and accounts stay for him to change.
   */
  constructor() {
    // The way forward leads to no review of what he is about to change.
    this.order.reviewed = undefined;
  }

  /**
   * Compares ids, not objects, because each load builds new rows. The result is the row with its
   * owner, which the order's own type need not have. It is undefined when the ordered account is
   * not in the list.
   */
  protected accountIn({ accounts }: Form): AccountRow | undefined {
    return accounts.find(({ accountId }) => accountId === this.order.account?.accountId);
  }

  /** Another one is paid from other accounts. */
  protected chooseAccount(account: FundAccount | undefined): void {
    // Must come before the assignment, while the old account is still known. Choosing the same
    // account again, as `load` does when he comes back, keeps the payer he had chosen.
    if (account?.accountId !== this.order.account?.accountId) this.order.settlementAccount = undefined;
    // Has to be set before `again()`, because `loadPayers` reads the account from the order.
    this.order.account = account;
    this.payers.again();
  }

  /** The first until he chooses. */
  protected payerIn<Row extends Payer>(payers: readonly Row[]): Row | undefined {
    // Only a proposal for the row on screen. Nothing is written to the order until he chooses or
    // `review` takes it over.
    return proposed(payers, ({ accountId }) => accountId === this.order.settlementAccount?.accountId);
  }

  /**
   * Decides whether the review button appears at all. It asks the same `obstaclesFor` as the
   * template, so the button and the warnings exclude each other.
   */
  protected canOrder(form: Form): boolean {
    const account = this.accountIn(form);
    return account !== undefined && obstaclesFor(account.owner).length === 0;
  }

  /**
   * Keeps the raw text for the field and the number read from it for the order, so the field shows
   * what he typed.
   */
  protected type(typed: string): void {
    this.typed = typed;
    this.order.amount = this.utils.readTyped(typed);
  }

  /** Without a minimum, the bank decides on the order. */
  protected faultIn({ certificate: { minimumSubscriptionAmount: least } }: Form): boolean {
    const { amount } = this.order;
    // The amount must be positive before Big gets to compare it. With a minimum of 5000, 4999.99
    // is a fault and 5000 is not; without a minimum, a positive amount passes.
    return !isPositive(amount) || (least !== undefined && new Big(amount).lt(least));
  }

  protected errorIn(certificate: CertificateRecord, texts: Texts): string {
    // The text that names the minimum comes first; if nothing comes of filling it in, the plain
    // one steps in.
    return fillIn(texts.Err_Amount, { minimum: this.minimumOf(certificate) }) || texts.Err_NoAmount;
  }

  protected percent({ yieldRate }: CertificateRecord): string {
    return showPercent(yieldRate, this.utils.format);
  }

  /**
   * Serves the hint below the field as well as the error. The template shows one or the other, and
   * no hint when this is undefined.
   */
  protected minimumOf({ currencyCode, minimumSubscriptionAmount }: CertificateRecord): string | undefined {
    return inCurrency(currencyCode, minimumSubscriptionAmount, this.utils);
  }

  protected noAccountIn(texts: Texts): string {
    return joined(
      ' ',
      texts.Txt_NoBondAccount_Desc1,
      texts.Link_RelationshipManager,
      texts.Txt_NoBondAccount_Desc2,
    );
  }

  /** He comes back to his order. */
  protected putRight(obstacle: Obstacle, { relationshipId }: BondRelationship): void {
    // Knowledge is the only obstacle with a way of its own; whatever else `obstaclesFor` finds
    // leads to the risk profile of the account's owner.
    if (obstacle !== 'knowledge') return this.toRiskProfile(relationshipId);
    // Stored as text, not as a boolean, and before he leaves for the other page.
    this.store.addCustStore('KNEValid', 'false');
    this.wayBack.leadOn('kne/kne-100?from=ECD');
  }

  protected openAccount(): void {
    this.wayBack.leadOn('ebonds/ebonds-account-opening');
  }

  /**
   * Sends the order to the bank for a check, not as a purchase. A good answer starts the notices,
   * a failure lands in `why`, and in both cases he stays on this page for now.
   */
  protected review(form: Form): void {
    const { amount, account } = this.order;
    // The same row that the screen shows as chosen, so he can accept the proposed first payer
    // without touching it.
    const settlementAccount = this.payerIn(this.payers.value ?? []);
    // Set before the guard below, so a bad amount shows its error even though nothing is sent.
    this.isTried = true;
    this.why = undefined;
    // Stops a second request while one is under way, and anything incomplete. An amount below the
    // minimum ends here and never reaches the bank.
    if (this.isAsking || !amount || !account || !settlementAccount || this.faultIn(form)) return;
    // Now the proposal becomes his choice: the review and result screens read the payer from the
    // order.
    this.order.settlementAccount = settlementAccount;
    this.isAsking = true;
    // `finalize` runs on success, on failure and when the page is destroyed, so `isAsking` can't
    // stay set. After he leaves the page, a late answer is dropped.
    this.certificates
      .preprocess(form.certificate, {
        investmentAmount: amount,
        account,
        settlementAccount,
        offerId: offerFor(form.certificate),
      })
      .pipe(
        finalize(() => (this.isAsking = false)),
        takeUntilDestroyed(this.destroyed),
      )
      .subscribe({
        // A `topUpAmount` of "250.00" counts as 250 and refreshes the profile, then the payers. A
        // missing one becomes NaN, which is not above 0, so nothing is refreshed. If the refresh
        // fails, the payers stay as they were and the check still counts.
        next: (reviewed) => {
          this.reviewed = reviewed;
          this.notices?.begin(reviewed);
          // He may have spent it elsewhere. What the accounts have is in his profile.
          if (Number(reviewed.topUpAmount) > 0)
            this.profiles
              .updateCustomer()
              .subscribe({ next: () => this.payers.lookAgain(), error: () => {} });
        },
        error: (why: unknown) => (this.why = why),
      });
  }

  /**
   * Runs once the notices have passed. The answer must be in the order before the route changes,
   * because the review shows nothing without it.
   */
  protected proceedNextToRecap(): void {
    this.order.reviewed = this.reviewed;
    this.animation.routingService('forward', '', steps.review, { queryParams: this.order.key });
  }

  /**
   * Waits for the certificate and the owners; if either fails, there is no form. The accounts of
   * all owners become one flat list: two owners with two accounts and one account give three rows,
   * and an owner without accounts gives none. The account is chosen in `tap`, before the form goes
   * out, so the template finds it already set. The one in the order goes before the investor's
   * earlier choice.
   */
  private load(): Observable<Form> {
    return forkJoin([
      this.certificates.getCredIPO(this.order.key, listedAs(this.order.key)),
      this.investors.getCustomerValidation(true),
    ]).pipe(
      map(([certificate, owners]) => ({
        certificate,
        accounts: owners.flatMap((owner) =>
          owner.investmentAccount.map((account) => ({
            ...account,
            owner,
            relationshipId: owner.relationshipId,
            label: account.accountName,
            note: account.displayAccountNumber,
          })),
        ),
      })),
      tap((form) => this.chooseAccount(this.accountIn(form) ?? this.investor.accountIn(form.accounts))),
    );
  }

  /**
   * In the certificate's currency, and in the market's own, which the bank exchanges. Those of the certificate's owners
   * stand on top.
   */
  private loadPayers(dispensable: Dispensable): Observable<readonly (Payer & SelectorRow)[]> {
    const { account, key } = this.order;
    // Completes without a list. Choosing an account calls this again.
    if (!account) return EMPTY;
    const profile = this.store.getCustomerProfile();
    // The Set avoids asking twice: a certificate in USD in a market with SGD needs two calls, one
    // in SGD a single call.
    const currencies = new Set([key.currencyCode, this.utils.getLocalCurrency()]);
    // Emits once, when the calls for all currencies are through. Their lists are put together with
    // the certificate's currency in front, before `ownFirst` arranges them by owner.
    return forkJoin(
      [...currencies].map((currency) =>
        this.certificates.getSettlementAccoutsList(account, currency).pipe(dispensable([])),
      ),
    ).pipe(
      map((lists) => lists.flat().map((payer) => accountRow(payer, this.utils))),
      map((payers) => ownFirst(payers, profile, accountBy(profile, account.accountId)?.cloakedRelNo)),
    );
  }
}
