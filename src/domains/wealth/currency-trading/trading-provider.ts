/*
 * Carries one exchange or order from its form to its receipt. The state lies on the road:
 * beginning stores accounts and currencies, the sheets set a tick, confirming a sheet turns the
 * tick into an account, and typing stores an amount with its side. What the pages show is mostly
 * read from there as live values, so a change in one field reaches the others. An exchange is
 * confirmed by the quote held at that moment, an order by the typed amount and target rate. The
 * strings that the methods return are the keys by which trading-pages.ts picks the next page.
 */
import { inject } from '@angular/core';
import Big from 'big.js';
import { combineLatest, map, tap } from 'rxjs';
import { currencyDecimals } from '#base/money';
import { accountLabel, fillIn } from '#base/text';
import { proposed } from '#base/told';
import type { LinkParameters } from '#core/app/lumora-pages';
import type { CallFailure } from '#core/calls/failure';
import type { HeaderView } from '#lumora/engine/views';
import type { Selection } from '#lumora/primitives/core/selection';
import type { Entry, Tap } from '#lumora/providers/calls';
import { fieldView, type Line } from '#lumora/providers/views';
import { ChosenInvestor } from '../shared/chosen-investor';
import { NativeEntry } from '../shared/native-entry';
import { ownFirst } from '../shared/relationships';
import { CurrencyProvider, lacksRate } from './currency-provider';
import { CurrencyTrades } from './currency-trades';
import type { Amounts, OrderPlaced, Price, Side, TradingAccount } from './records';
import { amountsOf, CurrencyTradeRoad } from './road';
import { buySellText, futureText, tradeText } from './texts';
import { accountsFor, currenciesBeside, missingOf, pairIn, usualPair } from './trades';

/** The customer exchanges money between his accounts: now, or once the market is at his target rate. */
export class FxTradingFdm extends CurrencyProvider {
  private readonly trades = inject(CurrencyTrades);
  /**
   * Whatever changes in the course of a trade is kept here, not in fields of this class.
   */
  private readonly road = inject(CurrencyTradeRoad);
  private readonly entry = inject(NativeEntry);
  private readonly investor = inject(ChosenInvestor);
  private readonly text = this.texts(tradeText);
  private readonly futureText = this.texts(futureText);
  private readonly buySellText = this.texts(buySellText);

  beginBuySell = ({ params }: Entry) => this.begin(false, params);
  beginFutureOrder({ params }: Entry) {
    this.entry.arriveBy(params);
    return this.begin(true, params);
  }

  /** Whoever comes for a currency in which he has no account can open one. */
  private begin(isLater: boolean, params: LinkParameters) {
    return this.load(this.trades.getTradingTerms(), {
      ok: ({ accounts: all, currencies }) => {
        // Answers before anything is stored, so the road is left untouched and isOpen gains
        // nothing from an empty list.
        if (all.length === 0) return 'none';
        const accounts = ownFirst(all, this.profile, this.investor.relationshipId);
        const wanted = pairIn(params);
        // Link parameters that name no pair give undefined, and a usual pair is proposed from the
        // accounts and the local currency.
        const pair = wanted ?? usualPair(accounts, this.appUtils.getLocalCurrency());
        const { from, to } = accountsFor(pair, accounts, params['accountId']);
        this.road.begin({ isLater, accounts, currencies });
        this.road.setAccounts(from, to);
        // Looked for only in a pair that was asked for. A proposed pair gives undefined here and
        // goes straight to 'ready'.
        const missing = wanted && missingOf(wanted, accounts);
        if (!missing) return 'ready';
        this.road.set({ wanted, missing });
        // Tells whether one account is missing or both. For a wanted pair of EUR and JPY, accounts
        // in EUR and USD give 'opening', because EUR is one of the two; accounts in USD and GBP
        // give 'neither'.
        const hasEither = accounts.some(({ currencyCode }) => Object.values(wanted).includes(currencyCode));
        return hasEither ? 'opening' : 'neither';
      },
    });
  }

  /**
   * The list is stored only after the check for an empty one, so having accounts means that a form
   * has begun.
   */
  isOpen = () => this.road.live(({ accounts }) => accounts.length > 0);

  // Between which accounts

  sellingFrom = () => this.road.live(({ from }) => ({ chosen: from && accountLabel(from) }));
  buyingTo = () => this.road.live(({ to }) => ({ chosen: to && accountLabel(to) }));

  /**
   * Accounts are compared by their id, and with nothing chosen no option is marked. An account
   * without a known balance is listed without a value. The whole account travels as payload, which
   * is what tick stores.
   */
  private accountOptions(accounts: readonly TradingAccount[], chosen?: TradingAccount) {
    return accounts.map((account) => ({
      title: account.accountName,
      note: account.displayAccountNumber,
      value: account.availableBalance && this.money(account.currencyCode, account.availableBalance),
      isChosen: account.accountId === chosen?.accountId,
      payload: account,
    }));
  }

  /** A sheet opens on what counts so far. */
  beginSelling = (): void => this.road.set({ ticked: this.road.state.from });
  beginBuying = (): void => this.road.set({ ticked: this.road.state.to });
  /**
   * Touches the tick alone; the accounts of the form change on confirming.
   */
  tick = ({ payload: ticked }: Tap<TradingAccount>): void => this.road.set({ ticked });
  hasTicked = () => this.road.has('ticked');

  sellingOptions = () => this.road.live(({ accounts, ticked }) => this.accountOptions(accounts, ticked));

  /**
   * Filters by currency, not by account: selling from one EUR account hides the other EUR accounts
   * too, as there is nothing to exchange between them. With no selling account yet, the full list
   * stays.
   */
  buyingOptions = () =>
    this.road.live(({ accounts, from, ticked }) =>
      this.accountOptions(
        accounts.filter(({ currencyCode }) => currencyCode !== from?.currencyCode),
        ticked,
      ),
    );

  /** Where he had wanted to buy that currency, he buys the one that he had wanted to sell. */
  setSelectedSellingAccount(): void {
    const { accounts, from: before, to } = this.road.state;
    const from = this.road.need('ticked');
    const others = accounts.filter(({ currencyCode }) => currencyCode !== from.currencyCode);
    // Compares objects, not ids, so the buying account must come from the very list on the road.
    // Going from EUR to USD, a switch to another EUR account keeps USD. A switch to the USD
    // account drops USD from the others, and the former EUR account is looked for as the new
    // buying side.
    this.road.setAccounts(from, to && others.includes(to) ? to : proposed(others, (one) => one === before));
  }

  /**
   * Needs no check for equal currencies, because buyingOptions has left out the one being sold.
   * The tick must be there; the button is disabled until hasTicked holds.
   */
  setSelectedBuyingAccount(): void {
    this.road.setAccounts(this.road.state.from, this.road.need('ticked'));
  }

  /**
   * Reads the state once instead of following it: whether the trade is for later is settled when
   * the form begins.
   */
  currencyToBuyHeader = (): HeaderView => {
    const { futureText: later, buySellText: now } = this;
    const [titleText, ariaLabel] = this.road.state.isLater
      ? [later.Hdr_FOCurrencyToBuy, later.Hdr_FO_Aria_LeftIcon]
      : [now.Hdr_BuySellCurrencyToBuy, now.Hdr_BuySell_Aria_LeftIcon];
    return { titleText, showBackArrow: false, a11yHeader: { leftIcon: { ariaLabel } } };
  };

  /**
   * Starts without a tick, unlike the account sheets, since none of these currencies can be in use
   * yet.
   */
  beginNewCurrency = (): void => this.road.set({ tickedCurrency: undefined });
  tickCurrency = ({ payload: tickedCurrency }: Tap<string>): void => this.road.set({ tickedCurrency });
  hasTickedCurrency = () => this.road.has('tickedCurrency');

  /** Those in which he has no account. */
  newCurrencies = () =>
    this.road.live(({ accounts, currencies, tickedCurrency = '' }) =>
      this.options(
        currencies.filter((code) => !accounts.some(({ currencyCode }) => currencyCode === code)),
        tickedCurrency,
      ),
    );

  /**
   * The ticked currency is always the missing one, as newCurrencies offers only those without an
   * account. The base is the currency being sold or, with no selling account, the local one. The
   * pair and the missing currency are stored together for the account opening that follows.
   */
  setSelectedBuyCurrency(): void {
    const { from } = this.road.state;
    const alternateCurrencyCode = this.road.need('tickedCurrency');
    const baseCurrencyCode = from?.currencyCode ?? this.appUtils.getLocalCurrency();
    const wanted = { baseCurrencyCode, alternateCurrencyCode };
    this.road.set({ wanted, missing: alternateCurrencyCode });
  }

  // How much

  soldField = () => this.amountField('SOURCE');
  boughtField = () => this.amountField('DESTINATION');

  /**
   * Stores the text together with its side, so an entry on one side takes the place of an entry on
   * the other.
   */
  setSellingAmount = ({ payload }: Tap<string>): void => this.road.enter('SOURCE', payload);
  setBuyingAmount = ({ payload }: Tap<string>): void => this.road.enter('DESTINATION', payload);

  /** The field in which he has not typed shows what the other comes to. */
  private amountField(side: Side) {
    return this.road.withRates((state, market, quote) => {
      const { from, to } = state;
      // Without both accounts there is no pair to reckon with, and no field view either.
      if (!from || !to) return undefined;
      const isSource = side === 'SOURCE';
      const { currencyCode: currency } = isSource ? from : to;
      const amounts = amountsOf(state, market, quote);
      // The amount reckoned for this field's own side. It is shown, with the decimals of that
      // currency, only when the typing was done in the other field; the typed text itself goes
      // back unformatted, so that it does not change while he types.
      const other = amounts?.[isSource ? 'sourceAmount' : 'destinationAmount'];
      // Always in the currency being sold. It is used for the hint and the error of the selling
      // field, and both are left out when the balance is unknown.
      const amount = this.money(from.currencyCode, from.availableBalance);
      return fieldView({
        value:
          state.side === side
            ? state.typed
            : other && this.appUtils.formatAmount(other, currencyDecimals(currency)),
        currency,
        ...(isSource &&
          from.availableBalance && {
            hint: fillIn(this.text.Txt_Available, { amount }),
            error: exceeds(amounts, from) ? fillIn(this.text.Err_Available, { amount }) : undefined,
          }),
      });
    });
  }

  rate = () => this.road.rate().pipe(map((quoted) => this.rateLine(quoted)));

  hasPair = () => this.road.has('pair');
  lacksRate = () => this.road.rate().pipe(map(lacksRate));

  askAgain(): void {
    this.road.askAgain();
  }

  /** Only what the bank stands by at this moment can be confirmed. */
  canExchange = () =>
    this.road.withRates(({ from, quote }) => quote.held !== undefined && !exceeds(quote.held, from));

  /**
   * Two things must hold: the road's own conditions for waiting, and amounts that can be reckoned
   * and that the balance covers. combineLatest gives nothing until both have spoken, and after
   * that answers anew whenever either changes.
   */
  canOrder = () =>
    combineLatest([
      this.road.canWait(),
      this.road.withRates((state, market) => {
        // Reckoned without the quote, which matters to an immediate exchange and not to an order.
        const amounts = amountsOf(state, market);
        return amounts !== undefined && !exceeds(amounts, state.from);
      }),
    ]).pipe(map((conditions) => conditions.every(Boolean)));

  // What comes of it

  handleBSConfirmResp() {
    const { quote, exchange } = this.road.state;
    const { held } = quote;
    // The rate has run out under his finger.
    if (!held) return undefined;
    // Built before sending, from the held quote itself, so the receipt shows what was confirmed
    // even if the quote has changed when the answer comes.
    const lines = this.linesOf(held, held, held.isReckoned ? this.text.Lbl_LastRate : this.text.Lbl_Rate);
    // The quote is kept before the call goes out, since the call names it by its id and sends
    // neither amounts nor rate. Once an answer is there and the exchange is not spent, a new quote
    // is asked for, so that he can try again.
    quote.keep();
    return this.send(this.trades.toConfirmBuySell(held.controlFlowId), {
      once: exchange,
      ok: ({ transactionReferenceId: value }) => {
        // Without a reference the receipt simply lacks that line; the exchange still counts as
        // done.
        this.road.set({ receipt: value ? [...lines, { title: this.text.Lbl_Reference, value }] : lines });
        return 'exchanged';
      },
      failed: (why) => this.refused(why),
    }).pipe(tap(() => exchange.isSpent || quote.askAgain()));
  }

  handleFOConfirmResp() {
    const { order, side, goodTill: goodTillDate, market } = this.road.state;
    // The target is no price without its currencies.
    if (!market.shown) return undefined;
    // The target takes the place of the market's price, while the rest of the record stays,
    // because the receipt needs its currencies to write the rate.
    const price = { ...market.shown, price: this.road.need('target') };
    // What the form has reckoned, kept for the case that the answer leaves an amount out.
    const shown = amountsOf(this.road.state, market.shown);
    // Only the typed amount is sent, with the side that says which currency it is in; the other
    // amount follows from the target rate. The needs here rely on canOrder having enabled the
    // button.
    const wish = {
      sourceAccountId: this.road.need('from').accountId,
      destinationAccountId: this.road.need('to').accountId,
      amount: this.road.need('amount'),
      side,
      targetRate: price.price,
      goodTillDate,
    };
    return this.send(this.trades.toConfirmFutureOrder(wish, { text: this.text.Txt_WhereToLook }), {
      once: order,
      ok: ({ orderReferenceId: value, ...placed }) => {
        // Amounts from the answer come first, one by one. If it gives the amount sold but not the
        // amount bought, the first is taken from it and the second from what was reckoned.
        const amounts = {
          sourceAmount: placed.sourceAmount ?? shown?.sourceAmount,
          destinationAmount: placed.destinationAmount ?? shown?.destinationAmount,
        };
        // Lines without a value are dropped, such as the reference when the answer brings none.
        const receipt = [
          ...this.linesOf(amounts, price, this.text.Lbl_TargetRate),
          { title: this.futureText.Lbl_FO_GoodTill, value: this.dateOf(goodTillDate) },
          { title: this.text.Lbl_Reference, value },
        ].filter((line) => line.value);
        this.road.set({ receipt });
        return 'ordered';
      },
      failed: (why) => this.refused(why),
    });
  }

  private refused(why: CallFailure) {
    // The new count runs beside the refusal, which does not wait for it. Other refusals leave the
    // balances as they are.
    if (why.customCode === 'INSUFFICIENT_FUNDS') this.countAnew();
    return this.refusal(why);
  }

  /** He has spent some of it elsewhere. The form says how much is left. */
  private countAnew(): void {
    this.road.lookAgain(this.trades.getTradingTerms(), (now) => {
      // Read when the answer arrives, not when the question was asked, so a change of account in
      // between is kept.
      const { from, to } = this.road.state;
      // An account that is missing from the new answer stays as it was, and accounts that are new
      // in it are not added.
      const accounts = this.road.state.accounts.map((one) => sameIn(now.accounts, one) ?? one);
      // Both are looked up again in the new list. Old objects would still show the old balance,
      // and setSelectedSellingAccount, which compares objects, would no longer find the buying
      // account among the others.
      return { accounts, from: sameIn(accounts, from), to: sameIn(accounts, to) };
    });
  }

  /**
   * Serves both receipts. The caller decides which price is shown and what it is called; both
   * accounts must be set.
   */
  private linesOf(
    { sourceAmount, destinationAmount }: Omit<OrderPlaced, 'orderReferenceId'>,
    price: Price,
    priceLabel: string,
  ): readonly Line[] {
    const [from, to] = [this.road.need('from'), this.road.need('to')];
    return [
      {
        title: this.text.Lbl_Sell,
        value: this.money(from.currencyCode, sourceAmount),
        note: accountLabel(from),
      },
      {
        title: this.text.Lbl_Buy,
        value: this.money(to.currencyCode, destinationAmount),
        note: accountLabel(to),
      },
      {
        title: priceLabel,
        value: this.rateOf(price),
      },
    ];
  }

  /**
   * The receipt doubles as the mark that a trade is done, which is why it is stored before
   * 'exchanged' or 'ordered' is returned.
   */
  isDone = () => this.road.has('receipt');
  receipt = () => this.road.state.receipt;

  /** What he may look at next. */
  furtherCurrencies = () => {
    const held = this.road.state.accounts.map(({ currencyCode }) => currencyCode);
    return currenciesBeside(this.road.need('pair'), held).map((code) => ({
      name: code,
      value: code,
      checked: false,
    }));
  };

  /**
   * Keeps the base and puts the tapped currency on the other side; the page opens with these as
   * its parameters.
   */
  lookAt({ payload: { clickedItem } }: Tap<Selection>) {
    const { baseCurrencyCode } = this.road.need('pair');
    const args = { baseCurrencyCode, alternateCurrencyCode: clickedItem };
    return { key: 'currency', args } as const;
  }

  openTerms(): void {
    this.openPdf({ docTitle: this.words.Lbl_Terms, docUrl: this.words.Url_Terms });
  }
}

const sameIn = (accounts: readonly TradingAccount[], account?: TradingAccount) =>
  accounts.find(({ accountId }) => accountId === account?.accountId);

/**
 * An unknown amount or balance does not count as too much, so it is left to the bank to refuse.
 * The limit itself is allowed: with 500 available, 500 passes and 500.01 does not. Big compares
 * decimals exactly, without the rounding of floating-point numbers.
 */
const exceeds = (amounts?: Amounts, from?: TradingAccount): boolean =>
  amounts !== undefined &&
  from?.availableBalance !== undefined &&
  new Big(amounts.sourceAmount).gt(from.availableBalance);
