/*
 * Draws one envelope or two, each with the same formatted amount. Nothing is divided here: the
 * caller passes what goes into each, so a pair with an amount of 100 shows 100 twice and stands
 * for a gift of 200.
 */
import { Component, inject, Input } from '@angular/core';
import type { Decimal } from '#base/money';
import { LineIcon } from '#core/controls/line-icon';
import { AppUtils } from '#core/market/app-utils';

/** The gift as it will be handed over: in one red envelope, or in a pair with the same in each. */
@Component({
  selector: 'red-envelope',
  imports: [LineIcon],
  template: `
    @for (envelope of isInPairs ? [1, 2] : [1]; track envelope) {
      <div>
        <line-icon name="offer" />
        <strong [attr.aria-hidden]="envelope > 1 || null">{{
          utils.formatCurrencyHelper(currency, amount)
        }}</strong>
      </div>
    }
  `,
  styles: `
    :host {
      display: flex;
      justify-content: center;
      gap: var(--space-4);
    }

    div {
      display: grid;
      flex: 0 1 9rem;
      place-items: center;
      align-content: space-evenly;
      min-width: 0;
      min-height: 11rem;
      padding: var(--space-3);
      border-radius: var(--radius-m);
      background: var(--bad);
      color: var(--on-action);
      text-align: center;
      box-shadow: var(--shadow-card);
    }

    line-icon {
      font-size: var(--text-xxl);
    }

    strong {
      overflow-wrap: anywhere;
    }
  `,
})
export class RedEnvelope {
  /**
   * Also asked to format while `amount` is undefined, as that input is optional.
   */
  protected readonly utils = inject(AppUtils);
  @Input({ required: true }) currency!: string;
  /** In each of them. */
  @Input() amount?: Decimal;
  /**
   * In a pair, the second amount is hidden from screen readers, which would otherwise read it out
   * twice. For the first, `|| null` removes the attribute.
   */
  @Input() isInPairs = false;
}
