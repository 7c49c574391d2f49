/*
 * Holds the logic behind the set-up form: it turns the shared state of the deal into views, and
 * taps into changes of that state. The state lives in DealRoad, which other providers use too, so
 * nothing is kept in this class. A choice upstream clears what depends on it: the account clears
 * amount and rates, new rates clear the chosen interest, and so does a different amount once its
 * field is left. At the end preprocess sends the whole wish to the bank and names the page that
 * comes next.
 */
import { inject } from '@angular/core';
import Big from 'big.js';
import { catchError, map, type Observable, of, switchMap, tap } from 'rxjs';
import { isSame } from '#base/same';
import { accountLabel, fillIn } from '#base/text';
import { dataOr } from '#business/api/answers';
import type { HeaderView } from '#lumora/engine/views';
import type { Tap } from '#lumora/providers/calls';
import { fieldView, refused } from '#lumora/providers/views';
import { BellquayProvider } from './provider-base';
import type { BellquayAccount } from './records';
import { DealRoad } from './road';
import { currenciesNamed, faultIn, getValidCHPS, offeredTenor } from './rules';
import * as tags from './tags';
import { appText, formText, setUpText } from './texts';

/** What a deposit in two currencies is to be like, and what the bank makes of it. */
export class BellquaySetUpFdm extends BellquayProvider {
  private readonly road = inject(DealRoad);
  private readonly text = this.texts(setUpText);
  private readonly appWords = this.texts(appText);
  private readonly formWords = this.texts(formText);

  isOpen = () => this.road.live(({ relationships, order }) => relationships.length > 0 && !order.isSpent);

  /** What he has filled in is gone then. */
  goBack() {
    // The raw text counts, so even an amount that does not fit is worth a warning. An account
    // chosen on its own is not.
    const { typed, alternate } = this.road.state;
    return typed || alternate ? 'unsaved' : 'empty';
  }

  /** The investors' home gets back whoever it has sent. Elsewhere, he goes on to all that he has. */
  exitSetupBellquay() {
    // Having come from the dashboard goes before the business code. The returned names are the
    // keys of the exit step and have to change together with it.
    if (this.visit.state.isFromDashboard) return 'NAVIGATE_QJV_DASHBOARD';
    const { bizCode } = this.commonService.bizParams;
    return bizCode === 'SGJQW' ? 'NAVIGATE_R47' : 'NAVIGATE_VZQ_WEALTH_ANALYSIS';
  }

  getEbqSetUpHeader = (): HeaderView =>
    this.isInApp
      ? { titleText: this.appWords.Hdr_eBQ_Set_up }
      : this.titled(this.formWords.Hdr_Set_Up_Bellquay, this.formWords.Hdr_FO_Aria_Back);

  /** A sheet opens on what counts so far. */
  beginTicking(): void {
    // Copying the present choices also wipes ticks left over from a sheet that was cancelled
    // earlier.
    const { account, tenor, offer, disposal } = this.road.state;
    this.road.set({ ticked: { account, tenor, offer, disposal } });
  }

  // From where, and how much

  sourceView = () => this.road.live(({ account }) => ({ chosen: account && accountLabel(account) }));

  /**
   * Offers the accounts of all relationships together, unlike the disposal accounts, which come
   * from one relationship.
   */
  getAllSOFAccounts = () =>
    this.road.live(({ relationships, ticked }) =>
      relationships.flatMap(getValidCHPS).map((one) => this.accountOption(one, ticked?.account)),
    );

  tickSource = ({ payload: account }: Tap<BellquayAccount>): void => this.road.tick({ account });
  hasSource = () => this.road.live(({ ticked }) => ticked?.account !== undefined);

  /** Another account may have another currency: all that follows is chosen anew. */
  selectSettleToAccountSG(): void {
    // Applying the same account again returns early and so keeps amount, currency and rates. For
    // another one, the disposal account starts as the account itself. The tenor is left alone
    // here, as findRates checks it against the new offers.
    const { account: before, ticked } = this.road.state;
    const account = ticked?.account;
    if (!account || account.accountId === before?.accountId) return;
    this.road.change({
      account,
      disposal: account,
      typed: undefined,
      amount: undefined,
      hasLeftAmount: false,
      alternate: undefined,
      rates: undefined,
      offer: undefined,
      own: undefined,
      settled: undefined,
    });
  }

  hasAccount = () => this.road.has('account');

  getNewEbqSetUpBaseCurrency = () =>
    this.road.live(({ account }) =>
      account
        ? [
            {
              title: this.isInApp
                ? this.appWords.Txt_eBQ_Base_currency
                : this.currencyWords.Txt_Base_Currency,
              value: this.currencyName(account.accountCurrencyCode),
            },
          ]
        : [],
    );

  amountField = () =>
    this.road.live(({ account, typed, hasLeftAmount }) => {
      if (!account) return undefined;
      const { accountCurrencyCode: currency, minimumAmount, availableBalance } = account;
      // Judged from the typed text, because the stored amount is undefined whenever the text does
      // not fit. With a minimum of 1000, a typed 500 is too little, and the hint with the minimum
      // doubles as the error, but not before the field has been left.
      const fault = faultIn(this.appUtils.readTyped(typed), account);
      const hint =
        minimumAmount && fillIn(this.text.Txt_Least, { amount: this.money(currency, minimumAmount) });
      const most = fillIn(this.text.Txt_Most, { amount: this.money(currency, availableBalance) });
      const error = fault === 'tooMuch' ? most : (hint ?? this.text.Err_Amount);
      return fieldView({ value: typed, currency, hint, error: fault && hasLeftAmount ? error : undefined });
    });

  ebqSetupPrincipalAmountEvent({ payload: typed }: Tap<string>): void {
    // An amount that does not fit is stored as undefined, which keeps canGoOn false, while the
    // text stays as typed. Each keystroke also resets hasLeftAmount, so no error shows during
    // typing. An account must have been chosen.
    const amount = this.appUtils.readTyped(typed);
    const fits = !faultIn(amount, this.road.need('account'));
    const { amount: before } = this.road.state;
    const isSameAmount = fits && amount && before && new Big(amount).eq(before);
    // "10,000" in place of "10000" changes nothing.
    if (isSameAmount) this.road.set({ typed, hasLeftAmount: false });
    else this.road.change({ typed, amount: fits ? amount : undefined, hasLeftAmount: false });
  }

  /** For another amount, the interest is chosen anew. */
  leaveAmount(): void {
    // On the first leaving, settled falls back to the amount itself, so nothing is cleared. Later
    // it holds the last amount that fitted: after 10000, leaving with 20000 clears the interest,
    // whereas going to an unfit 5 and back to 10000 keeps it. The comparison uses the value read
    // here, from before the next line overwrites it.
    const { amount, settled = amount } = this.road.state;
    this.road.set({ hasLeftAmount: true, settled: amount ?? settled });
    if (amount && settled && !new Big(amount).eq(settled))
      this.road.change({ offer: undefined, own: undefined });
  }

  // In which currency else

  alternateView = () =>
    this.road.live(({ alternate }) => ({ chosen: alternate && this.currencyName(alternate) }));

  /**
   * Needs a chosen account, whose currency is left out because a pair takes two different ones.
   */
  getNewEbqCurrencyList = () => {
    const { alternate } = this.road.state;
    return currenciesNamed(...this.currencyNames)
      .filter((one) => one !== this.road.need('account').accountCurrencyCode)
      .map((payload) => ({
        title: this.currencyName(payload),
        note: payload,
        isChosen: payload === alternate,
        payload,
      }));
  };

  ebqAlternateCurrencyEvent = ({ payload }: Tap<string>): Observable<void> => this.findRates(payload);

  hasRates = () => this.road.has('rates');

  getEbqSetUpSpotRateReference = () =>
    this.road.live(({ account, alternate, rates }) => {
      if (!account || !alternate || !rates?.foreignExchangeRate) return [];
      const rate = this.figure(rates.foreignExchangeRate);
      const values = { base: account.accountCurrencyCode, rate, alternate };
      return [{ title: this.appWords.Txt_eBQ_spot_fx_rate, value: fillIn(this.text.Txt_Rate, values) }];
    });

  // Where it goes

  disposalView = () => this.road.live(({ disposal }) => ({ chosen: disposal && accountLabel(disposal) }));

  /**
   * The account is looked up by identity and not by its id, so the state must hold the very record
   * from the relationships; a copy would find no relationship. Accounts of that relationship in
   * either currency of the pair are offered, whatever their product code.
   */
  disposalOptions = () =>
    this.road.live(({ relationships, account, alternate, ticked }) => {
      const relationship = relationships.find((one) => account && one.accountDetails.includes(account));
      return relationship?.accountDetails
        .filter(({ accountCurrencyCode: currency }) =>
          [account?.accountCurrencyCode, alternate].includes(currency),
        )
        .map((one) => this.accountOption(one, ticked?.disposal));
    });

  tickDisposal = ({ payload: disposal }: Tap<BellquayAccount>): void => this.road.tick({ disposal });

  chooseDisposal(): void {
    this.road.change({ disposal: this.road.state.ticked?.disposal });
  }

  strikeNote = () =>
    this.road.live(({ account, alternate }) =>
      account && alternate
        ? fillIn(this.text.Txt_Strike, { base: account.accountCurrencyCode, alternate })
        : undefined,
    );

  // What the bank makes of it

  /** He may have less by now than he had when he typed the amount. */
  canGoOn = () =>
    this.road.live(({ account, amount }) => Boolean(this.road.wish && account && !faultIn(amount, account)));

  /**
   * Has the bank check the deposit and answers with the next page, 'review' or 'concentration', or
   * with a refusal. The wish is fixed at the start and compared when the answer comes, so that a
   * review of outdated input is never stored.
   */
  preprocess() {
    const { wish } = this.road;
    if (!wish) return undefined;
    let isOutdated = false;
    // The missing rate comes first, and chosenTerms is read inside the callback, because that step
    // may only just have stored the rate. Read earlier, the terms would go out without it.
    const reviewed$ = this.askMissingRate().pipe(
      switchMap(() => this.deposits.preprocess(wish, this.road.chosenTerms)),
    );
    return this.load(reviewed$, {
      ok: (reviewed) => {
        // The customer may have typed on while the bank was asked. That he has left a field changes nothing.
        if (!isSame(this.road.wish, wish)) return undefined;
        const { rateValidity } = reviewed;
        // The validity is in seconds and Date.now() in milliseconds: 30 gives an end 30000 ms from
        // now. Without a validity, no end is stored.
        this.road.change({ reviewed, endsAt: rateValidity && Date.now() + rateValidity * 1000 });
        return reviewed.concentrationReasons.length > 0 ? 'concentration' : 'review';
      },
      failed: (why) => {
        // Remembered for the step after load, which then fetches fresh rates and thereby clears
        // the chosen interest. Should that fetch fail as well, the refusal is still what the
        // customer gets to see.
        isOutdated = why.customCode === 'STRIKE_OUT_OF_RANGE';
        if (why.customCode === 'INSUFFICIENT_FUNDS') this.road.countAnew();
        // Without it, nobody can decide, and the bank may not have said no.
        const lacksStrike = !why.customCode && !this.road.chosenTerms.strikePrice;
        return refused(why, this.text, lacksStrike ? this.text.Txt_NoStrike : this.text.Txt_Refused);
      },
    }).pipe(
      // He is to choose another among those that are on offer now.
      switchMap((outcome) =>
        isOutdated
          ? this.findRates(wish.alternateCurrencyCode).pipe(
              map(() => outcome),
              catchError(() => of(outcome)),
            )
          : of(outcome),
      ),
    );
  }

  /** What the bank gives for his own terms may not have come as he typed them. */
  private askMissingRate(): Observable<unknown> {
    // Asks only if own terms are chosen, no rate is stored and the wish is complete. Otherwise it
    // emits null and does not just complete, since preprocess goes on only after an emission.
    const { ownWish } = this.road;
    const { method, customRate } = this.road.state;
    if (method !== 'own' || customRate || !ownWish) return of(null);
    return this.deposits.getCustomRate(ownWish).pipe(
      dataOr(null),
      tap((rate) => this.road.set({ customRate: rate ?? undefined })),
    );
  }

  /** The customer chooses his interest again. All else stays. */
  refreshFXrate = () => this.findRates(this.road.need('alternate')).pipe(map(() => 'refreshed' as const));

  // What the analytics hear

  getSetupBellquayPageLoad = () => (this.isInApp ? tags.setUpBegun : tags.setUpShown);

  /**
   * Asks for the rates of the account's currency against the given one. The new currency is stored
   * together with its rates, so a failed request leaves the former pair in place.
   */
  private findRates(alternate: string): Observable<void> {
    const { account } = this.road.state;
    const baseCurrencyCode = this.road.need('account').accountCurrencyCode;
    return this.load(this.deposits.getRates({ baseCurrencyCode, alternateCurrencyCode: alternate }), {
      ok: (rates) => {
        // The account was changed while the bank was asked, so these rates belong to another base
        // currency and are dropped.
        if (this.road.state.account !== account) return;
        const { disposal, tenor } = this.road.state;
        // From an HKD account, a disposal account in EUR no longer fits once the other currency is
        // USD, and the source account takes its place. One in HKD or USD stays.
        const fits = disposal && [baseCurrencyCode, alternate].includes(disposal.accountCurrencyCode);
        this.road.change({
          alternate,
          rates,
          offer: undefined,
          own: undefined,
          tenor: offeredTenor(rates, tenor),
          disposal: fits ? disposal : account,
        });
      },
    });
  }

  /** A market can name them on either of the form's pages. */
  private get currencyWords() {
    // Where both pages have the same key, the text of the set-up page wins, being spread last.
    return { ...this.formWords, ...this.text };
  }

  /** Where their names stand, and how the keys begin. */
  private get currencyNames(): [texts: object, prefix: string] {
    // currenciesNamed takes this pair as its two arguments, so their order matters.
    return this.isInApp ? [this.appWords, 'Txt_eBQ_CCYName_'] : [this.currencyWords, 'Txt_CCYName_'];
  }

  /**
   * For USD it looks up 'Txt_CCYName_USD', or the key with the app's prefix. A missing or empty
   * text gives the bare code, so a currency without a name can still be listed.
   */
  private currencyName(code: string): string {
    const [texts, prefix] = this.currencyNames;
    const name: unknown = Reflect.get(texts, prefix + code);
    return typeof name === 'string' && name ? name : code;
  }

  /**
   * The payload is the record itself and not a copy, which disposalOptions relies on when it looks
   * for the account by identity. The mark for the chosen one goes by id.
   */
  private accountOption(one: BellquayAccount, chosen?: BellquayAccount) {
    return {
      title: one.accountName,
      note: one.displayAccountNumber,
      value: this.money(one.accountCurrencyCode, one.availableBalance),
      isChosen: one.accountId === chosen?.accountId,
      payload: one,
    };
  }
}
