/*
 * Shows a sheet in which the customer sets how much points pay at one shop and for which period,
 * then sends that enrollment. A new merchant from the parent opens the sheet and resets the choice
 * in ngOnChanges; choose and the period buttons fill it, and isComplete guards save. The component
 * doesn't close itself: it emits closed with an outcome, and the parent has to take the merchant
 * away. A refusal keeps the sheet open with its reason.
 */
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
import { fillInName } from '#base/text';
import { reasonIn } from '#core/calls/failure';
import { controls } from '#core/controls/controls';
import { AppUtils } from '#core/market/app-utils';
import { type CallOutcome, screenSubmission } from '#core/step-up/submission';
import {
  type EnrollmentOption,
  isAnyAmount,
  isEnrolledFor,
  PayWithPointsService,
  type RecurringMerchant,
} from './pay-with-points-service';
import { loadTexts } from './texts';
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
          @if (one.merchantEnrollmentOption.length === 0) {
            <notice-box [text]="texts.Txt_NoChoice" />
          } @else {
            <fieldset>
              <legend>{{ texts.Lbl_HowMuch }}</legend>
              @for (option of one.merchantEnrollmentOption; track option.pwpMerchantAmount) {
                <label>
                  <input
                    type="radio"
                    name="amount"
                    class="tick-box"
                    [checked]="option === chosen"
                    (change)="choose(option)"
                  />
                  {{
                    isAnyAmount(option.pwpMerchantAmount)
                      ? texts.Txt_AnyAmount
                      : fillInName(texts.Txt_UpTo, { amount: money(option.pwpMerchantAmount) })
                  }}
                </label>
              }
            </fieldset>
            @if (chosen?.periods; as periods) {
              @if (periods.length) {
                <fieldset>
                  <legend>{{ texts.Lbl_HowLong }}</legend>
                  @for (one of periods; track one) {
                    <label>
                      <input
                        type="radio"
                        name="period"
                        class="tick-box"
                        [checked]="one === period"
                        (change)="period = one"
                      />
                      {{ one.toUpperCase() }}
                    </label>
                  }
                </fieldset>
              }
            }
            <notice-box
              kind="bad"
              [text]="enrollment.refusal ? (reasonIn(enrollment.refusal, texts) ?? texts.Err_NotChanged) : ''"
            />
            <zorv-button
              [text]="texts.Btn_Save"
              [disabled]="!isComplete"
              [spinnerBtn]="enrollment.isBusy"
              (onTapEmitter)="save(one)"
            />
          }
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
      padding-block: var(--space-2);
    }
  `,
})
export class RecurringSetup implements OnChanges {
  private readonly service = inject(PayWithPointsService);
  private readonly utils = inject(AppUtils);
  protected readonly texts$ = loadTexts('PayWithPoints_300');
  /**
   * Holds the state of the call for the template: busy for the spinner, refusal for the notice,
   * outcome for leave.
   */
  protected readonly enrollment = screenSubmission();
  /**
   * This and the next two are held as fields because a template can reach just the members of its
   * class.
   */
  protected readonly fillInName = fillInName;
  protected readonly isAnyAmount = isAnyAmount;
  protected readonly reasonIn = reasonIn;

  /** The sheet shows while there is one. */
  @Input() merchant?: RecurringMerchant;
  @Input() cardId = '';
  /** Of what is bought with it. */
  @Input() currency?: string;
  @Input() rewardCategoryCode?: string;
  /**
   * Carries how the sheet ended; the parent needs it to tell a sent enrollment from a sheet that
   * was merely left.
   */
  @Output() readonly closed = new EventEmitter<CallOutcome>();

  /**
   * One of the objects in the merchant's own options, since the template marks the radio button by
   * identity.
   */
  protected chosen?: EnrollmentOption;
  protected period?: string;

  /** With one amount only, the period is all there is to choose. */
  ngOnChanges({ merchant }: SimpleChanges): void {
    // Angular calls this for a change of any input. Just a new merchant may reset the choice: a
    // later change of currency or card leaves it, and so does the merchant going away.
    if (!merchant || !this.merchant) return;
    const { merchant: one } = this;
    const { merchantEnrollmentOption: options } = one;
    // The option already enrolled for comes first, then a sole option. With two options and no
    // enrollment nothing is marked, and the customer has to choose.
    this.chosen =
      options.find((option) => isEnrolledFor(one, option)) ?? (options.length === 1 ? options[0] : undefined);
    // Asked anew for every merchant, even when its present enrollment is marked.
    this.period = undefined;
    // Starts a fresh submission, so the refusal or outcome of the last shop doesn't show at this
    // one.
    this.enrollment.renew();
  }

  protected choose(option: EnrollmentOption): void {
    this.chosen = option;
    // A period survives a change of amount if the new option has it too: '6m' stays when going to
    // an option with '6m' and '12m', and is cleared for one with just '12m'.
    if (!option.periods.includes(this.period ?? '')) this.period = undefined;
  }

  /**
   * An option without periods is complete by itself, and the template then shows no second list.
   */
  protected get isComplete(): boolean {
    return !!this.chosen && (!!this.period || this.chosen.periods.length === 0);
  }

  protected money(amount: Decimal): string {
    // An empty currency falls back to the local one just as a missing one does.
    return this.utils.formatCurrencyHelper(this.currency || this.utils.getLocalCurrency(), amount);
  }

  protected save({ merchantName }: RecurringMerchant): void {
    // Repeats the condition of the button, and lets the compiler know that there is a chosen
    // option below.
    if (!this.chosen || !this.isComplete) return;
    const { pwpMerchantAmount } = this.chosen;
    this.enrollment
      .send(
        this.service.enrollment(this.cardId, merchantName, { pwpMerchantAmount, periodOption: this.period }),
      )
      .subscribe((outcome) => {
        // A refused call doesn't close the sheet, so the customer can read the reason and try
        // again. Every other outcome goes to the parent.
        if (outcome.kind !== 'refused') this.closed.emit(outcome);
      });
  }

  /**
   * Leaving is ignored while the call runs, as its outcome isn't known yet. Afterwards that
   * outcome is emitted, and 'left' just when there has been none.
   */
  protected leave(): void {
    if (!this.enrollment.isBusy) this.closed.emit(this.enrollment.outcome ?? { kind: 'left' });
  }
}
