/*
 * Takes a debit card's daily limits from loading through choosing, editing and review to the
 * update. Two states work together: the card in hand, and the road with the limits, the chosen
 * one, the typed text and the new amount. The order matters, since getLimits, chooseLimit,
 * enterAmount and updateLimit each leave behind what the next one needs. Text becomes an amount to
 * send only in enterAmount, and the step buttons go through it as well.
 */
import { inject } from '@angular/core';
import Big from 'big.js';
import { of, switchMap } from 'rxjs';
import { type Decimal, withCurrency } from '#base/money';
import { fillIn, joined } from '#base/text';
import { CardInHand, numberOf } from '#domains/cards/manage-cards/public';
import type { Entry, Tap } from '#lumora/providers/calls';
import { LumoraProviderBase } from '#lumora/providers/provider-base';
import { fieldView, refused } from '#lumora/providers/views';
import { type DailyLimit, DailyLimitApi, type Direction, isAllowed, stepFrom, stepOf } from './daily-limits';
import { controlText, editText, failedText, reviewText, successText, updatedText } from './texts';
import { whyFixed } from './why-fixed';

/**
 * The fields fill up along the way, and hasLimits, hasLimit, hasAmount and isUpdated tell the
 * pages how far the customer has come.
 */
interface Limits {
  readonly cardId?: unknown;
  /**
   * Empty until the bank has named some, which hasLimits takes as nothing to show.
   */
  readonly limits: readonly DailyLimit[];
  readonly chosen?: DailyLimit;
  readonly typed?: string;
  /** What is typed, while it may be the new limit. */
  readonly amount?: Decimal;
  /**
   * What the bank has accepted. It is kept apart from amount, which is there before anything is
   * sent.
   */
  readonly updated?: Decimal;
}

/**
 * The review and the updated texts both have these keys, so titleOf can take either.
 */
type Titles = Readonly<Record<'Hdr_DebitSpendLimitSettings_300' | 'Hdr_DebitATMLimitSettings_300', string>>;

/** What a debit card can spend and withdraw in a day. */
export class ManageLimitFdm extends LumoraProviderBase {
  private readonly api = inject(DailyLimitApi);
  private readonly inHand = inject(CardInHand);
  private readonly editText = this.texts(editText);
  private readonly reviewText = this.texts(reviewText);
  private readonly successText = this.texts(successText);
  private readonly updatedText = this.texts(updatedText);
  private readonly failedText = this.texts(failedText);
  private readonly controlText = this.texts(controlText);
  private readonly road = this.pageRoad((): Limits => ({ limits: [] }));

  hasLimits = () => this.road.live(({ limits }) => limits.length > 0);
  hasLimit = () => this.road.has('chosen');
  hasAmount = () => this.road.has('amount');
  isUpdated = () => this.road.has('updated');

  /** Also for whoever comes back from a change: the link has named the card only once. */
  getLimits({ params }: Entry) {
    // The earlier id is read before begin is given the new state, or it would be lost on the way
    // back.
    const { cardId = this.road.state.cardId } = params;
    this.road.begin({ cardId });
    // askForLimits takes the id from the card in hand, so the card has to be taken first. Where
    // that fails, the answer is 'gone' and the limits aren't asked for.
    return this.withLoader(this.inHand.takeOwnOrChilds(cardId)).pipe(
      switchMap((isTaken) => (isTaken ? this.askForLimits() : of('gone' as const))),
    );
  }

  card = () => this.inHand.live((card) => ({ title: card.title, descValue: numberOf(card) }));

  manageDebitLimitInputHeader = () => whyFixed(this.inHand.card, this.controlText);

  /**
   * Each row carries its whole limit as payload, so chooseLimit can store it without looking it up
   * again.
   */
  limitRows = () =>
    this.road.live(({ limits }) =>
      limits.map((limit) => ({
        title: this.titleOf(limit),
        value: limit.current && this.money(limit.current),
        payload: limit,
      })),
    );

  chooseLimit({ payload: chosen }: Tap<DailyLimit>): void {
    const typed = chosen.current && this.appUtils.formatAmount(chosen.current, 0);
    // The field starts with the current limit, but amount stays empty, since there is nothing new
    // to send yet. Without clearing amount and updated, the review and result pages could open
    // with the figures of another limit.
    this.road.set({ chosen, typed, amount: undefined, updated: undefined });
  }

  manageLimitHeader = () => this.titleOf(this.road.need('chosen'));

  getHeaderContent = () =>
    this.road.need('chosen').kind === 'spending'
      ? this.editText.Txt_DebitSpendLimitSettings_200_Desc1
      : this.editText.Txt_DebitATMLimitSettings_200_Desc1;

  /** One sentence: where the terms are described, their name doesn't end it. */
  getHeaderTermsCondition() {
    const {
      'Txt_DebitLimitSettings_T&C': consent,
      'Lbl_DebitLimitSettings_T&C': name,
      'Txt_DebitLimitSettings_T&C1': description,
    } = this.editText;
    // The name loses its full stop only where a description follows; standing last, it keeps it.
    // Given a string, replace takes out the first full stop alone.
    return joined(' ', consent, description ? name.replace('.', '') : name, description);
  }

  amountField = () =>
    this.road.live(({ chosen, typed = '' }) => {
      // read needs the chosen limit, so this has to come before it.
      if (!chosen) return undefined;
      const words = chosen.kind === 'spending' ? this.editText.Txt_Range : this.editText.Txt_Multiples;
      const hint = fillIn(words, {
        maximum: this.money(chosen.maxLimit),
        multiple: String(this.multiple),
      });
      // An empty field is not yet an error, though there is nothing to submit. The current limit,
      // typed again, shows no error for being unchanged; enterAmount just keeps no amount for it.
      const error = typed === '' || this.read(typed) ? undefined : hint;
      return fieldView({ value: typed, currency: this.currency, decimals: 0, hint, error });
    });

  enterAmount({ payload: typed }: Tap<string>): void {
    const amount = this.read(typed);
    const { current } = this.road.need('chosen');
    // Compared by value, not by text: with a current limit of 1000, typing 1000 leaves amount
    // empty, and an allowed 900 fills it. A limit without a current amount takes any allowed one
    // as new.
    const isNew = amount && !(current && new Big(amount).eq(current));
    this.road.set({ typed, amount: isNew ? amount : undefined });
  }

  /** Each rests where it would lead too far. */
  stepButtons = () =>
    this.road.live(({ chosen }) => {
      if (!chosen) return undefined;
      const step = this.appUtils.formatAmount(stepOf(chosen, this.multiple), 0);
      // The state comes from the same next that takeStep uses, so a button is disabled exactly
      // where its step would do nothing.
      const button = (words: string, direction: Direction) => ({
        text: fillIn(words, { step }),
        variation: 'secondary',
        state: this.next(direction) ? 'normal' : 'disabled',
      });
      return {
        actionButton1: button(this.editText.Btn_Less, -1),
        actionButton2: button(this.editText.Btn_More, 1),
      };
    });

  lowerAmount = () => this.takeStep(-1);
  raiseAmount = () => this.takeStep(1);

  getDebitlimitDetails = () => {
    const chosen = this.road.need('chosen');
    return [
      this.cardLine(),
      { title: this.reviewText.Lbl_Current, value: chosen.current && this.money(chosen.current) },
      { title: this.titleOf(chosen, this.reviewText), value: this.money(this.road.need('amount')) },
    ];
  };

  updateLimit() {
    // Both are read once, before sending, so updated is later set to the amount that was sent.
    const [chosen, amount] = [this.road.need('chosen'), this.road.need('amount')];
    return this.send(this.api.update(this.inHand.card.cardId, chosen, amount), {
      stepUp: 'debitCardLimit',
      ok: () => {
        this.road.set({ updated: amount });
        return 'success';
      },
      failed: (why) => {
        // The card may be locked by now.
        this.refreshProfile();
        return refused(why, this.failedText);
      },
    });
  }

  /**
   * The parts are joined without spaces, so any space around the number has to come from the
   * texts.
   */
  getSuccessMessage = () =>
    this.successText.Txt_debit_card_limit_successfull_message +
    this.inHand.card.number +
    this.successText.Lbl_debit_card_limit_setting;

  getDebitlimitSuccessDetails = () => [
    {
      title: this.titleOf(this.road.need('chosen'), this.updatedText),
      value: this.money(this.road.need('updated')),
    },
  ];

  private askForLimits() {
    return this.load(this.api.limitsOf(this.inHand.card.cardId), {
      ok: (limits) => {
        // Every debit card has one. Where the bank names none, there is nothing to show yet.
        if (limits.length === 0) return 'error';
        // Stored before the answer is given, because the list and the notice both take their rows
        // from here.
        this.road.set({ limits });
        // The notice shows the limits without a way to change them; whyFixed supplies its words.
        return this.inHand.card.settledBy ? 'notice' : 'success';
      },
      failed: () => 'error',
    });
  }

  private cardLine() {
    const { card } = this.inHand;
    return { title: this.reviewText.Lbl_Card, value: `${card.title} ${numberOf(card)}` };
  }

  /** Its name while it is chosen, or as the pages behind have it. */
  private titleOf({ kind }: DailyLimit, behind?: Titles): string {
    // With behind, the titles come from the texts of the review or result page; without it, from
    // those of the edit page.
    const [spending, withdrawal] = behind
      ? [behind.Hdr_DebitSpendLimitSettings_300, behind.Hdr_DebitATMLimitSettings_300]
      : [this.editText.Hdr_DebitSpendLimitSettings_200, this.editText.Hdr_DebitATMLimitSettings_200];
    return kind === 'spending' ? spending : withdrawal;
  }

  private takeStep(direction: Direction): void {
    const next = this.next(direction);
    // The step is written into the field as if it were typed, so text, error and amount stay in
    // line. Where there is no next amount, nothing changes.
    if (next) this.enterAmount({ payload: this.appUtils.formatAmount(next, 0) });
  }

  /** From what is typed, or where that says nothing from the limit until now. */
  private next(direction: Direction): Decimal | undefined {
    const chosen = this.road.need('chosen');
    // With a limit of 1000 and 1500 typed, the step starts from 1500. Where the text can't be read
    // it starts from 1000, and without a current limit from 0. A typed amount needn't be allowed
    // to serve as a start.
    const amount = this.appUtils.readTyped(this.road.state.typed) ?? chosen.current ?? ('0' as Decimal);
    return stepFrom(amount, direction, chosen, {
      multiple: this.multiple,
      step: stepOf(chosen, this.multiple),
    });
  }

  /**
   * Nothing for text that can't be read or an amount that isAllowed turns down. It needs a chosen
   * limit, as the rules depend on it.
   */
  private read(typed: string): Decimal | undefined {
    const amount = this.appUtils.readTyped(typed);
    return amount && isAllowed(amount, this.road.need('chosen'), this.multiple) ? amount : undefined;
  }

  /**
   * The number comes from the content. Hint, check and step size all use it, so a change there
   * moves the three together.
   */
  private get multiple(): number {
    return Number(this.reviewText.atmWithdrawal_multiplier);
  }

  /** The market's own, unless its content names another. */
  private get currency(): string {
    // With || an empty text counts as naming none, too.
    return this.editText.ManageLimitSettings_Currency || this.appUtils.getLocalCurrency();
  }

  /**
   * Formatted without decimals, as the field is.
   */
  private money(amount: Decimal): string {
    return withCurrency(this.currency, this.appUtils.formatAmount(amount, 0));
  }
}
