/*
 * Shows what investments have gained or lost as one foldable block per period, with a sheet of
 * explanation behind a button. Once the texts have arrived, the template asks periodsIn for the
 * blocks, and wordsOf turns the gain of each into words. The sums come from gainsOf over the whole
 * input and are worked out anew at each rendering, so a changed input needs no further step. The
 * one thing the component changes itself is isExplained: explain sets it, and the template clears
 * it when the sheet closes.
 */
import { AsyncPipe } from '@angular/common';
import { Component, inject, Input } from '@angular/core';
import type Big from 'big.js';
import { addMonths, type Day, showDay, today } from '#base/days';
import { fillIn, noValue } from '#base/text';
import { AnalyticsEngine } from '#core/analytics/analytics-engine';
import { controls } from '#core/controls/controls';
import { AppUtils } from '#core/market/app-utils';
import { showReturn } from '../../shared/percent';
import { gainsOf } from '../analysis';
import type { InvestmentReturns } from '../records';
import { clicks, views } from '../tags';
import { loadTexts, type Texts } from '../texts';

/**
 * One foldable block. The template tracks blocks by title, so two periods must not share one.
 */
interface Period {
  readonly title: string;
  /**
   * Left undefined when no start is known; the line with the date is then left out.
   */
  readonly since: Day | undefined;
  /** Missing where the bank can't tell. */
  readonly gain: Big | undefined;
  /**
   * Rows under the heading, tracked by label, so labels must differ within a period. The last
   * twelve months have none and bring a text instead.
   */
  readonly facts: readonly { readonly label: string; readonly value: string }[];
  readonly text?: string;
}

/** What investments have brought: those of one relationship, or of several together. */
@Component({
  selector: 'investment-gains',
  imports: [AsyncPipe, controls],
  template: `
    @if (texts$ | async; as texts) {
      <section class="card">
        <h2>{{ texts.Hdr_Returns }}</h2>
        @if (of.length) {
          @for (period of periodsIn(texts); track period.title) {
            <details [open]="$first">
              <summary list-row>
                {{ period.title }}
                @if (period.since) {
                  <small>{{ fillIn(texts.Txt_Since, { date: showDay(period.since) }) }}</small>
                }
                <span [class]="period.gain?.lt(0) ? 'loss' : 'gain'">{{ wordsOf(period, texts) }}</span>
              </summary>
              @for (fact of period.facts; track fact.label) {
                <zorv-label-value [labelValue]="fact.label" [contentValue]="fact.value" />
              }
              @if (period.text) {
                <p>{{ period.text }}</p>
              }
            </details>
          }
        }
        <button type="button" class="link" (click)="explain()">{{ texts.Btn_Explain }}</button>
      </section>
      <zorv-bottomsheet [status]="isExplained" (resetContent)="isExplained = false">
        @if (glossary$ | async; as glossary) {
          <h2>{{ isRealizedOnly ? glossary.Hdr_GLRealized_Header : glossary.Hdr_TotalGL_Header }}</h2>
          <div
            [markup]="
              (isRealizedOnly ? glossary.Txt_GLRealized_Text : glossary.Txt_TotalGL_Text) | safeMarkup
            "
          ></div>
          <zorv-button [text]="glossary.Btn_Glossary_Ok" (onTapEmitter)="isExplained = false" />
        }
      </zorv-bottomsheet>
    }
  `,
  styles: `
    :host {
      display: contents;
    }

    section {
      display: grid;
      grid-template-columns: minmax(0, 1fr);
      gap: var(--space-1);
    }

    /* The card leaves room to its rows alone. */
    section > h2 {
      padding-top: var(--space-4);
      color: var(--ink-soft);
      font-size: var(--text-m);
      font-weight: normal;
    }

    details + details {
      border-top: var(--hairline) solid var(--line);
    }

    span {
      display: block;
      font-variant-numeric: tabular-nums;
      font-weight: 600;
    }

    .gain {
      color: var(--good);
    }

    .loss {
      color: var(--bad);
    }

    .link {
      justify-self: start;
    }
  `,
})
export class InvestmentGains {
  private readonly analytics = inject(AnalyticsEngine);
  private readonly utils = inject(AppUtils);
  protected readonly texts$ = loadTexts('wealthanalysis_200');
  protected readonly glossary$ = loadTexts('wealthanalysis_230');
  protected readonly fillIn = fillIn;
  protected readonly showDay = showDay;
  protected isExplained = false;

  /** Empty where there are none to tell of. */
  @Input({ required: true }) of!: readonly InvestmentReturns[];
  /** The view on which they stand, for analytics. */
  @Input() view = 'Overview';
  /** Else the page does. */
  @Input() tellsInvested = true;

  /**
   * A getter, so each read calculates again. That is why periodsIn reads it once and takes all the
   * sums from that one result.
   */
  protected get gains() {
    return gainsOf(this.of);
  }

  /**
   * The earliest start among the relationships. Those without a date drop out, since flatMap
   * flattens the empty list away: with starts in 2021, none and 2019, two remain and 2019 wins.
   * Sorting has no comparator and so goes by text, which holds as long as days written as text
   * sort like dates. Undefined if none has a date.
   */
  protected get since() {
    const [first] = this.of.flatMap((one) => one.moneyWeightedReturnStartDate ?? []).toSorted();
    return first;
  }

  /** Only what was sold counts. */
  protected get isRealizedOnly(): boolean {
    // The check on length matters because every is true for an empty list. Without it, the sheet,
    // which can be opened with no investments too, would explain realized gains. A single
    // relationship that isn't realized-only makes this false.
    return this.of.length > 0 && this.of.every((one) => one.isRealizedOnly);
  }

  protected show(amount?: Big): string {
    return this.utils.formatCurrencyHelper(this.utils.getLocalCurrency(), amount);
  }

  /** Since the first was bought, and in the last twelve months. */
  protected periodsIn(texts: Texts['wealthanalysis_200']): readonly Period[] {
    // A Big is an object and so truthy even at zero: a lastYear of 0 still gets its block, and
    // only a missing one leaves it out.
    const { gain, worth, invested, unrealized, realized, lastYear } = this.gains;
    // Only the number of others counts, to tell whether a return can be shown. One relationship
    // with everything told has five facts; two of them have four, without the return; a single
    // realized-only one has three: invested, realized and return.
    const [first, ...others] = this.of;
    return [
      {
        title: texts.Txt_SI,
        since: this.since,
        gain,
        facts: [
          ...(this.isRealizedOnly ? [] : [{ label: texts.Lbl_Worth, value: this.show(worth) }]),
          ...(this.tellsInvested ? [{ label: texts.Lbl_Invested, value: this.show(invested) }] : []),
          ...(this.isRealizedOnly ? [] : [{ label: texts.Lbl_Unrealized, value: this.show(unrealized) }]),
          { label: texts.Lbl_Realized, value: this.show(realized) },
          // Returns can't be added up.
          ...(others.length === 0
            ? [{ label: texts.Lbl_Return, value: showReturn(first?.moneyWeightedReturn, this.utils.format) }]
            : []),
        ],
      },
      ...(lastYear
        ? [
            {
              title: texts.Txt_L12M,
              since: addMonths(today(), -12),
              gain: lastYear,
              facts: [],
              text: texts.Txt_L12M_Text,
            },
          ]
        : []),
    ];
  }

  /**
   * The text says whether it is a loss, so the amount goes in without its sign: -120 becomes
   * Txt_Loss with 120. Zero isn't below zero and reads as a gain.
   */
  protected wordsOf({ gain }: Period, texts: Texts['wealthanalysis_200']): string {
    if (!gain) return noValue;
    return fillIn(gain.lt(0) ? texts.Txt_Loss : texts.Txt_Gain, { amount: this.show(gain.abs()) });
  }

  /**
   * Reports the tap first and then the sheet as a page view of its own. Closing the sheet reports
   * nothing.
   */
  protected explain(): void {
    this.isExplained = true;
    this.analytics.triggerSiteCatalyst('ACTION', ...clicks.learnMore(this.view));
    this.analytics.triggerSiteCatalyst('PAGELOAD', views.gains);
  }
}
