/*
 * Keeps the state behind the pages for a credit card's daily limit in one Visit, which the views
 * read and the taps write. detailAPIForCardNotPresent has to come first, because it stores the
 * card that the other steps need. Switch, amount and consent then change only the visit, until
 * confirm sends what wanted() makes of them and puts the new limit on the stored card. The typed
 * text is read anew wherever its amount is needed, so no parsed amount can fall out of step with
 * it.
 */
import { inject } from '@angular/core';
import Big from 'big.js';
import { type Decimal, isPositive, withCurrency } from '#base/money';
import { fillIn } from '#base/text';
import { onlyOne } from '#base/told';
import { CardManageService } from '#business/cards/card-manage-service';
import type { BoxTap, Entry, Tap } from '#lumora/providers/calls';
import { LumoraProviderBase } from '#lumora/providers/provider-base';
import type { HeaderView, TooltipView } from '#lumora/engine/views';
import { consentView, fieldView, refused } from '#lumora/providers/views';
import { isLimited, NotPresentApi, type NotPresentLimit } from './card-not-present';
import { limitedCard, limitExceeded, limitToggled } from './tags';
import { notPresentText } from './texts';

interface Visit {
  readonly cardId?: unknown;
  /**
   * The bank's side of the comparison: isOn and typed are held against it to tell whether there is
   * a change. It has to stay as loaded until confirm succeeds.
   */
  readonly card?: NotPresentLimit;
  /** Missing: the bank doesn't tell, and he hasn't said. */
  readonly isOn?: boolean;
  /**
   * The text as it stands in the field, kept even where it is no valid amount, so that the field
   * can show it beside its error.
   */
  readonly typed?: string;
  readonly hasAccepted?: boolean;
  /** The tip that is open. */
  readonly explained?: 'payments' | 'switch';
  readonly isDone?: true;
}

/** The most that can be paid by a credit card in a day while nobody sees it. */
export class CardNotPresentFdm extends LumoraProviderBase {
  private readonly api = inject(NotPresentApi);
  private readonly creditCards = inject(CardManageService);
  private readonly text = this.texts(notPresentText);
  private readonly visit = this.pageRoad((): Visit => ({}));

  isDone = () => this.visit.has('isDone');
  isLimited = () => this.visit.live(({ isOn }) => isOn === true);

  /** The link names the card. After a reload nobody does: whoever has several chooses anew. */
  detailAPIForCardNotPresent({ params }: Entry) {
    // The earlier id is taken from the state before begin is given the new one, so a return
    // without an id in the link still finds its card.
    const { cardId = this.visit.state.cardId } = params;
    this.visit.begin({ cardId });
    return this.load(this.api.limits(), {
      ok: (cards) => {
        const card = cardId === undefined ? onlyOne(cards) : cards.find((one) => one.cardId === cardId);
        // Without an id there is nothing to say about a particular card, so the customer goes back
        // to choose. A named card that isn't listed gets an answer of its own.
        if (!card) return cardId === undefined ? 'gone' : 'notInUse';
        const { dailyLimit } = card;
        // A card without a daily limit leaves the field empty. A 0 in its place would count as an
        // error at once, since read takes only positive amounts.
        const typed = dailyLimit && this.appUtils.formatAmount(dailyLimit, 0);
        this.visit.set({ card, isOn: isLimited(card), typed });
        return 'success';
      },
      failed: () => 'error',
    });
  }

  card = () => {
    const { cardName, cardNumber } = this.visit.need('card');
    return { title: cardName, descValue: cardNumber };
  };

  headerInfoIcon = () =>
    this.visit.live(({ explained }): HeaderView => ({
      headerTooltip: this.tip(explained === 'payments', this.text.Txt_CC_CNP_Tooltip),
    }));

  /** What the switch means can only be said of a state that is known. */
  limitSwitch = () =>
    this.visit.live(({ isOn, explained }) => {
      const { Txt_cnp_toggle_tooltip_on, Txt_cnp_toggle_tooltip_off, Txt_Untold } = this.text;
      const meaning = isOn ? Txt_cnp_toggle_tooltip_on : Txt_cnp_toggle_tooltip_off;
      // Where the bank tells nothing, the switch is drawn as off, with Txt_Untold beside it and no
      // info icon. The first toggle makes isOn true or false, and from then on the icon is there.
      const isKnown = isOn !== undefined;
      return {
        switchValue: isOn === true,
        descValue: isKnown ? undefined : Txt_Untold,
        titleIcon: isKnown ? 'c-info' : undefined,
        tooltipConfig: { titleIconTooltip: this.tip(isKnown && explained === 'switch', meaning) },
      };
    });

  explainPayments(): void {
    // There is one value for both tips, so opening this one closes that of the switch.
    this.visit.set({ explained: 'payments' });
  }

  toggleInfoIcon(): void {
    this.visit.set({ explained: 'switch' });
  }

  stopExplaining(): void {
    this.visit.set({ explained: undefined });
  }

  /** Nothing has changed yet, and the toast says so. */
  cnpToggleToast({ payload: isOn }: Tap<boolean>): void {
    // The tip's words belong to the state before the toggle, so it closes along with it.
    this.visit.set({ isOn, explained: undefined });
    // Back at the card's own state there is nothing to announce. For an untold card isLimited
    // gives undefined, which equals neither position, so both get their toast.
    if (isOn === isLimited(this.visit.need('card'))) return;
    this.toast(isOn ? this.text.Txt_Toggle_CC_On : this.text.Txt_Toggle_CC_Off, {
      variation: 'positive',
      pos: 'top',
      duration: Number(this.text.ToastMessageDurationCC),
    });
  }

  amountField = () =>
    this.visit.live(({ card, typed = '' }) => {
      // This check has to come first: isExceeded and read both need a card in the visit.
      if (!card) return undefined;
      const maximum = card.creditLimit && this.money(card.creditLimit, card);
      const hint = maximum && fillIn(this.text.Txt_Range, { maximum });
      const exceeded = this.isExceeded(typed) && fillIn(this.text.Err_Exceeded, { maximum });
      // The excess goes first, because read turns it down as well and would leave only the general
      // hint. With a credit limit of 5000, '6000' gives Err_Exceeded, '10.5' the range hint, and
      // an empty field no error.
      const error =
        exceeded || (typed === '' || this.read(typed) ? undefined : (hint ?? this.text.Err_Amount));
      return fieldView({ value: typed, currency: card.currency, decimals: 0, hint, error });
    });

  enterAmount({ payload: typed }: Tap<string>): void {
    this.visit.set({ typed });
  }

  /** Asked for once there is something to confirm. */
  termsConsent = () =>
    this.visit.live(({ hasAccepted = false }) =>
      consentView(this.text.Txt_Terms, hasAccepted, { disabled: !this.isChange() }),
    );

  acceptTerms({ payload: { checked: hasAccepted } }: BoxTap): void {
    this.visit.set({ hasAccepted });
  }

  /**
   * Consent alone isn't enough: whoever accepts and then takes the change back finds the button
   * disabled again.
   */
  isComplete = () => this.visit.live(({ hasAccepted }) => hasAccepted === true && this.isChange());

  confirm() {
    // An undefined amount tells the bank to take the limit away. An amount that can't be accepted
    // also ends as undefined, so this relies on isComplete, which is false for it while the switch
    // is on.
    const [card, dailyLimit] = [this.visit.need('card'), this.wanted()];
    return this.send(this.api.update(card.cardId, dailyLimit), {
      stepUp: 'cardNotPresent',
      whereToLook: { text: this.text.Txt_WhereToLook },
      ok: () => {
        // doneMessage and summary read the new limit from this card. isUntold has to go with it,
        // or isLimited would still answer undefined.
        this.visit.set({ card: { ...card, dailyLimit, isUntold: undefined }, isDone: true });
        return 'success';
      },
      failed: (why) => refused(why, this.text),
    });
  }

  doneMessage = () => (this.visit.need('card').dailyLimit ? this.text.Txt_Done_On : this.text.Txt_Done_Off);

  summary = () => {
    const card = this.visit.need('card');
    const { cardName, cardNumber, dailyLimit } = card;
    return [
      { title: this.text.Lbl_Card, value: `${cardName} ${cardNumber}` },
      {
        title: this.text.Lbl_Switch,
        value: dailyLimit ? this.money(dailyLimit, card) : this.text.Txt_NoLimit,
      },
    ];
  };

  /** The customer's other pages show the card as it is now. Where the bank can't say, he goes on all the same. */
  getCNPRefresh() {
    const goOn = () => 'CLOSEALLDRAWER' as const;
    return this.load(this.creditCards.apiCardListing(), { ok: goOn, failed: goOn });
  }

  getCNPDetailsSiteCatalyst = () =>
    limitedCard(
      { customerType: this.commonService.customerType, cCSID: this.profile?.customerID },
      this.visit.need('card').cardName,
    );

  getSitecatalystForCCcnptoggleclick = (isOn: boolean) => limitToggled(isOn);

  /** Sent when the customer leaves the field with an amount that is too high. */
  validateFocusOutLimitSiteCatalyst = () =>
    this.isExceeded(this.visit.state.typed) ? limitExceeded : undefined;

  /**
   * Switching off counts unless the card is known to have no limit, so it counts for an untold
   * card too. Switching on counts only with a valid amount that differs in value: where 1000 is
   * set, 1000 is no change and 900 is one.
   */
  private isChange(): boolean {
    const { card, isOn } = this.visit.state;
    if (!card || isOn === undefined) return false;
    if (!isOn) return isLimited(card) !== false;
    const wanted = this.wanted();
    return wanted !== undefined && !(card.dailyLimit && new Big(wanted).eq(card.dailyLimit));
  }

  private tip = (showTooltip: boolean, content: string): TooltipView => ({
    showTooltip,
    content,
    a11yAria: { closeIcon: { ariaLabel: this.text.Txt_PnS_close_a11y } },
  });

  /**
   * Undefined has two meanings here, switched off or no valid amount. isChange keeps them apart by
   * looking at isOn before it calls this.
   */
  private wanted(): Decimal | undefined {
    const { isOn, typed } = this.visit.state;
    return isOn ? this.read(typed) : undefined;
  }

  /**
   * A positive whole amount up to the credit limit, or nothing. With a limit of 5000, 5000 passes,
   * while 0, 10.5 and 5001 don't. Without a known credit limit there is no upper bound here, and
   * the bank decides.
   */
  private read(typed: string | undefined): Decimal | undefined {
    const amount = this.appUtils.readTyped(typed);
    // isPositive stands first, so that Big is never handed a missing amount.
    const isWhole = isPositive(amount) && new Big(amount).mod(1).eq(0);
    return isWhole && !this.isExceeded(typed) ? amount : undefined;
  }

  /**
   * False also where the text can't be read or the credit limit isn't known, so it doesn't mean
   * that the amount is valid. That is for read to say.
   */
  private isExceeded(typed: string | undefined): boolean {
    const amount = this.appUtils.readTyped(typed);
    const { creditLimit } = this.visit.need('card');
    return amount !== undefined && creditLimit !== undefined && new Big(amount).gt(creditLimit);
  }

  private money(amount: Decimal, { currency }: NotPresentLimit): string {
    return withCurrency(currency, this.appUtils.formatAmount(amount, 0));
  }
}
