/*
 * Lets a customer ask to be told when two currencies reach a rate that he names. `begin` loads the
 * trading terms and puts a pair into the road, and it has to come first, because the later steps
 * need that pair. On a sheet he ticks a currency, which changes nothing until `sell` or `buy`
 * moves it into the pair. `handleSaveAlertResp` then sends the pair, the target and the last day,
 * and leaves a receipt in the road.
 */
import { inject } from '@angular/core';
import type { Entry, Tap } from '#lumora/providers/calls';
import { NativeEntry } from '../shared/native-entry';
import { CurrencyProvider } from './currency-provider';
import { CurrencyTrades } from './currency-trades';
import type { CurrencyPair } from './records';
import { CurrencyTradeRoad } from './road';
import { alertText, futureText, tradeText } from './texts';
import { constructSaveAlertRq, pairIn, usualPair } from './trades';

/** The customer hears of it when two currencies are at the rate that he wants. */
export class FxPriceAlertFdm extends CurrencyProvider {
  private readonly trades = inject(CurrencyTrades);
  private readonly road = inject(CurrencyTradeRoad);
  private readonly entry = inject(NativeEntry);
  private readonly text = this.texts(alertText);
  private readonly tradeText = this.texts(tradeText);
  private readonly futureText = this.texts(futureText);

  begin({ params }: Entry) {
    this.entry.arriveBy(params);
    return this.load(this.trades.getTradingTerms(), {
      ok: (terms) => {
        this.road.begin(terms);
        // A pair named by the entry's parameters comes first. Without one, the usual pair is
        // worked out from the accounts just loaded and the local currency.
        this.road.turnTo(pairIn(params) ?? usualPair(terms.accounts, this.appUtils.getLocalCurrency()));
        return 'ready';
      },
    });
  }

  isOpen = () => this.road.has('pair');

  soldCurrency = () => this.road.live(({ pair }) => ({ chosen: pair && this.label(pair.baseCurrencyCode) }));
  boughtCurrency = () =>
    this.road.live(({ pair }) => ({ chosen: pair && this.label(pair.alternateCurrencyCode) }));

  /** A sheet opens on what counts so far. */
  beginSelling = (): void => this.road.set({ tickedCurrency: this.road.need('pair').baseCurrencyCode });
  beginBuying = (): void => this.road.set({ tickedCurrency: this.road.need('pair').alternateCurrencyCode });
  tick = ({ payload: tickedCurrency }: Tap<string>): void => this.road.set({ tickedCurrency });
  hasTicked = () => this.road.has('tickedCurrency');
  currencyOptions = () =>
    this.road.live(({ currencies, tickedCurrency }) => this.options(currencies, tickedCurrency));

  sell(): void {
    // Goes through `turnTo` and not straight to the road, so that the pair can't end up with the
    // same currency on both sides.
    this.turnTo({ baseCurrencyCode: this.road.need('tickedCurrency') });
  }

  buy(): void {
    this.turnTo({ alternateCurrencyCode: this.road.need('tickedCurrency') });
  }

  /** Whoever takes the other one's currency swaps the two. */
  private turnTo(change: Partial<CurrencyPair>): void {
    // Say he sells HKD for USD and now ticks USD to sell. The change alone would give USD for USD,
    // so the two old currencies are exchanged and he sells USD for HKD. Ticking HKD again leaves
    // the pair as it was.
    const before = this.road.need('pair');
    const pair = { ...before, ...change };
    const isSwap = pair.baseCurrencyCode === pair.alternateCurrencyCode;
    this.road.turnTo(
      isSwap
        ? {
            baseCurrencyCode: before.alternateCurrencyCode,
            alternateCurrencyCode: before.baseCurrencyCode,
          }
        : pair,
    );
  }

  toAlerts = () => ({ key: 'go', args: { tab: 'alerts' } }) as const;

  canSave = () => this.road.canWait();

  handleSaveAlertResp() {
    const { alert, goodTill, market } = this.road.state;
    const [pair, target] = [this.road.need('pair'), this.road.need('target')];
    // The target borrows its two currencies from the market rate on show, so the receipt words it
    // the same way round. If no rate is showing, `price` is undefined and the row has no value.
    const price = market.shown && { ...market.shown, price: target };
    const { bizCode } = this.commonService.bizParams;
    return this.send(
      this.trades.toSaveAlert(constructSaveAlertRq(pair, { target, goodTill }, bizCode), {
        text: this.text.Txt_WhereToLook,
      }),
      {
        once: alert,
        ok: () => {
          // Pair, target and day were read before sending, so the receipt tells what was sent even
          // if the road has changed meanwhile.
          const receipt = [
            { title: this.text.Hdr_PACurrencyToSell, value: this.label(pair.baseCurrencyCode) },
            { title: this.text.Hdr_FOCurrencyToBuy, value: this.label(pair.alternateCurrencyCode) },
            { title: this.tradeText.Lbl_TargetRate, value: price && this.rateOf(price) },
            { title: this.futureText.Lbl_FO_GoodTill, value: this.dateOf(goodTill) },
          ];
          this.road.set({ receipt });
          return 'added';
        },
        failed: (why) => this.refusal(why),
        // When it isn't known whether the alert was saved, the answer names the alerts tab, as
        // `toAlerts` does, where he can see for himself.
        unknown: () => ({ key: 'unknown', args: { tab: 'alerts' } }) as const,
      },
    );
  }
}
