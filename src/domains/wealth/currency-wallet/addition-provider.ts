/*
 * Works out which currencies a card can still get, shows their rates and asks the bank to add the
 * chosen one. The steps share the visit: the entry stores the rates, chooseCurrency the currency,
 * and a successful enrolment the bank's answer. Methods that take the currency by need rely on
 * that choice having been made. Strings such as 'shown' or 'added' pick the next step in the
 * pages.
 */
import { inject } from '@angular/core';
import Big from 'big.js';
import { map, of } from 'rxjs';
import { showAmount } from '#base/money';
import { fillIn, joined } from '#base/text';
import { isSet } from '#base/told';
import type { Entry, Tap } from '#lumora/providers/calls';
import { refused } from '#lumora/providers/views';
import { currencyNamed } from '../shared/currency-names';
import { NativeEntry } from '../shared/native-entry';
import { currencyClick } from './page-tags';
import { selectText } from './page-texts';
import { WalletProvider } from './provider-base';
import { hasWallet, linkableTo } from './wallets';

/** Adds a currency to those in which a card pays. */
export class NewWalletCurrencyFdm extends WalletProvider {
  private readonly entry = inject(NativeEntry);
  private readonly selectText = this.texts(selectText);

  /** Whoever has foreign accounts, but no wallet, begins with these. */
  qxpAddCurrencyDeeplink({ params }: Entry) {
    // This comes before the check, so the arrival is noted even for a customer who is then sent to
    // begin.
    this.entry.arriveBy(params);
    // The cards are tested first, so that the chosen card isn't read before there are any. A card
    // without a wallet but with two accounts to link gives 'begin', one with neither goes on to
    // the rates.
    const isReady =
      this.visit.state.cards && (hasWallet(this.visit.card) || linkableTo(this.visit.card).length === 0);
    return isReady ? this.AddNewGWFxCurrency() : of('begin' as const);
  }

  /** Without their rates, currencies can be added all the same. */
  private AddNewGWFxCurrency() {
    const base = this.ownCurrency;
    return this.load(this.wallets.rates(base, this.further), {
      ok: (told) => {
        // Five significant digits are kept, not five decimals: 0.00671234 becomes 0.0067123 and
        // 1.2345678 becomes 1.2346.
        const rates = told.map(({ currencyCode: currency, rate }) => {
          // Of a cheap currency, four decimals would say next to nothing.
          const amount = `${base} ${showAmount(new Big(rate).toPrecision(5), this.appUtils.format)}`;
          return [currency, fillIn(this.text.Txt_Rate, { amount, currency })] as const;
        });
        // The rates are kept as finished texts by currency code, so the list and the details show
        // the same words.
        this.visit.set({ rates: new Map(rates) });
        return 'shown';
      },
      // The rates in the visit stay as they were, and a currency without one is listed without a
      // note.
      failed: () => 'shown',
    });
  }

  getGwFxSelectCurrencyDetails = () =>
    joined(
      ' ',
      this.selectText.Txt_SelectForexCurrency_Desc1,
      this.visit.card.displayCardNumber,
      this.selectText.Txt_SelectForexCurrency_Desc2,
    );

  /**
   * The payload is the bare code, which chooseCurrency gets back from the tap.
   */
  getCurrencyWithEFXrates = () =>
    this.further.map((currency) => ({
      title: this.nameOf(currency),
      note: this.visit.state.rates.get(currency),
      payload: currency,
    }));

  hasNoFurther = () => this.visit.ofCard(() => this.further.length === 0, false);

  chooseCurrency({ payload: currency }: Tap<string>): void {
    this.visit.set({ currency });
  }

  hasCurrency = () => this.visit.has('currency');
  newAccountText = () =>
    fillIn(this.isHeld ? this.text.Txt_KnownAccount : this.text.Txt_NewAccount, {
      currency: this.visit.need('currency'),
    });

  /** He has an account in the currency already. */
  private get isHeld(): boolean {
    // This looks among the accounts that could still be linked, not among those that the card
    // already pays from.
    const currency = this.visit.need('currency');
    return linkableTo(this.visit.card).some(({ currencyCode }) => currencyCode === currency);
  }

  currencyDetails = () => {
    const currency = this.visit.need('currency');
    // The line for the rate is left out when none was loaded, and also once the currency is added,
    // as the page of success shows these details too.
    const rate = this.visit.state.rates.get(currency);
    return [
      { title: this.text.Lbl_Currency, value: this.nameOf(currency) },
      ...(rate && !this.visit.state.added ? [{ title: this.text.Lbl_Rate, value: rate }] : []),
      { title: this.text.Lbl_Card, value: this.visit.card.displayCardNumber },
    ];
  };

  /**
   * Before the addition there is no account yet, so the pair is made without an account ID.
   */
  currencyToBuy = () =>
    this.pairWith(this.visit.need('currency'), this.visit.state.added?.accountDetails?.accountId);

  /** On the way to an order, he may have got the currency that he was about to add. */
  comeBack = () =>
    this.renew()?.pipe(map(() => (this.further.includes(this.visit.need('currency')) ? 'missing' : 'held')));

  enrollSelectedCurrency() {
    const plan = this.wallets.addition(
      this.visit.card,
      this.visit.need('currency'),
      this.text.Txt_WhereToLook,
    );
    return this.send(plan, {
      once: this.visit.state.change,
      // The answer has to be stored before 'added' opens the next page, whose entry checks
      // isAdded.
      ok: (added) => {
        this.visit.set({ added });
        return 'added';
      },
      failed: (why) => refused(why, this.text),
      unknown: this.beInDoubt,
    });
  }

  isAdded = () => this.visit.has('added');
  /**
   * The bank's own flag decides whether the account is new. Only where isSet gives no answer does
   * it depend on whether an account was there to link.
   */
  addedText = () => {
    const { newAccountOpenedFlag } = this.visit.need('added').accountDetails ?? {};
    return (isSet(newAccountOpenedFlag) ?? !this.isHeld) ? this.text.Txt_Added : this.text.Txt_AddedKnown;
  };

  // What the analytics hear

  getGwAddCurrencyClickSiteCatalyst = (currency: string) => currencyClick(this.nameOf(currency));

  /**
   * A code that comes back as its own name is shown once, so "XYZ" doesn't become "XYZ (XYZ)".
   * With a name it reads like "Euro (EUR)".
   */
  private nameOf(currency: string): string {
    const name = currencyNamed(currency, this.commonService.getCurrentLocale());
    return name === currency ? currency : `${name} (${currency})`;
  }
}
