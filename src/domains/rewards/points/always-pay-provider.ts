/*
 * Asks the bank whether and on what terms the points of the chosen card pay by themselves, and
 * sends the customer's changes back. One state holds the bank's answer, the card it was asked for,
 * and the limit and period being picked. getSettings has to come first, since the lists, the
 * summary and both changes rest on that answer. The picks follow, then enrol or deEnrol sends the
 * change, and its success alone replaces the answer that the switch shows.
 */
import { inject } from '@angular/core';
import { addMonths, showDay, today } from '#base/days';
import type { Decimal } from '#base/money';
import { fillIn, fillInName, joined } from '#base/text';
import { knownBy } from '#core/stores/customer-profile';
import type { Tap } from '#lumora/providers/calls';
import { LumoraProviderBase } from '#lumora/providers/provider-base';
import { refused } from '#lumora/providers/views';
import { type AlwaysPay, AlwaysPayApi } from './always-pay';
import { termsOpened } from './tags';
import { alwaysPayText } from './texts';

interface Settling {
  /**
   * The card that the settings were asked for, so that settledIn can hold them back once another
   * card is chosen.
   */
  readonly cardId?: string;
  /** As the bank has it for this card. */
  readonly settled?: AlwaysPay;
  /**
   * This and months are picks that the bank doesn't know of until enrol sends them.
   */
  readonly amountLimit?: Decimal;
  readonly months?: number;
}

/** The switch by which the points of the chosen card always pay, wherever it stands. */
export class RewardsApwpFdm extends LumoraProviderBase {
  private readonly api = inject(AlwaysPayApi);
  private readonly text = this.texts(alwaysPayText);
  private readonly road = this.pageRoad((): Settling => ({}));

  isKnown = () => this.road.has('settled');
  /**
   * Unlike isKnown, this compares the card too: settings held for another card count as unknown
   * here.
   */
  isUnknown = () => this.road.live((state) => !this.settledIn(state));
  hasTerms = () => Boolean(this.text.Txt_Terms1 || this.text.Txt_Terms2 || this.text.Txt_Terms3);
  hasLimit = () => this.road.has('settled', 'amountLimit');
  /**
   * Asks for just what summary and enrol need, as both read these fields through need.
   */
  isWhole = () => this.road.has('settled', 'amountLimit', 'months');

  getSettings() {
    const { cardId } = this.card;
    // The card is noted before the request goes out, so that the answer set later stands beside
    // the card it was asked for.
    this.road.begin({ cardId });
    return this.load(this.api.settings(cardId), {
      ok: (settled) => {
        this.road.set({ settled });
        return 'known';
      },
      failed: () => 'error',
    });
  }

  cardField = () => ({ chosen: this.nameOfCard });

  /** It shows what the bank has, also while the customer is about to change it. */
  alwaysPaySwitch = () =>
    this.road.live((state) => {
      const settled = this.settledIn(state);
      if (!settled) return undefined;
      const { enrollment, minimumAmount } = settled;
      // An enrollment is what makes the switch stand at on. Without one, words is undefined, and
      // both switchValue and descValue take their off side.
      const words = enrollment && {
        least: this.money(minimumAmount),
        most: this.money(enrollment.amountLimit),
        day: showDay(enrollment.endDate),
      };
      return {
        switchValue: words !== undefined,
        descValue: words ? fillIn(this.text.Txt_On, words) : this.text.Txt_Off,
      };
    });

  toggleSelected({ payload: isOn }: Tap<boolean>) {
    // Both picks are dropped at each tap, so a limit or period left from an earlier attempt can't
    // make isWhole true.
    this.road.set({ amountLimit: undefined, months: undefined });
    return isOn ? 'toggleOn' : 'noop';
  }

  /**
   * The title is the formatted amount, while the payload keeps the Decimal itself, which
   * setAmountLimit stores and enrol sends unformatted.
   */
  amountLimits = () =>
    this.road.state.settled?.amountOptions.map((amount) => ({ title: this.money(amount), payload: amount }));

  setAmountLimit({ payload: amountLimit }: Tap<Decimal>): void {
    this.road.set({ amountLimit });
  }

  periods = () =>
    this.road.state.settled?.periodOptions.map((months) => ({
      title: fillInName(this.text.Txt_Months, { count: months }),
      payload: months,
    }));

  setPeriod({ payload: months }: Tap<number>): void {
    this.road.set({ months });
  }

  /**
   * The end shown is worked out as in enrol: 6 months picked on 15 January give 15 July.
   */
  summary = () => {
    const { minimumAmount } = this.road.need('settled');
    const most = this.money(this.road.need('amountLimit'));
    return [
      { title: this.text.Lbl_Card, value: this.nameOfCard },
      {
        title: this.text.Lbl_Purchases,
        value: fillIn(this.text.Txt_Range, { least: this.money(minimumAmount), most }),
      },
      { title: this.text.Lbl_End, value: showDay(addMonths(today(), this.road.need('months'))) },
    ];
  };

  /**
   * The bank gets the limit and the number of months. The end date is worked out here for the
   * state alone, because change doesn't read the bank's reply for one.
   */
  enrol() {
    const terms = { amountLimit: this.road.need('amountLimit'), months: this.road.need('months') };
    const enrollment = { amountLimit: terms.amountLimit, endDate: addMonths(today(), terms.months) };
    return this.change(this.api.enrol(this.card.cardId, terms), this.text.Txt_SwitchedOn, enrollment);
  }

  /**
   * Leaving out the enrollment is what switches off: change then writes undefined over the old
   * one.
   */
  deEnrol = () => this.change(this.api.deEnrol(this.card.cardId), this.text.Txt_SwitchedOff);

  getAPWPTnCActionSiteCatalyst = () => termsOpened(this.card.title, this.text.Hdr_AlwaysPay);

  /** With the bank's yes, what the customer has confirmed holds. */
  private change(
    request: ReturnType<AlwaysPayApi['deEnrol']>,
    message: string,
    enrollment?: AlwaysPay['enrollment'],
  ) {
    // The spread keeps the minimum and the options as the bank told them. The enrollment comes
    // last so that it replaces the old one, also when it is undefined.
    const settled = { ...this.road.need('settled'), enrollment };
    return this.send(request, {
      whereToLook: { text: this.text.Txt_WhereToLook },
      ok: () => {
        // Set only on success, so after a refusal the switch still shows what the bank had before.
        this.road.set({ settled });
        this.toast(message, { variation: 'positive' });
        return 'changed';
      },
      failed: (why) => refused(why, this.text, this.text.Txt_Failed),
    });
  }

  /** Nothing for a card that the customer has chosen on another road since. */
  private settledIn = ({ cardId, settled }: Settling) => (cardId === this.card.cardId ? settled : undefined);

  /**
   * The blanks come first, so what the store holds overrides them. With no card chosen, the spread
   * adds nothing and the readers still find strings.
   */
  private get card() {
    return { cardId: '', title: '', ...this.appStore.getCustStore('selectedCardDetails') };
  }

  /** With its number: he may have two of one name. */
  private get nameOfCard(): string {
    const { cardId, title } = this.card;
    return joined(' ', title, knownBy(this.profile, cardId).accountNumber);
  }

  private money(amount: Decimal | undefined): string {
    // The currency told with the settings goes first, then the one known for the card. The local
    // currency steps in when neither gives one, an empty code included.
    const { currencyCode = knownBy(this.profile, this.card.cardId).currency } = this.road.need('settled');
    return this.appUtils.formatCurrencyHelper(currencyCode || this.appUtils.getLocalCurrency(), amount);
  }
}
