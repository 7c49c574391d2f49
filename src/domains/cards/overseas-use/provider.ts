/*
 * Carries one visit from the question of when a card can be used abroad to the bank's answer to
 * new days. The overview's entry must run first: it takes the card in hand, asks for its use and
 * fills the visit that the other methods read. The pickers then change the chosen days, the lock
 * check compares them with a lock, and the sending writes the confirmed days back into the visit.
 * Methods that a page calls answer with a word, by which the page picks where to go.
 */
import { inject } from '@angular/core';
import { filter, map, of, switchMap } from 'rxjs';
import { type Day, showDay, today } from '#base/days';
import { fillIn } from '#base/text';
import { FeatureLinks } from '#business/feature-links';
import { BridgeService } from '#core/bridge/bridge-service';
import type { SiteCatalystData } from '#core/domains/meta-event';
import { Submission } from '#core/step-up/submission';
import { OverseasLocks } from '#domains/cards/card-controls/public';
import { CardInHand, numberOf } from '#domains/cards/manage-cards/public';
import { cta } from '#lumora/builders';
import type { Entry } from '#lumora/providers/calls';
import { LumoraProviderBase } from '#lumora/providers/provider-base';
import { refused } from '#lumora/providers/views';
import { latestAfter, OverseasUse, type Stay, stayFrom, type UseAbroad } from './overseas-use';
import { childsLimitView, childsScheduleClick, childsUseView } from './tags';
import { calendarText, overviewText } from './texts';

/**
 * The inherited `first` and `last` are what the customer has picked, while `use` is what the bank
 * has. They are kept apart so that a change can be told from what is there already.
 */
interface Visit extends Stay {
  readonly order: Submission<UseAbroad>;
  /**
   * Comes from a link as it is; `takeOwnOrChilds` decides whether it names a card that can be
   * taken.
   */
  readonly cardId?: unknown;
  /** As the bank has it. */
  readonly use?: UseAbroad;
  readonly done?: 'scheduled' | 'updated';
}

/** When a debit card pays out cash abroad. */
export class OverseasUseFdm extends LumoraProviderBase {
  private readonly inHand = inject(CardInHand);
  private readonly overseas = inject(OverseasUse);
  private readonly locks = inject(OverseasLocks);
  private readonly features = inject(FeatureLinks);
  private readonly bridge = inject(BridgeService);
  private readonly text = this.texts(overviewText);
  private readonly calendarText = this.texts(calendarText);
  private readonly visit = this.pageRoad((scope): Visit => ({ order: new Submission(scope) }));

  /**
   * Known means that the bank has answered, even if it named no days.
   */
  isKnown = () => this.visit.has('use');
  /**
   * The first day alone decides: a use without a last day counts as on.
   */
  isOn = () => this.visit.live(({ use }) => use?.from !== undefined);
  isOff = () => this.visit.live(({ use }) => use?.from === undefined);
  isScheduled = () => this.visit.live(({ done }) => done === 'scheduled');
  isUpdated = () => this.visit.live(({ done }) => done === 'updated');

  /** Also for whoever tries again or comes to look: the link has named the card only once. */
  overseasCardActivationCardlisting({ params }: Entry) {
    // Has to be read before `begin` starts the visit over, or a second try without a card in its
    // link would have none.
    const { cardId = this.visit.state.cardId } = params;
    this.visit.begin({ cardId });
    return this.withLoader(this.inHand.takeOwnOrChilds(cardId)).pipe(
      switchMap((isTaken) => (isTaken ? this.askForUse() : of('gone' as const))),
    );
  }

  summary = () =>
    this.daysAbroad().pipe(
      map((days) => {
        const { card } = this.inHand;
        return [{ title: this.text.Lbl_Card, value: `${card.title} ${numberOf(card)}` }, ...days];
      }),
    );

  /** Where the bank names none, there may be some all the same. */
  daysAbroad = () =>
    this.visit.live(({ use }) =>
      use?.from ? [{ title: this.text.Lbl_Days, value: this.wordsFor(use) }] : [],
    );

  /** Whoever has days already is about to change them. */
  getFlashOverseasActivationSiteCatalyst() {
    const page = `MobileApp|Lumora|Cards|${this.inHand.card.title}|Services`;
    // With a first day known the name is `Services:Overseas Use Update`, otherwise
    // `Services:Overseas Use`.
    const name = `Services:Overseas Use${this.visit.state.use?.from ? ' Update' : ''}`;
    return cta(page, [name, 'Link', 'Middle'], { site_name: 'Banking', cta_clicks: 'Click', action: page });
  }

  getSitecatalystActionForOverseasUse = () => this.ofChilds(childsUseView);
  getSiteCatalystAtmWithdrawalOnLoad = () => this.ofChilds(childsLimitView);
  getOverseasSetScheduleSiteCatalyst = () => this.ofChilds(childsScheduleClick);

  /**
   * Without a bound from the bank there is no number to fill in, so the calendar goes without this
   * text.
   */
  getOverseasDatePicker() {
    const { maxDays: count } = this.visit.need('use');
    return count === undefined
      ? undefined
      : fillIn(this.calendarText.txt_CardActvnOverseas_date_range, { count });
  }

  firstDay = () => this.visit.live(({ first }) => this.chosen(first));
  lastDay = () => this.visit.live(({ last }) => this.chosen(last));

  pickFirstDay() {
    // Moving the first day from 5 to 12 May drops a last day of 10 May, and the customer has to
    // pick it again. One that still fits stays.
    return this.pickDay(this.visit.state.first, today()).pipe(
      map((first) => this.visit.set(stayFrom(first, this.visit.state, this.visit.need('use').maxDays))),
    );
  }

  pickLastDay() {
    const { first, last } = this.visit.state;
    // A stay that has begun can be prolonged.
    const earliest = first && first > today() ? first : today();
    // With 10 January as the first day and 90 days allowed, the calendar ends on 10 April. Without
    // a first day or a bound it stays open at the end.
    return this.pickDay(last, earliest, first && latestAfter(first, this.visit.need('use').maxDays)).pipe(
      map((day) => this.visit.set({ last: day })),
    );
  }

  /** Both days are chosen, and something is new. */
  canSchedule = () =>
    this.visit.live(
      ({ use, first, last }) =>
        first !== undefined && last !== undefined && !(first === use?.from && last === use.to),
    );

  /** On a day that he has chosen. The bank refuses it, too, but only after the step-up. */
  isLockedAbroad() {
    const { card, isChilds } = this.inHand;
    if (isChilds) return of('no' as const);
    const [first, last] = [this.visit.need('first'), this.visit.need('last')];
    return this.load(this.locks.getLock(card.cardId), {
      // Two spans overlap when each begins no later than the other ends. For a stay from 10 to 20
      // May, a lock from 15 May without an end gives `yes`, since `last` stands in for its end; a
      // lock that ended on 9 May gives `no`.
      ok: (lock) => (lock && lock.startDate <= last && (lock.endDate ?? last) >= first ? 'yes' : 'no'),
      // A failed look does not hold the customer back, as the bank still decides on the sending.
      failed: () => 'no',
    });
  }

  openLock = (): Promise<void> =>
    this.features.open('LUMORA_LOCKOVERSEAS', { cardId: this.inHand.card.cardId });

  setOverseasDate() {
    const { cardId } = this.inHand.card;
    // `use` is taken before the sending, because `ok` overwrites it in the visit and still has to
    // know whether there was a first day before.
    const { order, use } = this.visit.state;
    const days = { first: this.visit.need('first'), last: this.visit.need('last') };
    return this.send(this.overseas.schedule(cardId, days, this.text.Txt_WhereToLook), {
      once: order,
      // A day that the reply leaves out is taken to be the one that was sent, each on its own.
      ok: ({ from = days.first, to = days.last }) => {
        // Spreading the old use keeps `maxDays`, which the calendar needs if the customer changes
        // the days again.
        this.visit.set({
          use: { ...this.visit.need('use'), from, to },
          done: use?.from ? 'updated' : 'scheduled',
        });
        return use?.from ? 'overseas-update-success' : 'overseas-success';
      },
      // Only an expired card has a sheet of its own; other refusals go through `refused` with the
      // calendar's words.
      failed: (why) =>
        why.customCode === 'CARD_EXPIRED'
          ? 'expired'
          : refused(why, this.calendarText, this.calendarText.Txt_Failed),
    });
  }

  /** Nothing is sent of the customer's own cards. */
  private ofChilds = (tag: SiteCatalystData) => (this.inHand.isChilds ? tag : undefined);

  private askForUse() {
    return this.load(this.overseas.getUse(this.inHand.card.cardId), {
      ok: (use) => {
        // The bank's days become the chosen ones, so the calendar opens on them and `canSchedule`
        // stays false until one is changed.
        this.visit.set({ use, first: use.from, last: use.to });
        return this.inHand.card.settledBy ? 'notice' : 'shown';
      },
      failed: () => 'cardactivate-server-error',
    });
  }

  /** Nothing when the customer closes the phone's calendar. */
  private pickDay(chosen: Day | undefined, minDate: Day, maxDate?: Day) {
    // A chosen day before the earliest one cannot be opened on: with 5 June as the earliest, 1
    // June gives way to 5 June.
    const date = chosen && chosen > minDate ? chosen : minDate;
    // The answer is held against the bounds once more. A day outside them gives no value, so the
    // caller's `map` does not run and the visit stays as it was.
    return this.bridge
      .getR47DatePickerWithDate({ date, mode: 'date', minDate, maxDate })
      .pipe(filter((day) => day >= minDate && (!maxDate || day <= maxDate)));
  }

  /**
   * Without a last day the words name only the start, and a stay of a single day shows one date
   * instead of the same one twice.
   */
  private wordsFor({ from, to }: Partial<UseAbroad> = {}): string {
    if (!to) return fillIn(this.text.Txt_Since, { from: showDay(from) });
    return from === to ? showDay(from) : fillIn(this.text.Txt_Days, { from: showDay(from), to: showDay(to) });
  }

  private chosen = (day: Day | undefined) => ({
    chosen: day ? showDay(day) : this.calendarText.txt_CardActvnOverseas_date,
  });
}
