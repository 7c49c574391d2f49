/*
 * Renders the costs of one plan as a list of labels and values. Which rows appear, and in which
 * words, is decided by figuresOf from the plan, the screen and the market's rules; this component
 * supplies the labels and the formatting. Nothing is shown until the labels have loaded.
 */
import { AsyncPipe } from '@angular/common';
import { Component, inject, Input } from '@angular/core';
import type { PlanCosts } from '#business/cards/records';
import { AppUtils } from '#core/market/app-utils';
import { figuresOf, type PlanScreen, type Writer } from '../plan-rows';
import { instalmentRules } from '../rules';
import { loadPlanLabels } from '../texts';

/** What a plan costs, line by line. */
@Component({
  selector: 'plan-figures',
  imports: [AsyncPipe],
  template: `
    @if (labels$ | async; as labels) {
      @if (screen === 'booked') {
        <p>{{ labels.booked.out_msg2Text }}</p>
      }
      <dl>
        @for (figure of figuresOf(plan, screen, rules, labels[screen], write); track figure.label) {
          <div>
            <dt>
              {{ figure.label }}
              @if (figure.note) {
                <small>{{ figure.note }}</small>
              }
            </dt>
            <dd>{{ figure.value }}</dd>
          </div>
        }
      </dl>
    }
  `,
  styles: `
    p {
      margin-bottom: var(--space-3);
    }

    dl {
      margin: 0;
    }

    div {
      display: flex;
      flex-wrap: wrap;
      justify-content: space-between;
      gap: 0 var(--space-4);
      padding: var(--space-3) 0;
    }

    div:first-child {
      padding-top: 0;
    }

    div + div {
      border-top: var(--hairline) solid var(--line);
    }

    dt {
      color: var(--ink-soft);
    }

    dd {
      margin: 0 0 0 auto;
      font-weight: 600;
      text-align: end;
      font-variant-numeric: tabular-nums;
    }
  `,
})
export class PlanFigures {
  private readonly utils = inject(AppUtils);
  protected readonly labels$ = loadPlanLabels();
  protected readonly rules = instalmentRules();
  protected readonly figuresOf = figuresOf;
  /**
   * Arrow functions, because the currency is an input and not yet set when this field is
   * initialised. They read it with each call, so a later change counts too.
   */
  protected readonly write: Writer = {
    amount: (amount) => this.utils.formatCurrencyHelper(this.currencyCode, amount),
    rate: (rate, isAsAmount) =>
      isAsAmount ? this.utils.formatAmount(rate) : this.utils.amountFormatter(rate),
  };

  @Input({ required: true }) plan!: PlanCosts;
  /**
   * Picks both the table of rows and the set of labels, so the two can't come from different
   * screens.
   */
  @Input({ required: true }) screen!: PlanScreen;
  @Input({ required: true }) currencyCode!: string;
}
