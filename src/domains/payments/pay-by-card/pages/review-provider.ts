/*
 * Shows the payment once more in full, sends it after the customer's consent and follows it until
 * the bank has settled it. The summary is worked out from the road's state; submit keeps a copy of
 * it with the reference under confirmed, and from then on the result and the receipt read that
 * copy. outcome asks the bank repeatedly and marks confirmed as settled, which changes title and
 * message, too. getReviewConfirmPage has to come first, since it turns away payments that are
 * incomplete or spent and takes back an older consent.
 */
import { inject } from '@angular/core';
import {
  catchError,
  defer,
  exhaustMap,
  map,
  type Observable,
  of,
  startWith,
  take,
  takeWhile,
  timer,
} from 'rxjs';
import { showDay } from '#base/days';
import { fillIn } from '#base/text';
import { ProfileApi } from '#business/api/profile-api';
import { BridgeService } from '#core/bridge/bridge-service';
import { reasonIn } from '#core/calls/failure';
import { during } from '#core/session/during';
import type { BoxTap, Tap } from '#lumora/providers/calls';
import { consentView, type Line } from '#lumora/providers/views';
import { Confirmation, referenceOf } from '../set-up/confirmation';
import { payeeFacts } from '../set-up/facts';
import { reviewedFee } from '../set-up/fees';
import { accountRules, payeeOf } from '../set-up/payee';
import { isNewAccount } from '../set-up/questions';
import { earnsEachTime } from '../set-up/rewards';
import { endDateOf, frequencyName } from '../set-up/schedule';
import { PayByCardProvider } from './provider-base';
import { disclaimerText, refusedText, resultText, reviewText } from './texts';

/**
 * In milliseconds, the time between two ticks of the timer in status.
 */
const pause = 2000;
/** The customer is not kept for longer than this many questions. */
const patience = 20;

/** The customer confirms a payment by card, and sees what comes of it. */
export class TollwayReviewFdm extends PayByCardProvider {
  private readonly confirmation = inject(Confirmation);
  private readonly bridge = inject(BridgeService);
  private readonly profiles = inject(ProfileApi);
  private readonly disclaimerText = this.texts(disclaimerText);
  private readonly reviewText = this.texts(reviewText);
  private readonly refusedText = this.texts(refusedText);
  private readonly resultText = this.texts(resultText);
  private readonly rules = accountRules(this.appStore.getGlobalConfig());

  canConfirm = () => this.road.live(({ hasAgreed, fee }) => hasAgreed && fee !== undefined);
  isConfirmed = () => this.road.has('confirmed');

  /** What has been sent is not reviewed again, and what was agreed to for another payment not for this one. */
  getReviewConfirmPage() {
    const { amount, card, fee, payment } = this.road.state;
    // isSpent belongs to the same Submission that submit passes as once, so going back after
    // sending leads to the start and not to a second review.
    if (!amount || !card || !fee || payment.isSpent) return 'start' as const;
    this.road.set({ hasAgreed: false });
    return 'review' as const;
  }

  summary = () => this.road.live(() => this.lines);

  /**
   * Worked out anew at each reading, in the order in which the page shows it. Without card,
   * schedule or fee there are no lines at all rather than half a summary.
   */
  private get lines(): readonly Line[] {
    const { state } = this.road;
    const { content, purpose, amount, card, schedule, fee, plan } = state;
    if (!card || !schedule || !fee) return [];
    const texts = this.reviewText;
    const display = content?.Tollway_AXSMerchantDisplay[purpose?.value ?? ''];
    const payee = payeeFacts(state, { branch: this.rules.branch, display }, texts);
    // An end date marks a schedule with several payments: it gets start, end and rhythm, while a
    // single payment gets one line with its day.
    const end = endDateOf(schedule);
    // Takes the chosen fee option into account, since the reward may depend on it. Without a
    // reward text the line is left out.
    const earned = this.earned(card, { schedule, option: fee.option });
    const rhythm = {
      frequency: frequencyName(schedule.frequency, texts.Txt_TollwayReg_Rcp_Frequency_Monthly, texts),
      count: schedule.count ?? 1,
    };
    return [
      ...payee.map(({ listFieldName = '', listFieldValue }) => ({
        title: listFieldName,
        value: listFieldValue,
      })),
      { title: texts.Lbl_Amount, value: this.money(amount) },
      { title: texts.Lbl_Card, value: `${card.cardName} ${card.displayCardNumber}` },
      ...(end
        ? [
            { title: texts.Lbl_TollwayReg_Rcp_DueDate, value: showDay(schedule.startDate) },
            { title: texts.Lbl_TollwayReg_Rcp_MntlyPymntEndDt, value: showDay(end) },
            { title: texts.Lbl_Frequency, value: fillIn(texts.Txt_Rhythm, rhythm) },
          ]
        : [{ title: texts.Lbl_TollwayReg_RcpDueDt, value: showDay(schedule.startDate) }]),
      { title: texts.Lbl_Fee, value: reviewedFee(fee, schedule, texts, this.ratesText, this.money) },
      ...(plan
        ? [
            {
              title: texts.Lbl_Instalments,
              value: fillIn(texts.Txt_Plan, {
                count: plan.tenor,
                amount: this.money(plan.monthlyInstallment),
              }),
            },
            ...this.rateLines(plan),
          ]
        : []),
      ...(earned
        ? [{ title: earnsEachTime(schedule) ? texts.Lbl_EarnsEachTime : texts.Lbl_Earns, value: earned }]
        : []),
    ];
  }

  /** Of a payee of whom the bank has warned him. */
  disclaimer = () =>
    this.road.live(({ payeeValidationId }) =>
      payeeValidationId
        ? `${this.disclaimerText.Txt_TollwaySetup_600_Disclaimer_SusPayee1} ${this.disclaimerText.Txt_TollwaySetup_600_Disclaimer_SusPayee2}`
        : undefined,
    );
  hasDisclaimer = () => this.road.has('payeeValidationId');

  /** Merchants have no place among the payees. */
  canSavePayee = () => this.road.live((state) => isNewAccount(state));
  savesPayee = () => this.road.live(({ savesPayee }) => ({ switchValue: savesPayee }));

  switchSaving({ payload: savesPayee }: Tap<boolean>): void {
    this.road.set({ savesPayee });
  }

  terms = () => this.reviewText.Txt_Terms.map((textValue) => ({ textValue }));

  consent = () =>
    this.road.live(({ hasAgreed }) => consentView(this.reviewText.Txt_TollwayReg_Rcp_Desc1, hasAgreed));

  agree({ payload: { checked: hasAgreed } }: BoxTap): void {
    this.road.set({ hasAgreed });
  }

  /**
   * Without a complete request or without consent nothing is sent, and undefined is returned.
   */
  submit() {
    const { state } = this.road;
    const request = this.confirmation.requestFor(state);
    if (!request || !state.hasAgreed) return undefined;
    // Read before sending, so that the receipt shows what was confirmed, even if the road's state
    // changes while the call is under way.
    const { lines } = this;
    return this.send(this.confirmation.setUp(request, payeeOf(state), this.reviewText.Txt_WhereToLook), {
      once: state.payment,
      ok: (receipt) => {
        // Has to be stored before 'confirmed' is returned, because the next page takes reference
        // and lines from it. The receipt means taken, not yet checked, hence isSettled false.
        this.road.set({ confirmed: { reference: referenceOf(receipt), lines, isSettled: false } });
        // What the bank offers him depends on what he has paid.
        this.appStore.addCustStore('nboRefreshRequired', true);
        return 'confirmed';
      },
      failed: (why) => {
        // The card may have too little left by now, while another hasn't.
        const cards = this.service.apiTollwayRewardPointsList(this.road.need('amount'));
        // The cards are loaded again in the background; the answer below doesn't wait for them.
        this.road.lookAgain(cards, (now) => ({ cards: now }));
        // The known reason comes first, then the message that came with the failure, then the
        // general text. The || also passes over an empty message, which ?? would show.
        const reason = reasonIn(why, this.refusedText) ?? (why.customMessage || this.refusedText.Err_Refused);
        return { key: 'refused', args: { reason } };
      },
    });
  }

  /** Until the bank has checked the payment, it reads as what it is: undecided. The wait ends with the page. */
  outcome = () =>
    this.status().pipe(
      map((isSettled) => ({
        title: this.titleOf(isSettled),
        ...(isSettled ? { icon: 'c-tick', tone: 'positive' } : { icon: 'c-clock', tone: 'info' }),
      })),
    );

  outcomeTitle = () => this.road.live(({ confirmed }) => this.titleOf(confirmed?.isSettled));
  outcomeMessage = () =>
    this.road.live(({ confirmed }) =>
      confirmed?.isSettled ? this.resultText.Txt_Done : this.resultText.Txt_Waiting,
    );

  /**
   * The default makes a missing confirmed read as waiting, so outcomeTitle can pass undefined.
   */
  private titleOf = (isSettled = false): string =>
    isSettled ? this.resultText.Hdr_Done : this.resultText.Hdr_Waiting;

  private status(): Observable<boolean> {
    // defer reads the road at each subscription. Whoever comes back to a settled payment gets true
    // at once, and the bank isn't asked again.
    return defer(() => {
      const { reference, isSettled } = this.road.need('confirmed');
      // Without a reference there is nothing to ask about, so the payment stays shown as waiting.
      if (isSettled || !reference) return of(isSettled);
      // A failed question counts as not settled yet. Uncaught, it would end the whole wait.
      const ask = () => this.service.isSettled(reference).pipe(catchError(() => of(false)));
      // Ticks at 0, 2, 4 seconds and so on; the twentieth and last comes after 38 seconds. take
      // counts ticks, not answers: exhaustMap skips those that fall into a question still open, so
      // a slow bank is asked fewer than twenty times. The inclusive takeWhile lets the first true
      // through and then stops the timer.
      return timer(0, pause).pipe(
        take(patience),
        exhaustMap(ask),
        map((isNow) => {
          // confirmed is read afresh here and just isSettled is changed, so reference and lines
          // stay. This write is what turns outcomeTitle and outcomeMessage.
          if (isNow) this.road.set({ confirmed: { ...this.road.need('confirmed'), isSettled: true } });
          return isNow;
        }),
        takeWhile((isNow) => !isNow, true),
        during(this.road.scope),
        startWith(false),
      );
    });
  }

  receipt() {
    // Uses the lines kept at sending, not the live summary. The reference leads them if there is
    // one.
    const { reference, lines } = this.road.need('confirmed');
    return reference ? [{ title: this.resultText.Lbl_Reference, value: reference }, ...lines] : lines;
  }

  /** The accounts are to show what has been paid. An older state of them is better than no way on. */
  clickSuccessDone = (): Observable<void> =>
    this.withLoader(this.profiles.updateCustomer()).pipe(
      catchError(() => of(undefined)),
      map(() => undefined),
    );

  shareThisTransV1(): Observable<void> {
    return this.bridge.shareTransactionWithCallback().pipe(
      map(() => undefined),
      // He may have changed his mind.
      catchError(() => of(undefined)),
    );
  }
}
