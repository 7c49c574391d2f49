import { inject } from '@angular/core';
import { joined } from '#base/text';
import { WayBack } from '#core/app/way-back';
import type { Entry, Tap } from '#lumora/providers/calls';
import { LumoraProviderBase } from '#lumora/providers/provider-base';
import type { Fact } from '../shared/stock-facts';
import { labelText, stockLabel } from '../shared/stock-label';
import { StockPricesApi } from '../shared/stock-prices-api';
import { formatMarketValueAria } from '../shared/stock-speech';
import type { StockQuote } from '../shared/stock-records';
import { tradeText } from '../stock-services/public';
import { agreements, factsOf, showChange, showPrice, showTime, tickerOf } from './facts';
import type { Viewed } from './tags';
import { factsText, text } from './texts';
import { StockVisit } from './visit';

/** What he can look up at the provider of the market's data, by its page there. */
type AtProvider = 'charts' | 'commentary' | 'cbbcs' | 'warrants';
type Group = Parameters<typeof factsOf>[0];

/** What the pages on a share have in common: its price, and the way to a fresh one. */
export abstract class StockProvider extends LumoraProviderBase {
  protected readonly stocks = inject(StockPricesApi);
  protected readonly visit = inject(StockVisit);
  private readonly wayBack = inject(WayBack);
  protected readonly text = this.texts(text);
  private readonly factsText = this.texts(factsText);
  private readonly labelWords = this.texts(labelText);
  protected readonly orderWords = this.texts(tradeText);
  /** The one of its prices that the pages show. */
  protected readonly shown: 'stock' | 'quote' = 'stock';

  protected get rules() {
    return this.lumoraRules.functionsEligible?.eBrokerageLumoraRule;
  }

  /** This market has no prices of the moment. */
  protected get isDelayQuote(): boolean {
    return this.rules?.switch?.stockDetailSwitchToDelayQuote === true;
  }

  /** The market may want a quote's key figures under a heading that closes. */
  protected get isInAccordions(): boolean {
    return this.rules?.switch?.stockDetailSwitchToRealAccordianQuote === true;
  }

  /** This market's pages on a share have their later layout, one way or the other. */
  protected get hasNewLayout(): boolean {
    return this.isInAccordions || this.rule('isStockServicesNewPosFieldsSupported');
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
        this.visit.set({ [this.shown]: stock });
        return 'ready';
      },
    });
  }

  private getQuote() {
    const { stockName, stockMarket } = this.visit.state;
    const wanted = { stockCode: this.visit.need('stockCode'), stockName, stockMarket };
    return this.stocks.getQuote(wanted, this.shown === 'stock' || this.isDelayQuote);
  }

  protected get stock(): StockQuote {
    return this.visit.need(this.shown);
  }

  /** Follows its price. */
  protected live<View>(view: (stock: StockQuote | undefined) => View) {
    return this.visit.live((visit) => view(visit[this.shown]));
  }

  /** Of what there is several times. Nothing until the share is there. */
  protected all<View>(views: (stock: StockQuote) => readonly View[]) {
    return this.live((stock) => (stock ? views(stock) : []));
  }

  isOpen = () => this.visit.has(this.shown);

  /** Why there are none, and the way to them. */
  missingPrices = () =>
    this.live((stock) =>
      stock?.thirdPartyDataFlag === false
        ? [
            {
              title: this.orderWords.Txt_TradeNow_DecoupleAAS_Title,
              note: this.orderWords.Txt_TradeNow_DecoupleAAS_Unavailable,
              imageIcon: 'c-warning',
              payload: undefined,
            },
          ]
        : [],
    );

  /** Back from there, he looks at the same share again. */
  seeAgreements(): void {
    const { stockCode, stockName, stockMarket, accountId, isOrdering, isWatched } = this.visit.state;
    this.wayBack.leadOn(agreements, () =>
      this.visit.begin({ stockCode, stockName, stockMarket, accountId, isOrdering, isWatched }),
    );
  }

  /** For the bank's analytics. */
  protected get viewed(): Viewed {
    const { isOrdering, isWatched } = this.visit.state;
    return { label: stockLabel(this.stock, this.labelWords), isOrdering, isWatched };
  }

  /** A price of the moment stays where the bank has no other. */
  refresh() {
    return this.load(this.getQuote(), {
      ok: (stock) => {
        if (this.shown === 'stock' || !stock.isUnquoted) this.visit.set({ [this.shown]: stock });
      },
    });
  }

  price = () =>
    this.live((stock) => {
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
    return facts.map((fact) => ({
      ...fact,
      a11yUIUXAria: { value: { ariaLabel: formatMarketValueAria(fact.value, this.text) } },
    }));
  }

  protected facts(...groups: readonly Group[]) {
    return this.all((stock) => this.factsIn(stock, ...groups));
  }

  protected factsIn(stock: StockQuote, ...groups: readonly Group[]) {
    return groups.flatMap((group) => this.lines(factsOf(group, stock, this.factsText, this.appUtils)));
  }

  /** In the browser. */
  seeAtProvider({ payload: what }: Tap<AtProvider>): void {
    const { stockCode, stockMarket } = this.stock;
    const query = what === 'charts' ? this.getMoreChartsBauPageParams() : { stockCode, stockMarket };
    this.commonService.openInBrowser(`${this.text.Url_MarketData}/${what}?${new URLSearchParams(query)}`);
  }

  /** Its charts know markets by their names. Where prices come late, the customer finds the share there himself. */
  private getMoreChartsBauPageParams(): Record<string, string> {
    if (this.isDelayQuote) return {};
    const { stockCode, stockMarket } = this.stock;
    return { stockCode, stockMarket: this.labelWords.List_StkHoldings_Market_Mapping[stockMarket] };
  }
}
