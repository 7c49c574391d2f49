import { AsyncPipe } from '@angular/common';
import { Component, DestroyRef, EventEmitter, inject, Input, Output } from '@angular/core';
import { takeUntilDestroyed } from '@angular/core/rxjs-interop';
import { finalize, type Observable } from 'rxjs';
import { WayBack } from '#core/app/way-back';
import { CallFailure, reasonIn } from '#core/calls/failure';
import { controls } from '#core/controls/controls';
import { CommonService } from '#core/market/common-service';
import { AnimationService } from '#core/routing/animation-service';
import { AppStore } from '#core/stores/app-store';
import { VcStatusSheet } from '../../shared/vc-status-sheet';
import { type VcNotice, vcValidationCheck } from '../../shared/vc-validation';
import { FundPurchases } from '../fund-purchases';
import { missingAccounts } from '../../shared/fund-purchase';
import { stepAfter } from '../purchase';
import { choiceOf, fundPurchaseRoad, profileOf, relationshipStep, steps } from '../road';
import { loadTexts, type Texts } from '../texts';

/** What the customer puts right where he chooses for whom he buys. */
const ofInvestors: ReadonlySet<string> = new Set(['NO_RISK_PROFILE', 'NO_KNOWLEDGE', 'TOO_RISKY']);

/** The fund doesn't suit what he has said of his plans. */
const misfits = ['TENURE', 'REFERENCE_CURRENCY'] as const;
type Misfit = (typeof misfits)[number];

/**
 * The button that leads on from the amounts of an order. What the bank refuses stands above it. A page that has
 * something else to do first listens to `pressed`, and calls `goOn` or `goOnWithNewAccount` when that is done.
 */
@Component({
  selector: 'order-next',
  imports: [AsyncPipe, controls, VcStatusSheet],
  template: `
    @if (texts$ | async; as texts) {
      <notice-box kind="bad" [text]="reason(texts)" />
      <zorv-button
        [text]="text || texts.Btn_Next"
        [disabled]="disabled"
        [spinnerBtn]="isBusy || isPricing"
        (onTapEmitter)="press()"
      />
      <question-sheet
        [status]="hasNoPayer"
        [title]="texts.Txt_NoSettlementAccount_Title"
        [text]="texts.Txt_NoSettlementAccount_Text"
        [noText]="texts.Btn_Close"
        (no)="hasNoPayer = false"
      />
      <question-sheet
        [status]="misfit !== undefined"
        [title]="texts.Txt_Misfits[misfit ?? 'TENURE'].Title"
        [text]="texts.Txt_Misfits[misfit ?? 'TENURE'].Text"
        [yesText]="texts.Btn_ReviewIRP"
        [noText]="texts.Btn_Back"
        (yes)="goToReviewRiskProfile()"
        (no)="misfit = undefined"
      />
      <retail-vc-validation
        [showVcStatusDrawer]="notice"
        [isKrqScreen]="isKrqFlow"
        (closeVcValidationPopUp)="notice = undefined"
        (proceedNextEmitter)="leadOn()"
      />
    }
  `,
  styles: `
    :host {
      display: grid;
      gap: var(--space-3);
    }
  `,
})
export class OrderNext {
  private readonly animation = inject(AnimationService);
  private readonly purchases = inject(FundPurchases);
  private readonly store = inject(AppStore);
  private readonly wayBack = inject(WayBack);
  private readonly destroyed = inject(DestroyRef);
  protected readonly texts$ = loadTexts('orderNext');
  protected readonly isKrqFlow = inject(CommonService).isKrqFlow;
  protected isPricing = false;
  protected hasNoPayer = false;
  protected misfit?: Misfit;
  /** Who may need special care thinks twice. */
  protected notice?: VcNotice;
  protected why?: unknown;

  @Input() text = '';
  @Input() disabled = false;
  /** The page is at work itself. */
  @Input() isBusy = false;
  @Output() readonly pressed = new EventEmitter<void>();

  protected press(): void {
    if (this.pressed.observed) this.pressed.emit();
    else this.goOn();
  }

  goOn(): void {
    const order = fundPurchaseRoad.state;
    const investmentMode = missingAccounts(order);
    if (investmentMode)
      return this.animation.routingService('forward', '', steps.openAccount, {
        queryParams: {
          relationshipId: order.relationship?.relationshipId,
          investmentMode,
          entryPoint: order.entryPoint ? 'DIY' : 'MAC',
        },
      });
    this.wait(this.purchases.price(), (reviewed) => {
      this.hasNoPayer = !reviewed;
      this.notice = vcValidationCheck('others', 'BUY', reviewed?.vcStatus);
      if (reviewed && !this.notice) this.leadOn();
    });
  }

  goOnWithNewAccount(): void {
    this.wait(this.purchases.renewAccounts(), () => this.goOn());
  }

  protected reason(texts: Texts['orderNext']): string {
    if (!this.why) return '';
    return (this.why instanceof CallFailure && reasonIn(this.why, texts)) || texts.Err_Order;
  }

  protected leadOn(): void {
    const order = fundPurchaseRoad.state;
    if (order.reviewed)
      this.animation.routingService('forward', '', stepAfter(order.reviewed, order, this.purchases.rules));
  }

  /** A late answer leads nobody on who has left the page. */
  private wait<Answer>(answer: Observable<Answer>, take: (answer: Answer) => void): void {
    this.why = undefined;
    this.isPricing = true;
    answer
      .pipe(
        finalize(() => (this.isPricing = false)),
        takeUntilDestroyed(this.destroyed),
      )
      .subscribe({ next: take, error: (why: unknown) => this.refuse(why) });
  }

  private refuse(why: unknown): void {
    const code = why instanceof CallFailure ? why.customCode : '';
    this.misfit = misfits.find((one) => one === code);
    if (this.misfit) return;
    this.why = why;
    if (ofInvestors.has(code)) this.animation.routingService('backward', '', ...relationshipStep());
  }

  /** Back from there, he finds the fund again. */
  protected goToReviewRiskProfile(): void {
    this.misfit = undefined;
    const order = fundPurchaseRoad.state;
    const choice = choiceOf(order);
    this.wayBack.leadOn(profileOf(order.relationship), () => this.store.addCustStore('fundInMind', choice));
  }
}
