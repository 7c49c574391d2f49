/*
 * Groups holdings by currency and shows each group as a row with a bar. Two amounts travel
 * together: the one in the holding's own currency is added up for display, and the converted one
 * serves only to weigh the groups against each other. The component draws what it is given, so its
 * user calls sharesIn first.
 */
import { Component, inject, Input } from '@angular/core';
import Big from 'big.js';
import type { Decimal } from '#base/money';
import { AppUtils } from '#core/market/app-utils';

interface Held {
  readonly currency: string;
  readonly amount: Decimal;
  /** Converted into a currency that all have in common. */
  readonly commonAmount: Decimal;
}

interface CurrencyShare {
  readonly currency: string;
  readonly amount: Decimal;
  /** Of all, in percent. */
  readonly percentage: number;
}

/**
 * Big adds decimals exactly, where plain numbers would make 0.1 + 0.2 slightly more than 0.3. No
 * amounts give 0.
 */
const sum = (amounts: readonly Decimal[]): Big =>
  amounts.reduce((total, amount) => total.plus(amount), new Big(0));

/** What there is in each currency, the most first. */
export function sharesIn(held: readonly Held[]): readonly CurrencyShare[] {
  const total = sum(held.map(({ commonAmount }) => commonAmount));
  // Big throws on a division by zero, and shares of a total below zero would say nothing.
  if (total.lte(0)) return [];
  // The set leaves one entry for each currency, which the template needs, as it tracks rows by
  // currency.
  return [...new Set(held.map(({ currency }) => currency))]
    .map((currency) => {
      const own = held.filter((one) => one.currency === currency);
      const part = sum(own.map(({ commonAmount }) => commonAmount));
      // Without an argument, toFixed writes out all digits and never an exponent. Percentages are
      // rounded one by one, so three equal parts show 33.33 each and add up to 99.99.
      return {
        currency,
        amount: sum(own.map(({ amount }) => amount)).toFixed() as Decimal,
        percentage: Number(part.div(total).times(100).toFixed(2)),
      };
    })
    .sort((one, other) => other.percentage - one.percentage);
}

/** Each currency with its country's letters, what there is of it, and how much of all that is. */
@Component({
  selector: 'currency-shares',
  template: `
    @for (share of shares; track share.currency) {
      <div class="row">
        <span aria-hidden="true">{{ share.currency.slice(0, 2) }}</span>
        <strong>{{ utils.formatCurrencyHelper(share.currency, share.amount) }}</strong>
        <small>{{ utils.formatAmount(share.percentage, 2) }}{{ percent }}</small>
      </div>
      <div class="bar"><div [style.width.%]="share.percentage"></div></div>
    }
  `,
  styles: `
    :host {
      display: block;
    }

    .row {
      display: flex;
      flex-wrap: wrap;
      align-items: center;
      gap: 0 var(--space-2);
      padding-top: var(--space-3);
    }

    /* Round, as flags are. */
    span {
      width: 1.75rem;
      border-radius: 50%;
      background: var(--brand-soft);
      color: var(--action);
      font-size: var(--text-xs);
      font-weight: 600;
      line-height: 1.75rem;
      text-align: center;
    }

    small {
      margin-inline-start: auto;
    }

    .bar {
      height: 0.375rem;
      margin-top: var(--space-1);
      border-radius: var(--radius-s);
      background: var(--neutral-soft);
    }

    .bar > div {
      height: 100%;
      border-radius: inherit;
      background: var(--action);
    }
  `,
})
export class CurrencyShares {
  protected readonly utils = inject(AppUtils);
  @Input({ required: true }) shares!: readonly CurrencyShare[];
  /** The sign behind each figure. */
  @Input({ required: true }) percent!: string;
}
