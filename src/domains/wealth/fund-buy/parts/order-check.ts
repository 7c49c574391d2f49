import { AsyncPipe } from '@angular/common';
import { Component, DestroyRef, EventEmitter, inject, Input, Output } from '@angular/core';
import { takeUntilDestroyed } from '@angular/core/rxjs-interop';
import { finalize, type Observable } from 'rxjs';
import { memberAt } from '#base/member-at';
import { CallFailure, reasonIn } from '#core/calls/failure';
import { controls } from '#core/controls/controls';
import { CommonService } from '#core/market/common-service';
import type { Misfit, ReviewedPurchase } from '../../shared/fund-records';
import { lackOfPayers } from '../../shared/fund-purchase';
import { NoPayer, Unsuited, Untaken } from '../../shared/order-pricing';
import { VcStatusSheet } from '../../shared/vc-status-sheet';
import { type VcNotice, vcValidationCheck } from '../../shared/vc-validation';
import { loadTexts, type Texts } from '../texts';

/** What the customer puts right where he chooses for whom he buys. */
const ofInvestors: ReadonlySet<string> = new Set(['NO_RISK_PROFILE', 'NO_KNOWLEDGE', 'TOO_RISKY']);
/** How the texts call what doesn't suit him. */
const names = {
  WAARR: { title: 'Err_WAARRCheck_Title', text: 'Err_WAARRCheck_Text' },
  TENURE: { title: 'Err_TenureCheck_Title', text: 'Err_TenureCheck_Text' },
  REFERENCE_CURRENCY: { title: 'Err_RefCheck_Title', text: 'Err_RefCheck_Text' },
} as const satisfies Readonly<Record<Misfit, object>>;

/**
 * The button that leads on from an order's amounts, and all that can stand against the order. Once it is pressed, the
 * page has it ask what the bank makes of the order.
 */
@Component({
  selector: 'order-check',
  imports: [AsyncPipe, controls, VcStatusSheet],
  template: `
    @if (texts$ | async; as texts) {
      <notice-box kind="bad" [text]="reason(texts)" />
      <zorv-button
        [text]="text || texts.Txt_Aria_Next"
        [disabled]="disabled"
        [spinnerBtn]="isBusy || isPricing"
        (onTapEmitter)="pressed.emit()"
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
        [title]="texts[names[misfit ?? 'TENURE'].title]"
        [text]="texts[names[misfit ?? 'TENURE'].text] | safeMarkup: 'content'"
        [yesText]="texts.Btn_ReviewIRP"
        [noText]="texts.Btn_Back"
        (yes)="goToReviewRiskProfile()"
        (no)="misfit = undefined"
      />
      <retail-vc-validation
        [showVcStatusDrawer]="notice"
        [isKrqScreen]="isKrqFlow"
        (closeVcValidationPopUp)="notice = undefined"
        (proceedNextEmitter)="passed.emit()"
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
export class OrderCheck {
  private readonly destroyed = inject(DestroyRef);
  protected readonly texts$ = loadTexts('orderNext');
  protected readonly names = names;
  protected readonly isKrqFlow = inject(CommonService).isKrqFlow;
  protected isPricing = false;
  protected hasNoPayer = false;
  /** The order doesn't suit what he has said of his plans. */
  protected misfit?: Misfit;
  /** Who may need special care thinks twice. */
  protected notice?: VcNotice;
  protected why?: unknown;

  @Input() text = '';
  @Input() disabled = false;
  /** The page is at work itself. */
  @Input() isBusy = false;
  @Output() readonly pressed = new EventEmitter<void>();
  /** Nothing stands against the order. */
  @Output() readonly passed = new EventEmitter<void>();
  /** Something is to be put right where the customer has chosen for whom he buys. */
  @Output() readonly unsuited = new EventEmitter<void>();
  /** He wants to see what he has said of his plans. */
  @Output() readonly profileWanted = new EventEmitter<void>();

  /** @param pricing what the bank makes of the order. A late answer leads nobody on who has left the page. */
  ask(pricing: Observable<ReviewedPurchase>): void {
    this.why = undefined;
    this.isPricing = true;
    pricing
      .pipe(
        finalize(() => (this.isPricing = false)),
        takeUntilDestroyed(this.destroyed),
      )
      .subscribe({ next: (reviewed) => this.take(reviewed), error: (why: unknown) => this.refuse(why) });
  }

  protected reason(texts: Texts['orderNext']): string {
    const { why } = this;
    if (!why) return '';
    if (why instanceof Untaken) return why.isUnseen ? texts.Txt_Refusals.ZJQVErr : texts.Err_Untaken;
    if (!(why instanceof CallFailure)) return texts.Err_Order;
    const ofMarket = memberAt(texts.preprocessErr, `Err_${String(why.status)}_${why.customCode}_Text`);
    return typeof ofMarket === 'string' ? ofMarket : (reasonIn(why, texts) ?? texts.Err_Order);
  }

  protected goToReviewRiskProfile(): void {
    this.misfit = undefined;
    this.profileWanted.emit();
  }

  private take({ vcStatus }: ReviewedPurchase): void {
    this.notice = vcValidationCheck('others', 'BUY', vcStatus);
    if (!this.notice) this.passed.emit();
  }

  private refuse(why: unknown): void {
    const code = why instanceof CallFailure ? why.customCode : '';
    this.misfit = why instanceof Unsuited ? why.misfit : undefined;
    this.hasNoPayer = why instanceof NoPayer || lackOfPayers.has(code);
    if (this.misfit || this.hasNoPayer) return;
    this.why = why;
    if (ofInvestors.has(code)) this.unsuited.emit();
  }
}
