import { AsyncPipe } from '@angular/common';
import { Component, DestroyRef, inject, ViewChild } from '@angular/core';
import { takeUntilDestroyed } from '@angular/core/rxjs-interop';
import { finalize, forkJoin, map, type Observable, tap } from 'rxjs';
import { showPercent } from '#base/money';
import { fillIn } from '#base/text';
import { WayBack } from '#core/app/way-back';
import { rsData } from '#core/calls/reply';
import { controls } from '#core/controls/controls';
import type { SelectorRow } from '#core/controls/list-search-selector';
import { Loading } from '#core/controls/loading';
import { AppUtils } from '#core/market/app-utils';
import { AnimationService } from '#core/routing/animation-service';
import { AppStore } from '#core/stores/app-store';
import { preferring } from '../../bond-buy/public';
import { accountRow } from '../../shared/account-row';
import { amountFault } from '../../shared/bond-limits';
import type { BondRelationship } from '../../shared/bond-records';
import { EbondsApiService } from '../../shared/ebonds-api';
import type { FundAccount, SettlementAccount } from '../../shared/fund-records';
import { wayToRiskProfile } from '../../shared/way-to-risk-profile';
import { CertificateDepositApiService } from '../certificate-api';
import { type Obstacle, obstaclesFor } from '../investor';
import { OrderNotices } from '../parts/order-notices';
import type { CertificateRecord, ReviewedCertificateOrder } from '../records';
import { refusalText } from '../refusals';
import { certificateRoad, steps } from '../road';
import { loadTexts } from '../texts';

interface AccountRow extends FundAccount, SelectorRow {
  readonly owner: BondRelationship;
}

interface Form {
  readonly certificate: CertificateRecord;
  readonly accounts: readonly AccountRow[];
  readonly payers: readonly (SettlementAccount & SelectorRow)[];
}

/** How much of a certificate the customer wants, and from where he pays. Who can't order it yet sees why. */
@Component({
  selector: 'certificate-order',
  imports: [AsyncPipe, controls, OrderNotices],
  template: `
    @let texts = texts$ | async;
    @let refusal = refusal$ | async;
    @if (texts && refusal) {
      <zorv-page>
        <page-header [title]="texts.Hdr_Page" />
        <main class="page-body" [attr.inert]="isAsking ? '' : null">
          @if (form.value; as form) {
            @let certificate = form.certificate;
            <div class="card">
              <div list-row>
                {{ certificate.securityName }}
                <small>{{ fillIn(texts.Txt_Yield, { rate: percent(certificate) }) }}</small>
              </div>
            </div>
            @if (accountIn(form); as account) {
              <div class="card">
                <choice-row
                  [label]="texts.Lbl_Into"
                  [options]="form.accounts"
                  [chosen]="account"
                  (chosenChange)="order.account = $event"
                />
              </div>
              @for (obstacle of obstaclesFor(certificate, account.owner); track obstacle) {
                @let words = texts.Obstacles[obstacle];
                <notice-box kind="warn" [title]="words.Title" [text]="words.Desc" />
                <zorv-button quiet [text]="words.Btn" (onTapEmitter)="putRight(obstacle, account.owner)" />
              } @empty {
                <div>
                  <zorv-textbox
                    valueType="amount"
                    [labelText]="texts.Lbl_Amount"
                    [currencySymbol]="certificate.currencyCode"
                    [value]="typed"
                    [errorText]="isTried && faultIn(form) ? limits(texts.Err_Amount, certificate) : ''"
                    (onChangeEmitter)="type($event)"
                  />
                  @if (!isTried || !faultIn(form)) {
                    <small>{{ limits(texts.Txt_MinInvAmt, certificate) }}</small>
                  }
                </div>
                @if (form.payers.length) {
                  <div class="card">
                    <choice-row
                      [label]="texts.Lbl_From"
                      [options]="form.payers"
                      [chosen]="payerIn(form)"
                      (chosenChange)="order.settlementAccount = $event"
                    />
                  </div>
                } @else {
                  <notice-box kind="warn" [text]="texts.Txt_NoPayer" />
                }
              }
            } @else {
              <notice-box kind="warn" [title]="texts.Hdr_NoBondAccount" [text]="texts.Txt_NoBondAccount" />
            }
          } @else {
            <loading-state [of]="form" [failure]="texts.Err_Load" />
          }
        </main>
        @if (form.value; as form) {
          <div class="page-actions">
            @if (!form.accounts.length) {
              <zorv-button [text]="texts.Btn_OpenAccount" (onTapEmitter)="openAccount()" />
            } @else if (canOrder(form)) {
              <notice-box
                kind="bad"
                [title]="why ? refusal.Hdr_Refused : ''"
                [text]="why ? refusalText(why, refusal) : ''"
              />
              <zorv-button
                [text]="texts.Btn_Review"
                [disabled]="!order.settlementAccount"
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
    div > small {
      color: var(--ink-soft);
    }
  `,
})
export class CertificateOrderInput {
  private readonly animation = inject(AnimationService);
  private readonly bonds = inject(EbondsApiService);
  private readonly certificates = inject(CertificateDepositApiService);
  private readonly destroyed = inject(DestroyRef);
  private readonly store = inject(AppStore);
  private readonly toRiskProfile = wayToRiskProfile();
  private readonly utils = inject(AppUtils);
  private readonly wayBack = inject(WayBack);
  protected readonly texts$ = loadTexts('order');
  protected readonly refusal$ = loadTexts('refusal');
  protected readonly fillIn = fillIn;
  protected readonly obstaclesFor = obstaclesFor;
  protected readonly refusalText = refusalText;
  protected readonly order = certificateRoad.state.order;
  protected typed = this.order.amount ? this.utils.amountFormatter(this.order.amount) : '';
  protected isTried = false;
  protected isAsking = false;
  protected why?: unknown;
  /** No way leads to its review before he has heard what speaks against it. */
  private reviewed?: ReviewedCertificateOrder;
  protected readonly form = new Loading(() => this.load());

  @ViewChild(OrderNotices) private readonly notices?: OrderNotices;

  constructor() {
    // The way forward leads to no review of what he is about to change.
    this.order.reviewed = undefined;
  }

  protected accountIn({ accounts }: Form): AccountRow | undefined {
    return accounts.find(({ accountId }) => accountId === this.order.account?.accountId);
  }

  protected payerIn({ payers }: Form): Form['payers'][number] | undefined {
    return payers.find(({ accountId }) => accountId === this.order.settlementAccount?.accountId);
  }

  protected canOrder(form: Form): boolean {
    const account = this.accountIn(form);
    return account !== undefined && obstaclesFor(form.certificate, account.owner).length === 0;
  }

  protected type(typed: string): void {
    this.typed = typed;
    this.order.amount = this.utils.readTyped(typed);
  }

  protected faultIn({ certificate }: Form): boolean {
    const { minimumSubscriptionAmount: minimumTradingLot, subscriptionStep: lotSize } = certificate;
    return amountFault({ minimumTradingLot, lotSize }, this.order.amount) !== undefined;
  }

  protected percent({ yieldRate }: CertificateRecord): string {
    return showPercent(yieldRate, this.utils.format);
  }

  protected limits(text: string, certificate: CertificateRecord): string {
    const { currencyCode, minimumSubscriptionAmount, subscriptionStep } = certificate;
    return fillIn(text, {
      minimum: this.utils.formatCurrencyHelper(currencyCode, minimumSubscriptionAmount),
      step: this.utils.formatCurrencyHelper(currencyCode, subscriptionStep),
    });
  }

  /** He comes back to his order. */
  protected putRight(obstacle: Obstacle, { relationshipId }: BondRelationship): void {
    if (obstacle !== 'knowledge') return this.toRiskProfile(relationshipId);
    this.store.addCustStore('KNEValid', 'false');
    this.wayBack.leadOn('kne/kne-100?from=ECD');
  }

  protected openAccount(): void {
    this.wayBack.leadOn('ebonds/ebonds-account-opening');
  }

  protected review(form: Form): void {
    const { securityCode, amount, account, settlementAccount, hasAgreed } = this.order;
    this.isTried = true;
    this.why = undefined;
    if (this.isAsking || !amount || !account || !settlementAccount || this.faultIn(form)) return;
    this.isAsking = true;
    this.certificates
      .preprocess({
        securityCode,
        investmentAmount: amount,
        accountId: account.accountId,
        settlementAccountId: settlementAccount.accountId,
        offerId: certificateRoad.state.offer?.offerId,
        documentsRead: hasAgreed,
      })
      .pipe(
        finalize(() => (this.isAsking = false)),
        takeUntilDestroyed(this.destroyed),
      )
      .subscribe({
        next: (reviewed) => {
          this.reviewed = reviewed;
          this.order.topUpDeclared = false;
          this.notices?.begin(reviewed);
        },
        error: (why: unknown) => (this.why = why),
      });
  }

  protected proceedNextToRecap(): void {
    const { securityCode } = this.order;
    this.order.reviewed = this.reviewed;
    this.animation.routingService('forward', '', steps.review, { queryParams: { securityCode } });
  }

  private load(): Observable<Form> {
    return forkJoin([
      this.certificates.getCredIPO(this.order.securityCode),
      this.bonds.getCustomerValidation().pipe(map(rsData)),
    ]).pipe(
      map(([certificate, { relationship, settlementAccount }]) => ({
        certificate,
        accounts: relationship.flatMap((owner) =>
          owner.investmentAccount.map((account) => ({
            ...account,
            owner,
            label: account.accountName,
            note: account.displayAccountNumber,
          })),
        ),
        payers: preferring(
          settlementAccount.map((account) => accountRow(account, this.utils)),
          [certificate.currencyCode, this.utils.getLocalCurrency()],
        ),
      })),
      tap((form) => {
        this.order.account = this.accountIn(form) ?? form.accounts[0];
        this.order.settlementAccount = this.payerIn(form) ?? form.payers[0];
      }),
    );
  }
}
