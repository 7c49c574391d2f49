import { inject } from '@angular/core';
import { joined } from '#base/text';
import type { CallFailure } from '#core/calls/failure';
import type { Entry, Tap } from '#lumora/providers/calls';
import { LumoraProviderBase } from '#lumora/providers/provider-base';
import { EBrokerageApiService } from '../shared/ebrokerage-api';
import { labelText, stockLabel } from '../shared/stock-label';
import { formatMarketValueAria } from '../shared/stock-speech';
import { type Fact, factsOf, showChange, showPrice, showTime, tickerOf } from './facts';
import type { Viewed } from './tags';
import { factsText, text } from './texts';
import { StockVisit } from './visit';

/** What he can look up at the provider of the market's data, by its page there. */
type AtProvider = 'charts' | 'commentary' | 'cbbcs' | 'warrants';

/** The bank has answered, and has no quote. */
const lacksQuote = ({ status, body }: CallFailure): boolean => status === 200 && !body;

/** What the pages on a share have in common: its price, and the way to a fresh one. */
export abstract class StockProvider extends LumoraProviderBase {
  protected readonly stocks = inject(EBrokerageApiService);
  protected readonly visit = inject(StockVisit);
  protected readonly text = this.texts(text);
  private readonly factsText = this.texts(factsText);
  private readonly labelWords = this.texts(labelText);

  protected get rules() {
    return this.lumoraRules.functionsEligible?.eBrokerageLumoraRule;
  }

  /** They come some minutes late. */
  protected get isDelayQuote(): boolean {
    return this.rules?.switch?.stockDetailSwitchToDelayQuote === true;
  }

  /** The market may want a quote's key figures under a heading that closes. */
  protected get isInAccordions(): boolean {
    return this.rules?.switch?.stockDetailSwitchToRealAccordianQuote === true;
  }

  protected get quoteName(): string {
    return this.isDelayQuote
      ? this.text.Btn_StockDetails_Delay_Quote
      : this.text.Btn_StockDetail_RealTimeQuote;
  }

  /** Each look at its price is a fresh one. */
  open(entry: Entry) {
    if (!this.visit.begins(entry)) return 'none';
    return this.load(this.getQuote(), {
      ok: (stock) => {
        this.visit.set({ stock, isUnpriced: undefined });
        return 'ready';
      },
      failed: (why) => {
        if (!lacksQuote(why)) throw why;
        this.visit.set({ isUnpriced: true });
        return 'unpriced';
      },
    });
  }

  private getQuote() {
    const { stockMarket } = this.visit.state;
    const wanted = { stockCode: this.visit.need('stockCode'), stockMarket };
    return this.stocks.getQuote(wanted, this.isDelayQuote);
  }

  isOpen = () => this.visit.has('stock');
  isUnpriced = () => this.visit.has('isUnpriced');

  /** For the bank's analytics. */
  protected get viewed(): Viewed {
    const { isOrdering, isWatched } = this.visit.state;
    return { label: stockLabel(this.visit.need('stock'), this.labelWords), isOrdering, isWatched };
  }

  refresh() {
    return this.load(this.getQuote(), { ok: (stock) => this.visit.set({ stock }) });
  }

  price = () =>
    this.visit.live(({ stock }) => {
      if (!stock?.thirdPartyDataFlag) return null;
      const time = showTime(stock);
      return {
        title: tickerOf(stock),
        value: showPrice(stock, stock.lastTradedPrice, this.appUtils),
        descValue: joined(
          ' · ',
          showChange(stock, this.appUtils),
          time && `${time}${this.text.Txt_TradeNow_ExchangeLocalTime}`,
        ),
      };
    });

  protected lines(facts: readonly Fact[]) {
    return facts.map(({ label: title, value }) => ({
      title,
      value,
      a11yUIUXAria: { value: { ariaLabel: formatMarketValueAria(value, this.text) } },
    }));
  }

  protected facts(...groups: readonly Parameters<typeof factsOf>[0][]) {
    return this.visit.live(({ stock }) =>
      stock
        ? groups.flatMap((group) => this.lines(factsOf(group, stock, this.factsText, this.appUtils)))
        : [],
    );
  }

  /** In the browser. */
  seeAtProvider({ payload: what }: Tap<AtProvider>): void {
    const { stockCode, stockMarket } = this.visit.need('stock');
    const query = what === 'charts' ? this.getMoreChartsBauPageParams() : { stockCode, stockMarket };
    this.commonService.openInBrowser(`${this.text.Url_MarketData}/${what}?${new URLSearchParams(query)}`);
  }

  /** Its charts know markets by their names. Where prices come late, the customer finds the share there himself. */
  private getMoreChartsBauPageParams(): Record<string, string> {
    if (this.isDelayQuote) return {};
    const { stockCode, stockMarket } = this.visit.need('stock');
    return { stockCode, stockMarket: this.labelWords.List_StkHoldings_Market_Mapping[stockMarket] };
  }
}
