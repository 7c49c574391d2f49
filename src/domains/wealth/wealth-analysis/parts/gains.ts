import { AsyncPipe } from '@angular/common';
import { Component, inject, Input } from '@angular/core';
import type Big from 'big.js';
import { showDay } from '#base/days';
import { fillIn } from '#base/text';
import { AnalyticsEngine } from '#core/analytics/analytics-engine';
import { controls } from '#core/controls/controls';
import { AppUtils } from '#core/market/app-utils';
import { showReturn } from '../../shared/percent';
import { gainsOf } from '../analysis';
import type { InvestmentReturns } from '../records';
import { views } from '../tags';
import { loadTexts, type Texts } from '../texts';

/** What investments have brought since the first was bought: those of one relationship, or of several together. */
@Component({
  selector: 'investment-gains',
  imports: [AsyncPipe, controls],
  template: `
    @if (texts$ | async; as texts) {
      <section class="card">
        <h2>{{ texts.Hdr_Returns }}</h2>
        @if (of.length) {
          @if (gains.gain; as gain) {
            <p class="result" [class.loss]="gain.lt(0)">
              {{ fillIn(gain.lt(0) ? texts.Txt_Loss : texts.Txt_Gain, { amount: show(gain.abs()) }) }}
            </p>
          }
          @if (since) {
            <small>{{ fillIn(texts.Txt_Since, { date: showDay(since) }) }}</small>
          }
          <div>
            @for (fact of factsIn(texts); track fact.label) {
              <zorv-label-value [labelValue]="fact.label" [contentValue]="fact.value" />
            }
          </div>
        }
        <button type="button" class="link" (click)="explain()">{{ texts.Btn_Explain }}</button>
      </section>
      <zorv-bottomsheet [status]="isExplained" (resetContent)="isExplained = false">
        @if (glossary$ | async; as glossary) {
          @let isRealizedOnly = of.length > 0 && of.every(hasSoldAll);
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

    section > h2 {
      color: var(--ink-soft);
      font-size: var(--text-m);
      font-weight: normal;
    }

    .result {
      color: var(--good);
      font-size: min(var(--text-l), 6vw);
      font-variant-numeric: tabular-nums;
      font-weight: 600;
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

  /** At least one. */
  @Input({ required: true }) of!: readonly InvestmentReturns[];

  protected get gains() {
    return gainsOf(this.of);
  }

  protected get since() {
    const [first] = this.of.flatMap((one) => one.moneyWeightedReturnStartDate ?? []).toSorted();
    return first;
  }

  protected hasSoldAll({ isRealizedOnly }: InvestmentReturns): boolean {
    return isRealizedOnly;
  }

  protected show(amount?: Big): string {
    return this.utils.formatCurrencyHelper(this.of[0]?.currencyCode ?? '', amount);
  }

  protected factsIn(texts: Texts['wealthanalysis_200']) {
    const { worth, invested, unrealized, realized, lastYear } = this.gains;
    const [first, ...others] = this.of;
    return [
      { label: texts.Lbl_Worth, value: this.show(worth) },
      { label: texts.Lbl_Invested, value: this.show(invested) },
      { label: texts.Lbl_Unrealized, value: this.show(unrealized) },
      { label: texts.Lbl_Realized, value: this.show(realized) },
      ...(lastYear ? [{ label: texts.Lbl_LastYear, value: this.show(lastYear) }] : []),
      // Returns can't be added up.
      ...(others.length === 0
        ? [{ label: texts.Lbl_Return, value: showReturn(first?.moneyWeightedReturn, this.utils.format) }]
        : []),
    ];
  }

  protected explain(): void {
    this.isExplained = true;
    this.analytics.triggerSiteCatalyst('PAGELOAD', views.gains);
  }
}
