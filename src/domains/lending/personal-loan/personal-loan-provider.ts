import { inject } from '@angular/core';
import { catchError, EMPTY, filter, map, type Observable, of } from 'rxjs';
import type { Decimal } from '#base/money';
import { fillIn } from '#base/text';
import { lookUp } from '#base/words';
import { type NamedOffer, offerIn, OffersApi } from '#business/api/offers-api';
import { type CallFailure, isRefusal } from '#core/calls/failure';
import { NotificationService } from '#core/step-up/notification-service';
import { lumoraNotificationCodes } from '#core/step-up/notifications';
import { type Plan, Submission } from '#core/step-up/submission';
import type { SiteCatalystData } from '#core/domains/meta-event';
import type { Entry, Tap } from '#lumora/providers/calls';
import type { Line } from '#lumora/providers/views';
import { LoanProvider, tenorRange, type TypedAmount } from '../shared/loan-provider';
import { isOffered, type LoanPurpose, type Repayment, type RepaymentPlan } from '../shared/loans';
import { pdfText } from '../shared/texts';
import {
  type Application,
  type ApplicationUpdate,
  type Choice,
  type Decision,
  type LoanGroup,
  type LoanOffer,
  PersonalLoans,
  type ReviewedPersonalLoan,
  type Terms,
} from './personal-loans';
import type { TaggedPage } from './tags';
import { keyFactsText, purposesText, questionsText, text } from './texts';

interface Question {
  readonly question: string;
  readonly answer: string;
}

interface PersonalLoan extends TypedAmount {
  readonly order: Submission<Decision>;
  /** The bank's offer that has led him here. */
  readonly campaign?: NamedOffer;
  readonly offer?: LoanOffer;
  readonly application?: Application;
  readonly purpose?: LoanPurpose;
  /** Of the amount as it stands. */
  readonly plans?: readonly RepaymentPlan[];
  readonly plan?: RepaymentPlan;
  /** Why there are none. */
  readonly simulationError?: string;
  /** The months that he has chosen, for whatever amount. */
  readonly tenor?: string;
  readonly schedule?: readonly Repayment[];
  readonly review?: ReviewedPersonalLoan;
  readonly hasAgreed?: true;
  readonly decision?: Decision;
  /** The bank itself has said no to what he did last. */
  readonly functionalError?: 'proceedError';
}

/** What new loans and top-ups have in common: see `personalLoanPages`. */
export abstract class PersonalLoanProvider extends LoanProvider {
  protected readonly loans = inject(PersonalLoans);
  private readonly offers = inject(OffersApi);
  private readonly bus = inject(NotificationService);
  protected readonly text = this.texts(text);
  private readonly keyFactsText = this.texts(keyFactsText);
  private readonly pdfText = this.texts(pdfText);
  private readonly purposesText = this.texts(purposesText);
  private readonly questionsText = this.texts(questionsText);
  protected readonly road = this.pageRoad((scope): PersonalLoan => ({ order: new Submission(scope) }));

  protected abstract readonly group: LoanGroup;

  /** What the analytics hear of a button, if they want to. */
  protected abstract tagOf(page: TaggedPage, button: string): SiteCatalystData | undefined;

  getMonthlyClickSiteCatalyst = () => this.tagOf('amount', 'Monthly Repayment');
  getQuestionClickSiteCatalyst = () => this.tagOf('amount', 'Question');
  get600QuestionClickSiteCatalyst = () => this.tagOf('review', 'Repayment Schedule');
  get600TermsClickSiteCatalyst = () => this.tagOf('review', 'Terms and Conditions');
  getCloseOrDoneClickSiteCatalyst = () => {
    const { application, functionalError = 'error' } = this.road.state;
    return application && this.tagOf(functionalError, 'Close');
  };

  protected get loanCurrency(): string | undefined {
    return this.road.state.offer?.currencyCode;
  }

  protected get application(): Application {
    return this.road.need('application');
  }

  /** Of one that is still to be sent. */
  hasApplication = () =>
    this.road.live(({ application, decision }) => application !== undefined && !decision);
  /** Where the market names no purposes, it doesn't ask for one. */
  hasPurpose = () =>
    this.road.live(
      ({ application, purpose }) =>
        application !== undefined && (purpose !== undefined || this.purposesText.loanPurpose.length === 0),
    );
  hasPlan = () => this.road.has('plan');
  hasSchedule = () => this.road.has('schedule');
  hasReview = () => this.road.has('review');
  canBook = () => this.road.has('review', 'hasAgreed');
  whatToRead = () => this.road.live(({ hasAgreed }) => (hasAgreed ? undefined : this.text.Txt_MustAgree));
  hasDecision = () => this.road.has('decision');

  /**
   * Begins the road. Whoever has a loan can top it up, and whoever has none can have one. Where the bank won't say what it
   * would lend, it still decides on his application.
   */
  getOffer({ params }: Entry) {
    const begin = (offer: LoanOffer) => {
      if (!isOffered(offer)) return 'none';
      this.payOut.begin();
      this.road.begin({ offer, campaign: offerIn(params) });
      return 'shown';
    };
    return this.load(this.loans.getOffer(this.group), {
      ok: begin,
      failed: (why) => elsewhere(why) ?? (isRefusal(why) ? begin(this.loans.unnamedOffer()) : 'unavailable'),
    });
  }

  offerText = () =>
    this.road.live(
      ({ offer }) =>
        offer &&
        fillIn(this.text.Txt_Offer, {
          amount: this.money(offer.maximumAmount),
          rate: this.rate(offer),
          months: tenorRange(offer.minimumTenor, offer.maximumTenor),
        }),
    );

  /** What he owes may have changed elsewhere, and with it how much he can have. */
  protected override refuse(why: CallFailure, otherwise = this.say.Txt_Refused) {
    this.road.set({ functionalError: isRefusal(why) ? 'proceedError' : undefined });
    this.road.lookAgain(this.loans.getOffer(this.group), (offer) => ({ offer }));
    return super.refuse(why, otherwise);
  }

  /** Nothing that was said for another application stays. Where the bank has named no offer, it may have none after all. */
  protected addApplication<const Next extends string>(next: (application: Application) => Next) {
    return this.load(this.loans.applicationAdd(this.group), {
      ok: (application) => {
        const { offer, campaign } = this.road.state;
        this.payOut.begin();
        this.road.begin({ offer, campaign, application });
        return next(application);
      },
      failed: (why) => elsewhere(why) ?? this.refuse(why),
    });
  }

  /** A price that the customer has seen may hold no more, nor a reason why there is none. */
  protected sendUpdate(update: ApplicationUpdate) {
    return this.load(this.loans.applicationUpdate(this.group, update), {
      ok: () => {
        this.wish({
          typed: undefined,
          amount: undefined,
          plans: undefined,
          plan: undefined,
          simulationError: undefined,
        });
        return 'amount';
      },
      failed: (why) => this.refuse(why),
    });
  }

  protected yesOrNo(answer: boolean | undefined) {
    return [
      { name: this.text.Btn_Yes, value: 'yes', checked: answer === true },
      { name: this.text.Btn_No, value: 'no', checked: answer === false },
    ];
  }

  purposeField = () =>
    this.road.live(({ purpose }) =>
      this.purposesText.loanPurpose.length > 0 ? { chosen: purpose?.label } : undefined,
    );
  purposes = () => {
    const listed: readonly Choice[] = this.purposesText.loanPurpose;
    const purposes = listed.map(({ key: value, title: label }) => ({ value, label }));
    return this.purposesOf(purposes, this.road.state.purpose);
  };

  loanPurposeDynamicConfigV2({ payload: purpose }: Tap<LoanPurpose>): void {
    this.wish({ purpose });
  }

  /** The whole address of the terms, or the name of a file on the market's own server. */
  protected abstract readonly termsAddress: () => readonly [address: string, file: string];

  openTnCWebView(): void {
    const [address, file] = this.termsAddress();
    this.commonService.openInBrowser(address || this.commonService.getServerAsset(`html/${file}`));
  }

  questions = (): readonly Question[] => {
    const { feesInterestQuestion, installmentsQuestion, moreQuestion } = this.questionsText;
    return [...feesInterestQuestion, ...installmentsQuestion, ...moreQuestion];
  };
  hasQuestions = () => this.questions().length > 0;

  amountField = () =>
    this.road.live(({ offer, simulationError, ...entry }) => {
      const view = offer && this.amountView(offer, entry);
      return view && simulationError ? { ...view, errorMsg: simulationError, showErrorMsg: true } : view;
    });

  /** The price of another amount is none of this one's, and an answer that comes late is for an amount that has gone. */
  updateLoanAmount({ payload: typed }: Tap<string>): Observable<void> {
    const entry = this.readAmount(typed, this.road.need('offer'));
    this.wish({ ...entry, plans: undefined, plan: undefined, simulationError: undefined });
    const { amount } = entry;
    if (!amount) return EMPTY;
    return this.simulate(amount).pipe(
      filter(() => this.road.state.amount === amount),
      map((found) => this.road.set(found)),
    );
  }

  leaveAmount(): void {
    this.road.set({ hasTyped: true });
  }

  repaymentField = () =>
    this.road.live(({ plan }) => ({
      chosen:
        plan &&
        (fillIn(this.text.Txt_Monthly, { amount: this.money(plan.installmentAmount), months: plan.tenor }) ||
          fillIn(this.say.Txt_Months, { months: plan.tenor })),
    }));

  rateText = () =>
    this.road.live(({ plan }) => plan && fillIn(this.text.Txt_PlanRate, { rate: this.rate(plan) }));

  installmentOptions = () => {
    const { plans = [], plan } = this.road.state;
    return this.plansOf(plans).map(({ title, text: note, value }) => ({
      title,
      note,
      isChosen: value === plan?.tenor,
      payload: value,
    }));
  };

  selectInstallmentOption({ payload: tenor }: Tap<string>): void {
    this.wish({ tenor, plan: this.road.state.plans?.find((plan) => plan.tenor === tenor) });
  }

  fetchRepaymentSchedule() {
    return this.load(this.loans.repaymentSchedules(this.group, this.application, this.terms), {
      ok: (schedule) => {
        this.road.set({ schedule });
        return 'repaymentSchedulePage';
      },
      failed: (why) => this.notifyError(why, this.say.Txt_NoSchedule),
    });
  }

  /** Says it over the page, which stays as it is. */
  protected notifyError(why: CallFailure, otherwise: string): undefined {
    const { COMMON_ERROR: code, LUMORA } = lumoraNotificationCodes;
    const customMessage = {
      errHeaderText: this.say.Hdr_Refused,
      errHeaderContent: this.refuse(why, otherwise).args?.reason,
      errDescription: '',
      errBtnText: this.text.Btn_Close,
      errPhoneNumber: '',
      errDescription2: '',
    };
    const what =
      why.status === null ? { messageType: 'NETWORK' } : { messageType: 'CUSTOMMESSAGE', customMessage };
    this.bus.notify({ ...LUMORA, code, message: '', extras: { type: 'ERROR', ...what } });
  }

  scheduleRows = () => this.repaymentsOf(this.road.need('schedule'));

  /** Once it is settled where the money goes. Terms that change want his agreement anew. */
  reviewLoan() {
    const wish = {
      ...this.terms,
      loanPurpose: this.road.state.purpose?.value,
      disbursement: this.payOut.need('chosen'),
    };
    return this.load(this.loans.review(this.group, this.application, wish, this.road.need('plan')), {
      ok: (review) => {
        this.road.set({ review: this.paidTo(review), hasAgreed: undefined });
        return 'review';
      },
      failed: (why) => this.refuse(why),
    });
  }

  summary = (): readonly Line[] => {
    const review = this.road.need('review');
    const { outstandingAmount: owed } = review;
    return this.linesOf(review, [
      { title: this.say.Lbl_Purpose, value: this.road.state.purpose?.label },
      ...(Number(owed) > 0 ? [{ title: this.text.Lbl_Owed, value: this.money(owed) }] : []),
    ]);
  };

  agree(): void {
    this.road.set({ hasAgreed: true });
  }

  openKftcPdf(): void {
    const { Txt_TC_desc_link_UPL: docTitle, Txt_kftc_Pdf_Name_UPL: docUrl } = this.keyFactsText;
    this.openPdf({ docTitle, docUrl }, this.pdfText);
  }

  openKftcPromoPdf(): void {
    const { Txt_kftc_TCHrd_UPL: docTitle, Txt_kftc_Promo_Pdf_Name_UPL: docUrl } = this.keyFactsText;
    this.openPdf({ docTitle, docUrl }, this.pdfText);
  }

  /** What an application that was taken up again had asked for, only the bank knows. */
  receipt = (): readonly Line[] =>
    [
      { title: this.say.Lbl_Reference, value: this.road.need('decision').loanReferenceId },
      ...(this.road.state.review ? this.summary() : []),
    ].filter(({ value }) => value);

  /** The page of success is for loans that are paid out. Others say how else an application stands. */
  showOutcome() {
    const { decision } = this.road.state;
    if (!decision) return 'start';
    if (decision.outcome === 'paidOut') return 'paidOut';
    return decision.outcome === 'declined' ? 'declined' : 'received';
  }

  outcomeText = () => lookUp(this.text.Txt_Outcomes, this.road.need('decision').outcome, undefined);

  protected bookLoan<const Next extends string>(next: (decision: Decision) => Next) {
    const plan = this.loans.booking(this.group, this.application, this.road.need('review'));
    return this.sendFor(plan, this.road.state.order, next);
  }

  /** After it the loan may be paid out, also where nobody knows. */
  protected sendFor<const Next extends string>(
    plan: Plan<Decision>,
    once: Submission<Decision>,
    next: (decision: Decision) => Next,
  ) {
    return this.send(plan, {
      once,
      spent: () => this.nboOfferRefreshed(),
      ok: (decision) => {
        this.road.set({ decision });
        return next(decision);
      },
      failed: (why) => this.refuse(why),
    });
  }

  /** The offer was taken up, or perhaps. */
  private nboOfferRefreshed(): void {
    const { campaign } = this.road.state;
    if (campaign) this.offers.updateCopsOfferStatus(campaign, 'INTERESTED');
    this.appStore.addCustStore('nboRefreshRequired', true);
  }

  /** No way leads forward again to the review of another loan. */
  private wish(change: Partial<PersonalLoan>): void {
    this.road.set({ ...change, review: undefined });
  }

  private get terms(): Terms {
    return { loanAmount: this.road.need('amount'), tenor: this.road.need('plan').tenor };
  }

  /** Unless the customer has chosen, the plan whose instalments are the smallest. */
  private simulate(amount: Decimal): Observable<Pick<PersonalLoan, 'plans' | 'plan' | 'simulationError'>> {
    return this.loans.installmentSimulator(this.group, this.application, amount).pipe(
      map((plans) => {
        const { tenor } = this.road.state;
        if (plans.length === 0) return { simulationError: this.say.Txt_NoPlans };
        return { plans, plan: plans.find((plan) => plan.tenor === tenor) ?? plans[0] };
      }),
      catchError((why: unknown) => {
        const { args } = isRefusal(why) ? this.refuse(why, this.say.Txt_NoPlans) : {};
        return of({ simulationError: args?.reason ?? this.text.Txt_NoPrice });
      }),
    );
  }
}

/** Where a customer is better served whom the bank won't lend such a loan. Nothing for any other failure. */
function elsewhere({ customCode }: CallFailure) {
  if (customCode === 'HAS_LOAN' || customCode === 'HAS_NO_LOAN') return 'other';
  return customCode === 'NO_OFFER' ? 'none' : undefined;
}
