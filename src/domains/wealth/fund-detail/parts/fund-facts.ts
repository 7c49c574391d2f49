import { AsyncPipe } from '@angular/common';
import { Component, inject, Input } from '@angular/core';
import { AppUtils } from '#core/market/app-utils';
import { AppStore } from '#core/stores/app-store';
import type { FundRecord } from '../../shared/fund-records';
import { factsIn, type Section } from '../facts';
import { loadTexts } from '../texts';

/** One chapter of what there is to say of a fund. Shares of a whole have a bar. */
@Component({
  selector: 'fund-facts',
  imports: [AsyncPipe],
  template: `
    @if (texts$ | async; as texts) {
      <dl>
        @for (fact of factsIn(section, fund, texts, utils); track fact.label) {
          <div [class.shared]="fact.share !== undefined && fact.share <= 100" [style.--share.%]="fact.share">
            <dt>
              {{ fact.label }}
              @if (fact.note) {
                <small>{{ fact.note }}</small>
              }
            </dt>
            <dd>{{ fact.value }}</dd>
          </div>
        }
      </dl>
      @if (section === 'risk' && !isUnexplained) {
        <p>{{ texts.Txt_RiskExposure_Explained }}</p>
      }
    }
  `,
  styles: `
    dl {
      margin: 0;
    }

    div {
      display: flex;
      flex-wrap: wrap;
      justify-content: space-between;
      gap: var(--space-1) var(--space-4);
      padding-block: var(--space-3);
    }

    div + div {
      border-top: var(--hairline) solid var(--line);
    }

    div:first-child {
      padding-top: 0;
    }

    div:last-child {
      padding-bottom: 0;
    }

    dt {
      color: var(--ink-soft);
    }

    small {
      display: block;
    }

    dd {
      margin: 0 0 0 auto;
      font-variant-numeric: tabular-nums;
      font-weight: 600;
      text-align: end;
    }

    .shared::after {
      content: '';
      width: 100%;
      height: var(--space-1);
      border-radius: var(--radius-s);
      background: linear-gradient(to right, var(--series-1) var(--share), var(--neutral-soft) 0);
    }

    p {
      margin-top: var(--space-3);
      color: var(--ink-soft);
      font-size: var(--text-s);
    }
  `,
})
export class FundFacts {
  protected readonly utils = inject(AppUtils);
  protected readonly texts$ = loadTexts('portfolio_trade_350');
  protected readonly factsIn = factsIn;
  protected readonly isUnexplained =
    inject(AppStore).getGlobalConfig().functionsEligible.mutualFund?.separateBuyRSP === true;
  @Input({ required: true }) fund!: FundRecord;
  @Input({ required: true }) section!: Section;
}
