import { Injectable } from '@angular/core';
import { Lasts } from '#core/session/lasts';
import type { NamedStock } from './stock-records';

/** How many are kept. */
const most = 10;

/** Shares that the customer has looked for and found, the latest first. */
@Injectable({ providedIn: 'root' })
export class FoundStocks {
  @Lasts('session') private found?: readonly NamedStock[] = undefined;

  get all(): readonly NamedStock[] {
    return this.found ?? [];
  }

  remember(stock: NamedStock): void {
    const others = this.all.filter(({ stockCode }) => stockCode !== stock.stockCode);
    this.found = [stock, ...others].slice(0, most);
  }
}
