/*
 * Offers the repayment plans for one conversion and lets the customer open one at a time. A new
 * conversion goes into one stream that fetches the plans, and an opened row goes into a second
 * that fetches that plan's rates; both drop an earlier request when a newer one comes. The rates
 * are merged into the plan, and only that merged plan can be handed on to the parent. The opened
 * row, the plan with rates and the failure flag belong together, so they are reset in one place
 * before anything is requested.
 */
import { AsyncPipe } from '@angular/common';
import { Component, EventEmitter, inject, Input, type OnChanges, Output } from '@angular/core';
import { takeUntilDestroyed } from '@angular/core/rxjs-interop';
import { catchError, EMPTY, map, of, Subject, switchMap } from 'rxjs';
import { fillIn } from '#base/text';
import { controls } from '#core/controls/controls';
import { AppUtils } from '#core/market/app-utils';
import { EppBookingService } from '../epp-booking-service';
import { type Conversion, type EppPlan, type EppPlans, keptAmong, longestOf } from '../plans';
import { instalmentRoad } from '../road';
import { instalmentRules } from '../rules';
import { InstalmentTags } from '../tags';
import { loadTexts } from '../texts';
import { InterestSheet } from './interest-sheet';
import { PlanFigures } from './plan-figures';

/** The plans for what is to be converted. Opening one loads its rates, and lets the customer go on with it. */
@Component({
  selector: 'plan-chooser',
  imports: [AsyncPipe, controls, InterestSheet, PlanFigures],
  template: `
    @if (texts$ | async; as texts) {
      @if (found === undefined) {
        <div class="card" role="status" [attr.aria-label]="texts.Txt_Loading">
          @for (line of [1, 2, 3]; track line) {
            <p class="shimmer">&nbsp;</p>
          }
        </div>
      } @else if (!found) {
        <notice-box kind="bad" [text]="texts.Err_EPPBkUnableToLoadPlans" />
        <button type="button" class="button button-quiet" (click)="search()">
          {{ texts.Err_EPPBkUnableToLoadPlansRetry }}
        </button>
      } @else if (!found.eppOffers.length) {
        <notice-box [text]="texts.Txt_NoPlans" />
      } @else {
        <ul>
          @for (plan of found.eppOffers; track plan.selectedRepaymentPlanIndex) {
            @let isOpen = $index === selectedRow;
            <li class="card" [class.open]="isOpen">
              <button type="button" [attr.aria-expanded]="isOpen" (click)="openSelectedRepayPlan($index)">
                <span class="tick-box" [class.on]="isOpen"></span>
                <span>{{ fillIn(texts.Txt_Months, { count: plan.tenor }) }}</span>
                <span class="instalment">
                  <strong>{{ amount(plan.installmentAmount) }}</strong>
                  <small>{{ texts.Txt_AMonth }}</small>
                </span>
              </button>
              @if (isOpen) {
                <plan-figures
                  [plan]="selectedPlan ?? plan"
                  screen="list"
                  [currencyCode]="conversion.currencyCode"
                />
                @if (hasNoRates) {
                  <p class="error" role="alert">
                    {{ texts.Err_EIR_LOAD_Desc1 }}
                    <button type="button" class="link" (click)="openSelectedRepayPlan($index)">
                      {{ texts.Lbl_EIR_LOAD_ERR_Retry }}
                    </button>
                  </p>
                }
              }
            </li>
          }
        </ul>
        @if (rules.explainsInterest) {
          <p>{{ texts.Txt_EPPBkEducationalMSg1 }}</p>
          <p>{{ texts.Txt_EPPBkEducationalMSg2 }}</p>
          <button type="button" class="link" (click)="openUnderstandInterest()">
            {{ texts.Lbl_EPPBkUnderstandIntRate }}
          </button>
        }
        @if (rules.leadsToInterest) {
          <button type="button" class="link" (click)="openUnderstandInterest()">
            {{ texts.Lnk_Interest }}
          </button>
        }
        @if (selectedRow >= 0 && !hasNoRates) {
          <div class="page-actions">
            <zorv-button
              [text]="texts.Lbl_EPPBkRepayPlanSelNext"
              [spinnerBtn]="!selectedPlan"
              (onTapEmitter)="goToRecap()"
            />
          </div>
        }
      }
      <EPPBooking_TnC
        [showTermsCondition]="showUnderstandInterest"
        (closeTnCEmitter)="showUnderstandInterest = false"
      />
    }
  `,
  styles: `
    :host {
      display: flex;
      flex: 1;
      flex-direction: column;
      gap: var(--space-4);
    }

    ul {
      display: grid;
      gap: var(--space-3);
    }

    li {
      padding-block: 0;
    }

    .open {
      padding-bottom: var(--space-4);
      box-shadow: inset 0 0 0 2px var(--action);
    }

    li > button {
      display: flex;
      flex-wrap: wrap;
      align-items: center;
      gap: var(--space-3);
      width: 100%;
      min-height: 4rem;
      padding: var(--space-3) 0;
      border: 0;
      background: none;
      text-align: start;
      cursor: pointer;
    }

    .tick-box {
      border-radius: 50%;
    }

    .on {
      border: 0.45rem solid var(--action);
    }

    .instalment {
      margin-left: auto;
      text-align: end;
      font-variant-numeric: tabular-nums;
    }

    .error {
      color: var(--bad);
    }

    .shimmer + .shimmer {
      margin-top: var(--space-3);
    }

    :host > .link {
      align-self: start;
    }

    .page-actions {
      margin-inline: calc(-1 * var(--space-4));
    }
  `,
})
export class PlanChooser implements OnChanges {
  private readonly bookings = inject(EppBookingService);
  private readonly utils = inject(AppUtils);
  private readonly tags = inject(InstalmentTags);
  private readonly searches = new Subject<Conversion>();
  /**
   * Undefined stands for no opened plan. It is sent all the same, because it stops a request for
   * rates that still runs.
   */
  private readonly openings = new Subject<EppPlan | undefined>();
  protected readonly rules = instalmentRules();
  protected readonly texts$ = loadTexts('Plans');
  protected readonly fillIn = fillIn;

  /** Another one drops the plans and the opened one. */
  @Input({ required: true }) conversion!: Conversion;
  /**
   * The plan given out already carries its rates. The offer indicator comes from the answer as a
   * whole, not from the single plan.
   */
  @Output() readonly planChosen = new EventEmitter<{ plan: EppPlan; offerIndicator: string }>();

  /** Null where the bank can't say. */
  protected found?: EppPlans | null;
  /** Of the opened plan; -1 for none. */
  protected selectedRow = -1;
  /** Of the plan that was open last, also before the customer came back from its review. */
  private lastPlan = instalmentRoad.state.plan;
  /** The opened plan, once its rates are there. */
  protected selectedPlan?: EppPlan;
  /**
   * True only after a request for rates has failed. It shows the retry link in the open row and
   * takes the button for going on away.
   */
  protected hasNoRates = false;
  protected showUnderstandInterest = false;

  /**
   * Both subscriptions must stand before the first search, since a Subject doesn't keep values for
   * later subscribers. takeUntilDestroyed() without an argument also needs the injection context
   * that the constructor has.
   */
  constructor() {
    this.searches
      .pipe(
        switchMap((conversion) => this.bookings.getEasyPaymentPlans(conversion)),
        takeUntilDestroyed(),
      )
      .subscribe((plans) => {
        // Has to be set first: eppOffers reads from it, and so does openSelectedRepayPlan below.
        this.found = plans;
        if (!this.rules.eppDefaultSelectMaxTenor) return;
        // What keptAmong finds for the last opened plan goes before the longest one, so a customer
        // who returns or changes the conversion needn't choose again.
        const plan = keptAmong(this.eppOffers, this.lastPlan) ?? longestOf(this.eppOffers);
        // indexOf compares by reference, so the plan must be the very object from the list.
        // Without a plan the row is -1, and nothing opens.
        this.openSelectedRepayPlan(plan ? this.eppOffers.indexOf(plan) : -1);
      });
    // Errors are caught inside the switchMap. Caught further out, the first failure would end the
    // stream, and no later tap would load any rates. Closing leads to EMPTY, so it reaches the
    // subscriber neither as a plan nor as a failure.
    this.openings
      .pipe(
        switchMap((plan) =>
          plan
            ? this.bookings.getRates(this.conversion, plan).pipe(
                map((rates) => ({ ...plan, ...rates })),
                catchError(() => of(undefined)),
              )
            : EMPTY,
        ),
        takeUntilDestroyed(),
      )
      .subscribe((plan) => {
        this.selectedPlan = plan;
        // An undefined plan can only come from catchError here, as closing a row emits nothing.
        this.hasNoRates = !plan;
      });
  }

  /**
   * The conversion is the only input, so this runs once before the first rendering and then for
   * each new reference, even if its content is the same.
   */
  ngOnChanges(): void {
    this.search();
  }

  /**
   * Empty while plans load and also after a failure, so callers can index it without asking which
   * of the two it is.
   */
  private get eppOffers(): readonly EppPlan[] {
    return this.found?.eppOffers ?? [];
  }

  /**
   * Also the retry after a failure. The old plans go first, then the opened row with any running
   * request for rates, and the new search starts last: an answer that came at once would otherwise
   * be wiped by the reset.
   */
  protected search(): void {
    this.found = undefined;
    this.openSelectedRepayPlan(-1);
    this.searches.next(this.conversion);
  }

  /**
   * Serves the first tap, the retry and the closing alike. Tapping the open row again doesn't
   * close it but loads its rates anew.
   */
  protected openSelectedRepayPlan(row: number): void {
    this.selectedRow = row;
    // Row -1 has no entry, so the last plan outlives a reset. If row 2 was open when the
    // conversion changed, its plan is still there to be looked for in the new list.
    this.lastPlan = this.eppOffers[row] ?? this.lastPlan;
    // Until the rates arrive, the open row shows the figures of the bare plan, and the button
    // shows its spinner.
    this.selectedPlan = undefined;
    this.hasNoRates = false;
    this.openings.next(this.eppOffers[row]);
  }

  protected openUnderstandInterest(): void {
    this.showUnderstandInterest = true;
    this.tags.tapped('Understand Interest Rates', 'Select Repayment Plan', this.conversion.isStatement);
  }

  /**
   * The button is there as soon as a row is open, so a tap can come before the rates do. It then
   * does nothing.
   */
  protected goToRecap(): void {
    if (this.selectedPlan && this.found)
      this.planChosen.emit({ plan: this.selectedPlan, offerIndicator: this.found.offerIndicator });
  }

  protected amount(amount: string): string {
    return this.utils.formatCurrencyHelper(this.conversion.currencyCode, amount);
  }
}
