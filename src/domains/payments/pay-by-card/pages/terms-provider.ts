/*
 * Keeps amount, card, schedule, fee and plan in the shared road state and turns that state into
 * what the pages show. The steps build on each other: askForCards stores the amount and the cards,
 * chooseCard the card, and openSchedule needs both. Changes to the schedule go through change,
 * which drops the fees and asks for them again, and priced then settles which plan and fee still
 * hold. Choosing a fee or a plan only writes to the state, without a call to the bank.
 */
import { inject } from '@angular/core';
import { catchError, map, type Observable, of } from 'rxjs';
import { addMonths, type Day, showDay } from '#base/days';
import { currencyDecimals, type Decimal } from '#base/money';
import { fillIn } from '#base/text';
import { dataOr } from '#business/api/answers';
import { CallFailure } from '#core/calls/failure';
import type { Selection } from '#lumora/primitives/core/selection';
import type { Tap } from '#lumora/providers/calls';
import { fieldView } from '#lumora/providers/views';
import { type Availability, AvailabilityApi, fpsMode, isDown } from '../../shared/availability';
import { isAmount } from '../../shared/typed';
import {
  amountError,
  feeOfPlan,
  feeOptions,
  feeQuestion,
  feesFor,
  isNoFee,
  offeredFee,
  oneTimeFee,
  usualFee,
} from '../set-up/fees';
import { faceOf } from '../set-up/groups';
import {
  endDateOf,
  endDates,
  frequencies,
  frequencyName,
  isRecurring,
  type Schedule,
} from '../set-up/schedule';
import { type Fee, withTerms } from '../set-up/set-up';
import type { Fees, Frequency, InstalmentPlan, PayingCard } from '../records';
import { PayByCardProvider } from './provider-base';
import { amountText, cardText, daysText, text } from './texts';

/** With these the bank refuses the amount, and no card. */
const amountRefusals = ['TransactionAmountLow', 'TransactionAmountHigh', 'ExceedsCreditLimit'];

/** How much the customer pays, from which card and when, and what that costs. */
export class TollwayTermsFdm extends PayByCardProvider {
  private readonly availability = inject(AvailabilityApi);
  private readonly text = this.texts(text);
  private readonly amountText = this.texts(amountText);
  private readonly cardText = this.texts(cardText);
  private readonly daysText = this.texts(daysText);

  /**
   * These entry checks ask for what the step before has to have stored, so that a page opened out
   * of turn is not shown half empty.
   */
  hasPurpose = () => this.road.has('purpose', 'content');
  hasCards = () => this.road.has('cards');
  hasSchedule = () => this.road.has('schedule');

  amountField = () =>
    this.road.live(({ typed, amount, amountRefusal }) => {
      const currency = this.appUtils.getLocalCurrency();
      // What was typed wins over the stored amount, so input is never reformatted under the
      // customer's hands. Because of ??, even an emptied field stays empty, and the stored amount
      // appears only if nothing has been typed yet.
      return fieldView({
        value: typed ?? (amount && this.appUtils.formatAmount(amount, currencyDecimals(currency))),
        currency,
        error: amountError(amountRefusal, this.amountText),
      });
    });

  enterAmount({ payload: typed }: Tap<string>): void {
    // A refusal belongs to the amount that was sent. Clearing it with the next keystroke removes
    // the error and lets hasAmount become true again.
    this.road.set({ typed, amountRefusal: undefined });
  }

  /** What the bank has refused is not asked again. */
  hasAmount = () => this.road.live(({ amountRefusal }) => this.amount !== undefined && !amountRefusal);

  /**
   * Gives the typed amount if it is valid in the local currency, and the stored one only when
   * nothing was typed. Invalid input yields undefined and does not fall back to the stored amount,
   * which would otherwise be submitted unseen.
   */
  private get amount(): Decimal | undefined {
    const { typed, amount } = this.road.state;
    if (typed === undefined) return amount;
    const read = this.appUtils.readTyped(typed);
    return isAmount(read, this.appUtils.getLocalCurrency()) ? read : undefined;
  }

  /** The cards that can pay so much. */
  askForCards(): Observable<'cards' | undefined> {
    const { amount } = this;
    if (!amount) return of(undefined);
    // The cards go before the new request, so a list fetched for another amount can't remain if
    // the call fails.
    this.road.set({ ...withTerms(this.road.state, { amount }), cards: undefined });
    return this.withLoader(this.service.apiTollwayRewardPointsList(amount)).pipe(
      map((cards) => {
        // Must be stored before "cards" is returned, because the next page checks hasCards on
        // entry.
        this.road.set({ cards });
        return 'cards' as const;
      }),
      catchError((error: unknown) => {
        // Only refusals that concern the amount are handled here, and any other failure is passed
        // on. With "ExceedsCreditLimit" the code is stored, the field shows its error, hasAmount
        // turns false, and undefined keeps the customer on the page.
        if (!(error instanceof CallFailure) || !amountRefusals.includes(error.customCode)) throw error;
        this.road.set({ amountRefusal: error.customCode });
        return of(undefined);
      }),
    );
  }

  /** They may all be blocked, or have nothing left for it. */
  aboutCards = () =>
    this.road.live(({ cards = [] }) => (cards.length > 0 ? this.text.Lbl_Rewards : this.cardText.Txt_None));

  cards = () =>
    this.road.live(({ cards = [] }) =>
      cards.map((card) => ({
        title: card.cardName,
        note: card.displayCardNumber,
        value: this.earned(card),
        payload: card,
      })),
    );

  chooseCard({ payload: card }: Tap<PayingCard>): void {
    this.road.set(withTerms(this.road.state, { card }));
  }

  /** What was chosen yesterday may be over. */
  openSchedule() {
    const { amount, card, schedule, group, firstDay, fee } = this.road.state;
    if (!amount || !card || !firstDay) return 'start' as const;
    // Remembered apart from the fee itself, so that priced can look for whichever new option is
    // free of charge rather than for the same option again.
    this.road.set({ paysNoFee: isNoFee(fee) });
    // Defaults for a first visit: a group with mode MONTHLY starts out repeated, any other as a
    // single payment. A stored schedule overrides them field by field.
    const usual: Schedule = {
      type: group?.mode === 'MONTHLY' ? 'FUTURE_DATE_RECURRING' : 'FUTURE_DATE',
      startDate: firstDay,
      frequency: 'MONTHLY',
    };
    // Takes the later of the two days. With a first possible day of 10 May, a stored 3 May becomes
    // 10 May, while a stored 20 May is kept. It is spread last below so that it overrides the
    // stored date.
    const startDate = schedule && schedule.startDate > firstDay ? schedule.startDate : firstDay;
    return this.change({ ...usual, ...schedule, startDate }).pipe(map(() => 'schedule' as const));
  }

  /** Fees are asked for anew with any change, and nothing can be confirmed without them. */
  private change(to: Partial<Schedule>): Observable<void> {
    const { state } = this.road;
    // Makes a new object even when the values are equal, and askForFees tells requests apart by
    // that identity. The cast holds only if a schedule is stored already or the argument is
    // complete, as it is from openSchedule.
    const schedule = { ...state.schedule, ...to } as Schedule;
    this.road.set({ ...withTerms(state, { schedule }), fees: undefined });
    return this.askForFees();
  }

  /**
   * Takes everything from the state and has no parameters, so the retry button can call it as it
   * stands, without changing the schedule.
   */
  askForFees(): Observable<void> {
    const question = feeQuestion(this.road.state);
    // Kept to compare with the state when the answer arrives. If the customer picks the 5th and
    // then the 9th, a late answer for the 5th finds another schedule and is dropped.
    const { schedule } = this.road.state;
    // Hides the error note and the retry button while the new request is under way.
    this.road.set({ lacksFees: false });
    if (!question || !schedule) return of(undefined);
    // A failure becomes the state lacksFees instead of an error, so openSchedule still answers
    // "schedule" and the page opens with its retry button.
    return this.withLoader(this.service.apiTollwayFees(question)).pipe(
      map((fees) => this.priced(schedule, feesFor(schedule, fees))),
      catchError(() => of({ lacksFees: true })),
      map((answer) => {
        // The customer may have chosen other days meanwhile.
        if (this.road.state.schedule === schedule) this.road.set(answer);
      }),
    );
  }

  private priced(schedule: Schedule, fees: Fees) {
    const { fee: last, plan: lastPlan, paysNoFee } = this.road.state;
    const options = feeOptions(schedule, fees);
    // Found again by tenor, because the new answer brings new plan objects with new figures. A
    // plan of 12 survives if 12 is still offered and is dropped otherwise.
    const plan = fees.easyPaymentPlans?.find(({ tenor }) => tenor === lastPlan?.tenor);
    const chosen = options.find((one) => (paysNoFee ? isNoFee(one) : one.option === last?.option));
    // The plan's fee comes first, then the customer's former choice if it is still on offer, and
    // the usual fee last.
    const fee = plan ? feeOfPlan(plan) : (chosen ?? usualFee(schedule, fees));
    return { fees, plan, fee };
  }

  /** By FPS the money reaches accounts at other banks. Where the bank can't say, it does. */
  isFpsDown = () => {
    const { group } = this.road.state;
    // Only groups with the face "account" are checked. For the others the answer is false without
    // a call.
    if (!group || faceOf(group) !== 'account') return of(false);
    return this.availability.serviceAvailability().pipe(
      dataOr<Availability, Availability>({}),
      map((modes) => isDown(modes, fpsMode)),
    );
  };

  lacksFees = () => this.road.live(({ lacksFees }) => lacksFees);
  hasFee = () => this.road.has('fee');

  rhythms() {
    const { Txt_Once, Txt_Again } = this.daysText;
    const type = this.road.state.schedule?.type;
    return [
      { name: Txt_Once, value: 'FUTURE_DATE', checked: type === 'FUTURE_DATE' },
      { name: Txt_Again, value: 'FUTURE_DATE_RECURRING', checked: type === 'FUTURE_DATE_RECURRING' },
    ];
  }

  chooseRhythm({ payload: { clickedItem } }: Tap<Selection>): Observable<void> {
    // Anything but the recurring value counts as a single payment, which also narrows the clicked
    // text to a schedule type. Frequency and count are left in the schedule.
    return this.change({
      type: clickedItem === 'FUTURE_DATE_RECURRING' ? clickedItem : 'FUTURE_DATE',
    });
  }

  repeats = () => this.road.live(({ schedule }) => schedule !== undefined && isRecurring(schedule));
  /**
   * Not simply the opposite of repeats: without a schedule both are false, so neither set of rows
   * is shown.
   */
  isSingle = () => this.road.live(({ schedule }) => schedule !== undefined && !isRecurring(schedule));

  day = () => this.road.live(({ schedule }) => ({ chosen: schedule && showDay(schedule.startDate) }));

  days() {
    const { startDate: value } = this.road.need('schedule');
    const firstDay = this.road.need('firstDay');
    // The calendar spans twelve months from the first possible day, not from the chosen one. From
    // 15 March it reaches to 15 March of the next year.
    return { title: this.daysText.Lbl_Day, value, firstDay, lastDay: addMonths(firstDay, 12) };
  }

  chooseDay = ({ payload: startDate }: Tap<Day>): Observable<void> => this.change({ startDate });

  frequency = () =>
    this.road.live(({ schedule }) => ({
      chosen: schedule && this.nameOf(schedule.frequency),
    }));

  private nameOf = (frequency: Frequency): string =>
    frequencyName(frequency, this.daysText.Txt_TollwayReg_Sel_Recurring_Freq_Monthly, this.daysText);

  getFrequencyList() {
    const { frequency: chosen } = this.road.need('schedule');
    return frequencies.map((frequency) => ({
      title: this.nameOf(frequency),
      isChosen: frequency === chosen,
      payload: frequency,
    }));
  }

  /** So many payments end on another day. */
  chooseFrequency = ({ payload: frequency }: Tap<Frequency>): Observable<void> =>
    this.change({ frequency, count: undefined });

  end = () =>
    this.road.live(({ schedule }) => {
      const day = schedule && endDateOf(schedule);
      return { chosen: day ? this.endText(day, schedule.count) : this.daysText.Txt_ChooseEnd };
    });

  ends() {
    const schedule = this.road.need('schedule');
    // The first end date offered belongs to two payments, hence index + 2: rows 0, 1 and 2 stand
    // for 2, 3 and 4 payments. A stored count of 3 ticks the second row. Title, tick and payload
    // must use the same offset.
    return endDates(schedule).map((day, index) => ({
      title: this.endText(day, index + 2),
      isChosen: index + 2 === schedule.count,
      payload: index + 2,
    }));
  }

  private endText = (day: Day, count = 1): string =>
    fillIn(this.daysText.Txt_End, { day: showDay(day), count });

  chooseEnd = ({ payload: count }: Tap<number>): Observable<void> => this.change({ count });

  fee = () => this.road.live(({ fee }) => ({ chosen: fee ? this.textOf(fee) : this.text.Txt_ChooseFee }));

  singleFee = () =>
    this.road.live(({ fee }) => (fee ? [{ title: this.text.Lbl_FeeChoice, value: this.textOf(fee) }] : []));

  /** Who pays once has no choice but instalments. */
  choosesFee = () =>
    this.road.live(
      ({ schedule, fees }) =>
        schedule !== undefined && isRecurring(schedule) && feeOptions(schedule, fees ?? {}).length > 0,
    );

  fees() {
    const { fee: chosen, fees = {} } = this.road.state;
    return feeOptions(this.road.need('schedule'), fees).map((fee) => ({
      title: this.textOf(fee),
      isChosen: fee.option === chosen?.option,
      payload: fee,
    }));
  }

  chooseFee({ payload: fee }: Tap<Fee>): void {
    // A plan brings its own fee, so choosing a fee by hand drops the plan. Whether the fee was
    // free is noted for the next pricing.
    this.road.set({ fee, plan: undefined, paysNoFee: isNoFee(fee) });
  }

  private textOf = (fee: Fee): string =>
    offeredFee(fee, this.road.need('schedule'), this.daysText, this.money);

  hasPlans = () => this.road.live(({ fees }) => Boolean(fees?.easyPaymentPlans?.length));

  plan = () => this.road.live(({ plan }) => ({ chosen: plan ? this.planText(plan) : this.text.Txt_AtOnce }));

  plans() {
    const { fees, plan: chosen } = this.road.state;
    // The leading undefined is the row for paying at once. With no plan chosen, both tenors are
    // undefined and therefore equal, which ticks that row.
    return [undefined, ...(fees?.easyPaymentPlans ?? [])].map((plan) => ({
      title: plan ? this.planText(plan) : this.text.Txt_AtOnce,
      isChosen: plan?.tenor === chosen?.tenor,
      payload: plan,
    }));
  }

  private planText = ({ tenor: count, monthlyInstallment }: InstalmentPlan): string =>
    fillIn(this.daysText.Txt_Plan, { count, amount: this.money(monthlyInstallment) });

  getTenureDetails({ payload: plan }: Tap<InstalmentPlan | undefined>): void {
    const { schedule, fees = {}, plan: last } = this.road.state;
    // "At once" is ticked already, and takes back no fee that he has chosen.
    if (!plan && !last) return;
    // A plan sets its own fee, and going back from a plan to paying at once restores the usual fee
    // of the schedule.
    this.road.set({ plan, fee: plan ? feeOfPlan(plan) : schedule && usualFee(schedule, fees) });
  }

  /** Whoever pays back in instalments sees them first. */
  goOn = () => (this.road.state.plan ? ('instalments' as const) : ('review' as const));

  getRepaymentDetails() {
    const { card, amount, plan } = this.road.state;
    if (!card || !amount || !plan) return 'start' as const;
    // The instalments are stored before the outcome is returned, so the page has its lines when it
    // opens. Unlike in askForCards, no failure is caught here.
    return this.withLoader(this.service.getEppRepaymentSchedule(card.cardId, amount, plan.tenor)).pipe(
      map((instalments) => {
        this.road.set({ instalments });
        return 'instalments' as const;
      }),
    );
  }

  planFacts = () =>
    this.road.live(({ plan }) =>
      plan
        ? [
            {
              title: this.instalmentsText.Txt_TollwayReg_Sel_EPP_One_time,
              value: oneTimeFee(plan, this.instalmentsText, this.money),
            },
            ...this.rateLines(plan),
          ]
        : [],
    );

  hasPlan = () => this.road.has('plan');

  /**
   * Without a plan the list is empty. The rates come from the same rateLines as in planFacts, so
   * both places show them alike.
   */
  keyFacts = () =>
    this.road.live(({ plan, amount }) =>
      plan
        ? [
            { title: this.text.Lbl_Borrowed, value: this.money(amount) },
            {
              title: this.text.Lbl_Repayment,
              value: fillIn(this.daysText.Txt_Plan, {
                count: plan.tenor,
                amount: this.money(plan.monthlyInstallment),
              }),
            },
            {
              title: this.instalmentsText.Txt_TollwayReg_Sel_EPP_One_time,
              value: this.money(plan.loanBookingFee),
            },
            ...this.rateLines(plan),
            { title: this.text.Lbl_Repaid, value: this.money(plan.totalRepaymentAmount) },
          ]
        : [],
    );

  openKeyFacts(): void {
    this.openPdf({ docTitle: this.text.Hdr_KeyFacts, docUrl: this.text.Url_KeyFacts });
  }

  instalments = () => this.road.live(({ instalments = [] }) => this.instalmentLines(instalments));
}
