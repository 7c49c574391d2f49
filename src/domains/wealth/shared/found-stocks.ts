import { inject, Injectable } from '@angular/core';
import { sha256 } from '@noble/hashes/sha2.js';
import { bytesToHex, utf8ToBytes } from '@noble/hashes/utils.js';
import * as v from 'valibot';
import { perSession } from '#base/session';
import { StorageService } from '#core/device/storage-service';
import { AppStore } from '#core/stores/app-store';
import { marketBy, type NamedStock, type StockMarket } from './stock-records';
import { marketOfExchange } from './stock-rules';

/** How many are kept. */
const most = 10;

/** Earlier versions of the app have kept little more than codes and names, and some shares by their codes only. */
const stock = v.object({
  stockCode: v.string(),
  stockName: v.optional(v.string()),
  stockMarket: v.optional(v.string()),
  stockExchangeCode: v.optional(v.string()),
  currencyCode: v.optional(v.string()),
});
type Kept = v.InferOutput<typeof stock>;

const stocksIn = v.fallback(v.array(stock), []);
const byCodeIn = v.fallback(v.array(v.tuple([v.string(), stock])), []);
const codesIn = v.fallback(v.array(v.string()), []);

/** Whose something in the phone is, for nobody but himself to learn. */
export const markOf = (store: AppStore): string =>
  bytesToHex(sha256(utf8ToBytes(store.getCustomerProfile()?.customerID ?? ''))).slice(0, 16);

/** Shares that the customer has looked for and found, the latest first. They outlive a reload, and go with him. */
@Injectable({ providedIn: 'root' })
export class FoundStocks {
  private readonly storage = inject(StorageService);
  private readonly store = inject(AppStore);
  private readonly found = perSession((scope) => {
    const keys = this.keysOfCustomer();
    scope.onEnd(() => {
      for (const key of Object.values(keys)) this.storage.removeItemLocalStorage(key);
    });
    return { keys, stocks: this.read(keys) };
  });

  /** The codes of those of this market. Where no market was kept with a code, any may know it. */
  codesOn(market: StockMarket): readonly string[] {
    const { functionsEligible: rules } = this.store.getGlobalConfig();
    const marketOf = ({ stockMarket, stockExchangeCode }: Kept) =>
      marketBy(stockMarket) ?? marketOfExchange(rules, stockExchangeCode) ?? market;
    return this.found()
      .stocks.filter((one) => marketOf(one) === market)
      .map(({ stockCode }) => stockCode);
  }

  remember(found: NamedStock): void {
    const others = this.found().stocks.filter(({ stockCode }) => stockCode !== found.stockCode);
    const stocks = [found, ...others].slice(0, most);
    const { keys } = Object.assign(this.found(), { stocks });
    this.storage.setItemLocalStorage(keys.stocks, stocks);
    this.storage.setItemLocalStorage(
      keys.codes,
      stocks.map(({ stockCode }) => stockCode),
    );
  }

  /** Where the app had no time to forget them, nobody else sees them, or learns whose they are. */
  private keysOfCustomer() {
    const suffix = markOf(this.store);
    return {
      stocks: `Searched_Stocks_${suffix}`,
      byCode: `RecentSearchStockMap_${suffix}`,
      codes: `Searched_StockCodes_${suffix}`,
    };
  }

  private read(keys: ReturnType<FoundStocks['keysOfCustomer']>): readonly Kept[] {
    const kept = (key: string) => this.storage.getItemLocalStorage(key);
    const known = [
      ...v.parse(stocksIn, kept(keys.stocks)),
      ...v.parse(byCodeIn, kept(keys.byCode)).map(([, one]) => one),
    ];
    const codes = new Set([
      ...v.parse(codesIn, kept(keys.codes)),
      ...known.map(({ stockCode }) => stockCode),
    ]);
    return [...codes].map(
      (stockCode) => known.find((other) => other.stockCode === stockCode) ?? { stockCode },
    );
  }
}
