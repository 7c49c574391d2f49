/*
 * Keeps what one visit to the card payments has loaded and chosen, and turns it into rows,
 * conditions and outcomes for the pages. All of it lives in one state, visit: getTollwayList
 * begins it, choose puts a payment into it, and details, instalments, cancellation and a new
 * set-up read that payment from there. Calls and the store of known pages belong to
 * TollwayManageService, so a list that was seen before can come without a request. Methods that
 * end in a word, such as 'list' or 'start', leave the way onward to the page.
 */
import { inject } from '@angular/core';
import { catchError, forkJoin, map, type Observable, of } from 'rxjs';
import { accountLabel, behindMask } from '#base/text';
import { Submission } from '#core/step-up/submission';
import { accountBy } from '#core/stores/customer-profile';
import type { Selection } from '#lumora/primitives/core/selection';
import type { Tap } from '#lumora/providers/calls';
import type { Line } from '#lumora/providers/views';
import type { BusinessContent } from '../business-content';
import type { Enrolment, EnrolmentPage, InquiryType } from '../enrolments';
import { canSetUpAgain, knowsStatus } from '../manage/rules';
import {
  counted,
  detailWords,
  frequencyText,
  hasLumpSum,
  isLumpSumPaid,
  listWords,
  paysFeeEachTime,
  periodText,
  planOf,
  rateText,
  rateTitle,
  scheduleText,
  warningText,
} from '../manage/terms';
import { loadNames } from '../manage/texts';
import { TollwayManageService } from '../manage/tollway-manage-service';
import { detailsOf, purposeOf, recipientOf } from '../names';
import { ratesOf } from '../rates';
import { setUpAgain } from '../set-up/set-up';
import type { Instalment } from '../records';
import { PayByCardProvider } from './provider-base';
import { instructionTapped, managedTapped, newPaymentTapped } from './tags';
import { cancelledText, instructionText, listText, notCancelledText, sheetText } from './texts';

interface Managing {
  readonly names: Partial<BusinessContent>;
  /**
   * Empty where statuses aren't known; such a list is treated as active.
   */
  readonly status: InquiryType;
  /**
   * Undefined while a newly chosen list is on its way, which is different from a list without
   * payments.
   */
  readonly list?: EnrolmentPage;
  /** The list that he has chosen could not be loaded. */
  readonly hasFailed: boolean;
  /** The one that he looks at, and its cancellation. */
  readonly enrolment?: Enrolment;
  /**
   * Belongs to the chosen payment and is renewed with each choice.
   */
  readonly cancellation: Submission;
  readonly instalments?: readonly Instalment[];
}

/**
 * The literal types let each status look up its tab's text with the key checked.
 */
const tabs = {
  A: 'Tab_TollwayPymtList_Active',
  O: 'Tab_TollwayPymtList_Over',
  C: 'Tab_TollwayPymtList_Cancelled',
} as const;

/** What the customer pays by card, and has paid. */
export class TollwayManageFdm extends PayByCardProvider {
  private readonly payments = inject(TollwayManageService);
  /**
   * Has to be made here, while the object is being built, because loadNames injects. It gives an
   * empty object on failure, so missing names don't keep the list from showing.
   */
  private readonly names$ = loadNames();
  private readonly listText = this.texts(listText);
  private readonly text = this.texts(instructionText);
  private readonly sheetText = this.texts(sheetText);
  private readonly cancelledText = this.texts(cancelledText);
  private readonly notCancelledText = this.texts(notCancelledText);
  private readonly visit = this.pageRoad((scope): Managing => ({
    names: {},
    status: '',
    hasFailed: false,
    cancellation: new Submission(scope),
  }));

  hasEnrolment = () => this.visit.has('enrolment');
  isCancelled = () => this.visit.live(({ cancellation }) => cancellation.isDone);

  /** Who comes back finds the list on which he was. */
  getTollwayList() {
    // On a first visit the status is '', which becomes 'A' where statuses are known and stays ''
    // elsewhere. Who comes back from 'C' gets 'C' again.
    const status = this.visit.state.status || (knowsStatus(this.appStore) ? 'A' : '');
    const list = this.payments.getCreditCardPaymentEnrollmentList(status);
    // Waits for both the list and the names. Only a failing list makes the whole fail.
    return this.withLoader(forkJoin({ list, names: this.names$ })).pipe(
      map((known) => {
        this.visit.begin({ status, ...known });
        return 'list' as const;
      }),
    );
  }

  knowsStatus = () => knowsStatus(this.appStore);

  /**
   * With status '' no chip is checked.
   */
  statuses = () => {
    const { status } = this.visit.state;
    return (['A', 'O', 'C'] as const).map((value) => ({
      name: this.listText[tabs[value]],
      value,
      checked: value === status,
    }));
  };

  chooseStatus({ payload: { clickedItem } }: Tap<Selection>): Observable<void> {
    // Finding the value among the three codes also narrows its type; anything else counts as 'A'.
    const status = (['A', 'O', 'C'] as const).find((one) => one === clickedItem) ?? 'A';
    // The old list goes at once, so its payments don't stand under the new status while the answer
    // is awaited.
    this.visit.set({ status, list: undefined });
    return this.getTollwayDataList();
  }

  /**
   * A failure becomes hasFailed in the state instead of an error, so the page stays. Success and
   * failure both pass through take, and a retry clears the flag first.
   */
  getTollwayDataList(): Observable<void> {
    const { status } = this.visit.state;
    this.visit.set({ hasFailed: false });
    return this.withLoader(this.payments.getCreditCardPaymentEnrollmentList(status)).pipe(
      map((list) => ({ list })),
      catchError(() => of({ hasFailed: true })),
      map((answer) => this.take(status, answer)),
    );
  }

  /**
   * The service answers with the known payments and the new ones together: 20 known and 10 more
   * come as 30. So the list is replaced here, not added to. An error is passed on to the caller.
   */
  more(): Observable<void> {
    const { status } = this.visit.state;
    return this.withLoader(this.payments.getMoreCreditCardPaymentEnrollmentList(status)).pipe(
      map((list) => this.take(status, { list })),
    );
  }

  /** Unless the customer looks at another list by now. */
  private take(status: InquiryType, answer: Partial<Managing>): void {
    // Say he taps 'O' and then 'C', and the answer for 'O' comes last: 'O' is not the status any
    // more, so it is dropped here. The service has still kept it for later.
    if (this.visit.state.status === status) this.visit.set(answer);
  }

  hasMore = () => this.visit.live(({ list }) => list?.nextStartIndex !== undefined);
  hasFailed = () => this.visit.live(({ hasFailed }) => hasFailed);
  /**
   * A list that isn't there gives undefined, not 0, so nobody reads "no payments" during loading
   * or after a failure.
   */
  isEmpty = () => this.visit.live(({ list }) => list?.enrollments.length === 0);

  /**
   * Empty parts are left out before joining, so a payment without a known purpose shows its
   * schedule with no bar before it. The whole payment goes along as payload, which choose takes.
   */
  enrolments = () =>
    this.visit.live(({ list, names }) =>
      list?.enrollments.map((one) => ({
        title: recipientOf(one, this.listText.Txt_TollwayPymtList_MCST),
        note: [purposeOf(one, names), scheduleText(one, listWords(this.listText))]
          .filter(Boolean)
          .join(separator),
        value: this.money(one.transactionAmount),
        payload: one,
      })),
    );

  /**
   * A new Submission comes with each choice; otherwise a cancellation that is done would make
   * isCancelled true for the next payment too.
   */
  choose({ payload: enrolment }: Tap<Enrolment>): void {
    this.visit.set({ enrolment, cancellation: new Submission(this.visit.scope) });
  }

  getManageNewPayBtnClickSiteCatalyst = () => newPaymentTapped(this.commonService.countryCode);
  getManagePayLinkClickSiteCatalyst = (enrolment: Enrolment) =>
    instructionTapped(
      this.commonService.countryCode,
      enrolment.merchantName || purposeOf(enrolment, this.visit.state.names),
    );
  /**
   * One tag serves two buttons. The status tells which was tapped, since only one of them can be
   * shown for it.
   */
  getManagePayBtnClickSiteCatalyst = () =>
    managedTapped(
      this.commonService.countryCode,
      this.isActive ? 'Cancel Payment Instruction' : 'Reinitiate Payment',
    );

  /**
   * Where the market knows no statuses, '' lets payments be cancelled but not set up again.
   */
  private get isActive(): boolean {
    return ['', 'A'].includes(this.visit.state.status);
  }

  canSetUpAgain = () =>
    this.visit.live(
      ({ enrolment }) => !this.isActive && enrolment !== undefined && canSetUpAgain(this.appStore, enrolment),
    );
  canCancel = () => this.isActive;

  instruction = () =>
    this.visit.live(({ enrolment, names }) => (enrolment ? this.linesOf(enrolment, names) : []));

  /**
   * Puts the rows in a fixed order: payee, schedule and card first, the reference last, and
   * between them only what this payment has. An absent part spreads an empty array and leaves no
   * gap.
   */
  private linesOf(enrolment: Enrolment, names: Partial<BusinessContent>): readonly Line[] {
    const { text } = this;
    const { payeeAccountDetails: account, standingInstruction: order, paymentDescription } = enrolment;
    const plan = planOf(enrolment);
    const fee = this.money(enrolment.transactionFee);
    const eachTime = plan
      ? text.Txt_TollwayPymtDetail_OnetimefpoServiceFee
      : text.Txt_TollwayPymtDetail_ServiceFee;
    // Used only for a payment without a payee account; with one, the bank's name and the masked
    // number take their place.
    const details = detailsOf(enrolment).map(({ listFieldName, listFieldValue }) => ({
      title: listFieldName,
      value: listFieldValue,
    }));
    return [
      {
        title: recipientOf(enrolment, text.Txt_TollwayPymtList_MCST),
        note: purposeOf(enrolment, names),
        value: this.money(enrolment.transactionAmount),
      },
      {
        title: scheduleText(enrolment, detailWords(text)),
        note: paysFeeEachTime(enrolment) ? `+ ${fee} ${eachTime}` : undefined,
      },
      { title: text.Txt_TollwayPymtDetail_BillTo, value: this.cardOf(enrolment) },
      ...(order
        ? [
            {
              title: text.Lbl_TollwayPymtDetail_Frequency,
              value: frequencyText(enrolment, text),
              note: counted(order.standingInstructionDuration, text.Txt_TollwayPymtDetail_Payments),
            },
            { title: text.Lbl_TollwayPymtDetail_Period, value: periodText(order) },
          ]
        : []),
      ...(enrolment.transactionFeeOption === 'DISCOUNTED_LUMPSUM'
        ? [
            {
              title: text.Txt_TollwayPymtDetail_ServiceFee_onetime,
              note: text.Lbl_TollwayPymtDetail_ServiceFee_onetime,
              value: isLumpSumPaid(enrolment) ? `${fee}, ${text.Txt_TollwayPymtDetail_Paid}` : fee,
            },
          ]
        : []),
      ...(plan
        ? [
            {
              title: text.Txt_TollwayPymtDetail_EPP_RepaymentPeriod,
              value: counted(plan.tenor, text.Txt_TollwayReg_Sel_EPP_Months),
            },
            {
              title: text.Txt_TollwayReg_Sel_EPP_Monthly_repayment,
              value: this.money(plan.monthlyInstallment),
            },
            ...ratesOf(plan, this.commonService.countryCode).map(({ rate, percent }) => ({
              title: rateTitle(rate, text),
              value: rateText(percent, text),
            })),
          ]
        : []),
      ...(account
        ? [
            { title: text.Lbl_TollwayPymtDetail_RecipientBankName, value: account.payeeBankName },
            {
              title: text.Lbl_TollwayPymtDetail_RecipientActNo,
              value: behindMask(account.displayPayeeAccountNumber),
            },
            ...(paymentDescription
              ? [{ title: text.Lbl_TollwayPymtDetail_Description, value: paymentDescription }]
              : []),
          ]
        : details),
      { title: text.Lbl_TollwayPymtDetail_TxnID, value: enrolment.enrollmentReferenceNumber },
    ];
  }

  /**
   * An empty label becomes undefined, so the row has no value rather than an empty one.
   */
  private cardOf({ creditCard: { cardId } }: Enrolment): string | undefined {
    return accountLabel(accountBy(this.profile, cardId)) || undefined;
  }

  /**
   * A plan with a tenor of 0 counts as none, as planOf decides.
   */
  hasPlan = () => this.visit.live(({ enrolment }) => enrolment !== undefined && Boolean(planOf(enrolment)));

  getManageRepaymentDetails() {
    const { enrolment } = this.visit.state;
    const plan = enrolment && planOf(enrolment);
    // Without a plan or an amount there is nothing to ask the bank for, so the outcome is given at
    // once and not as an observable.
    if (!plan || !enrolment.transactionAmount) return 'start' as const;
    const { creditCard, transactionAmount } = enrolment;
    return this.withLoader(
      this.service.getEppRepaymentSchedule(creditCard.cardId, transactionAmount, plan.tenor),
    ).pipe(
      map((instalments) => {
        this.visit.set({ instalments });
        return 'instalments' as const;
      }),
    );
  }

  instalments = () => this.visit.live(({ instalments = [] }) => this.instalmentLines(instalments));

  /**
   * The fee is always passed, but warningText uses it only when one fee covers several payments.
   */
  warning(): string {
    const enrolment = this.visit.need('enrolment');
    return warningText(enrolment, this.money(enrolment.transactionFee), this.sheetText);
  }

  /**
   * The service only prepares the plan; send carries it out, with this choice's Submission as its
   * mark. On a refusal the bank's own message is shown if it has one, or else the general text.
   */
  cancel() {
    const { cancellation } = this.visit.state;
    const whereToLook = this.text.Txt_TollwayPymtDetail_WhereToLook;
    const plan = this.payments.cancellation(this.visit.need('enrolment'), whereToLook);
    return this.send(plan, {
      once: cancellation,
      ok: () => 'cancelled',
      failed: ({ customMessage }) => ({
        key: 'refused',
        args: { reason: customMessage || this.notCancelledText.Err_UnableToCancel_Desc2 },
      }),
    });
  }

  /**
   * Single payments are sorted out first. A monthly one with 'DISCOUNTED_LUMPSUM' gets the lumpsum
   * text, one with 'MONTHLY_RECURRING' the recurring text.
   */
  cancelledMessage(): string {
    const enrolment = this.visit.need('enrolment');
    const modes = this.cancelledText.Txt_TollwayCancelPymtConf_Modes;
    if (enrolment.paymentScheduleType === 'FUTURE_DATE') return modes.single;
    return hasLumpSum(enrolment) ? modes.lumpsum : modes.recurring;
  }

  /** A new payment begins with what the earlier one was. */
  setUpAgain() {
    const enrolment = this.visit.need('enrolment');
    return this.beginRoad().pipe(
      map((end) => {
        // Filled in after beginRoad has answered, and whatever that answer is; it goes on
        // unchanged as the page's outcome.
        this.road.set(setUpAgain(enrolment));
        return end;
      }),
    );
  }
}

/**
 * Non-breaking spaces, because HTML would draw two plain ones as one and could break the line at
 * the bar.
 */
const separator = '\u00a0\u00a0|\u00a0\u00a0';
