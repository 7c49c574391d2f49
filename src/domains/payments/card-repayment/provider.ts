/*
 * Holds the state of a card's repayment by direct debit and turns it into what the pages show and
 * what the bank is sent. Loading the list begins the state, tapping a card puts that card into it,
 * and a draft is then made, either fresh or from the loaded detail. The form's handlers replace
 * parts of the draft, and `requestIn` alone decides whether it amounts to a request, which the
 * button, the summary and the confirmation share. Calls return outcome names that the pages map to
 * screens. The two submissions in the state record whether the set-up and the deletion went
 * through.
 */
import { inject } from '@angular/core';
import Big from 'big.js';
import { map } from 'rxjs';
import { currencyDecimals, type Decimal, readDecimal } from '#base/money';
import { accountLabel, joined } from '#base/text';
import { proposed } from '#base/told';
import { lookUp } from '#base/words';
import { type Bank, isSameBank, Banks } from '../shared/banks';
import { Submission } from '#core/step-up/submission';
import type { Tap } from '#lumora/providers/calls';
import { LumoraProviderBase } from '#lumora/providers/provider-base';
import { fieldView, type Line, refused } from '#lumora/providers/views';
import type { SourceAccount } from '../shared/source-account';
import { isAccountNumber, isAmount, plainNumber } from '../shared/typed';
import { EddaManageApiService } from './edda-manage-api-service';
import {
  type Enrolment,
  type EnrolmentDetail,
  type Enrolments,
  isPending,
  type PaymentOption,
  paymentOptions,
  type PaymentPlan,
  planText,
  readPercentage,
  type Registration,
  type RepaymentRequest,
} from './repayments';
import { errorText, fromText, manageText, mostText, resultText, setUpText } from './texts';

/**
 * Number, percentage and amount are kept as the customer typed them, even when wrong, so that the
 * fields can show them with an error. They are checked and normalised only when a request is made.
 */
interface Draft {
  /** Pays, unless it is an account at another bank. */
  readonly account?: SourceAccount;
  /**
   * This is not merely the absence of `account`: when the paying account of an edited plan isn't
   * in the list, `account` is undefined and this is false, so nothing counts as chosen.
   */
  readonly isFromOtherBank: boolean;
  readonly bank?: Bank;
  readonly number: string;
  /** Nothing while the app doesn't know the card's. */
  readonly option?: PaymentOption;
  readonly percentage: string;
  /** The most that is collected for a statement. */
  readonly typed: string;
}

/**
 * The list and the accounts are partial because the state exists before they are loaded; readers
 * therefore default them to empty lists.
 */
interface Repayment extends Partial<Enrolments> {
  readonly card?: Enrolment;
  /** Of the card's direct debit, if it has one. */
  readonly detail?: EnrolmentDetail;
  readonly deletion: Submission;
  readonly draft?: Draft;
  readonly banks: readonly Bank[];
  /**
   * Keeps the bank's reply too, from which the receipt takes the reference.
   */
  readonly order: Submission<Registration>;
}

/** The customer's cards pay themselves. */
export class CardRepaymentFdm extends LumoraProviderBase {
  private readonly api = inject(EddaManageApiService);
  private readonly bankList = inject(Banks);
  private readonly setUp = this.texts(setUpText);
  private readonly error = this.texts(errorText);
  private readonly manage = this.texts(manageText);
  private readonly most = this.texts(mostText);
  private readonly from = this.texts(fromText);
  private readonly result = this.texts(resultText);
  /**
   * The factory makes new submissions for each state it creates, bound to the scope it is given,
   * so a finished order or deletion isn't carried into another state.
   */
  private readonly road = this.pageRoad((scope): Repayment => ({
    deletion: new Submission(scope),
    banks: [],
    order: new Submission(scope),
  }));

  hasDraft = () => this.road.has('card', 'draft');
  hasDetail = () => this.road.has('card', 'detail');
  /**
   * Any status other than pending counts as active, also none at all, but only once the detail is
   * there.
   */
  isActive = () => this.road.live(({ detail }) => detail !== undefined && !isPending(detail));
  isSetUp = () => this.road.live(({ order }) => order.isDone);
  isDeleted = () => this.road.live(({ deletion }) => deletion.isDone);
  isFromOtherBank = () => this.road.live(({ draft }) => draft?.isFromOtherBank === true);
  isFromAccount = () => this.road.live(({ draft }) => draft?.account !== undefined);
  isPercentage = () => this.road.live(({ draft }) => draft?.option === 'STATEMENT_PERCENTAGE');
  /**
   * Asks for the whole request rather than single fields, so the button can't be enabled for a
   * draft that `confirm` would turn down.
   */
  canReview = () => this.road.live((state) => this.requestIn(state) !== undefined);

  getEnrollList() {
    return this.load(this.api.getEnrollList(), {
      ok: (enrolments) => {
        this.road.begin(enrolments);
        return enrolments.enrollList.length > 0 ? 'cards' : 'noCard';
      },
      failed: () => 'error',
    });
  }

  /**
   * The registration reference tells whether a card has a direct debit; the status only separates
   * pending from active. The whole card travels as the payload and comes back in `goToDetail`.
   */
  cards = () =>
    this.road.live(({ enrollList = [] }) =>
      enrollList.map((card) => ({
        title: card.productName,
        note: card.displayCardNumber,
        value: card.registrationReferenceId
          ? this.manage[isPending(card) ? 'Txt_eDDA_PENDING' : 'Txt_eDDA_ACTIVE']
          : this.manage.Txt_eDDA_None,
        payload: card,
      })),
    );

  /**
   * The old detail and draft must go first: `beginDraft` takes any detail in the state as the plan
   * to edit, so a card without a direct debit would otherwise start with the plan of the card
   * opened before it.
   */
  goToDetail({ payload: card }: Tap<Enrolment>) {
    this.road.set({ card, detail: undefined, draft: undefined });
    if (card.registrationReferenceId) return 'detail' as const;
    this.beginDraft();
    return 'setup' as const;
  }

  /**
   * A card without a reference has nothing to retrieve, so the page is sent back to the list
   * before any call is made.
   */
  getSelectedEnrollDetail() {
    const { card } = this.road.state;
    if (!card?.registrationReferenceId) return 'start' as const;
    return this.load(this.api.retrieveDirectDebitFulfillmentArrangementDetail(card), {
      ok: (detail) => {
        // What the bank doesn't repeat is as the list has it.
        const { registrationStatus = card.registrationStatus } = detail;
        // Stores the status already completed from the list, so `isActive` and `standing` need
        // only look at the detail. If the list said "PENDING" and the detail says nothing, the
        // detail is pending as well.
        this.road.set({ detail: { ...detail, registrationStatus } });
        return 'detail';
      },
      failed: () => 'error',
    });
  }

  /** What is changed begins with the plan as it is. */
  beginDraft(): void {
    // Whether a detail is present decides every default below: with one, the draft copies the
    // existing plan; without one, it proposes values for a new set-up.
    const { detail, debitAccounts = [] } = this.road.state;
    const card = this.road.need('card');
    const { amountPaymentOption, paymentPercentage: percentage = '' } = detail?.paymentPlan ?? {};
    // A plan that the app doesn't know becomes undefined rather than a default, so the customer
    // must choose one before the review opens. A new set-up begins with the full amount due.
    const option = detail ? optionsInOrder.find((one) => one === amountPaymentOption) : 'CURRENT_AMOUNT_DUE';
    // An account that pays is not replaced behind the customer's back, also where the list lacks it.
    const account = detail
      ? debitAccounts.find(({ accId }) => accId === detail.debitAccountId)
      : proposed(debitAccounts, ({ currencyCode }) => currencyCode === card.currencyCode);
    // A new set-up proposes the credit limit as the most to collect. An edited one keeps its own
    // bound, and the field stays empty if the bank told none.
    const most = detail ? detail.maximumAmount : card.creditLimit;
    this.road.set({
      draft: {
        account,
        isFromOtherBank: detail ? detail.otherBank !== undefined : !account,
        bank: detail?.otherBank,
        number: detail?.otherBank?.accountNumber ?? '',
        option,
        percentage,
        typed: most ? this.appUtils.formatAmount(most, currencyDecimals(card.currencyCode)) : '',
      },
    });
  }

  /**
   * Everything but a pending detail reads as active here, including a detail that isn't loaded
   * yet.
   */
  standing = () =>
    this.road.live(({ detail }) =>
      detail && isPending(detail) ? this.manage.Txt_eDDA_IsPending : this.manage.Txt_eDDA_IsActive,
    );

  details = () =>
    this.road.live(({ card, detail }) =>
      card && detail
        ? this.linesOf(card, this.payerOf(detail), this.planOf(detail.paymentPlan), detail.maximumAmount)
        : undefined,
    );

  /**
   * Another bank takes precedence over an account id. An own account that the list lacks gives
   * undefined, so the line has no value instead of a raw id.
   */
  private payerOf({ debitAccountId, otherBank }: EnrolmentDetail): string | undefined {
    if (otherBank) return joined(' ', otherBank.bankName, otherBank.accountNumber);
    const account = this.road.state.debitAccounts?.find(({ accId }) => accId === debitAccountId);
    return account && accountLabel(account);
  }

  /** As the set-up and the card's detail name it, each in its own words. Nothing for a plan that the app doesn't know. */
  private planOf({ amountPaymentOption, paymentPercentage }: PaymentPlan): string | undefined {
    // The ending selects the text: 'MINIMUM_DUE_AMOUNT' gives 'MinPymnt' and so
    // `Txt_manageEDDA_MinPymnt`. An unknown option stops here, before a text name that doesn't
    // exist is built.
    const ending = lookUp(paymentOptions, amountPaymentOption, undefined);
    return ending && planText(this.manage[`Txt_manageEDDA_${ending}`], paymentPercentage);
  }

  delete() {
    const plan = this.api.DeletedDirectDebitConfirmation(
      this.road.need('card'),
      this.road.need('detail'),
      this.error.Txt_eDDA_WhereToLook,
    );
    // The submission comes from the state, which is also where `isDeleted` looks before the page
    // for a finished deletion may open.
    return this.send(plan, {
      once: this.road.state.deletion,
      ok: () => 'CONFIRM_DELETE',
      failed: (why) => refused(why, this.error, this.error.Txt_eDDA_Failed),
    });
  }

  card = () =>
    this.road.live(({ card }) => (card ? [{ title: this.setUp.Lbl_eDDA_Card, value: cardName(card) }] : []));

  accountField = () =>
    this.road.live(({ draft }) => ({
      chosen: draft?.isFromOtherBank
        ? this.setUp.Txt_eDDA_OtherBank
        : draft?.account && accountLabel(draft.account),
    }));

  /**
   * The last row stands for another bank and carries no account. That undefined payload is what
   * `chooseAccount` recognises it by.
   */
  accounts = () =>
    this.road.live(({ debitAccounts = [], draft }) => [
      ...debitAccounts.map((account) => ({
        title: account.accountName,
        note: account.displayAccountNumber,
        isChosen: account.accId === draft?.account?.accId,
        payload: account,
      })),
      {
        title: this.setUp.Txt_eDDA_OtherBank,
        note: this.setUp.Txt_eDDA_OtherBankNote,
        isChosen: draft?.isFromOtherBank === true,
        payload: undefined,
      },
    ]);

  /**
   * Sets both members at once, so an own account and another bank are never chosen together. Bank,
   * number and amount remain in the draft and are there again if the customer switches back.
   */
  chooseAccount({ payload: account }: Tap<SourceAccount | undefined>): void {
    this.change({ account, isFromOtherBank: !account });
  }

  /**
   * Picking a bank changes the draft, so without one there is no point in loading the banks.
   */
  getBankList() {
    if (!this.road.state.draft) return 'start' as const;
    return this.load(this.bankList.getBankList(), {
      ok: (banks) => {
        this.road.set({ banks });
        return 'banks';
      },
    });
  }

  banks = () =>
    this.road.live(({ banks, draft }) =>
      banks.map((bank) => ({
        title: bank.bankName,
        isChosen: isSameBank(bank, draft?.bank),
        payload: bank,
      })),
    );

  chooseBank = ({ payload: bank }: Tap<Bank>): void => this.change({ bank });
  bankField = () => this.road.live(({ draft }) => ({ chosen: draft?.bank?.bankName }));

  enterNumber = ({ payload: number }: Tap<string>): void => this.change({ number });
  /**
   * An empty number shows no error, since the customer may not have got to it yet; it still keeps
   * the review closed.
   */
  numberField = () =>
    this.road.live(({ draft: { number } = { number: '' } }) =>
      fieldView({
        value: number,
        error: number && !isAccountNumber(number) ? this.setUp.Err_eDDA_Number : undefined,
      }),
    );

  planField = () => this.road.live(({ draft }) => ({ chosen: draft?.option && this.planName(draft.option) }));

  /**
   * No percentage is passed, so the name of the percentage plan shows the words inside its braces.
   */
  plans = () =>
    this.road.live(({ draft }) =>
      optionsInOrder.map((option) => ({
        title: this.planName(option),
        isChosen: option === draft?.option,
        payload: option,
      })),
    );

  selectPaymentOption = ({ payload: option }: Tap<PaymentOption>): void => this.change({ option });

  enterPercentage = ({ payload: percentage }: Tap<string>): void => this.change({ percentage });
  /**
   * The error follows `readPercentage`: '0' or '101' is marked, while '7%' passes and an empty
   * field stays unmarked.
   */
  percentageField = () =>
    this.road.live(({ draft: { percentage } = { percentage: '' } }) =>
      fieldView({
        value: percentage,
        hint: this.setUp.Txt_eDDA_PercentageHint,
        error: percentage && !readPercentage(percentage) ? this.setUp.Err_eDDA_Percentage : undefined,
      }),
    );

  enterAmount = ({ payload: typed }: Tap<string>): void => this.change({ typed });
  amountField = () =>
    this.road.live(({ card, draft }) => {
      if (!card || !draft) return undefined;
      const { currencyCode, creditLimit } = card;
      // One sentence serves as both hint and error. Without a credit limit there is no bound to
      // name, and the hint is left empty.
      const most =
        creditLimit &&
        `${this.most.Err_eDDA_Desc1} ${this.money(card, creditLimit)}, ${this.most.Err_eDDA_Desc2}`;
      const amount = this.appUtils.readTyped(draft.typed);
      // The check for an empty amount comes first because `Big` throws on an empty string. The
      // comparison is decimal, so no rounding of floating-point numbers can shift the bound.
      const isTooMuch = amount && creditLimit && new Big(amount).gt(creditLimit);
      // Being over the limit wins over being malformed below, as that message names the bound.
      // With a limit of 5000, typing 6000 shows the hint's own sentence as the error.
      const isWrong = draft.typed && !isAmount(amount, currencyCode);
      return fieldView({
        value: draft.typed,
        currency: currencyCode,
        hint: most,
        error: isTooMuch ? most : isWrong ? this.setUp.Err_eDDA_Amount : undefined,
      });
    });

  /**
   * Shows the values of the request, not of the draft, so the customer reviews what will be sent:
   * a typed ' 07 % ' appears as 7%.
   */
  summary = () =>
    this.road.live((state) => {
      const { card, draft } = state;
      const request = this.requestIn(state);
      if (!card || !draft?.option || !request) return undefined;
      const { account, bank, option } = draft;
      const { accountNumber, maximumAmount } = request.debitFrom;
      const plan = this.planName(option, request.paymentPlan.paymentPercentage);
      const from = account ? accountLabel(account) : joined(' ', bank?.bankName, accountNumber);
      return this.linesOf(card, from, plan, readDecimal(maximumAmount));
    });

  /**
   * Builds the request again from the current state instead of taking one from the review, and
   * sends nothing if it is incomplete.
   */
  confirm() {
    const request = this.requestIn(this.road.state);
    if (!request) return undefined;
    const plan = this.api.setUp(request, this.error.Txt_eDDA_WhereToLook);
    return this.send(plan, {
      once: this.road.state.order,
      ok: (registration) => {
        // Unless our bank says otherwise, another one has yet to agree.
        const isToBeAgreed =
          !registration.registrationStatus && this.road.state.draft?.isFromOtherBank === true;
        // With no status in the reply, a set-up from another bank is 'pending' and one from an own
        // account is 'done'. A reply of "PENDING" is 'pending' for both.
        return isPending(registration) || isToBeAgreed ? 'pending' : 'done';
      },
      failed: (why) => refused(why, this.error, this.error.Txt_eDDA_Failed),
    });
  }

  /**
   * Starts from the reviewed lines, or from none if there is no summary, and adds the reference.
   * Lines without a value are dropped, so a missing reference leaves no empty row.
   */
  receipt = () =>
    this.summary().pipe(
      map((lines = []) => [
        ...lines,
        { title: this.result.Txt_eDDA_TrxnID, value: this.road.state.order.reply?.registrationReferenceId },
      ]),
      map((lines) => lines.filter(({ value }) => value)),
    );

  /** What the form comes to, once nothing is missing. */
  private requestIn({ card, detail, draft }: Repayment): RepaymentRequest | undefined {
    const debitFrom = card && draft && this.debitFrom(card, draft, detail);
    const paymentPercentage = readPercentage(draft?.percentage ?? '');
    // The percentage counts only for the percentage plan; a wrong one left over from an earlier
    // choice doesn't block the other plans.
    if (!debitFrom || !draft.option || (draft.option === 'STATEMENT_PERCENTAGE' && !paymentPercentage))
      return undefined;
    // The registration reference is present only when an existing direct debit is edited. The
    // percentage is spread in only for its own plan, so a leftover one isn't sent.
    return {
      accountId: card.accountId,
      registrationReferenceId: detail?.registrationReferenceId,
      debitFrom,
      paymentPlan: {
        amountPaymentOption: draft.option,
        ...(draft.option === 'STATEMENT_PERCENTAGE' && { paymentPercentage }),
      },
    };
  }

  /**
   * Gives the paying side of the request, or undefined while it is incomplete. An own account
   * comes with a bound, except in the case below; an account at another bank comes without one.
   */
  private debitFrom({ currencyCode, creditLimit }: Enrolment, draft: Draft, detail?: EnrolmentDetail) {
    const { account, bank, number, typed } = draft;
    // An account that goes on paying keeps a bound of which the bank hasn't told.
    const keepsBound = account?.accId === detail?.debitAccountId && !detail?.maximumAmount;
    // Editing a plan without a known bound and leaving the amount empty sends the account alone.
    // In a new set-up there is no detail, the ids differ, and the amount is checked as usual.
    if (account && !typed && keepsBound) return { accountId: account.accId };
    if (account) {
      const maximumAmount = this.appUtils.readTyped(typed);
      // `isAmount` comes first so that only an accepted amount reaches `Big`. An amount equal to
      // the credit limit is allowed, and a card without a limit sets no upper bound.
      const isAllowed =
        isAmount(maximumAmount, currencyCode) && (!creditLimit || new Big(maximumAmount).lte(creditLimit));
      return isAllowed ? { accountId: account.accId, maximumAmount } : undefined;
    }
    return bank && isAccountNumber(number)
      ? {
          bankIdentifierCode: bank.bankIdentifierCode,
          bankName: bank.bankName,
          accountNumber: plainNumber(number),
        }
      : undefined;
  }

  /**
   * Puts a new draft into the state instead of altering the old one, and needs a draft that
   * `beginDraft` has made.
   */
  private change(draft: Partial<Draft>): void {
    this.road.set({ draft: { ...this.road.need('draft'), ...draft } });
  }

  private planName = (option: PaymentOption, percentage?: string): string =>
    planText(this.setUp[`Txt_eDDA_${paymentOptions[option]}`], percentage);

  /**
   * Shared by the card's detail and the review, so both list the same lines in the same order.
   * Without a maximum the amount line is left out.
   */
  private linesOf(
    card: Enrolment,
    from: string | undefined,
    plan: string | undefined,
    most?: Decimal,
  ): readonly Line[] {
    return [
      { title: this.setUp.Lbl_eDDA_Card, value: cardName(card) },
      { title: this.from.Txt_eDDA_DebitFrom, value: from },
      ...(most ? [{ title: this.setUp.Lbl_eDDA_Amount, value: this.money(card, most) }] : []),
      { title: this.setUp.Lbl_eDDA_PaymentPlan, value: plan },
    ];
  }

  private money = ({ currencyCode }: Enrolment, amount: Decimal): string =>
    this.appUtils.formatCurrencyHelper(currencyCode, amount);
}

/**
 * Object keys that aren't integers keep the order in which they were written, so `paymentOptions`
 * sets the order on the sheet. The class above reads this constant only inside functions, which
 * run after the module has loaded.
 */
const optionsInOrder = Object.keys(paymentOptions) as PaymentOption[];
const cardName = ({ productName, displayCardNumber }: Enrolment): string =>
  `${productName} ${displayCardNumber}`;
