/*
 * Serves the welcome gift pages: it settles on a card, loads the offer for it and keeps both in
 * the visit for the methods that show gift, progress and terms. Everything starts with
 * getWelcomeOffer, which fills that state; getPDFType later adds the terms that terms and
 * openTerms read. A newly chosen card goes to RewardCards and not into the visit, so
 * getWelcomeOffer has to run again to take it up.
 */
import { inject } from '@angular/core';
import { of, switchMap } from 'rxjs';
import { showDay } from '#base/days';
import { fillIn } from '#base/text';
import type { Entry, Tap } from '#lumora/providers/calls';
import { LumoraProviderBase } from '#lumora/providers/provider-base';
import { type RewardCard, RewardCards } from '../shared/reward-cards';
import { leftToSpend, progressOf, timeLeft } from '../shared/spending-target';
import { isAddress, type WelcomeOffer, WelcomeGifts } from './gifts';
import { text } from './texts';

declare module '#core/market/rule-service' {
  interface FeatureRules {
    showWelcomeGiftOffer: boolean;
  }
}

interface Visit {
  readonly cards: readonly RewardCard[];
  readonly card?: RewardCard;
  /**
   * Undefined beside a card means that this card has no offer: hasNoOffer is then true and
   * giftCard returns nothing.
   */
  readonly offer?: WelcomeOffer;
  readonly terms?: string;
}

export class WelcomeGiftFdm extends LumoraProviderBase {
  private readonly gifts = inject(WelcomeGifts);
  private readonly rewardCards = inject(RewardCards);
  private readonly text = this.texts(text);
  private readonly visit = this.pageRoad((): Visit => ({ cards: [] }));

  /** Of the card that the link names, else of the one that he has chosen before. */
  getWelcomeOffer({ params: { cardId } }: Entry) {
    if (!this.rule('showWelcomeGiftOffer')) return of('none' as const);
    // He may come with a card that he has just activated.
    this.rewardCards.renew();
    return this.withLoader(this.rewardCards.getCards()).pipe(
      switchMap((cards) => {
        // Missing cards are an error, whereas a list in which no card fits ends as none below.
        if (!cards) return of('error' as const);
        const card =
          this.rewardCards.namedIn(cards, cardId) ?? this.rewardCards.getPriorityCardDetails(cards);
        if (!card) return of('none' as const);
        return this.load(this.gifts.getWelcomeWidgetOffer(card.cardId, card.currency), {
          ok: ({ offer }) => {
            this.visit.begin({ cards, card, offer });
            return 'shown' as const;
          },
          failed: () => 'error' as const,
        });
      }),
    );
  }

  hasCard = () => this.visit.has('card');
  /** The bank knows its terms by this. */
  hasOfferId = () => this.visit.live(({ offer }) => offer?.id !== undefined);
  hasNoOffer = () => !this.visit.state.offer;
  hasTerms = () => this.visit.has('terms');

  cardField = () => {
    const { title, number } = this.visit.need('card');
    return { chosen: `${title} ${number}` };
  };

  /**
   * isChosen compares by identity, so the chosen card must be the very object that stands in
   * cards; an equal copy would not be marked.
   */
  cardOptions = () =>
    this.visit.state.cards.map((card) => ({
      title: card.title,
      note: card.number,
      isChosen: card === this.visit.state.card,
      payload: card,
    }));

  chooseCard({ payload: card }: Tap<RewardCard>): void {
    this.rewardCards.choose(card);
  }

  giftCard() {
    const { offer } = this.visit.state;
    if (!offer) return undefined;
    // The gift is an empty text when the service names none, hence || and not ??, which would let
    // the empty title through.
    return { imgSrc: 'c-gift', title: offer.gift || this.text.Hdr_Gift, desc: this.task(offer) };
  }

  progress() {
    const { goal, endDate } = this.visit.state.offer ?? {};
    // With nothing left to spend the progress is dropped, and task says Txt_Earned instead. If
    // leftToSpend gives no amount, the goal doesn't count as earned.
    const isEarned = goal && leftToSpend(goal)?.eq(0);
    return isEarned ? undefined : progressOf(goal, endDate, this.text, this.appUtils);
  }

  getPDFType() {
    return this.load(this.gifts.getDetailsForWelcomeOffer(this.visit.need('offer').id ?? ''), {
      ok: ({ offerTermsAndConditions: terms = '' }) => {
        // Stored before the result is returned, because both ways on read the terms from the
        // visit. Terms such as "/docs/gift.pdf" give url, a sentence with spaces gives text.
        this.visit.set({ terms });
        return isAddress(terms) ? 'url' : 'text';
      },
    });
  }

  terms = () => this.visit.need('terms');
  openTerms = (): void => this.openPdf({ docTitle: this.text.Btn_Terms, docUrl: this.terms() });

  private task({ goal, endDate }: WelcomeOffer): string {
    if (!goal) return '';
    // Checked before the date, so a goal that has been reached reads as earned even when the last
    // day is over. Only an unreached goal can get Txt_Over.
    if (leftToSpend(goal)?.eq(0)) return this.text.Txt_Earned;
    const amount = this.appUtils.formatCurrencyHelper(goal.currencyCode, goal.target);
    if (!endDate) return fillIn(this.text.Txt_TaskAtAnyTime, { amount });
    const task = timeLeft(endDate, this.text) ? this.text.Txt_Task : this.text.Txt_Over;
    return fillIn(task, { amount, day: showDay(endDate) });
  }
}
