/*
 * Shows the field for a target rate and the choice of the day until which it stands, and passes on
 * what the customer enters. The form itself lives in the shared `CurrencyTradeRoad`: taps write to
 * it, and the views follow from it, so nothing is kept twice.
 */
import { inject } from '@angular/core';
import { type Day, addMonths, today } from '#base/days';
import { fillIn } from '#base/text';
import type { Tap } from '#lumora/providers/calls';
import { fieldView } from '#lumora/providers/views';
import { CurrencyProvider } from './currency-provider';
import { CurrencyTradeRoad } from './road';
import { futureText, tradeText } from './texts';
import { isReached, rateDecimals, waitsForLess } from './trades';

/** The rate for which an order or an alert waits, and until when. */
export class FxTargetFdm extends CurrencyProvider {
  private readonly road = inject(CurrencyTradeRoad);
  private readonly text = this.texts(tradeText);
  private readonly futureText = this.texts(futureText);

  /** Its hint says what the currencies cost now, and on which side of that the target has to be. */
  targetField = () =>
    this.road.withRates(({ pair, target, typedRate: value }, market) => {
      if (!pair) return undefined;
      // Currency, hint and error all need the market's rate. Until there is one, the field still
      // shows what was typed.
      if (!market) return fieldView({ value, decimals: rateDecimals });
      const { Err_Reached, Txt_WaitsForLess, Txt_WaitsForMore } = this.text;
      const price = this.priceOf(market);
      // `value` is the text as typed, while the error looks at `target`, which is undefined as
      // long as the text can't be a rate.
      return fieldView({
        value,
        currency: market.priceCurrencyCode,
        decimals: rateDecimals,
        hint: fillIn(waitsForLess(pair, market) ? Txt_WaitsForLess : Txt_WaitsForMore, { price }),
        error: target && isReached(pair, market, target) ? fillIn(Err_Reached, { price }) : undefined,
      });
    });

  setPriceAlertTargetRate({ payload }: Tap<string>): void {
    // The road keeps the text even if it isn't a valid rate, so the field doesn't lose it.
    this.road.enterTarget(payload);
  }

  goodTill = () => this.road.live(({ goodTill }) => ({ chosen: this.dateOf(goodTill) }));

  /**
   * Counted from today at each call.
   */
  days = () => ({
    title: this.futureText.Lbl_FO_GoodTill,
    value: this.road.state.goodTill,
    firstDay: today(),
    lastDay: addMonths(today(), 12),
  });

  setPAGoodTilDate({ payload: goodTill }: Tap<Day>): void {
    this.road.set({ goodTill });
  }
}
