/*
 * Turns the terms and costs of an order into words for the screens: amounts and prices in the
 * currency of the bond, and labels that depend on whether it is a purchase or a sale. The helpers
 * read the chosen order from the road at each call, and the road throws where none is chosen, so a
 * subclass may use them only once there is an order.
 */
import { inject } from '@angular/core';
import type { Decimal } from '#base/money';
import { LumoraProviderBase } from '#lumora/providers/provider-base';
import type { Line } from '#lumora/providers/views';
import { showExactPrice } from '../shared/bond-prices';
import type { BondCosts } from '../shared/bond-records';
import { AdviceRoad } from './road';
import { costsText, orderText } from './texts';

/** What the customer reads of an order and of what he tries out for it: its terms, and what it costs. */
export abstract class AdvisedOrderProvider extends LumoraProviderBase {
  protected readonly road = inject(AdviceRoad);
  protected readonly text = this.texts(orderText);
  private readonly costsText = this.texts(costsText);

  /**
   * The amounts stay raw until the last step, which formats them all alike, so a line added here
   * must hold an amount and no finished text.
   */
  protected costLines(costs: BondCosts): readonly Line[] {
    const { Principal, Accrued, Fee, Total } = this.costsText;
    return [
      {
        title: this.bySide({
          BUY: Principal.Label,
          SELL: this.text.Lbl_Proceeds,
          OTHER: this.text.Lbl_Proceeds,
        }),
        value: costs.principalAmount,
      },
      { title: Accrued.Label, value: costs.accruedInterestAmount },
      { title: Fee.Label, value: costs.feeAmount },
      {
        title: this.bySide({ BUY: Total.Label, SELL: this.text.Lbl_YouGet, OTHER: this.text.Lbl_Total }),
        value: costs.totalAmount,
      },
    ].map(({ title, value }) => ({ title, value: this.inCurrency(value) }));
  }

  protected priceIn(price: Decimal): string {
    return showExactPrice(this.road.known.bond.securityCurrencyCode, price, this.appUtils);
  }

  protected inCurrency(amount?: Decimal): string {
    return this.appUtils.formatCurrencyHelper(this.road.known.bond.securityCurrencyCode, amount);
  }

  protected bySide(words: Readonly<Record<'BUY' | 'SELL' | 'OTHER', string>>): string {
    // An order of unknown kind gets the neutral words here, whereas side throws for it.
    return words[this.road.known.transactionType ?? 'OTHER'];
  }

  /** Of an order that he changes. */
  protected get side() {
    const { transactionType } = this.road.known;
    if (!transactionType) throw new Error('Nobody can change an order that is neither a purchase nor a sale');
    return transactionType;
  }
}
