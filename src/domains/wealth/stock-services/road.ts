import { inject, Injectable } from '@angular/core';
import { showAmount } from '#base/money';
import type { CallFailure } from '#core/calls/failure';
import { AppUtils } from '#core/market/app-utils';
import { Submission } from '#core/step-up/submission';
import { AppStore } from '#core/stores/app-store';
import { PageRoad } from '#lumora/providers/page-road';
import type { CoverageReminders } from '../shared/stock-coverage';
import type { PlacedStockOrder, ReviewedStockOrder, StockMarket, StockSide } from '../shared/stock-records';
import { marketRule } from '../shared/stock-rules';
import {
  fitted,
  orderTypesFor,
  type StockDraft,
  type StockOrderForm,
  validityDays,
} from '../stock-trade/public';

export type AmountField = 'stopLossPrice' | 'price' | 'quantity';

/** The order that a link or another page names. */
export interface Link {
  readonly stockCode: string;
  readonly stockMarket?: StockMarket;
  readonly side: StockSide;
  /** Of the shares that he has tapped: he can hold the same ones alone and with others. */
  readonly accountId?: unknown;
}

interface Road extends Readonly<StockDraft> {
  /** With what a link or another page has sent him. He may have changed his mind since. */
  readonly sentWith?: Link;
  /** Missing until he has chosen a share. */
  readonly stockCode?: string;
  /** Under which he has chosen it. The bank may have no quote that names it. */
  readonly stockName?: string;
  /** Its code can stand for another share on another market. */
  readonly stockMarket?: StockMarket;
  readonly form?: StockOrderForm;
  readonly reminders?: CoverageReminders;
  /** His account trades there once he has signed the tax form. */
  readonly awaitsTaxForm?: boolean;
  /** He is about to get an account that trades there, or to sign the form. */
  readonly isPuttingRight?: boolean;
  readonly typed: Readonly<Partial<Record<AmountField, string>>>;
  /** What is still being typed isn't wrong yet. */
  readonly left: readonly AmountField[];
  readonly hasReadFacts: boolean;
  /** What the bank makes of just this order. */
  readonly reviewed?: ReviewedStockOrder;
  /** Why it has refused the last one. */
  readonly refusal?: CallFailure;
  readonly hasAcknowledged: boolean;
  readonly placing: Submission<PlacedStockOrder>;
  /** He has gone from its result to his orders. */
  readonly isFollowed?: boolean;
}

/** One order for shares on pages, from the choice of the share to its result. */
@Injectable({ providedIn: 'root' })
export class StockTradeRoad extends PageRoad<Road> {
  private readonly store = inject(AppStore);
  private readonly utils = inject(AppUtils);

  constructor() {
    super((scope) => ({
      side: 'BUY',
      orderType: 'NORMAL_LIMIT_ORDER',
      isOddLot: false,
      orderValidityDate: '',
      typed: {},
      left: [],
      hasReadFacts: false,
      hasAcknowledged: true,
      placing: new Submission(scope),
    }));
  }

  /** He is about to put something right elsewhere, and goes on with his order afterwards. */
  override keep(): void {
    super.keep({ reviewed: undefined });
  }

  /** Any other order has to be priced anew. What follows from the change is changed, too. */
  change(change: Partial<Road>): void {
    const { form } = { ...this.state, ...change };
    const further = form && fitted(this.state, change, form, this.ruleFor(form));
    const typed = { ...this.state.typed, ...change.typed };
    const isAnew = further && 'price' in further;
    const price = further?.price && showAmount(further.price, this.utils.format, form?.quote.priceDecimals);
    this.set({
      ...change,
      ...further,
      typed: isAnew ? { ...typed, price } : typed,
      reviewed: undefined,
    });
  }

  /** The same order, with what his accounts have by now. */
  renewed(form: StockOrderForm): Partial<Road> {
    return { form, ...fitted(this.state, {}, form, this.ruleFor(form)) };
  }

  /** How shares are ordered on the market of this one. */
  get types() {
    const { form, side } = this.state;
    return form ? orderTypesFor(this.ruleFor(form), side) : [];
  }

  get days() {
    const { form, orderType } = this.state;
    return form ? validityDays(this.ruleFor(form), orderType, form) : [];
  }

  private ruleFor({ quote }: StockOrderForm) {
    return marketRule(this.store.getGlobalConfig().functionsEligible, quote.stockMarket);
  }
}
