/*
 * Adds to the FPS payment it extends what is said with a payment, the last check of the payee, the
 * sending, and the receipt with its analytics. Purpose, remarks and the open or closed receipt
 * live in the form's state; destination and finished payment live in the road's. The next step
 * asks the bank about the payee, stores the news and names the page or warning to follow. Paying
 * then leaves a receipt, from which the pending text, the lines and the tags are read, so these
 * may be asked for only after a payment.
 */
import { map } from 'rxjs';
import { addDays, addMonths, type Day, today } from '#base/days';
import { fillIn } from '#base/text';
import type { Tap } from '#lumora/providers/calls';
import { fieldView, type Line } from '#lumora/providers/views';
import { isLater, type PaymentOrder, type Recurrence } from '../shared/payment';
import { hasEmoji } from '../shared/emoji';
import { transactionPendingReview } from '../shared/pending-review';
import { resultText, reviewText } from './page-texts';
import { FpsPaymentFdm, type FpsPayee } from './payment-provider';
import { confirmationPage, keslFPSPaymentsSiteCatalyst, pageFor, pendingPage } from './tags';
import { billRefRegexCheck, type Purpose, type Receipt, withNews } from './transfers';

/** What the customer says with a payment by FPS, and what becomes of it. */
export class FpsTransferFdm extends FpsPaymentFdm {
  private readonly reviewWords = this.texts(reviewText);
  private readonly resultWords = this.texts(resultText);

  /**
   * The date is left out unless it is later than today, and the last day of a repetition is
   * counted from the order's own date. The remarks come from the getter below, already cleaned,
   * not as they were typed.
   */
  protected readonly paymentOf = ({ source, amounts, date, recurrence }: PaymentOrder<FpsPayee>) =>
    this.fps.payment({
      ...this.target(source.accountId),
      amount: amounts.destinationAmount,
      quoteId: amounts.quoteId,
      isAngbao: false,
      isInPairs: false,
      ...(isLater(date) && { transferDate: date }),
      recurrence: recurrence && {
        frequency: recurrence.frequency,
        untilDate: lastDayOf(recurrence, date),
      },
      purpose: this.form.state.purpose?.key,
      remarks: this.remarks,
    });

  /** A company has to know which bill is paid. */
  protected override isSaid = () =>
    this.form.live(
      ({ details, purpose }) =>
        (purpose !== undefined || !details?.purposes.length) &&
        !this.isReferenceWrong &&
        !this.isMessageWrong,
    );

  /**
   * This and the next method are never both true: a payee with a minimum length gets the field for
   * a bill, any other the one for a message. Before there is a destination, both are false.
   */
  hasBill = () => this.road.live(({ destination }) => Boolean(destination?.payee.billRefMinLength));
  hasMessage = () =>
    this.road.live(({ destination }) => destination !== undefined && !destination.payee.billRefMinLength);

  getFpsTooltipContent = () =>
    this.road.live(({ destination }) => {
      // Either text may be missing from the rules, and so may the rules themselves; the empty
      // object then leads to the fixed wording below.
      const { transferLimitTooltip: saved, transferLimitTooltip1: adhoc } =
        this.lumoraRules.fpsPaymentRule?.fps?.detailsPage ?? {};
      return destination?.isAdhoc
        ? (this.amountTextNamed(adhoc) ?? this.text.Txt_AdhocLimit)
        : (this.amountTextNamed(saved) ?? this.text.Txt_SavedLimit);
    });

  hasPurposes = () => this.form.live(({ details }) => Boolean(details?.purposes.length));
  purpose = () => this.form.live(({ purpose }) => ({ chosen: purpose?.value }));

  /**
   * Undefined until the details are there. The chosen one is found by its key, so an equal copy of
   * a purpose is marked as well.
   */
  purposes() {
    const { details, purpose: chosen } = this.form.state;
    return details?.purposes.map((purpose) => ({
      title: purpose.value,
      isChosen: purpose.key === chosen?.key,
      payload: purpose,
    }));
  }

  POTSelection({ payload: purpose }: Tap<Purpose>): void {
    this.form.set({ purpose });
  }

  /**
   * The field shows the text as typed, blanks included, while the check for emoji runs on the
   * trimmed text.
   */
  message = () =>
    this.form.live(({ remarks }) => ({
      ...fieldView({ value: remarks, error: this.isMessageWrong ? this.text.Err_Message : undefined }),
      maxLength: this.appStore.getGlobalConfig().getMaxLength_Comment(),
    }));

  billReference = () =>
    this.form.live(({ remarks }) => {
      const count = String(this.leastReference);
      // An empty field shows no error although it is too short, so nobody is scolded before
      // typing. isSaid still holds the payment back.
      const isWrong = remarks !== '' && this.isReferenceWrong;
      return fieldView({
        value: remarks,
        error: isWrong ? fillIn(this.reviewWords.Err_BillNo, { count }) : undefined,
      });
    });

  enterRemarks({ payload: remarks }: Tap<string>): void {
    this.form.set({ remarks });
  }

  /** The bank may warn of the payee only once it knows where he is to get the money. */
  next() {
    const destination = this.road.need('destination');
    const { payee, isAdhoc, currency } = destination;
    const { quote, amount } = this.road.state;
    // The risk is measured by what the payee receives: the quoted amount if a quote is shown, else
    // the amount entered.
    const received = quote.shown?.destinationAmount ?? amount;
    // Only a payee who isn't saved can be risky, and an amount that is missing or zero goes
    // straight to the review.
    const next: 'risky' | 'review' =
      isAdhoc && received && this.fps.isRisky(received, currency) ? 'risky' : 'review';
    const place = { bankCode: this.form.state.bank?.apiDesc, destinationCurrency: currency };
    return this.load(this.fps.findPayee(payee, place), {
      ok: (found) => {
        const { accountName, isSuspicious, billRefMinLength } = withNews(payee, found, isAdhoc);
        const known = { ...payee, billRefMinLength };
        // Stored before any step is named, since the length checks and the choice between bill and
        // message read the minimum from here. The payee keeps the mark that he came with, so a
        // suspicion learnt only now is told again at the next try.
        this.road.set({ destination: { ...destination, accountName, payee: known } });
        // What he has written was a message, and no reference.
        if (billRefMinLength && !payee.billRefMinLength) {
          // Say the payee came without a minimum and the bank now names 6: "Thanks" is cleared and
          // no next step is given, as the reference has to be entered first. On the next call the
          // payee has his minimum and this is passed over.
          this.form.set({ remarks: '' });
          return undefined;
        }
        // Of what the list has said, he was warned when he chose him.
        return isSuspicious && !payee.isSuspicious ? 'suspicious' : next;
      },
      failed: (why) => (why.customCode === 'INVALID_CURRENCY' ? 'InvalidCurrency' : this.refusal(why)),
    });
  }

  suspiciousText = () => this.warningOf(this.amountWords.Txt_Suspicious);
  riskText = () => this.warningOf(this.amountWords.Txt_Fraud);

  pay() {
    // Gives undefined if submit does. The receipt is looked at only after "paid", because before
    // that there is none to need.
    return this.submit()?.pipe(
      map((outcome) => (outcome === 'paid' && this.receiptNow.confirmationErrorCode ? 'pending' : outcome)),
    );
  }

  override paidMessage = () =>
    fillIn(this.road.need('paid').message, { name: this.road.need('destination').accountName });

  pendingText = () => {
    const { outcomes } = this.resultWords;
    const known: Readonly<Record<string, { readonly text: string }>> = outcomes;
    // A code without words of its own, or no code, gets the text for a pending review.
    return (known[this.receiptNow.confirmationErrorCode ?? ''] ?? outcomes.transactionPendingReview).text;
  };

  isOpen = () => this.form.live(({ isOpen }) => isOpen);
  /**
   * True only if there is something to open: a receipt without any detail line offers no way to
   * unfold it.
   */
  isCollapsed = () => this.form.live(({ isOpen }) => !isOpen && this.lines.some(this.isDetail));

  updateConfirmationShowHideDetails(): void {
    this.form.set({ isOpen: !this.form.state.isOpen });
  }

  updateShowHideDisplay = () =>
    this.form.live(({ isOpen }) => this.lines.filter((line) => isOpen || !this.isDetail(line)));

  setPaymentPrioritySC = () => this.tagOf(pageFor());

  setFPSPaymentConfirmPageEventSC = () => {
    const { transactionReferenceId: transactionID = '', confirmationErrorCode } = this.receiptNow;
    // Only this one code is reported as pending; a receipt with another code is reported under the
    // confirmation page.
    if (confirmationErrorCode === transactionPendingReview) return this.tagOf(pendingPage);
    const transactionPurpose = this.form.state.purpose?.value ?? '';
    return this.tagOf(confirmationPage, {
      transaction: {
        transactionID,
        transactionFrequency: 'immediate',
        transactionCurrency: 'hkd',
        transactionPurpose,
      },
    });
  };

  failureTag = () => {
    const { error } = this.form.state;
    return this.tagOf(pageFor(error?.errorCode), { error });
  };

  protected override furtherLines(): readonly Line[] {
    const { bank, purpose } = this.form.state;
    const { remarks } = this;
    // The same remarks go under one of two titles. This also decides whether they can be folded
    // away: isDetail knows the title of a message but not that of a bill number, which therefore
    // stays visible.
    const title = this.leastReference > 0 ? this.reviewWords.Lbl_FPS600_BillNo : this.resultWords.Lbl_Message;
    return [
      ...(bank ? [{ title: this.amountWords.Lbl_Bank, value: bank.value }] : []),
      ...(purpose ? [{ title: this.reviewWords.Lbl_Purpose, value: purpose.value }] : []),
      ...(remarks ? [{ title, value: remarks }] : []),
    ];
  }

  /** Of whom he hasn't saved, the result says the name only. */
  private get lines(): readonly Line[] {
    const { isAdhoc } = this.road.need('destination');
    // Lines are told apart by their title, so the text used here must be the very one that the
    // receipt was built with.
    return this.receipt().filter(({ title }) => !isAdhoc || title !== this.text.Lbl_Destination);
  }

  /** It shows when he asks for it. */
  private isDetail = ({ title }: Line): boolean =>
    [this.text.Lbl_Destination, this.text.Lbl_Receive, this.resultWords.Lbl_Message].includes(title);

  private tagOf(page: string, happened: Parameters<typeof keslFPSPaymentsSiteCatalyst>[2] = {}) {
    const proxyType = this.road.state.destination?.payee.regType;
    return keslFPSPaymentsSiteCatalyst(page, this.commonService.customerType, { proxyType, ...happened });
  }

  private warningOf = (words: string): string =>
    fillIn(words, { name: this.road.need('destination').accountName });

  private get receiptNow(): Receipt {
    return this.road.need('paid').receipt;
  }

  private get leastReference(): number {
    // Zero stands for a payee who wants no reference. The checks and the cleaning below turn on
    // it, so at most one of the two "wrong" getters can be true.
    return this.road.state.destination?.payee.billRefMinLength ?? 0;
  }

  private get isReferenceWrong(): boolean {
    return this.leastReference > 0 && this.remarks.length < this.leastReference;
  }

  private get isMessageWrong(): boolean {
    return this.leastReference === 0 && hasEmoji(this.remarks);
  }

  /** As the bank is to get it. */
  private get remarks(): string {
    const { remarks } = this.form.state;
    return this.leastReference > 0 ? billRefRegexCheck(remarks) : remarks.trim();
  }
}

/** Without a number, it goes on until he stops it. */
function lastDayOf({ frequency, noOfPayments }: Recurrence, first: Day = today()): Day | undefined {
  // Zero payments are treated like no number at all.
  if (!noOfPayments) return undefined;
  // The first payment counts too. Four weekly ones from 1 March leave 3 further, so 21 days are
  // added and the last falls on 22 March; four monthly ones end on 1 June. A single payment ends
  // on its first day.
  const further = noOfPayments - 1;
  return frequency === 'weekly' ? addDays(first, 7 * further) : addMonths(first, further);
}
