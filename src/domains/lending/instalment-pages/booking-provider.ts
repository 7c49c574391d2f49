/*
 * Carries a conversion from the offered plans through schedule and review to the booking, and
 * keeps each result on the shared EppRoad. The page guards and row conditions read that road, so a
 * method stores its result before it answers with the key that opens the next page. Conversion and
 * card are read here but not set, so they must be on the road beforehand. When the schedule, the
 * review or the booking fails, the refusal also starts a fresh look at what can still be
 * converted.
 */
import { inject } from '@angular/core';
import { forkJoin, map } from 'rxjs';
import { showDay } from '#base/days';
import { type BankAmount, decimalsOf, isPositive } from '#base/money';
import { fillIn, fillInName } from '#base/text';
import type { CardTransaction } from '#business/cards/records';
import type { CallFailure } from '#core/calls/failure';
import {
  EppBookingService,
  type EppPlan,
  figuresOf,
  instalmentRules,
  keptAmong,
  longestOf,
} from '#domains/lending/card-instalments/public';
import type { HeaderView } from '#lumora/engine/views';
import type { BoxTap, Tap } from '#lumora/providers/calls';
import { LumoraProviderBase } from '#lumora/providers/provider-base';
import { consentView, type Line, refused } from '#lumora/providers/views';
import type { LoanOffer } from '#lumora/widgets/choices/tandrill/tandrill';
import { Agreements } from '../shared/agreements';
import { EppRoad, nameOf } from './road';
import { planChosen, reviewShown } from './tags';
import { figureText, keyFactsText, text } from './texts';

/** The plan of instalments, from those that the bank offers to the one that is booked. */
export class EppBookingFdm extends LumoraProviderBase {
  private readonly bookings = inject(EppBookingService);
  private readonly agreements = inject(Agreements);
  private readonly rules = instalmentRules();
  private readonly text = this.texts(text);
  private readonly keyFactsText = this.texts(keyFactsText);
  private readonly figures = this.texts(figureText);
  private readonly road = inject(EppRoad);

  hasPlans = () => this.road.has('plans');
  hasPlan = () => this.road.has('plan');
  hasSchedule = () => this.road.has('schedule');
  hasReview = () => this.road.has('review');
  /**
   * Rests on the order itself, the same object that submitEpp hands over as once.
   */
  isBooked = () => this.road.live(({ order }) => order.isDone);

  explainsInterest = () => this.rules.explainsInterest;

  /** The plan that was chosen before stays chosen, at its new price. */
  searchPlans() {
    const found = this.bookings.getEasyPaymentPlans(this.road.need('conversion'));
    return this.load(found.pipe(map((answer) => ({ plans: answer?.eppOffers }))), {
      ok: ({ plans }) => {
        // A missing list differs from an empty one: without a list, what can be converted is
        // looked up again and the plans count as unavailable, while an empty list simply means
        // that there are none.
        if (!plans) {
          this.lookAgain();
          return this.withoutPlans(this.text.Txt_PlansUnavailable);
        }
        if (plans.length === 0) return this.withoutPlans(this.text.Txt_NoPlans);
        const { plan } = this.road.state;
        // Without the rule nothing is chosen beforehand, so hasPlan stays false and Continue stays
        // disabled until the customer picks.
        const usual = this.rules.eppDefaultSelectMaxTenor ? longestOf(plans) : undefined;
        // The default counts only where no plan was held. An earlier choice is sought among the
        // new plans, so that its figures are the new ones.
        this.road.set({ plans, plan: plan ? keptAmong(plans, plan) : usual, asksForMeaning: false });
        return 'plans';
      },
    });
  }

  private withoutPlans = (reason: string) => ({ key: 'refused', args: { reason } }) as const;

  /**
   * Each option carries its plan index as a string, and selectedTxn is written the same way so
   * that the two can match. chooseTEPPInstallment compares in that form too.
   */
  planOptions = () =>
    this.road.live(({ plans = [], plan }) => ({
      options: plans.map((one): LoanOffer => ({
        title: this.months(one),
        text: fillIn(this.feeOf(one) ? this.text.Txt_PlanWithFee : this.text.Txt_Plan, {
          instalment: this.money(one.installmentAmount),
          interest: this.money(one.totalInterestAmount),
          fee: this.feeOf(one),
        }),
        value: String(one.selectedRepaymentPlanIndex),
      })),
      selectedTxn: plan && String(plan.selectedRepaymentPlanIndex),
    }));

  getLumoraHeaderToolTipText = () =>
    this.road.live(({ asksForMeaning = false }): HeaderView => ({
      headerTooltip: { showTooltip: asksForMeaning, content: this.text.Txt_Meaning },
    }));

  openTooltip(): void {
    this.road.set({ asksForMeaning: true });
  }

  closeTooltip(): void {
    this.road.set({ asksForMeaning: false });
  }

  chooseTEPPInstallment({ payload: { value } }: Tap<{ readonly value: string }>): void {
    // A value that fits none of the plans gives undefined, which is then stored in place of the
    // earlier choice.
    const plan = this.road.state.plans?.find((one) => String(one.selectedRepaymentPlanIndex) === value);
    this.road.set({ plan });
  }

  /**
   * The schedule is stored first and 'schedule' answered after, since the sheet's guard asks for
   * it on entry.
   */
  fetchRepaymentSchedule() {
    const of = { conversion: this.road.need('conversion'), plan: this.road.need('plan') };
    return this.load(this.bookings.getRepaymentSchedule(of), {
      ok: (schedule) => {
        this.road.set({ schedule });
        return 'schedule';
      },
      failed: (why) => this.refuse(why),
    });
  }

  scheduleRows = () =>
    this.road.state.schedule?.map((one): Line => ({
      title: showDay(one.installmentDate),
      value: this.money(one.installmentAmount),
      note: fillIn(this.text.Txt_Instalment, { interest: this.money(one.installmentInterestAmount) }),
    }));

  // What is booked

  reviewPlan() {
    const conversion = this.road.need('conversion');
    const plan = this.road.need('plan');
    // The two answers are needed together: forkJoin emits once both calls are complete, and a
    // failure of either one fails the review.
    const asked = forkJoin({
      rates: this.bookings.getRates(conversion, plan),
      review: this.bookings.review(conversion, plan),
    });
    return this.load(asked, {
      ok: ({ rates, review }) => {
        // The rates are spread last, so they replace fields of the same name in the plan that was
        // offered. Consent is cleared because it belongs to one review: whoever goes back and
        // reviews another plan has to agree again.
        this.road.set({ plan: { ...plan, ...rates }, review, hasAgreed: undefined });
        return 'review';
      },
      failed: (why) => this.refuse(why),
    });
  }

  /**
   * Serves both the review and the booked page. A statement gives one row with its loan amount,
   * while purchases give a row apiece: three purchases make three rows between the card and the
   * number of months.
   */
  summary = (): readonly Line[] => {
    const { isStatement, statementDate, transactions, loanAmount } = this.road.need('conversion');
    const plan = this.road.need('plan');
    const card = this.road.need('card');
    // Passed to figuresOf, which thereby formats amounts in the conversion's currency without
    // knowing this provider. Rates have two forms, picked by isAsAmount.
    const write = {
      amount: (amount: BankAmount) => this.money(amount),
      rate: (rate: string, isAsAmount = false) =>
        isAsAmount ? this.appUtils.formatAmount(rate) : this.appUtils.amountFormatter(rate),
    };
    // The order here is the order on the page. The figures come with a label where a Line has a
    // title, so the last step renames it and keeps the rest.
    return [
      { title: this.text.Lbl_Card, value: nameOf(card) },
      ...(isStatement
        ? [
            {
              title: statementDate
                ? fillInName(this.text.Lbl_Statement, { day: showDay(statementDate) })
                : this.text.Lbl_Amount,
              value: this.money(loanAmount),
            },
          ]
        : transactions.map((one) => ({
            title: one.transactionDescription,
            value: this.money(one.transactionAmount),
          }))),
      { title: this.text.Lbl_Tenor, value: this.months(plan) },
      { title: this.text.Lbl_Instalment, value: this.money(plan.installmentAmount) },
      ...figuresOf(plan, 'review', this.rules, this.figures, write).map(({ label, ...figure }) => ({
        title: label,
        ...figure,
      })),
    ];
  };

  takesAgreement = () => this.road.live(({ review }) => Boolean(review?.userAgreement));

  agreement = () => this.road.live(({ hasAgreed = false }) => consentView(this.text.Txt_Agree, hasAgreed));

  agree({ payload: { checked } }: BoxTap): void {
    // Unticking stores undefined and not false; agreement and canBook both read that as false
    // through their defaults.
    this.road.set({ hasAgreed: checked || undefined });
  }

  /**
   * Consent counts only where the review brings an agreement. A review without one can be booked
   * at once; with one, booking waits until hasAgreed is true; without a review it is never
   * possible.
   */
  canBook = () =>
    this.road.live(
      ({ review, hasAgreed = false }) => Boolean(review) && (!review?.userAgreement || hasAgreed),
    );

  openAgreement(): void {
    this.agreements.show(this.road.need('review').userAgreement, this.text);
  }

  openTerms(): void {
    // The document's address is a text as well, so title and PDF come from the same set of texts.
    const { Txt_TC_desc_link_EPP: docTitle, Txt_kftc_Pdf_Name_EPP: docUrl } = this.keyFactsText;
    this.openPdf({ docTitle, docUrl });
  }

  /** Shops that pay the interest have terms of their own. */
  isPromotion = () =>
    this.road.live(
      ({ conversion }) =>
        conversion?.transactions.some(({ transactionCategory }) => transactionCategory === 'partner') ===
        true,
    );

  openPromotionTerms(): void {
    const { Txt_kftc_TCHrd_EPP: docTitle, Txt_kftc_Promo_Pdf_Name_EPP: docUrl } = this.keyFactsText;
    this.openPdf({ docTitle, docUrl });
  }

  submitEpp() {
    const { cardId } = this.road.need('conversion');
    // The order from the road goes along as once, and the same order later answers isBooked and
    // supplies the reply that bookedMessage reads.
    return this.send(this.bookings.booking(cardId, this.road.need('review'), this.text.Txt_WhereToLook), {
      once: this.road.state.order,
      spent: () => {
        this.bookings.forget();
        this.appStore.addCustStore('nboRefreshRequired', true);
      },
      ok: () => 'booked',
      failed: (why) => this.refuse(why),
    });
  }

  /**
   * The instalment in the bank's reply goes before the one in the plan, which serves only where
   * the reply or its amount is missing.
   */
  bookedMessage = () =>
    fillIn(this.road.need('conversion').isPending ? this.text.Txt_BookedPending : this.text.Txt_Booked, {
      amount: this.money(this.road.need('conversion').loanAmount),
      count: this.road.need('plan').tenor,
      instalment: this.money(
        this.road.state.order.reply?.installmentAmount ?? this.road.need('plan').installmentAmount,
      ),
    });

  recordTEPPBookingPage400PageLoad = () => reviewShown(this.road.need('conversion'));
  recordTEPPBookingPage400Action1 = () =>
    planChosen(this.road.need('conversion'), this.road.need('plan').tenor);

  private months({ tenor: count }: EppPlan): string {
    return fillIn(this.text.Txt_Months, { count });
  }

  /** Some plans say only which share it is. Nothing for one without a fee. */
  private feeOf({
    oneTimeProcessingFeeIndicator: form,
    oneTimeProcessingFeeAmount: fee,
    oneTimeProcessingFeePercentage: share,
  }: EppPlan): string | undefined {
    // An amount goes before a share, even where the form is 'PERCENTAGE'. Under 'NOT_APPLICABLE'
    // neither is shown, whatever the other two fields say.
    if (form !== 'NOT_APPLICABLE' && isPositive(fee)) return this.money(fee);
    // With form 'PERCENTAGE', no positive amount and a share of '1.5', the result is the formatted
    // share followed by the percent text. A missing or zero share gives undefined, and planOptions
    // then takes the text without a fee.
    if (form !== 'PERCENTAGE' || !share || !isPositive(share)) return undefined;
    return this.appUtils.formatAmount(share, decimalsOf(share)) + this.figures.Lbl_EPPBkOneTimeFeePercent;
  }

  /** What he has paid or converted elsewhere is no longer his to choose. */
  private lookAgain(): void {
    const { cardId, isStatement, transactions } = this.road.need('conversion');
    if (isStatement) {
      const latest = this.bookings.findConvertibleStatement(cardId);
      // If no statement comes back, the empty object leaves the road as it was.
      return this.road.lookAgain(latest, ({ statement }) => (statement ? { statement } : {}));
    }
    this.road.lookAgain(this.bookings.getConvertibleTransactions(cardId), (now) => {
      const { settled, pending } = this.road.state;
      // Both lists are searched, so a purchase that has moved from pending to settled under the
      // same id still counts as there.
      const isLeft = keptIn([...now.eppTxnList, ...now.pendingTxnList]);
      // Nothing changes while the chosen purchases can all still be converted, so the selection
      // survives a refusal that had another cause.
      if (transactions.every(isLeft)) return {};
      // If A and B were chosen and the bank now lists only A, B drops out of the lists and the
      // selection is emptied, A included. The old lists are only filtered, so purchases that are
      // new at the bank do not appear through this.
      return { settled: settled.filter(isLeft), pending: pending.filter(isLeft), selected: [] };
    });
  }

  /**
   * The new look is only started here; the refusal is returned without its result.
   */
  private refuse(why: CallFailure) {
    this.lookAgain();
    return refused(why, this.text, this.text.Txt_Refused);
  }

  /**
   * The currency is the conversion's, so this can be used only while a conversion is on the road.
   */
  private money(amount: BankAmount): string {
    return this.appUtils.formatCurrencyHelper(this.road.need('conversion').currencyCode, amount);
  }
}

/**
 * Takes the list first and the purchase second, so that the result can go straight into every and
 * filter. Purchases are matched by reference id, because a new answer holds new objects.
 */
const keptIn =
  (all: readonly CardTransaction[]) =>
  ({ transactionReferenceId: id }: CardTransaction): boolean =>
    all.some((one) => one.transactionReferenceId === id);
