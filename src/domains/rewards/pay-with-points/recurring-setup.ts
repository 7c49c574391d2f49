import { AsyncPipe } from '@angular/common';
import {
  Component,
  EventEmitter,
  inject,
  Input,
  type OnChanges,
  Output,
  type SimpleChanges,
} from '@angular/core';
import type { Decimal } from '#base/money';
import { fillIn } from '#base/text';
import { reasonIn } from '#core/calls/failure';
import { controls } from '#core/controls/controls';
import { AppUtils } from '#core/market/app-utils';
import { type CallOutcome, screenSubmission } from '#core/step-up/submission';
import {
  isAnyAmount,
  PayWithPointsService,
  type RecurringMerchant,
  type RecurringMerchants,
} from './pay-with-points-service';
import { loadTexts, type Texts } from './texts';
import { InUnits } from './units';

/** How much points pay of each purchase at a shop, and for how long. */
@Component({
  selector: 'recurring-setup',
  imports: [AsyncPipe, controls, InUnits],
  template: `
    <zorv-bottomsheet [status]="!!merchant" (resetContent)="leave()">
      @if (texts$ | async | inUnits: rewardCategoryCode; as texts) {
        @if (merchant; as one) {
          <h2>{{ one.merchantName }}</h2>
          <fieldset>
            <legend>{{ texts.Lbl_HowMuch }}</legend>
            @for (option of one.merchantEnrollmentOption; track option.pwpMerchantAmount) {
              <label>
                <input
                  type="radio"
                  name="amount"
                  class="tick-box"
                  [checked]="option.pwpMerchantAmount === amount"
                  (change)="amount = option.pwpMerchantAmount"
                />
                {{
                  isAnyAmount(option.pwpMerchantAmount)
                    ? texts.Txt_AnyAmount
                    : fillIn(texts.Txt_UpTo, { amount: money(option.pwpMerchantAmount) })
                }}
              </label>
            }
          </fieldset>
          @if (amount) {
            <fieldset>
              <legend>{{ texts.Lbl_HowLong }}</legend>
              @for (period of one.periodOptions; track period) {
                <label>
                  <input
                    type="radio"
                    name="period"
                    class="tick-box"
                    [checked]="period === months"
                    (change)="months = period"
                  />
                  {{ fillIn(texts.Txt_Months, { count: period }) }}
                </label>
              }
            </fieldset>
          }
          <notice-box kind="bad" [text]="error" />
          <zorv-button
            [text]="texts.Btn_Save"
            [disabled]="!amount || !months"
            [spinnerBtn]="enrollment.isBusy"
            (onTapEmitter)="save(one, texts)"
          />
        }
      }
    </zorv-bottomsheet>
  `,
  styles: `
    legend {
      font-weight: 600;
    }

    label {
      position: relative;
      display: flex;
      align-items: center;
      gap: var(--space-3);
      min-height: var(--touch);
      padding-block: var(--space-2);
    }
  `,
})
export class RecurringSetup implements OnChanges {
  private readonly service = inject(PayWithPointsService);
  private readonly utils = inject(AppUtils);
  protected readonly texts$ = loadTexts();
  protected readonly enrollment = screenSubmission<RecurringMerchants>();
  protected readonly fillIn = fillIn;
  protected readonly isAnyAmount = isAnyAmount;

  /** The sheet shows while there is one. */
  @Input() merchant?: RecurringMerchant;
  @Input() cardId = '';
  @Input() rewardCategoryCode?: string;
  @Output() readonly closed = new EventEmitter<CallOutcome<RecurringMerchants>>();

  protected amount?: Decimal;
  protected months?: number;
  protected error = '';

  /** With one amount only, the period is all there is to choose. */
  ngOnChanges({ merchant }: SimpleChanges): void {
    if (!merchant || !this.merchant) return;
    const { merchantEnrollmentOption: options, enrollment } = this.merchant;
    this.amount =
      enrollment?.pwpEnrolledAmount ?? (options.length === 1 ? options[0]?.pwpMerchantAmount : undefined);
    this.months = enrollment?.months;
    this.error = '';
    this.enrollment.renew();
  }

  protected money(amount: Decimal): string {
    return this.utils.formatCurrencyHelper(this.utils.getLocalCurrency(), amount);
  }

  protected save({ merchantName }: RecurringMerchant, texts: Texts): void {
    const { amount: pwpMerchantAmount, months } = this;
    if (!pwpMerchantAmount || !months) return;
    this.error = '';
    this.enrollment
      .send(this.service.enrollment(this.cardId, merchantName, { pwpMerchantAmount, months }))
      .subscribe((outcome) => {
        if (outcome.kind === 'refused') this.error = reasonIn(outcome.why, texts) ?? texts.Err_NotChanged;
        else this.closed.emit(outcome);
      });
  }

  protected leave(): void {
    if (!this.enrollment.isBusy) this.closed.emit({ kind: 'left' });
  }
}
