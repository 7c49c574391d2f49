/*
 * Shows what one currency costs in another, with a live rate, a chart of the past and chips for
 * changing the second currency. loadCurrencyPerformanceData has to run first, since it fills the
 * road from the trading terms and sets the pair. Later changes of currency go through turnTo as
 * well, which keeps the pair on the page and the one asked of the market the same. When the
 * customer leaves to trade, a mark is set, and on his return renew looks up his accounts again.
 */
import { inject } from '@angular/core';
import { distinctUntilChanged, map, switchMap } from 'rxjs';
import { addMonths, showDay, today } from '#base/days';
import { LiveQuote } from '#business/live-quote';
import { StorageService } from '#core/device/storage-service';
import type { Selection } from '#lumora/primitives/core/selection';
import type { Entry, Tap } from '#lumora/providers/calls';
import { CurrencyProvider, lacksRate } from './currency-provider';
import { CurrencyTrades } from './currency-trades';
import type { CurrencyPair, PairRate } from './records';
import { chipText, pairText, savedOfferText, tipText } from './texts';
import { currenciesBeside, pairIn, usualPair } from './trades';

declare module '#core/market/rule-service' {
  interface FeatureRules {
    /** All customers may let their debit card pay in other currencies, and hear of it. */
    enableMassEnrollment: boolean;
    /** Customers can keep offers for later. */
    isSavedOffersEnabled: boolean;
  }
}

/** The customer wants to read no more of further currencies. */
const tipIsOff = 'Lvq_Dashboard_MassE_Add_Currency_Tooltip_Switch_Off';

/**
 * Months back from today. The chart's data is loaded for '1year' and then cut down, so that period
 * has to stay the longest.
 */
const periods = { '1month': 1, '3months': 3, '1year': 12 } as const;
type Period = keyof typeof periods;

interface Road {
  readonly market: LiveQuote<CurrencyPair, PairRate>;
  readonly currencies: readonly string[];
  /** Those in which the customer has an account. */
  readonly held: readonly string[];
  /** These, and what most people want. */
  readonly offered: readonly string[];
  readonly pair?: CurrencyPair;
  readonly period: Period;
  /** He has gone to trade, and may come back with another account. */
  readonly isAway?: boolean;
}

/**
 * Shares the chips' values with the currency codes. Being in lower case, it can't be taken for one
 * of them.
 */
const viewAll = 'all';

/** What one currency costs in another: now, from minute to minute, and over the last year. */
export class FxPairFdm extends CurrencyProvider {
  private readonly trades = inject(CurrencyTrades);
  private readonly text = this.texts(pairText);
  private readonly chipText = this.texts(chipText);
  private readonly tipText = this.texts(tipText);
  private readonly savedOfferText = this.texts(savedOfferText);
  private readonly storage = inject(StorageService);
  private readonly road = this.pageRoad((scope): Road => ({
    market: new LiveQuote(
      scope,
      (pair) => this.trades.getFxRateBySelectedCcyPair(pair),
      0,
      this.trades.ratesInterval,
    ),
    currencies: [],
    held: [],
    offered: [],
    period: '3months',
  }));

  loadCurrencyPerformanceData({ params }: Entry) {
    return this.load(this.trades.getTradingTerms(), {
      ok: ({ accounts, currencies }) => {
        // A pair given on arrival wins over the one worked out from the accounts and the local
        // currency.
        const pair = pairIn(params) ?? usualPair(accounts, this.appUtils.getLocalCurrency());
        const held = accounts.map(({ currencyCode }) => currencyCode);
        const offered = [pair.alternateCurrencyCode, ...currenciesBeside(pair, held)];
        this.road.begin({ currencies, held, offered });
        // Comes after begin, which starts the road without a pair. isOpen turns true only with
        // this step.
        this.turnTo(pair);
        return 'ready';
      },
    });
  }

  /**
   * Does nothing unless trade has set the mark. The mark is cleared before the load, so a second
   * call doesn't load again, and if the load fails, the accounts known so far stay.
   */
  renew() {
    if (!this.road.state.isAway) return undefined;
    this.road.set({ isAway: false });
    return this.load(this.trades.getTradingTerms(), {
      ok: ({ accounts }) => this.road.set({ held: accounts.map(({ currencyCode }) => currencyCode) }),
      failed: () => undefined,
    });
  }

  isOpen = () => this.road.has('pair');

  /**
   * The only place that sets the pair. Setting it without asking the market would leave the rate
   * of the former pair beside the new one.
   */
  private turnTo(pair: CurrencyPair): void {
    this.road.set({ pair });
    this.road.state.market.ask(pair);
  }

  rate = () => this.road.state.market.now.pipe(map((quoted) => this.rateLine(quoted)));
  lacksRate = () => this.road.state.market.changes.pipe(map(lacksRate));

  askAgain(): void {
    this.road.state.market.askAgain();
  }

  /** A chosen one that is not among the usual ones stands beside them. */
  currencyChips = () =>
    this.road.live(({ offered, pair }) => {
      const chosen = pair?.alternateCurrencyCode;
      // With EUR, USD, GBP and JPY on offer and CHF chosen, the chips become EUR, USD, GBP and
      // CHF. The offered list itself stays as it was, so JPY returns once a usual currency is
      // chosen.
      const codes = chosen && !offered.includes(chosen) ? [...offered.slice(0, 3), chosen] : offered;
      return [
        ...codes.map((code) => ({ name: code, value: code, checked: code === chosen })),
        { name: this.chipText.Txt_ViewAll, value: viewAll, checked: false },
      ];
    });

  miniSelectorEvent({ payload: { clickedItem } }: Tap<Selection>) {
    if (clickedItem === viewAll) {
      // The chip leads on, and is never chosen.
      this.road.set({});
      return 'NotCurrency' as const;
    }
    // A tap without a value changes nothing, so the pair stays, yet the result is still
    // 'currency'.
    if (clickedItem) this.choose({ payload: clickedItem });
    return 'currency' as const;
  }

  /**
   * Needs a pair. The base currency is left out, as it can't be exchanged for itself.
   */
  currencyOptions = () => {
    const { baseCurrencyCode, alternateCurrencyCode } = this.road.need('pair');
    const { currencies } = this.road.state;
    return this.options(
      currencies.filter((code) => code !== baseCurrencyCode),
      alternateCurrencyCode,
    );
  };

  choose({ payload: alternateCurrencyCode }: Tap<string>): void {
    const before = this.road.need('pair');
    // Choosing the same currency again must not start a new question to the market or reload the
    // chart.
    if (alternateCurrencyCode !== before.alternateCurrencyCode)
      this.turnTo({ ...before, alternateCurrencyCode });
  }

  /**
   * Loads a year of prices for each new pair and filters them for the chosen period, so changing
   * the period asks the bank for nothing. distinctUntilChanged compares references, which works
   * because turnTo receives a new object when the currency changes. switchMap drops the answer for
   * a former pair that comes late. Without a pair, the empty array emits nothing.
   */
  course = () =>
    this.road
      .live(({ pair }) => pair)
      .pipe(
        distinctUntilChanged(),
        switchMap((pair) =>
          pair ? this.trades.getPerformance(pair, addMonths(today(), -periods['1year'])) : [],
        ),
        switchMap((values) =>
          this.road.live(({ period }) => {
            // The first day counts too: on 15 June, '3months' keeps the prices from 15 March on.
            const first = addMonths(today(), -periods[period]);
            const shown = values.filter(({ date }) => date >= first);
            return {
              selected: period,
              optionVals: Object.values(this.text.Periods).map((name) => ({ en: name })),
              chartData: {
                labels: shown.map(({ date }) => showDay(date, period === '1year' ? 'MMM YYYY' : 'D MMM')),
                lines: [{ values: shown.map(({ price }) => Number(price)) }],
              },
            };
          }),
        ),
      );

  choosePeriod({ payload: period }: Tap<Period>): void {
    this.road.set({ period });
  }

  // What explains it

  /** Until the customer has closed it once. */
  getAddCurrencyTooltipText = () =>
    this.rule('enableMassEnrollment') && !this.storage.getItemLocalStorage(tipIsOff)
      ? { message: this.tipText.Txt_NFCY_NGW_Forex_Desc2 }
      : null;

  /**
   * getAddCurrencyTooltipText looks for this same key, and gives null from then on.
   */
  switchTooltipOff(): void {
    this.storage.setItemLocalStorage(tipIsOff, true);
  }

  /** Where the market has saved offers, it comes with the word on these only. */
  getForexBalanceTooltipText = (): string => {
    if (this.rule('isSavedOffersEnabled') && !this.savedOfferText.Txt_dashboard_savedOfferToolTip) return '';
    const { Txt_Dashboard_NoFX_GW_ToolTip, Txt_Dashboard_FX_ToolTip } = this.tipText;
    // The profile tells this as the text 'true' and not as a boolean, hence the comparison with a
    // string.
    const mayJoin = this.rule('enableMassEnrollment') && this.profile?.gweligiblestatus === 'true';
    return mayJoin ? Txt_Dashboard_NoFX_GW_ToolTip : Txt_Dashboard_FX_ToolTip;
  };

  hasAccount = () => this.road.live(({ pair, held }) => held.includes(pair?.alternateCurrencyCode ?? ''));
  /**
   * The exact opposite of hasAccount, so one of the two holds at any time. Both follow the held
   * currencies that renew brings up to date.
   */
  lacksAccount = () => this.road.live(({ pair, held }) => !held.includes(pair?.alternateCurrencyCode ?? ''));

  /** What he does next is about these two currencies. */
  trade() {
    // Without this mark, renew would skip the load on his return, and an account opened meanwhile
    // would still count as lacking.
    this.road.set({ isAway: true });
    return { key: 'go', args: { ...this.road.need('pair') } } as const;
  }
}
