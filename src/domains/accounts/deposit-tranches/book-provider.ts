/*
 * Keeps the state of one booking of a certificate of deposit and turns it into what the pages
 * show. A single Road carries it: loading the list begins it, the customer's choices fill in
 * tranche, payer, amount and consent, review() adds the bank's recap, and
 * navigateToBookingConfirm() books that recap with the road's order. The view functions derive
 * their content from the road and store nothing. Order matters, because later steps ask with
 * need() for what earlier ones put there; hasTranche, canConfirm and isBooked let the pages check
 * that first. The calls to the bank are left to Certificates.
 */
import { inject } from '@angular/core';
import { showDay } from '#base/days';
import type { FlowKey } from '#base/flow';
import { type Decimal, isPositive, showPercent } from '#base/money';
import { accountLabel, fillIn, joined } from '#base/text';
import { proposed } from '#base/told';
import { Submission } from '#core/step-up/submission';
import { accountBy, availableIn } from '#core/stores/customer-profile';
import type { BoxTap, Tap } from '#lumora/providers/calls';
import { LumoraProviderBase } from '#lumora/providers/provider-base';
import { consentView, fieldView, type Line, refused } from '#lumora/providers/views';
import {
  Certificates,
  checkAmount,
  type InterestPlan,
  isKnownAmong,
  isMeant,
  keyOf,
  plans,
  tranchesOf,
} from './certificates';
import type { BookedCertificate, BookingFacts, SourceAccount, Tranche } from './records';
import * as tags from './tags';
import { bookedText, bookText, planText, reviewText } from './texts';

/**
 * Most of it is optional because the road exists before anything is loaded or chosen. `typed` is
 * the customer's text as entered, for the field to show; `amount` is what was read from it, for
 * the checks and the bank.
 */
interface Road {
  readonly order: Submission<BookedCertificate>;
  readonly tranches?: readonly Tranche[];
  readonly payers?: readonly SourceAccount[];
  readonly tranche?: Tranche;
  readonly payer?: SourceAccount;
  readonly typed?: string;
  readonly amount?: Decimal;
  /** He has left the amount's field. */
  readonly hasLeft: boolean;
  readonly hasAgreed: boolean;
  readonly recap?: FlowKey & BookingFacts;
}

/**
 * `satisfies` makes the compiler ask for a name here as soon as a plan is added to InterestPlan.
 */
const planNames = {
  half: 'Txt_certificatedeposit_half',
  monthly: 'Txt_certificatedeposit_monthly',
  lumpsum: 'txt_Certificatedeposit_lumpsum',
  quarterly: 'Txt_certificatedeposit_quarterly',
  yearly: 'Txt_certificatedeposit_yearly',
} as const satisfies Record<InterestPlan, string>;

/**
 * Spread over the road when a tranche is chosen, since amount and consent were given for the one
 * before. The undefined entries are needed: set() gets only changes, and a key left out would keep
 * its old value.
 */
const untouched = { typed: undefined, amount: undefined, hasLeft: false, hasAgreed: false } as const;

/**
 * Undefined while the tranche or the amount is missing. canGoOn takes that as not ready,
 * amountField as nothing to complain about.
 */
const checkOf = ({ tranche, amount }: Road) => tranche && amount && checkAmount(amount, tranche);

/** A new certificate of deposit: how its interest is paid, how much the customer puts in, and from where. */
export class CertificateOfDepositFdm extends LumoraProviderBase {
  private readonly certificates = inject(Certificates);
  private readonly text = this.texts(bookText);
  private readonly planText = this.texts(planText);
  private readonly reviewText = this.texts(reviewText);
  private readonly bookedText = this.texts(bookedText);
  private readonly money = this.appUtils.formatCurrencyHelper;
  private readonly road = this.pageRoad((scope): Road => ({
    order: new Submission(scope),
    hasLeft: false,
    hasAgreed: false,
  }));

  getTrenchesListFromResponse() {
    return this.load(this.certificates.getTranchesList(), {
      ok: ({ tranches, payers }) => {
        const isFresh = ({ freshFundAmount }: SourceAccount) => isPositive(freshFundAmount);
        this.road.begin({ tranches, payers, payer: proposed(payers, isFresh) });
        return payers.length > 0 ? 'options' : 'noAccount';
      },
      failed: ({ customCode }) => (customCode === 'NO_ACCOUNT' ? 'noAccount' : 'error'),
    });
  }

  optionRows = () => {
    // A falsy rule becomes undefined, so that tranchesOf falls back on its empty names. Each
    // tranche then lands under Txt_OtherPlan.
    const names = this.rule('ktrefresh-certificate-of-deposit') || undefined;
    // The undefined at the end gathers the tranches that fit no plan, so none is lost. Only the
    // first row of a group carries the heading, and a plan without tranches gives no rows and so
    // no heading. In the last group the note adds the bank's own word for the interest, which the
    // heading there can't tell.
    return [...plans, undefined].flatMap((plan) =>
      tranchesOf(plan, this.road.state.tranches ?? [], names).map((tranche, index) => ({
        title: this.tenor(tranche.tenor),
        value: this.percent(tranche),
        note: joined(
          ' · ',
          plan ? undefined : tranche.interestPaymentFrequency,
          isPositive(tranche.remainingTranchBar) &&
            fillIn(this.text.Txt_Remaining, { amount: this.amount(tranche.remainingTranchBar) }),
        ),
        sectionTitle:
          index === 0 ? (plan ? this.planText[planNames[plan]] : this.text.Txt_OtherPlan) : undefined,
        payload: tranche,
      })),
    );
  };

  hasNone = () => this.optionRows().length === 0;

  choose = ({ payload: tranche }: Tap<Tranche>): void => this.road.set({ tranche, ...untouched });

  tagOption = ({ interestPaymentFrequency = '', tenor }: Tranche) =>
    tags.optionChosen(interestPaymentFrequency, this.tenor(tenor));

  // How much, and from where

  hasTranche = () => this.road.live(({ tranche, order }) => tranche !== undefined && !order.isSpent);

  trancheName = () =>
    this.road.live(({ tranche }) =>
      tranche
        ? joined(' · ', this.tenor(tranche.tenor), this.percent(tranche), tranche.interestPaymentFrequency)
        : '',
    );

  payerView = () => this.road.live(({ payer }) => ({ chosen: payer && accountLabel(payer) }));

  payerOptions = () =>
    this.road.state.payers?.map((account) => {
      // The balance comes from the customer's profile, not from the list of payers, so an account
      // that isn't found there shows none.
      const known = accountBy(this.profile, account.accountId);
      return {
        title: account.accountName,
        note: account.accountNumber,
        value: known && this.amount(availableIn(known)),
        isChosen: account.accountId === this.road.state.payer?.accountId,
        payload: account,
      };
    });

  choosePayer = ({ payload: payer }: Tap<SourceAccount>): void => this.road.set({ payer });

  freshText = () =>
    this.road.live(({ payer }) =>
      payer?.freshFundAmount
        ? fillIn(this.text.Txt_Fresh, { amount: this.amount(payer.freshFundAmount) })
        : '',
    );

  amountField = () =>
    this.road.live((state) => {
      const { tranche, typed: value, hasLeft } = state;
      if (!tranche) return undefined;
      const limits = {
        minimum: this.amount(tranche.minimumAmount),
        remaining: this.amount(tranche.remainingTranchBar),
        unit: this.amount(tranche.muiltipleUnitOfBookAmount),
      };
      // With a minimum of 1500 and 20000 remaining, the '2' of a coming 2000 is BelowMinimum but
      // stays quiet until he leaves the field. 20500 is AboveRemaining and shows at once, as
      // further digits only make it larger.
      const check = checkOf(state) ?? 'Valid';
      // While he types, any amount is too small or uneven at first.
      const isWrong = check === 'AboveRemaining' || (hasLeft && check !== 'Valid');
      // The check's name is part of the text's key, so a new kind of check needs an Err_ text of
      // its own.
      return fieldView({
        value,
        currency: this.appUtils.format.currency,
        hint:
          tranche.minimumAmount && tranche.muiltipleUnitOfBookAmount
            ? fillIn(this.text.Txt_Steps, limits)
            : undefined,
        error: isWrong ? fillIn(this.text[`Err_${check}`], limits) : undefined,
      });
    });

  onAmountChange({ payload: typed }: Tap<string>): void {
    // Typing again clears hasLeft, so an amount being corrected isn't called too small or uneven
    // before he leaves the field once more.
    this.road.set({ typed, amount: this.appUtils.readTyped(typed), hasLeft: false });
  }

  leaveAmount = (): void => this.road.set({ hasLeft: true });

  terms = () => this.road.live(({ hasAgreed }) => consentView(this.text.Txt_Agree, hasAgreed));

  agree({ payload: { checked: hasAgreed } }: BoxTap): void {
    this.road.set({ hasAgreed });
  }

  canGoOn = () => this.road.live((state) => checkOf(state) === 'Valid' && state.hasAgreed);

  openProducts(): void {
    this.openPdf({ docTitle: this.text.Lbl_Products, docUrl: this.text.Url_Products });
  }

  openFactSheet(): void {
    this.openPdf({ docTitle: this.text.Lbl_FactSheet, docUrl: this.text.Url_FactSheet });
  }

  /**
   * Two doubts end in the same refusal. Before the call, the tranche's key must fit exactly one on
   * the list; after it, the recap of a tranche without an id must not name another tenor, as 6
   * where 3 was chosen. Only then is the recap stored, and that before 'review' is returned,
   * because the review page can't be entered without it.
   */
  review() {
    const tranche = this.road.need('tranche');
    // The bank would choose one by itself.
    const notTold = { key: 'refused', args: { reason: this.text.Txt_NotTold } } as const;
    if (!isKnownAmong(tranche, this.road.state.tranches ?? [])) return notTold;
    const { accountId } = this.road.need('payer');
    const wish = { ...keyOf(tranche), accountId, depositAmount: this.road.need('amount') };
    return this.load(this.certificates.reviewBooking(wish), {
      ok: (recap) => {
        if (!isMeant(tranche, recap)) return notTold;
        this.road.set({ recap });
        return 'review';
      },
      failed: (why) => {
        // He may have spent some of his money elsewhere.
        this.refreshProfile();
        return why.customCode === 'NOT_FRESH' ? 'notFresh' : refused(why, this.text);
      },
    });
  }

  // The review, and what has come of it

  canConfirm = () => this.road.live(({ recap, order }) => recap !== undefined && !order.isSpent);

  /**
   * The tenor is the recap's, or the tranche's where the recap has none; rate and plan are taken
   * from the tranche. Lines without a value drop out, such as the maturity when the bank gives no
   * date.
   */
  codDepositDetails = (): readonly Line[] => {
    const recap = this.road.need('recap');
    const tranche = this.road.need('tranche');
    const text = this.reviewText;
    const lines: readonly Line[] = [
      {
        sectionTitle: text.Txt_certificatedeposit_header1,
        title: text.Txt_certificatedeposit_header2,
        value: this.amountIn(recap),
      },
      { title: this.text.Lbl_Tenor, value: this.tenor(recap.tenor ?? tranche.tenor) },
      {
        title: text.Txt_certificatedeposit_maturity_label,
        value: recap.maturityDate && showDay(recap.maturityDate),
      },
      { title: this.text.Lbl_Rate, value: this.percent(tranche) },
      { title: this.text.Lbl_Plan, value: tranche.interestPaymentFrequency },
      { title: this.text.Lbl_From, value: accountLabel(this.road.need('payer')) },
    ];
    return lines.filter(({ value }) => value);
  };

  /**
   * The recap serves as the key of last resort: book() uses the one the last step brought, and the
   * recap's own if there is none. The order given as `once` is the one that hasTranche, canConfirm
   * and isBooked look at afterwards.
   */
  navigateToBookingConfirm() {
    return this.send(this.certificates.book(this.road.need('recap'), this.text.Txt_WhereToLook), {
      once: this.road.state.order,
      ok: () => 'booked',
      failed: (why) => refused(why, this.text),
    });
  }

  isBooked = () => this.road.live(({ order }) => order.isDone);

  getCodDepositConfirmationMessage = (): string => {
    const { reply } = this.road.state.order;
    return reply
      ? `${this.bookedText.Txt_certificatedeposit_successful_content} ${this.amountIn(reply)}`
      : '';
  };

  /**
   * Where the bank sends no headerData, referenceIn gives an empty string and the filter drops the
   * line.
   */
  reference = (): readonly Line[] =>
    [
      {
        title: this.bookedText.Txt_certificatedeposit_reference_no,
        value: this.road.state.order.reply?.reference,
      },
    ].filter(({ value }) => value);

  /** As the customer has reviewed it, where the bank doesn't say. */
  private amountIn({ depositAmount = this.road.need('recap').depositAmount }: BookingFacts): string {
    return this.amount(depositAmount);
  }

  /** The bank takes certificates in the market's own currency. */
  private amount(amount: string | undefined): string {
    return this.money(this.appUtils.format.currency, amount);
  }

  private percent({ interestRate }: Tranche): string {
    return interestRate ? showPercent(interestRate, this.appUtils.format) : '';
  }

  /** Of a certificate under review, the bank may say it in words. */
  private tenor(count: number | string | undefined): string {
    if (!count) return '';
    // 12 and '12' are both filled into Txt_Months, while '3 months' is no number and shows as it
    // stands.
    return Number.isNaN(Number(count)) ? String(count) : fillIn(this.text.Txt_Months, { count });
  }
}
