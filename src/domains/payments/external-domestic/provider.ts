/*
 * Runs a payment from the list of payees to the bank, on top of the form for somebody new. Three
 * states work together: found holds the search, form the accounts and what is entered, and road
 * the destination, source and amount. begin starts all three anew from the accounts, and choose or
 * payTo then sets whom to pay. Saved and new payees alike become a Receiver; adhoc on it marks
 * somebody new and governs the limit, the saving switch and what is sent.
 */
import Big from 'big.js';
import { map, type Observable, tap } from 'rxjs';
import { fillIn, holdsWords, joined } from '#base/text';
import type { Tap } from '#lumora/providers/calls';
import { fieldView, type Line } from '#lumora/providers/views';
import type { Fault, PaymentOrder, Source, Wish } from '../shared/payment';
import { NewPayeeProvider } from './new-payee';
import type { CheckedPayee, ExternalAccounts, Receiver, SavedPayee } from './payees';
import { amountText } from './texts';

/** The customer pays people at other banks of the United Kingdom, saved or not. */
export class ExternalDomesticFdm extends NewPayeeProvider {
  private readonly found = this.pageRoad(() => ({ keyword: '' }));
  private readonly amountText = this.texts(amountText);

  protected readonly quoteFor = (wish: Wish) => this.api.getFxrateDetails(wish);

  protected readonly paymentOf = (order: PaymentOrder<Receiver>) =>
    this.api.externalDomesticAdhocTransfer(order, {
      transferPurpose: this.form.state.purpose?.value,
      savePayeeAs: this.savePayeeAs,
    });

  getListingPageData() {
    return this.load(this.api.getAccounts(), {
      ok: (accounts) => this.begin(accounts),
      failed: () => 'error',
    });
  }

  /** From the page of a payee. */
  paySavedPayee({ payload }: Tap<string>) {
    return this.load(this.api.getAccounts(), {
      ok: (accounts) => {
        const outcome = this.begin(accounts);
        if (outcome !== 'payees') return outcome;
        // begin has to come first, as it fills the destinations. If no destination is set after
        // the choice, the outcome is error.
        this.choose({ payload });
        return this.road.state.destination ? 'amount' : 'error';
      },
      failed: () => 'error',
    });
  }

  /** Goes on to pay whom he has just saved. */
  payJustSaved(): void {
    // Both are read before begin, which starts the form anew and would take them away.
    const saved = this.form.need('saved');
    const accounts = this.form.need('accounts');
    // The bank may not say under which number it has him.
    if (!saved.payeeId) return this.payNewPayee(this.form.need('checked'), saved.bankDetails.bankName);
    // Taken out first, so that he is in the list once, with the latest details: payees 1 and 2
    // with 2 just saved give 1 and the new 2.
    const others = (accounts.payees ?? []).filter(({ payeeId }) => payeeId !== saved.payeeId);
    this.begin({ ...accounts, payees: [...others, saved] });
    // The way back leads to the page that says so.
    this.form.set({ saved });
    this.choose({ payload: saved.payeeId });
  }

  protected getPayable() {
    // The accounts go into the form before the mapping, because receiver asks payersOf for the
    // source accounts and that reads them from the form. In the other order it would find none or
    // the former ones.
    return this.api.getAccounts().pipe(
      tap((accounts) => this.form.set({ accounts })),
      map(this.receiversIn),
    );
  }

  protected override payersOf = () => this.form.need('accounts').sourceAccounts;

  hasPayees = () => this.road.live(({ destinations }) => Boolean(destinations?.length));

  search = () => this.found.live(({ keyword }) => ({ value: keyword }));

  searchPayee({ payload: keyword }: Tap<string>): void {
    this.found.set({ keyword });
  }

  override destinations = () =>
    this.found.live(({ keyword }) =>
      this.matching(keyword).map((payee) => ({
        title: payee.accountName,
        note: this.placeOf(payee),
        value: undefined,
        payload: payee.accountId,
      })),
    );

  hasNoResult = () => this.found.live(({ keyword }) => this.matching(keyword).length === 0);
  noPayeeText = () =>
    this.found.live(({ keyword }) => {
      // No list and an empty list differ: without payees the text is Txt_NotListed, while a list
      // without a match gives Txt_NotFound or, if no keyword is typed, Txt_None.
      if (!this.form.state.accounts?.payees) return this.text.Txt_NotListed;
      return keyword ? this.text.Txt_NotFound : this.text.Txt_None;
    });

  protected override beginForm(): void {
    // These belong to one payment. With savedPayeeAsValue gone, the switch offers the nickname
    // from the form again and not a name given for the last payment.
    this.form.set({ purpose: undefined, isSavedAfterwards: undefined, savedPayeeAsValue: undefined });
  }

  SOFPageSetup() {
    const { destination, source } = this.road.state;
    this.form.set({ tempFromAccountValue: source });
    return destination ? 'sources' : 'start';
  }

  SOFList = () =>
    this.form.live(({ tempFromAccountValue: ticked }) =>
      this.sources().map((one) => ({ ...one, isChosen: one.payload.accountId === ticked?.accountId })),
    );

  SOFSelectionAction({ payload: tempFromAccountValue }: Tap<Source>): void {
    this.form.set({ tempFromAccountValue });
  }

  confirmSource(): void {
    const payload = this.form.need('tempFromAccountValue');
    if (payload.accountId !== this.road.state.source?.accountId) this.chooseExistingFromAccount({ payload });
  }

  isAdhocFlow = () => this.road.live(({ destination }) => destination?.adhoc !== undefined);

  hasPurposes = () => this.form.live(({ accounts }) => Boolean(accounts?.transferPurposes.length));
  purposeField = () => this.form.live(({ purpose }) => ({ chosen: purpose?.title }));

  purposes = () =>
    this.form.need('accounts').transferPurposes.map((purpose) => ({
      title: purpose.title,
      isChosen: purpose.value === this.form.state.purpose?.value,
      payload: purpose,
    }));

  POTSelectionAction({ payload: purpose }: Tap<ExternalAccounts['transferPurposes'][number]>): void {
    this.form.set({ purpose });
  }

  savedPayeeToggleStatus = () =>
    this.form.live(({ isSavedAfterwards = false }) => ({ switchValue: isSavedAfterwards }));

  /** He has already got a name, which can be changed. */
  switchSaving({ payload: isSavedAfterwards }: Tap<boolean>): void {
    const { savedPayeeAsValue, typed } = this.form.state;
    // The nickname typed for the name check is offered the first time. After that the customer's
    // own text stays, even when he has emptied it, since ?? replaces undefined but keeps an empty
    // string.
    this.form.set({ isSavedAfterwards, savedPayeeAsValue: savedPayeeAsValue ?? typed.payeeNickName });
  }

  savesAfterwards = () => this.form.live(() => this.savePayeeAs !== undefined);

  savedPayeeAsField = () => this.form.live(({ savedPayeeAsValue: value }) => fieldView({ value }));

  enterSavedPayeeAs({ payload: savedPayeeAsValue }: Tap<string>): void {
    this.form.set({ savedPayeeAsValue });
  }

  /**
   * A purpose is needed where the bank lists some. savePayeeAs may be undefined, as nobody is
   * being saved then, but an empty string means that the name is still missing and makes this
   * false.
   */
  protected override isSaid = (): Observable<boolean> =>
    this.form.live(
      ({ accounts, purpose }) =>
        (purpose !== undefined || !accounts?.transferPurposes.length) && this.savePayeeAs !== '',
    );

  /** Somebody who isn't saved gets less at a time. What counts is what leaves the account. */
  getAmountBtnValidation() {
    const { destination, amount, quote } = this.road.state;
    // The quote's source amount comes before the typed one, because the limit is in the currency
    // of the account.
    const leaves = quote.shown?.sourceAmount ?? amount;
    const most = destination?.adhoc && this.creditLimitAmount;
    // The limit itself is allowed: with a limit of 500, 500 goes to the review and 500.01 to the
    // sheet. Without a limit or an amount there is nothing to compare, and the review follows.
    return most && leaves && new Big(leaves).gt(most) ? 'errorPopup' : 'successFlow';
  }

  limitText = () =>
    fillIn(this.text.Txt_TooMuch, {
      amount: this.money(this.road.need('source').currency, this.creditLimitAmount),
    });

  protected override furtherLines(): readonly Line[] {
    const { purpose } = this.form.state;
    return [
      ...this.road.need('destination').facts,
      ...(purpose ? [{ title: this.text.Lbl_Purpose, value: purpose.title }] : []),
      ...(this.savePayeeAs ? [{ title: this.text.Lbl_SaveAs, value: this.savePayeeAs }] : []),
    ];
  }

  /**
   * Compared by identity: accepting the same check again passes the same object and leaves the
   * payment as it is, while a new check makes a new object and goes on to payTo.
   */
  protected payNewPayee(adhoc: CheckedPayee, bankName: string): void {
    // He has only looked at the name once more.
    if (this.road.state.destination?.adhoc === adhoc) return;
    const { payeeName, accountNumber, billRefNumber } = adhoc.payee;
    // The name serves as nickname too, so receiver leaves out the line that would repeat it. NEW
    // merely fills accountId; with adhoc set below, preprocess sends the payee's details in its
    // place.
    const receiver = this.receiver({
      payeeId: 'NEW',
      payeeName,
      payeeNickName: payeeName,
      bankDetails: { bankName },
      displayPayeeAccountNumber: accountNumber,
      billRefNumber,
    });
    this.payTo({ ...receiver, adhoc });
  }

  /** The market's rules say what stands between the bank and the number. */
  private placeOf({ bankName, displayAccountNumber }: Receiver): string {
    const { landingPage, constants } = this.lumoraRules.externalDomesticRule ?? {};
    const words: Readonly<Record<string, string | undefined>> = this.text;
    const masking = words[constants?.PAYEE_ACC_MASKING ?? ''];
    return joined(' ', bankName, landingPage?.payeeValueDelimiter, masking, displayAccountNumber);
  }

  /** The market's rules may name other texts. */
  protected override faultText(fault: Fault): string {
    const { minErr, maxErr, inSuffFundA } =
      this.lumoraRules.externalDomesticRule?.amountEntryPage.amount ?? {};
    // For the fault least the order is the text named by minErr, then Err_least, then the text of
    // the base class. A name that isn't among the texts falls through in the same way.
    const named = { least: minErr, most: maxErr, funds: inSuffFundA, owed: undefined }[fault];
    const words: Readonly<Record<string, string | undefined>> = this.amountText;
    return words[named ?? ''] ?? words[`Err_${fault}`] ?? super.faultText(fault);
  }

  private matching(keyword: string): readonly Receiver[] {
    return (this.road.state.destinations ?? []).filter((payee) =>
      holdsWords(`${payee.accountName} ${payee.payeeName} ${this.placeOf(payee)}`, keyword),
    );
  }

  private begin(accounts: ExternalAccounts) {
    this.found.begin();
    // The form comes before the road, because receiversIn reads the source accounts from the form.
    this.form.begin({ accounts });
    this.road.begin({ destinations: this.receiversIn(accounts) });
    if (accounts.sourceAccounts.length > 0) return 'payees' as const;
    return { key: 'ineligible', args: { reason: this.text.Txt_noEligible } } as const;
  }

  /**
   * An arrow function, as getPayable hands it to map without its object.
   */
  private receiversIn = ({ payees = [] }: ExternalAccounts): readonly Receiver[] =>
    payees.map((payee) => this.receiver(payee));

  private receiver(payee: SavedPayee): Receiver {
    const { minAmtValue, maxAmtValue } = this.lumoraRules.externalDomesticRule?.amountEntryPage.amount ?? {};
    const { payeeName, payeeNickName, billRefNumber } = payee;
    const { bankName } = payee.bankDetails;
    return {
      accountId: payee.payeeId,
      accountName: payeeNickName,
      displayAccountNumber: payee.displayPayeeAccountNumber,
      payeeName,
      bankName,
      currency: this.appUtils.getLocalCurrency(),
      sources: this.payersOf(),
      facts: [
        ...(payeeName === payeeNickName ? [] : [{ title: this.payeeText.Lbl_payeeName, value: payeeName }]),
        { title: this.payeeText.Lbl_Bank, value: bankName },
        ...(billRefNumber ? [{ title: this.payeeText.Lbl_billRefNumber, value: billRefNumber }] : []),
      ],
      least: minAmtValue,
      most: maxAmtValue,
    };
  }

  /** The name under which somebody new is saved once he is paid, if he is. Empty while it is missing. */
  private get savePayeeAs(): string | undefined {
    const { isSavedAfterwards, savedPayeeAsValue = '' } = this.form.state;
    const isSaved = this.road.state.destination?.adhoc && isSavedAfterwards;
    return isSaved ? savedPayeeAsValue.trim() : undefined;
  }

  private get creditLimitAmount() {
    // The limit is declared on the accounts in the form and not on Source, so the account is
    // looked up there by its accountId. A source has to be chosen before this is read.
    const { accountId } = this.road.need('source');
    const source = this.form.need('accounts').sourceAccounts.find((one) => one.accountId === accountId);
    return source?.creditLimitAmount;
  }
}
