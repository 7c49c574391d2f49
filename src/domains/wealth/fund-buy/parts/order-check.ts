import { AsyncPipe } from '@angular/common';
import { Component, DestroyRef, EventEmitter, inject, Input, Output } from '@angular/core';
import { takeUntilDestroyed } from '@angular/core/rxjs-interop';
import { finalize, type Observable } from 'rxjs';
import { CallFailure } from '#core/calls/failure';
import { controls } from '#core/controls/controls';
import { CommonService } from '#core/market/common-service';
import { AppStore } from '#core/stores/app-store';
import type { PricedOrder } from '../../shared/fund-draft';
import { lacksMoneyFor, needsBoth } from '../../shared/fund-purchase';
import type { ReviewedPurchase } from '../../shared/fund-records';
import { VcStatusSheet } from '../../shared/vc-status-sheet';
import { type VcNotice, vcValidationCheck } from '../../shared/vc-validation';
import { loadTexts } from '../texts';
import { OrderRefusal } from './order-refusal';
import { PayerChoice } from './payer-choice';

/** What stands against the investors, whatever they order. */
const ofInvestors: ReadonlySet<string> = new Set(['NO_RISK_PROFILE', 'NO_KNOWLEDGE', 'TOO_RISKY']);

/**
 * The button that leads on from an order's amounts, and all that can stand against the order. Once it is pressed, the
 * page has it ask what the bank makes of the order.
 */
@Component({
  selector: 'order-check',
  imports: [AsyncPipe, controls, OrderRefusal, PayerChoice, VcStatusSheet],
  template: `
    @if (texts$ | async; as texts) {
      <order-refusal [why]="why" (profileWanted)="profileWanted.emit()" />
      @if (lacksMoney) {
        <payer-choice [of]="order" />
      }
      <notice-box [text]="needsBoth(order, rules) ? texts.Txt_NeedsBoth : ''" />
      <zorv-button
        [text]="text || texts.Txt_Aria_Next"
        [disabled]="disabled"
        [spinnerBtn]="isPricing"
        (onTapEmitter)="pressed.emit()"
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
  protected readonly isKrqFlow = inject(CommonService).isKrqFlow;
  protected readonly needsBoth = needsBoth;
  protected readonly rules = inject(AppStore).getGlobalConfig().functionsEligible.mutualFund ?? {};
  protected isPricing = false;
  /** Who may need special care thinks twice. */
  protected notice?: VcNotice;
  protected why?: unknown;

  @Input({ required: true }) order!: PricedOrder;
  @Input() text = '';
  @Input() disabled = false;
  @Output() readonly pressed = new EventEmitter<void>();
  /** Nothing stands against the order. */
  @Output() readonly passed = new EventEmitter<void>();
  /** For a page from which he goes back to choose again. Others leave him here, with the reason and the way out. */
  @Output() readonly unsuited = new EventEmitter<void>();
  /** He wants to see what he has said of his plans. */
  @Output() readonly profileWanted = new EventEmitter<void>();

  protected get lacksMoney(): boolean {
    return lacksMoneyFor(this.why);
  }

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

  private take({ vcStatus }: ReviewedPurchase): void {
    this.notice = vcValidationCheck('others', 'BUY', vcStatus);
    if (!this.notice) this.passed.emit();
  }

  private refuse(why: unknown): void {
    this.why = why;
    if (why instanceof CallFailure && ofInvestors.has(why.customCode)) this.unsuited.emit();
  }
}
