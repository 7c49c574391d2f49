import { Injectable } from '@angular/core';
import type { Day } from '#base/days';
import type { Decimal } from '#base/money';
import { PageRoad } from '#lumora/providers/page-road';
import type { FundRecord, FundRow } from '../shared/fund-records';
import type { Growth } from '../shared/growth';
import type { SortOrder } from './money-market';

/** The boxes of all calculators, by what the customer types into them. */
export type Box = 'initial' | 'monthly' | 'income' | 'expenses' | 'target';

interface Road {
  readonly sortBy: SortOrder;
  readonly keyword: string;
  /** Empty: all of them. */
  readonly currency: string;
  readonly funds?: readonly FundRow[];
  readonly fund?: FundRecord;
  /** Percent a year that the bank's funds have brought, and the currency of all amounts. */
  readonly ownRate?: number;
  readonly currencyCode?: string;
  /** How money grows, as it was reckoned last. */
  readonly growth?: Growth;
  /** What it was reckoned of is no longer what stands there. */
  readonly isOld: boolean;
  readonly rate?: number;
  /** What lies in his accounts. */
  readonly balance?: Decimal;
  /** For so many months he keeps his expenses at hand, ... */
  readonly months: number;
  /** ... and for so many he puts them aside, in case something happens. */
  readonly monthsPutAside: number;
  readonly typed: Readonly<Partial<Record<Box, string>>>;
  readonly targetDate?: Day;
}

/** What the pages on the funds and on a customer's plans share. */
@Injectable({ providedIn: 'root' })
export class MoneyMarketRoad extends PageRoad<Road> {
  constructor() {
    super(() => ({
      sortBy: 'YIELD_RANGE',
      keyword: '',
      currency: '',
      isOld: false,
      months: 1,
      monthsPutAside: 3,
      typed: {},
    }));
  }
}
