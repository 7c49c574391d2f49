/*
 * Supplies the state and actions for choosing what happens at maturity, for reviewing a deposit
 * and for showing its result. Choices are written to the shared road, and the `live` views read
 * them back from there. The review and the booking both work from the road's `simulation`, so that
 * must be in place before `reviewLines`, `transferText` or `book` runs. `book` hands over the
 * road's `order`, whose state then closes the review and opens the result.
 */
import { showDay } from '#base/days';
import { accountLabel, fillIn, hasValue, joined } from '#base/text';
import type { Selection } from '#lumora/primitives/core/selection';
import type { BoxTap, Tap } from '#lumora/providers/calls';
import { consentView, type Line } from '#lumora/providers/views';
import { DepositProvider } from './deposit-provider';
import { canBeRenewed, usesOffer } from './plan';
import type { Renewal } from './road';
import { choiceText, informationText, recapText, resultText, reviewText } from './texts';

/**
 * Sets the order of the chips, and is also the list that a click is checked against.
 */
const renewals: readonly Renewal[] = ['everyTime', 'oneTime'];
const renewalNames = {
  everyTime: 'Txt_AcctLinkage_Card_Button_Title',
  oneTime: 'Txt_AcctLinkage_Card_Button_Title1',
} as const;

/** What happens at maturity, the review of a new deposit, and its result. */
export class TimeDepositReviewFdm extends DepositProvider {
  /**
   * In the methods, `this.reviewText` is what `texts` makes of the table; the bare name is still
   * the import. The same goes for the fields below.
   */
  private readonly reviewText = this.texts(reviewText);
  private readonly choiceText = this.texts(choiceText);
  private readonly informationText = this.texts(informationText);
  private readonly recapText = this.texts(recapText);
  private readonly resultText = this.texts(resultText);

  // When it is due, also for a deposit that there is

  isChoosing = () => this.road.has('relationship');

  /**
   * A new deposit offers both choices. One that exists offers 'everyTime' only if `canBeRenewed`
   * allows it, but 'oneTime' in either case.
   */
  renewalChoices = () =>
    this.road.live(({ renewal, deposit }) =>
      renewals
        .filter((one) => one === 'oneTime' || !deposit || canBeRenewed(deposit))
        .map((one) => ({
          name: this.choiceText[renewalNames[one]],
          value: one,
          checked: one === renewal,
        })),
    );

  /**
   * A value outside `renewals` changes nothing. Switching to 'everyTime' leaves `payOutTo` filled,
   * so code that uses that account must look at `renewal` first, as `book` does.
   */
  chooseRenewal({ payload: { clickedItem } }: Tap<Selection>): void {
    const renewal = renewals.find((one) => one === clickedItem);
    if (renewal) this.road.set({ renewal });
  }

  isPaidOut = () => this.road.live(({ renewal }) => renewal === 'oneTime');

  payOutView = () => this.road.live(({ payOutTo }) => ({ chosen: payOutTo && accountLabel(payOutTo) }));

  /**
   * Starts the sheet from the confirmed account. Without one this sets `ticked` to undefined, so a
   * tick left from before isn't taken over.
   */
  beginPayOut = (): void => this.road.set({ ticked: this.road.state.payOutTo });

  /**
   * The currency of an existing deposit goes before the planned one: with a deposit in EUR and a
   * plan in USD, accounts are sought for EUR. The tick is compared by `accountId`, so it still
   * matches when the account has been loaded anew as another object.
   */
  payOutOptions = () =>
    this.road.live(({ depositCurrency, deposit, ticked }) =>
      this.road.payersFor(deposit?.currencyCode ?? depositCurrency).map((account) => ({
        title: account.accountName,
        note: account.displayAccountNumber,
        value: account.accountCurrencyCode,
        isChosen: account.accountId === ticked?.accountId,
        payload: account,
      })),
    );

  choosePayOut = (): void => this.road.set({ payOutTo: this.road.state.ticked });

  /**
   * With 'oneTime' the bracket yields `payOutTo`, so an account is required. With no renewal
   * chosen it yields undefined, and the answer is false even if an account is set.
   */
  hasInstructions = () =>
    this.road.live(({ renewal, payOutTo }) => renewal === 'everyTime' || (renewal && payOutTo) !== undefined);

  goOn = () => (this.road.state.renewal === 'oneTime' ? 'sameAccount' : 'review');

  // The review

  canConfirm = () =>
    this.road.live(
      ({ simulation, renewal, order }) => simulation !== undefined && renewal !== undefined && !order.isSpent,
    );

  /** Where nobody chooses a relationship, the account that gets the money stays with an offer. */
  clearStoredValueReviewConfirm(): void {
    // Must be read before `clearReview`, which empties it; afterwards there would be nothing to
    // put back.
    const { payOutTo } = this.road.state;
    this.road.clearReview();
    if (this.isNewer() && !this.rule('isTimeDepositRelationSelectorEnabled')) this.road.set({ payOutTo });
  }

  informationTitle = () =>
    this.isNewer()
      ? this.informationText.Hdr_timedeposit_value_date
      : this.informationText.Hdr_timedeposit_information;

  /**
   * Amounts, rate and dates come from the simulation, not from the plan. The road adds only what
   * the customer chose: accounts, funds, offer and renewal.
   */
  reviewLines = (): readonly Line[] => {
    const { payer, fundType, offer, renewal, payOutTo } = this.road.state;
    const simulation = this.road.need('simulation');
    const { currencyCode: currency, debitCurrencyCode, debitAmount } = simulation;
    // The name in the simulation wins. The planned offer's name stands in only while `usesOffer`
    // says that the plan uses it.
    const offerName = simulation.offerName ?? (usesOffer(this.road.state) ? offer?.offerName : undefined);
    // The debit amount is noted only when the currencies differ: paying USD for a EUR deposit adds
    // the USD amount after the account number, while EUR for EUR leaves the number alone.
    const lines: readonly Line[] = [
      {
        title: this.text.Lbl_Deposit,
        // How much arrives may not be known yet.
        value: simulation.depositAmount ? this.money(currency, simulation.depositAmount) : currency,
      },
      {
        title: this.text.Lbl_PaidFrom,
        value: payer?.accountName,
        note: joined(
          ' · ',
          payer?.displayAccountNumber,
          debitCurrencyCode !== currency && this.money(debitCurrencyCode, debitAmount),
        ),
      },
      {
        title: this.text.Lbl_Funds,
        value: this.deposits.asksForFunds ? this.text[`Lbl_${fundType}`] : undefined,
      },
      { title: this.text.Lbl_Tenor, value: this.tenor(simulation.tenor) },
      { title: this.text.Lbl_Rate, value: this.percent(simulation.interestRate), note: offerName },
      { title: this.text.Lbl_Interest, value: this.money(currency, simulation.interestAmount) },
      { title: this.text.Lbl_Begins, value: showDay(simulation.valueDate) },
      { title: this.text.Lbl_Matures, value: showDay(simulation.maturityDate) },
      renewal === 'oneTime'
        ? {
            title: this.text.Lbl_PaidTo,
            value: payOutTo?.accountName,
            note: payOutTo?.displayAccountNumber,
          }
        : { title: this.text.Lbl_AtMaturity, value: this.text.Txt_Renewed },
    ];
    // Lines above may be built with an undefined value, as the funds line is where `asksForFunds`
    // is false; this decides which of them stay.
    return lines.filter(({ value }) => hasValue(value));
  };

  /**
   * The currencies choose the wording, not the date: the same currency on both sides takes
   * `Txt_TransferToday`, two different ones take `Txt_TransferLater`.
   */
  transferText = () => {
    const { valueDate, debitCurrencyCode, currencyCode } = this.road.need('simulation');
    const { Txt_TransferToday, Txt_TransferLater } = this.reviewText;
    const text = debitCurrencyCode === currencyCode ? Txt_TransferToday : Txt_TransferLater;
    return fillIn(text, { date: showDay(valueDate) });
  };

  terms = () =>
    this.road.live(({ hasAgreed }) =>
      consentView(
        joined(
          ' ',
          this.recapText.Txt_timedeposit_terms_condition_label1,
          this.recapText.Txt_timedeposit_terms_condition_label2,
          this.recapText.Txt_timedeposit_terms_condition_label3,
        ),
        hasAgreed,
      ),
    );

  agree({ payload: { checked: hasAgreed } }: BoxTap): void {
    this.road.set({ hasAgreed });
  }

  /**
   * Where no terms are shown there is no box to tick, so agreement is asked for only together with
   * `showsTerms`. Otherwise the button could never be enabled there.
   */
  canSend = () => this.road.live(({ hasAgreed }) => hasAgreed || !this.showsTerms());

  /**
   * The aria label puts the kind of document before the title; the visible title goes without it.
   */
  getReviewConfirmLink = () => {
    const { Txt_timedeposit_terms_condition_label: title, Link_Aria_PDF: kind } = this.recapText;
    const a11yUIUXAria = { title: { ariaLabel: joined(' ', kind, title) } };
    return [{ title, imageIcon: 'c-document', a11yUIUXAria, payload: undefined }];
  };

  openGuide(): void {
    this.openPdf({
      docTitle: this.recapText.Txt_timedeposit_terms_condition_label,
      docUrl: this.reviewText.Url_Guide,
    });
  }

  book() {
    const { renewal, payOutTo, order } = this.road.state;
    const simulation = this.road.need('simulation');
    // Exactly one of the two instructions is sent. A renewal repeats the simulated tenor: "M03"
    // gives `{ rolloverTenor: 'M03' }`, while 'oneTime' gives only the account's id.
    const instructions =
      renewal === 'oneTime' ? { payOutAccountId: payOutTo?.accountId } : { rolloverTenor: simulation.tenor };
    // This is the same `order` that `canConfirm`, `isBooked` and `reference` read, so passing
    // another one here would cut the result page off from the booking.
    return this.send(this.deposits.book(simulation, instructions), {
      once: order,
      ok: () => 'booked',
      // `lookAgain` is called for its effect alone; what `refused` returns is the outcome.
      failed: (why) => {
        this.lookAgain();
        return this.refused(why);
      },
    });
  }

  // The result

  isBooked = () => this.road.live(({ order }) => order.isDone);

  /**
   * Without a reply, or with one that has no reference, this gives undefined instead of a sentence
   * with a gap.
   */
  reference = () => {
    const { transactionReferenceId: reference } = this.road.state.order.reply ?? {};
    return reference && fillIn(this.reviewText.Txt_Reference, { reference });
  };

  getViewSummaryInfo = () => [
    {
      title: this.isNewer()
        ? this.resultText.Lbl_timedeposit_view_summary
        : this.resultText.Lbl_timedeposit_reference_number,
      accordionBody_layoutName: 'lvq-pg-manage-timedeposit-successInfo' as const,
    },
  ];
}
