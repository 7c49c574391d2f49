/*
 * Leads a transfer from the list of payees to the receipt. The road holds the payment itself, such
 * as destinations, the chosen destination, quote, date and what was paid; the form holds the
 * loaded accounts and the answers. The accounts must be loaded first, because payers, banks and
 * speeds are read from the form. A saved payee then comes in through choosePayee, somebody new
 * through beginAdhoc and payNewPayee. After that next picks the page, and confirm submits or asks
 * for the alert first.
 */
import { inject } from '@angular/core';
import { map, tap } from 'rxjs';
import { memberAt } from '#base/member-at';
import { currencyDecimals } from '#base/money';
import { behindMask, fillIn, joined } from '#base/text';
import { isNo } from '#base/told';
import type { CallFailure } from '#core/calls/failure';
import { isSameAccount } from '#core/stores/customer-profile';
import { cta, withCountryCode } from '#lumora/builders';
import type { Tap } from '#lumora/providers/calls';
import { type Line, refused } from '#lumora/providers/views';
import { isLater, type PaymentOrder, type Wish } from '../shared/payment';
import { transactionPendingReview } from '../shared/pending-review';
import {
  isPaymentPriotyAlertApplicable,
  routeOf,
  type TransferAccounts,
  type TransferDestination,
  type TransferReceipt,
  usualWay,
} from './destinations';
import {
  type ButtonLabels,
  type FieldId,
  type Flow,
  type FlowRules,
  getAdditionalFieldValueFromRemark,
} from './fields';
import { FundTransfers } from './fund-transfers';
import { adhocText, hereText, otherBankText, ownAccountText } from './texts';
import { TransferFormProvider } from './transfer-form';

const icons: Readonly<Record<Flow, string>> = {
  PT0: 'c-wallet',
  PT1: 'c-profile',
  PT2: 'c-bank',
  PT5: 'c-globe',
};

/** As analytics know the pages on which he taps. */
const tagPages = {
  amount: 'MobileApp|Lumora|Transfer|Amount',
  calendarScreen: 'MobileApp|Lumora|Transfer|Calendar',
  recurringScreen: 'MobileApp|Lumora|Transfer|Recurring',
  reviewScreen: 'MobileApp|Lumora|Transfer|Review',
  confirmScreen: 'MobileApp|Lumora|Transfer|Confirmation',
} as const;

/** The customer transfers money between his accounts, to others here, to other banks and abroad. */
export class PaymentFdm extends TransferFormProvider {
  private readonly transfers = inject(FundTransfers);
  private readonly adhocText = this.texts(adhocText);
  /**
   * PT5 has no entry: transferLimitTooltip answers for it before it looks in here.
   */
  private readonly limitTexts = {
    PT0: this.texts(ownAccountText),
    PT1: this.texts(hereText),
    PT2: this.texts(otherBankText),
  };
  /**
   * Reads the destination at each call, so a rate asked for after a change of currency is for the
   * new one.
   */
  protected readonly quoteFor = (wish: Wish) => this.transfers.getRate(wish, this.road.need('destination'));
  /**
   * Hands over said and not the raw answers, so what goes to the bank has been through plain.
   */
  protected readonly paymentOf = (order: PaymentOrder<TransferDestination>) =>
    this.transfers.transfer(order, this.said);

  getPayeeList() {
    return this.load(this.transfers.getAccounts(), {
      ok: (accounts) => {
        // Must come before destinationsIn: payersOf takes the source accounts from the form, not
        // from an argument.
        this.form.begin({ accounts });
        // Made in either case, though its answer counts only when there is no source account.
        const offered = this.offer(this.destinationsIn(accounts));
        // Whoever has an account can pay somebody new.
        return accounts.sourceAccounts.length > 0 ? 'pageLoadSuccess' : offered;
      },
    });
  }

  /**
   * Uses set where getPayeeList uses begin, so the answers given so far stay. The tap stands
   * before the map because destinationsIn needs the accounts in the form.
   */
  protected getPayable() {
    return this.transfers.getAccounts().pipe(
      tap((accounts) => this.form.set({ accounts })),
      map((accounts) => this.destinationsIn(accounts)),
    );
  }

  /**
   * An empty list is one that the bank has told, and gives false. True needs loaded accounts whose
   * destinations are undefined.
   */
  areUntold = () => this.form.live(({ accounts }) => accounts !== undefined && !accounts.destinations);

  /**
   * The heading stands on a row whose flow differs from the row before: PT1, PT1, PT2 give a
   * heading, none, a heading. This relies on the sorting in destinationsIn; unsorted, headings
   * would repeat. The payload is the accountId by which choosePayee finds the payee again.
   */
  override destinations = () =>
    this.road.live(({ destinations = [] }) =>
      destinations.map(
        ({ flow, accountId, accountName, payeeName, displayAccountNumber, bankName }, index) => ({
          title: accountName,
          note: joined(
            ', ',
            payeeName !== accountName && payeeName,
            joined(' ', bankName, displayAccountNumber),
          ),
          imageIcon: icons[flow],
          sectionTitle: flow === destinations[index - 1]?.flow ? undefined : this.text[`Hdr_${flow}`],
          payload: accountId,
        }),
      ),
    );

  /** Of a saved payee the bank says first how he is paid. */
  choosePayee(tap: Tap<string>) {
    const { destinations = [], destination: before } = this.road.state;
    const payee = destinations.find(({ accountId }) => accountId === tap.payload);
    const lead = () => {
      this.choose(tap);
      return 'chosen' as const;
    };
    // No call for an unknown payload, for an own account, or for the payee who is the destination
    // already: these are chosen at once.
    if (!payee || payee.flow === 'PT0' || payee.accountId === before?.accountId) return lead();
    return this.load(this.transfers.getPayeeDetails(payee.accountId), {
      ok: (details) => {
        // The first currency told becomes the chosen one. With an empty list the payee keeps the
        // currency he had, while his currencies become empty and so offer no choice.
        const [currency = payee.currency] = details.currencies;
        const detailed = { ...payee, ...details, currency };
        // Before lead, because choose gets only the tap with its payload: the detailed payee has
        // to be in the list by then.
        this.road.set({ destinations: destinations.map((one) => (one === payee ? detailed : one)) });
        return lead();
      },
    });
  }

  /** Each payee has a form of his own. */
  protected override beginForm({ newPayee, payeeNotes }: TransferDestination): void {
    const { accounts, adhocFlow, answers } = this.form.state;
    // Somebody new keeps his flow and what was typed of him; a saved payee starts without answers.
    // The speed and the additional field stand after the spread, so they are set anew for both.
    this.form.begin({
      accounts,
      ...(newPayee && { adhocFlow }),
      answers: {
        ...(newPayee && answers),
        paymentPriority: accounts && usualWay(accounts),
        additionalField: getAdditionalFieldValueFromRemark(payeeNotes, this.transferRules),
      },
    });
  }

  adhocWays = () =>
    (['PT1', 'PT2'] as const).map((flow, index) => ({
      title: this.text[`Lbl_Adhoc_${flow}`],
      imageIcon: 'c-add',
      sectionTitle: index === 0 ? this.text.Hdr_Adhoc : undefined,
      payload: flow,
    }));

  beginAdhoc({ payload: adhocFlow }: Tap<'PT1' | 'PT2'>): void {
    const { accounts } = this.form.state;
    // Only the list is carried over, so the destination and quote of an earlier choice are gone
    // and flowNow follows adhocFlow.
    this.road.begin({ destinations: this.road.state.destinations });
    // The type is set for PT1 as well, where payNewPayee takes no notice of it.
    this.form.begin({ accounts, adhocFlow, answers: { pt2AdhocType: 'EXTERNAL_DOMESTIC_ACCOUNTNO' } });
  }

  isAdhoc = () => this.form.has('adhocFlow');

  /** The customer has been warned of fraud, and knows whom he pays. */
  payNewPayee(): void {
    const { payeeName = '', accountNumber = '', cardNumber = '', payeeBank, pt2AdhocType } = this.said;
    const [accounts, flow] = [this.form.need('accounts'), this.form.need('adhocFlow')];
    const isToOtherBank = flow === 'PT2';
    // A card counts only at another bank. The type left in the answers of a PT1 payee can't turn
    // his account number into a card number.
    const isCard = isToOtherBank && pt2AdhocType === 'EXTERNAL_DOMESTIC_CREDITCARD';
    // Goes whole to the bank in newPayee. On the pages a card shows just its end: of a number
    // ending in 1234, these four digits behind the mask.
    const number = isCard ? cardNumber : accountNumber;
    const currencies = accounts.adhocCurrencies[flow];
    // All source accounts may pay, since somebody new is never an own account here. Where the bank
    // tells no currency for the flow, the local one serves.
    this.payTo({
      accountId: 'NEW',
      flow,
      accountName: payeeName,
      payeeName,
      displayAccountNumber: isCard ? behindMask(number.slice(-4)) : number,
      currencies,
      currency: currencies[0] ?? this.appUtils.getLocalCurrency(),
      sources: accounts.sourceAccounts,
      facts: this.factsOf(accounts.banks.find(({ code }) => isToOtherBank && code === payeeBank)?.name),
      newPayee: {
        payeeName,
        accountNumber: number,
        ...(isToOtherBank && {
          bankCode: payeeBank,
          pt2AdhocType: isCard ? 'EXTERNAL_DOMESTIC_CREDITCARD' : 'EXTERNAL_DOMESTIC_ACCOUNTNO',
        }),
      },
    });
  }

  /** Partners who bring the money to the payee's bank have to know more of him. */
  next = () => (routeOf(this.road.need('destination')) === 'FARTHREAD' ? 'farthread' : 'review');

  /**
   * Answers 'alert' at once or hands on the submission. The alert sheet submits through
   * pt2FundTransfer itself, so this check isn't made twice.
   */
  confirm() {
    const { paymentPriority } = this.said;
    const { date, quote } = this.road.state;
    // The flag has to be exactly true; a market without the rule gets no alert. The last argument
    // is true for a payment that isn't planned for later.
    const isAlerted =
      this.lumoraRules.paymentRule?.fpsFixImplementationFlag === true &&
      isPaymentPriotyAlertApplicable(this.road.need('destination'), paymentPriority, !isLater(date));
    if (!isAlerted) return this.pt2FundTransfer();
    // What the review has shown is what he goes on with.
    quote.keep();
    return 'alert' as const;
  }

  /**
   * Serves the other flows as well, since confirm comes here whenever no alert is due. The pending
   * question is asked after 'paid' only, because isPendingReview needs the paid record in the
   * road. Where submit gives nothing, neither does this.
   */
  pt2FundTransfer() {
    return this.submit()?.pipe(
      map((outcome) => (outcome === 'paid' && this.isPendingReview ? 'pending' : outcome)),
    );
  }

  alertText = () =>
    joined(
      ' ',
      this.fee && fillIn(this.text.Txt_PriorityFee, { fee: this.fee }),
      this.text.Txt_PriorityAlert,
    );

  pendingText = () => {
    const { accountName, currency } = this.road.need('destination');
    const { quote, amount } = this.road.state;
    // What arrives by the quote shown; without a quote, the amount as entered.
    const arrives = quote.shown?.destinationAmount ?? amount;
    // The replacements are functions so that a dollar sign is taken as it is: as a plain string,
    // '$&' in a nickname would put the mark itself back in. Each mark is replaced once, at its
    // first place.
    return (this.wordsFor(transactionPendingReview) ?? this.text.Txt_transactionPendingReview)
      .replace('[CCY]', () => currency)
      .replace('[Amount]', () => this.appUtils.formatAmount(arrives, currencyDecimals(currency)))
      .replace('[Payee Nickname]', () => accountName);
  };

  /** What he should know of his limit. The market's rules name the text. */
  transferLimitTooltip = () =>
    this.road.live(({ destination }) => {
      if (!destination) return undefined;
      const { flow, newPayee } = destination;
      // Asked before the flow, so somebody new gets this text under PT1 and PT2 alike.
      if (newPayee) return this.adhocText.Txt_P2P200_ToolTip;
      if (flow === 'PT5') return this.abroadText.Txt_CRB200_ToolTip;
      const words: Readonly<Record<string, string | undefined>> = this.limitTexts[flow];
      // The rule holds the key of a text, not the text. A key that the flow's texts don't have
      // gives no tooltip.
      return words[this.flowRules?.detailsPage?.transferLimitTooltip ?? ''];
    });

  protected override refusal(why: CallFailure): ReturnType<typeof refused> {
    // Kept for closeErrorDrawer, which leads to all payments when this is false.
    this.form.set({ isRecoverable: !isNo(String(memberAt(why.details, 'isRecoverable'))) });
    const named = this.wordsFor(why.customCode);
    // The text named by the rules is spread last and so wins: for a code X it takes the place of
    // any other Err_X.
    const words = { ...this.words, ...this.text, ...(named && { [`Err_${why.customCode}`]: named }) };
    return refused(why, words, this.text.serverUnavailable);
  }

  /** The market's rules name the text for a code. */
  private wordsFor(code: string): string | undefined {
    const path = this.lumoraRules.paymentRule?.pageErrorList?.[code] ?? '';
    // The path may lead to nothing or to a whole group of texts. Only a string counts, so that
    // callers can fall back on a text of their own.
    const words = memberAt({ ...this.words, ...this.text }, path);
    return typeof words === 'string' ? words : undefined;
  }

  /** What can't be mended on the pages before leads to all payments. */
  closeErrorDrawer = () =>
    this.form.state.isRecoverable === false ? 'goToPaymentDashboard' : 'goToPrevPage';

  /** It stays in his account for now. */
  pendingReceipt = () =>
    this.receipt().filter(({ title }) => title !== this.words.Lbl_Date && title !== this.text.Lbl_Arrival);

  /**
   * Undefined until the customer taps, so a receipt starts folded, cut to the lines that
   * shownReceipt names.
   */
  isUnfolded = () => this.form.live(({ isUnfolded = false }) => isUnfolded);
  isFolded = () => this.form.live(({ isUnfolded = false }) => !isUnfolded);
  showDetails = (): void => this.form.set({ isUnfolded: true });
  hideDetails = (): void => this.form.set({ isUnfolded: false });

  /** To whom, how much, when, and the reference. */
  shownReceipt = () =>
    this.form.live(({ isUnfolded }) => {
      const { Lbl_Amount, Lbl_Send, Lbl_Date, Lbl_Reference } = this.words;
      const { Lbl_Destination, Lbl_Receive } = this.text;
      const first = [Lbl_Destination, Lbl_Amount, Lbl_Send, Lbl_Receive, Lbl_Date, Lbl_Reference];
      // Lines are told apart by their titles. A label that is changed where the receipt is made,
      // but not here, would vanish from the folded receipt.
      return this.receipt().filter(({ title }) => isUnfolded || first.includes(title));
    });

  setPaymentConfirmationShowDetailsEventSC = () => this.tapped('confirmScreen', 'show');
  setPaymentConfirmationHideDetailsEventSC = () => this.tapped('confirmScreen', 'hide');
  setPaymentCalDateEventSC = () => this.tapped('calendarScreen', 'confirm');
  setPaymentCalDateClearEventSC = () => this.tapped('calendarScreen', 'cancel');
  setPaymentRecurringConfirmEventSC = () => this.tapped('recurringScreen', 'confirm');
  setPaymentReviewConfirmEventSC = () => this.tapped('reviewScreen', 'confirm');
  /**
   * Runs for the label of any field with choices, as the rows tag them all with it; for other
   * fields there is nothing to tell.
   */
  setPaymentTransferPurposeSC = (_: unknown, id: FieldId) =>
    id === 'transferPurpose'
      ? cta(withCountryCode(tagPages.amount), [this.text.Lbl_transferPurpose, 'button', 'top'])
      : undefined;

  /** The market's rules have the labels. Of a day for somebody new at another bank, nothing is told. */
  private tapped(screen: Exclude<keyof typeof tagPages, 'amount'>, button: keyof ButtonLabels) {
    const isAdhocDay =
      this.flowNow === 'PT2' &&
      this.road.state.destination?.newPayee !== undefined &&
      (screen === 'calendarScreen' || screen === 'recurringScreen');
    // PT5 has no flowRules, so its taps are not told either.
    const labels: FlowRules['scDetails'] = isAdhocDay ? undefined : this.flowRules?.scDetails;
    if (!labels) return undefined;
    // The screen's own label comes first. A cancel button without one takes the common label; a
    // confirm button has no such second source.
    const label = labels[screen]?.[button] ?? (button === 'cancel' ? labels.common?.cancel : undefined) ?? '';
    return cta(withCountryCode(tagPages[screen]), [label.toLowerCase(), 'button', 'bottom']);
  }

  protected override furtherLines(): readonly Line[] {
    const { fee } = this;
    const arrival = this.getDateDesc();
    // No check by flow is needed: the partner's part has no fields off the FARTHREAD route, and
    // fee is undefined for what is free or untold.
    return [
      ...(this.road.state.destination?.facts ?? []),
      ...this.linesFor('transfer'),
      ...this.linesFor('farthread'),
      ...(arrival ? [{ title: this.text.Lbl_Arrival, value: arrival }] : []),
      ...(fee ? [{ title: this.text.Lbl_Fee, value: fee }] : []),
    ];
  }

  /**
   * To be asked only once the road has a paid record. The mark comes from orPending in
   * FundTransfers.transfer.
   */
  private get isPendingReview(): boolean {
    const { receipt }: { readonly receipt: TransferReceipt } = this.road.need('paid');
    return receipt.isPendingReview === true;
  }

  /** No account pays itself. */
  protected override payersOf({ flow, accountId: id }: Pick<TransferDestination, 'flow' | 'accountId'>) {
    const { sourceAccounts } = this.form.need('accounts');
    // The comparison goes through the profile, because the bank may name one account by two ids.
    // Other flows keep all accounts, even if a payee's number equals an account's id.
    return sourceAccounts.filter(
      ({ accountId }) => flow !== 'PT0' || !isSameAccount(this.profile, accountId, id),
    );
  }

  /**
   * A saved payee of another flow has no currencies yet, so he stands with the local one until
   * choosePayee has asked. The sort works on the new list from map and leaves the accounts in the
   * form alone; being stable, it keeps the bank's order within a flow.
   */
  private destinationsIn({ destinations = [] }: TransferAccounts): readonly TransferDestination[] {
    return (
      destinations
        .map(({ id: accountId, payeeNickName, ...destination }) => ({
          ...destination,
          accountId,
          accountName: payeeNickName ?? destination.payeeName,
          currency: destination.currencies[0] ?? this.appUtils.getLocalCurrency(),
          sources: this.payersOf({ ...destination, accountId }),
          facts: this.factsOf(destination.bankName),
        }))
        // Whoever was saved last stands among those who are paid in the same way.
        .sort((one, other) => one.flow.localeCompare(other.flow))
    );
  }

  private factsOf = (bankName?: string): readonly Line[] =>
    bankName ? [{ title: this.text.Lbl_payeeBank, value: bankName }] : [];
}
