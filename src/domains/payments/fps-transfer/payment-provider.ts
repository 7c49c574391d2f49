/*
 * Holds what an FPS payment needs beyond the shared payment flow: loading the payees, looking up
 * new ones, choosing currency and bank, and turning the bank's refusals into words. Two states
 * work together: `road`, from the base class, has the chosen destination and the amount, while
 * `form` has the loaded details and what was typed or picked beside them. `getPayeeList` has to
 * run first, because payees, payers and currencies are all made from the details that it puts into
 * the form. Methods that end a step answer with a key, which the pages map to the next screen.
 */
import { inject } from '@angular/core';
import { map, tap } from 'rxjs';
import { fillIn } from '#base/text';
import { lookUp } from '#base/words';
import { numberToCall } from '#business/call-us';
import { CallFailure } from '#core/calls/failure';
import type { Tap } from '#lumora/providers/calls';
import { fieldView, refused } from '#lumora/providers/views';
import { PaymentProvider } from '../shared/payment-provider';
import type { Destination, Source, Wish } from '../shared/payment';
import type { ReceivingBank } from './receiving-bank';
import { FpsTransferService } from './fps-transfer-service';
import { amountText, errorText, payeeText, text } from './page-texts';
import { isSame, listedKindOf, proxiesIn, type Proxy, proxyIn, shownNumber } from './proxies';
import type { FpsError } from './tags';
import {
  isLasting,
  type Payee,
  type Purpose,
  type ReceivingBanks,
  type Target,
  type TransferDetails,
} from './transfers';

/**
 * Keeps the payee as the bank described him, because `target` builds the later calls from that
 * record.
 */
export interface FpsPayee extends Destination {
  readonly payee: Payee;
  /** He is not among those whom the customer has saved. */
  readonly isAdhoc: boolean;
}

/** What a payment says beside its amount, and by what somebody new is looked for. */
interface Form {
  /**
   * Missing until the payees are loaded. `isBegun` tests for it, and whatever reads it through
   * `need` relies on it.
   */
  readonly details?: TransferDetails;
  readonly typed: string;
  readonly countryCode: string;
  /**
   * Loaded when the list of banks is opened, not with the details.
   */
  readonly banks?: ReceivingBanks;
  /** Nothing: the payee's usual one. */
  readonly bank?: ReceivingBank;
  readonly purpose?: Purpose;
  /** The message, or the reference of a bill. */
  readonly remarks: string;
  /**
   * The last refusal: the bank's code and the words that the customer was shown.
   */
  readonly error?: FpsError;
  /** The result shows all that there is to know. */
  readonly isOpen: boolean;
}

/**
 * The keys are spelt as `regType` is, capitals included. Other kinds of payee get no icon.
 */
const icons = { MobileNo: 'c-mobile', emailAddress: 'c-email', fpsIdentifier: 'c-key' } as const;

/** Whom the customer pays by FPS, in which currency, and at which bank. */
export abstract class FpsPaymentFdm extends PaymentProvider<FpsPayee> {
  protected readonly fps = inject(FpsTransferService);
  protected readonly text = this.texts(text);
  protected readonly amountWords = this.texts(amountText);
  private readonly payeeWords = this.texts(payeeText);
  private readonly errorWords = this.texts(errorText);
  protected readonly form = this.pageRoad((): Form => ({
    typed: '',
    countryCode: '852',
    remarks: '',
    isOpen: false,
  }));

  /**
   * The account and the amount come with the wish; payee, bank and currency are read from the
   * current state by `target`.
   */
  protected readonly quoteFor = ({ sourceAccountId, amount, transferCurrencyIndicator }: Wish) =>
    this.fps.fxrateFpsDetails({ ...this.target(sourceAccountId), amount, transferCurrencyIndicator });

  /**
   * Needs a chosen destination. `proxyIn` passes on only the three fields that identify the payee,
   * and `bankCode` stays undefined for his usual bank.
   */
  protected target(sourceAccountId: string): Target {
    const { payee, currency } = this.road.need('destination');
    const bankCode = this.form.state.bank?.apiDesc;
    return { sourceAccountId, payee: proxyIn(payee), bankCode, destinationCurrency: currency };
  }

  /**
   * Read the answer, not the name: 'success' means that the network is up, and only then do the
   * pages go on to load the payees.
   */
  isFpsNetworkDown() {
    return this.withLoader(this.fps.isUp()).pipe(map((isUp) => (isUp ? 'success' : 'error')));
  }

  getPayeeList() {
    return this.withLoader(this.fps.getDetails()).pipe(
      map((details) => {
        // Must come before the payees are made: `destinationOf` and `payersOf` read the details
        // back from the form.
        this.form.begin({ details });
        const offered = this.offer(this.payeesIn(details));
        // Whoever has an account can pay somebody new.
        return details.sourceAccounts.length > 0 ? ('pageLoadSuccess' as const) : offered;
      }),
    );
  }

  /**
   * Fetches the details again and replaces them in the form, leaving the other entries alone. The
   * `tap` has to stay before the `map`, since `payeesIn` relies on the stored details.
   */
  protected getPayable() {
    return this.fps.getDetails().pipe(
      tap((details) => this.form.set({ details })),
      map(this.payeesIn),
    );
  }

  isBegun = () => this.form.has('details');
  /**
   * True when the details have come without any `payeeAccounts`. An empty list counts as told, so
   * it gives false.
   */
  areUntold = () => this.form.live(({ details }) => details !== undefined && !details.payeeAccounts);

  override destinations = () =>
    this.road.live(({ destinations = [] }) =>
      destinations.map(({ payee, accountId, accountName, displayAccountNumber }) => ({
        title: accountName,
        note: displayAccountNumber,
        value: payee.isSuspicious ? this.payeeWords.Txt_FPS_Contacts_100_FraudLabel : undefined,
        imageIcon: lookUp(icons, payee.regType, undefined),
        payload: accountId,
      })),
    );

  /** Whoever was reported to the bank is warned of first. */
  payeeAccountData2(tap: Tap<string>) {
    // Comes first, as the next line judges the destination that is chosen here.
    this.choose(tap);
    return this.road.state.destination?.payee.isSuspicious ? 'suspicious' : 'payee';
  }

  /**
   * Carries over the loaded details and what was typed to find somebody. Bank, purpose, remarks
   * and error start afresh, so a bank picked for one payee isn't used for the next.
   */
  protected override beginForm(): void {
    const { details, typed, countryCode } = this.form.state;
    this.form.begin({ details, typed, countryCode });
  }

  proxyField = () => this.form.live(({ typed }) => fieldView({ value: typed }));

  enterProxy({ payload: typed }: Tap<string>): void {
    this.form.set({ typed });
  }

  /** It may be a mobile number, of which the country is still to be known. */
  isNumber = () => this.form.live(({ typed }) => /^\s*\d[\d\s()-]{5,}$/.test(typed));

  country = () => this.form.live(({ countryCode }) => ({ chosen: this.countryNamed(countryCode)?.label }));

  countries = () =>
    this.payeeWords.countryCodes.map(({ value, label }) => ({
      title: label,
      isChosen: value === this.form.state.countryCode,
      payload: value,
    }));

  /**
   * The country changes what a number can be: 1234567 is only an identifier with 852, but with
   * another code it is offered as a mobile number too.
   */
  chooseCountry({ payload: countryCode }: Tap<string>): void {
    this.form.set({ countryCode });
  }

  /**
   * One row for each reading of the typed text. With 852, 91234567 gives the single row "+852
   * 91234567", as an identifier has seven digits or nine. The whole proxy is the payload, so the
   * lookup needn't parse the text again.
   */
  proxies = () =>
    this.form.live(({ typed, countryCode }) =>
      proxiesIn(typed, countryCode).map((proxy) => ({
        title: shownNumber(proxy),
        note: listedKindOf(proxy, this.payeeWords),
        imageIcon: lookUp(icons, proxy.regType, undefined),
        payload: proxy,
      })),
    );

  /** Only the bank knows who gets money by it. */
  AdhocpayeeAccountData({ payload: proxy }: Tap<Proxy>) {
    return this.load(this.fps.findPayee(proxy), {
      ok: (payee) => {
        // Somebody found this way may be saved already. `isSame` ignores how numbers are written:
        // "+852 9123 4567" equals 91234567 with code 852. The saved entry is then chosen, and he
        // isn't treated as new.
        const known = this.road.need('destinations').find((one) => isSame(one.payee, payee));
        if (known) return this.payeeAccountData2({ payload: known.accountId });
        this.payTo(this.destinationOf(payee, true));
        return payee.isSuspicious ? 'suspicious' : 'payee';
      },
      // Keeps the customer on the page for new payees, with a sheet that gives the reason or,
      // where none is known, the general text.
      failed: (why) => ({
        key: 'refused',
        args: { reason: this.reasonFor(why) ?? this.text.serverUnavailable },
      }),
    });
  }

  currency = () => this.road.live(({ destination }) => ({ chosen: destination?.currency }));

  currencies = () =>
    this.form.need('details').currencies.map((currency) => ({
      title: currency,
      isChosen: currency === this.road.state.destination?.currency,
      payload: currency,
    }));

  /** An amount in one currency is none in another. */
  currencyData({ payload: currency }: Tap<string>): void {
    const destination = this.road.need('destination');
    // Picking the same currency again must not wipe the amount.
    if (currency === destination.currency) return;
    this.road.set({ destination: { ...destination, currency } });
    // Clears the amount and has the next one typed in the payee's currency. The new currency is on
    // the road by then.
    this.enter('DESTINATION_ACCOUNT_CURRENCY', undefined);
  }

  bank = () => this.form.live(({ bank }) => ({ chosen: bank?.value ?? this.amountWords.Txt_UsualBank }));

  bankListEvent() {
    // The sheet can't be used without a payee, so the pages lead back to the start instead.
    if (!this.road.state.destination) return 'start' as const;
    return this.withLoader(this.fps.getReceivingBanks()).pipe(
      map((banks) => {
        // Stored before the key is returned, because `banks` needs the list as soon as the sheet
        // opens.
        this.form.set({ banks });
        return 'bankList' as const;
      }),
    );
  }

  /**
   * The leading undefined is the row for the payee's usual bank. With nothing chosen, both sides
   * of the comparison are undefined, which marks that row.
   */
  banks() {
    const { bank: chosen } = this.form.state;
    const { popularBanks, otherBanks } = this.form.need('banks');
    return [undefined, ...popularBanks, ...otherBanks].map((bank) => ({
      title: bank?.value ?? this.amountWords.Txt_UsualBank,
      isChosen: bank?.apiDesc === chosen?.apiDesc,
      payload: bank,
    }));
  }

  /** The rate was for the bank before. */
  chooseBank({ payload: bank }: Tap<ReceivingBank | undefined>): void {
    // Has to be set before `enter` is called, as `target` takes the bank for the next quote from
    // the form. The side and the amount are entered again unchanged.
    this.form.set({ bank });
    const { side, typed } = this.road.state;
    this.enter(side, typed);
  }

  /** In some currencies, the market has accounts pay whole amounts only. */
  protected override decimalsIn(currency: string): number {
    // Without such a rule the list is empty, and the base class decides alone.
    const whole = this.lumoraRules.fpsPaymentRule?.feeReviewData?.fields?.allowNumericIfRequired ?? [];
    // The rule binds only the currency of the paying account. If 'JPY' is listed, an account in
    // JPY gets no decimals, while JPY on the payee's side alone follows the base class.
    const isSource = currency === this.road.state.source?.currency;
    return isSource && whole.includes(currency) ? 0 : super.decimalsIn(currency);
  }

  protected override isLasting = isLasting;

  /**
   * Only a `CallFailure` has the status and code that `reasonFor` reads. Anything else, or a code
   * without words, is left to the base class.
   */
  protected override whyNoRate(why: unknown): string {
    return (why instanceof CallFailure && this.reasonFor(why)) || super.whyNoRate(why);
  }

  /**
   * Words made for FPS go first, then the shared lookup. There, later spreads win: this provider's
   * texts replace the common ones, and the chat text with its phone number filled in replaces the
   * bare one. Either way the outcome is noted in the form before it is returned.
   */
  protected override refusal(why: CallFailure): ReturnType<typeof refused> {
    const own = this.reasonFor(why);
    const Err_CHAT_FIRST = fillIn(this.text.Err_CHAT_FIRST, { number: numberToCall() });
    const outcome = own
      ? ({ key: 'refused', args: { reason: own } } as const)
      : refused(why, { ...this.words, ...this.text, Err_CHAT_FIRST }, this.text.serverUnavailable);
    this.form.set({ error: { errorCode: why.customCode, errorMessage: outcome.args?.reason ?? '' } });
    return outcome;
  }

  /** By the market's rules. */
  protected amountTextNamed(key = ''): string | undefined {
    // The name comes from the market's rules, so it may match nothing, or something that isn't a
    // string. Both give undefined, and the caller looks elsewhere.
    const words: Readonly<Record<string, unknown>> = this.amountWords;
    return typeof words[key] === 'string' ? words[key] : undefined;
  }

  /** In the words of the screens. */
  private reasonFor({ status, customCode }: CallFailure): string | undefined {
    // Without a status there was no answer, so there is no code to look up.
    if (status === null) return this.errorWords.Err_Offline;
    const { searchErrorList } = this.lumoraRules.fpsPaymentRule ?? {};
    // The rules map a code to the name of a text, not to the text itself. If that name leads
    // nowhere, the code is looked up directly among the error texts; if that fails too, undefined
    // leaves the wording to the caller.
    const named = searchErrorList?.find(({ errorCode }) => errorCode === customCode)?.headerText;
    const known: Readonly<Record<string, string>> = this.errorWords;
    return this.amountTextNamed(named) ?? known[customCode];
  }

  private countryNamed = (code: string) => this.payeeWords.countryCodes.find(({ value }) => value === code);

  /**
   * An arrow function, so that `getPayable` can hand it to `map` without losing `this`. Missing
   * accounts count as none.
   */
  private payeesIn = ({ payeeAccounts = [] }: TransferDetails): readonly FpsPayee[] =>
    payeeAccounts.map((payee) => this.destinationOf(payee, false));

  /**
   * Renames the bank's fields to those of the shared flow: `accountNumber` becomes
   * `displayAccountNumber`, and `currencyCode` becomes `currency`.
   */
  protected override payersOf(): readonly Source[] {
    return this.form.need('details').sourceAccounts.map(({ accountNumber, currencyCode, ...account }) => ({
      ...account,
      displayAccountNumber: accountNumber,
      currency: currencyCode,
    }));
  }

  /**
   * A saved payee's id is made from kind and number, such as "fpsIdentifier 1802044", while a new
   * one is always 'NEW', so that id doesn't tell two new payees apart. The first currency offered
   * is the one to start with. Needs the details in the form.
   */
  private destinationOf(payee: Payee, isAdhoc: boolean): FpsPayee {
    const { currencies } = this.form.need('details');
    return {
      payee,
      isAdhoc,
      accountId: isAdhoc ? 'NEW' : `${payee.regType} ${shownNumber(payee)}`,
      accountName: payee.accountName,
      displayAccountNumber: shownNumber(payee),
      currency: currencies[0] ?? '',
      facts: [],
      sources: this.payersOf(),
    };
  }
}
