import { inject, Injectable } from '@angular/core';
import { combineLatest, defer, map, type Observable } from 'rxjs';
import { addMonths, type Day, today } from '#base/days';
import { currencyDecimals, type Decimal } from '#base/money';
import { LiveQuote, type Quoted, shownIn } from '#business/live-quote';
import { AppUtils } from '#core/market/app-utils';
import { Submission } from '#core/step-up/submission';
import { PageRoad } from '#lumora/providers/page-road';
import type { Line } from '#lumora/providers/views';
import { CurrencyTrades } from './currency-trades';
import type {
  Amounts,
  CurrencyPair,
  Exchanged,
  ExchangeQuote,
  OrderPlaced,
  PairRate,
  QuoteWish,
  Side,
  TradingAccount,
  TradingTerms,
} from './records';
import { amountsAt, isAmount, isReached, rateDecimals } from './trades';

interface Trade extends TradingTerms {
  /** The money is exchanged once the market is at the target, and not at once. */
  readonly isLater: boolean;
  readonly exchange: Submission<Exchanged>;
  readonly order: Submission<OrderPlaced>;
  readonly alert: Submission<object>;
  /** What the currencies cost at this moment. */
  readonly market: LiveQuote<CurrencyPair, PairRate>;
  /** What the bank gives for the amount. */
  readonly quote: LiveQuote<QuoteWish, ExchangeQuote>;
  readonly pair?: CurrencyPair;
  /** For one of these the customer has no account yet. */
  readonly wanted?: CurrencyPair;
  /** Which of the two it is. */
  readonly missing?: string;
  readonly from?: TradingAccount;
  readonly to?: TradingAccount;
  /** The account that he has ticked on a sheet. It counts once he confirms it. */
  readonly ticked?: TradingAccount;
  /** The currency that he has ticked for an alert. It counts once he confirms it. */
  readonly tickedCurrency?: string;
  /** In whose currency he has typed last. */
  readonly side: Side;
  readonly typed?: string;
  /** What is typed, while it can be an amount. */
  readonly amount?: Decimal;
  readonly typedRate?: string;
  readonly target?: Decimal;
  readonly goodTill: Day;
  /** What was confirmed, whatever has become of the form since. */
  readonly receipt?: readonly Line[];
}

/** One exchange, order or alert, from its form to its result. */
@Injectable({ providedIn: 'root' })
export class CurrencyTradeRoad extends PageRoad<Trade> {
  private readonly utils = inject(AppUtils);

  constructor() {
    const trades = inject(CurrencyTrades);
    super((scope) => ({
      isLater: false,
      exchange: new Submission(scope),
      order: new Submission(scope),
      alert: new Submission(scope),
      market: new LiveQuote(
        scope,
        (pair) => trades.getFxRateBySelectedCcyPair(pair),
        0,
        trades.ratesInterval,
      ),
      quote: new LiveQuote(scope, (wish) => trades.preprocessBuySell(wish)),
      accounts: [],
      currencies: [],
      side: 'SOURCE',
      goodTill: addMonths(today(), 1),
    }));
  }

  /** A rate is for these two currencies, and says nothing of others. */
  turnTo(pair: CurrencyPair | undefined): void {
    const { pair: before, market } = this.state;
    const isSame =
      pair?.baseCurrencyCode === before?.baseCurrencyCode &&
      pair?.alternateCurrencyCode === before?.alternateCurrencyCode;
    if (isSame) return;
    this.set({ pair, typedRate: undefined, target: undefined });
    market.ask(pair);
  }

  setAccounts(from: TradingAccount | undefined, to: TradingAccount | undefined): void {
    this.set({ from, to });
    const pair = from &&
      to && { baseCurrencyCode: from.currencyCode, alternateCurrencyCode: to.currencyCode };
    this.turnTo(pair);
    this.enter(this.state.side, this.state.typed);
  }

  enter(side: Side, typed: string | undefined): void {
    const { from, to, pair, isLater, quote } = this.state;
    const account = side === 'SOURCE' ? from : to;
    const read = this.utils.readTyped(typed);
    const amount = account && isAmount(read, currencyDecimals(account.currencyCode)) ? read : undefined;
    this.set({ side, typed, amount });
    const isAsked = !isLater && from && to && pair && amount;
    quote.ask(
      isAsked
        ? { sourceAccountId: from.accountId, destinationAccountId: to.accountId, amount, side, pair }
        : undefined,
    );
  }

  enterTarget(typedRate: string): void {
    const target = this.utils.readTyped(typedRate);
    this.set({ typedRate, target: isAmount(target, rateDecimals) ? target : undefined });
  }

  /** A view model that follows the rates, too. */
  withRates<View>(view: (state: Readonly<Trade>, market?: PairRate, quote?: ExchangeQuote) => View) {
    return defer(() =>
      combineLatest([
        this.live((state) => state),
        this.state.market.changes,
        this.state.quote.changes,
      ] as const),
    ).pipe(map(([state, market, quote]) => view(state, shownIn(market), shownIn(quote))));
  }

  /** Second by second: of the very amount, where one is to be exchanged at once. */
  rate(): Observable<Quoted<PairRate>> {
    return defer(() => combineLatest([this.state.market.now, this.state.quote.now] as const)).pipe(
      map(([market, quote]) => (quote.kind === 'none' ? market : quote)),
    );
  }

  askAgain(): void {
    const { market, quote } = this.state;
    for (const one of [market, quote]) if (!one.held) one.askAgain();
  }

  /** There is no need to wait for a rate that the market has reached. */
  canWait(): Observable<boolean> {
    return this.withRates(
      ({ pair, target }, market) =>
        pair !== undefined &&
        target !== undefined &&
        market !== undefined &&
        !isReached(pair, market, target),
    );
  }
}

/** What an order comes to: by the bank's word, or at the rate for which it waits. */
export function amountsOf(
  { isLater, pair, target, amount, side }: Readonly<Trade>,
  market?: PairRate,
  quote?: Amounts,
): Amounts | undefined {
  if (!isLater) return quote;
  return pair && target && amount && market
    ? amountsAt({ ...market, price: target }, pair, amount, side)
    : undefined;
}
