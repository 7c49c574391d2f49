/*
 * Guides a visit to the overseas lock of one debit card, from finding the card and loading its
 * lock to sending new days or lifting it. checkDebitLockOverseasLinkout has to come first, because
 * it takes the card in hand that the summary and the requests use. After that, taps write to the
 * visit and the page reads it live. daysOf turns the choices into days, both for enabling the
 * button and for the request. Locking and allowing end in the same private method, which writes a
 * success back to the visit.
 */
import { inject } from '@angular/core';
import { EMPTY, filter, map, type Observable, of, switchMap, take } from 'rxjs';
import { type Day, showDay, today } from '#base/days';
import { isSame } from '#base/same';
import { fillIn } from '#base/text';
import { BridgeService } from '#core/bridge/bridge-service';
import { KtHelperService } from '#core/to-legacy/kt-helper-service';
import { CardInHand } from '#domains/cards/manage-cards/public';
import { mayBeInUse } from '#domains/cards/shared/card-state';
import type { Selection } from '#lumora/primitives/core/selection';
import type { Entry, Tap } from '#lumora/providers/calls';
import { LumoraProviderBase } from '#lumora/providers/provider-base';
import { refused } from '#lumora/providers/views';
import { abroadClick } from '../tags';
import { overseasText } from '../texts';
import { OverseasLocks } from './overseas-locks';
import { type Chosen, type DaysLocked, daysOf, type Period, periods } from './periods';

interface Visit extends Chosen {
  /** As the bank has it. */
  readonly locked?: DaysLocked;
  /** The customer chooses other days for the lock. */
  readonly isChanging?: boolean;
  readonly done?: 'locked' | 'allowed';
  /** The card of which the bank has not answered: whoever tries again doesn't choose it anew. */
  readonly missed?: string;
}

/**
 * Without a lock the form is open in any case. With one, it depends on isChanging, so resetting
 * that flag after a success brings back the view of the lock.
 */
const isChoosing = ({ locked, isChanging = false }: Visit): boolean => !locked || isChanging;

/** A debit card that does not work abroad, for as long as its holder wants. */
export class OverseasLockFdm extends LumoraProviderBase {
  private readonly inHand = inject(CardInHand);
  private readonly locks = inject(OverseasLocks);
  private readonly bridge = inject(BridgeService);
  private readonly ktHelper = inject(KtHelperService);
  private readonly text = this.texts(overseasText);
  private readonly visit = this.pageRoad((): Visit => ({ isByDate: false }));

  isDoneLocking = () => this.visit.live(({ done }) => done === 'locked');
  isDoneAllowing = () => this.visit.live(({ done }) => done === 'allowed');
  isLocked = () => this.visit.live((state) => !isChoosing(state));
  isChoosing = () => this.visit.live(isChoosing);
  isByTime = () => this.visit.live((state) => isChoosing(state) && !state.isByDate);
  /** That begins today, unless he chooses another day. */
  isWithoutEnd = () =>
    this.visit.live((state) => isChoosing(state) && !state.isByDate && state.period === 'untilCancelled');
  isByDate = () => this.visit.live((state) => isChoosing(state) && state.isByDate);
  canLock = () =>
    this.visit.live((state) => {
      // Days equal to those of the present lock leave the button off, as they would change
      // nothing. A lock that has already begun differs at once, because changeDays moves its first
      // day to today.
      const days = daysOf(state);
      return days !== undefined && !isSame(days, state.locked);
    });

  /** Who has come without a card chooses one, unless he has only one. */
  checkDebitLockOverseasLinkout({
    params,
  }: Entry): Observable<'selectDebitCard' | 'overseasNoDebitLinkout' | 'overseasSingleLinkout' | 'error'> {
    // `missed` has to be read before begin starts the visit over, or a second try would lose the
    // card.
    const { cardId = this.visit.state.missed } = params;
    this.visit.begin();
    // Later lists of cards are ignored: each would load the lock again in the middle of the visit.
    return this.cardsInUse().pipe(
      take(1),
      switchMap((cards) => {
        // Without an id, a card is found only if it is the sole one in use; with two, the test
        // fails for both and the customer has to choose. An id that is not among the cards in use
        // leads to the same choice, or to 'overseasNoDebitLinkout' if there are none.
        const card = cards.find((one) => (cardId === undefined ? cards.length === 1 : one.cardId === cardId));
        if (!card)
          return of(cards.length > 0 ? ('selectDebitCard' as const) : ('overseasNoDebitLinkout' as const));
        this.inHand.take(card);
        return this.load(this.locks.getLock(card.cardId), {
          ok: (locked) => {
            this.visit.set({ locked });
            return 'overseasSingleLinkout' as const;
          },
          failed: () => {
            this.visit.set({ missed: card.cardId });
            return 'error' as const;
          },
        });
      }),
    );
  }

  cardRows = () =>
    this.cardsInUse().pipe(
      map((cards) =>
        cards.map(({ cardId, title, number }) => ({ title, note: number, payload: { cardId } })),
      ),
    );

  choose = ({ payload: args }: Tap<{ readonly cardId: string }>) => ({ key: 'chosen', args }) as const;

  card = () => this.inHand.live(({ title, number }) => ({ title, descValue: number }));

  daysLocked = () =>
    this.visit.live(({ locked }) =>
      locked ? [{ title: this.text.Lbl_Locked, value: this.wordsFor(locked) }] : [],
    );

  /**
   * After allowing, daysLocked gives an empty list, so the summary is the card's line alone.
   */
  summary = () => {
    const { title, number } = this.inHand.card;
    return this.daysLocked().pipe(
      map((days) => [{ title: this.text.Lbl_Card, value: `${title} ${number}` }, ...days]),
    );
  };

  /** Of a lock that has begun, only the days to come can change. */
  changeDays(): void {
    const { startDate, endDate } = this.visit.need('locked');
    const first = startDate < today() ? today() : startDate;
    // The form opens on the tab that fits the lock. One from the 1st to the 20th, changed on the
    // 5th, opens by date with the 5th and the 20th. One without an end opens by time with no
    // period chosen, so the button stays off until the customer picks one.
    this.visit.set({ isChanging: true, isByDate: endDate !== undefined, first, last: endDate });
  }

  tabs = () => [
    {
      name: this.text.Lbl_LockCardOverseasUse_Activation_ByTime,
      value: 'time',
      checked: !this.visit.state.isByDate,
    },
    {
      name: this.text.Lbl_LockCardOverseasUse_Activation_ByDate,
      value: 'date',
      checked: this.visit.state.isByDate,
    },
  ];

  /**
   * Choices made on the other tab are kept, and daysOf reads those that count for the open one.
   * The first day serves both: picked by date, it also holds for 'untilCancelled'.
   */
  updateSelectedTab({ payload: { clickedItem } }: Tap<Selection>): void {
    this.visit.set({ isByDate: clickedItem === 'date' });
  }

  /**
   * Each period needs a text named after it, such as Lbl_week for 'week'.
   */
  periodOptions = () =>
    this.visit.live(({ period }) =>
      periods.map((one) => ({ title: this.text[`Lbl_${one}`], isChosen: one === period, payload: one })),
    );

  choosePeriod({ payload: period }: Tap<Period>): void {
    this.visit.set({ period });
  }

  firstDay = () => this.visit.live(({ first }) => ({ chosen: this.dayOr(first) }));
  lastDay = () => this.visit.live(({ last }) => ({ chosen: this.dayOr(last) }));

  /** A last day that would come before it is to be chosen anew. */
  pickFirstDay() {
    return this.pickDay(this.visit.state.first, today()).pipe(
      map((first) => {
        // The last day is read after the calendar has answered. If it is the 10th, picking the
        // 12th clears it, while picking the 10th keeps it, as a lock may cover a single day.
        const { last } = this.visit.state;
        this.visit.set({ first, last: last && last >= first ? last : undefined });
      }),
    );
  }

  pickLastDay() {
    // Today serves here as the earliest day only; it isn't stored as the first day, which daysOf
    // still needs before there is anything to send.
    const { first = today(), last } = this.visit.state;
    return this.pickDay(last, first).pipe(map((day) => this.visit.set({ last: day })));
  }

  lockOverseasUsageByDate() {
    // The days are worked out anew on the tap, so a period counts from the day of sending: 'week'
    // adds 6 to today and covers seven days with both ends. Without complete days no request goes
    // out.
    const locked = daysOf(this.visit.state);
    if (!locked) return EMPTY;
    return this.change(this.locks.lock(this.inHand.card.cardId, locked), { done: 'locked', locked });
  }

  /**
   * `locked` is named although undefined, so that it overwrites the lock kept in the visit.
   */
  allowOverseasUsage = () =>
    this.change(this.locks.allow(this.inHand.card.cardId), { done: 'allowed', locked: undefined });

  cardToServe = () => ({ cardId: this.inHand.card.cardId });

  // What analytics hear

  getOverseaSetDateSiteCatalyst = () =>
    abroadClick(this.commonService.dashboardName, this.visit.state.isByDate ? 'lockByDate' : 'lock');
  getSitecatalystForOverseaUsage = () => abroadClick(this.commonService.dashboardName, 'allow');
  getSitecatalystForUpdateBtn = () => abroadClick(this.commonService.dashboardName, 'update');

  /**
   * `after` is written only on success; a refused or unknown change leaves the lock and the
   * choices as they were.
   */
  private change(
    request: ReturnType<OverseasLocks['allow']>,
    after: Pick<Visit, 'locked'> & Required<Pick<Visit, 'done'>>,
  ) {
    return this.send(request, {
      stepUp: 'lockOverseasUse',
      whereToLook: { text: this.text.Txt_WhereToLook },
      ok: () => {
        // After allowing, the form is open again because there is no lock, and it must not offer
        // the old choices. The tab is not reset.
        const nothingChosen = { isChanging: false, period: undefined, first: undefined, last: undefined };
        this.visit.set({ ...after, ...nothingChosen });
        // The PIN sheet leads to a legacy page, so it is offered only where there are such pages,
        // and only after allowing.
        return after.done === 'allowed' && this.ktHelper.hasLegacyPages ? 'createPin' : after.done;
      },
      failed: (why) => refused(why, this.text, this.text.Txt_CardOverseasUse_Error_Desc),
      // The id goes along because the settings page would otherwise ask a customer with several
      // cards to choose again.
      unknown: () => ({ key: 'unknown', args: this.cardToServe() }),
    });
  }

  private cardsInUse() {
    return this.inHand.ownCards().pipe(map((cards) => cards.filter(mayBeInUse)));
  }

  /** Nothing when the customer closes the phone's calendar. */
  private pickDay(chosen: Day | undefined, minDate: Day) {
    // The calendar opens on the chosen day or, without one, on the earliest permitted. The filter
    // holds the answer to the same limit, and also stops undefined, for which the comparison is
    // false; the visit then stays unchanged.
    return this.bridge
      .getR47DatePickerWithDate({ date: chosen ?? minDate, mode: 'date', minDate })
      .pipe(filter((day) => day >= minDate));
  }

  private wordsFor({ startDate, endDate }: DaysLocked): string {
    const from = this.dayOr(startDate);
    // This comes before the test for an end, or a lock of one day would read as a period from that
    // day to itself.
    if (startDate === endDate) return from;
    return endDate
      ? fillIn(this.text.Txt_Period, { from, to: this.dayOr(endDate) })
      : fillIn(this.text.Txt_Open, { from });
  }

  private dayOr = (day: Day | undefined) => (day ? showDay(day) : this.text.Txt_Choose);
}
