/*
 * Holds one card during a visit to the page and answers what may be done with it. takeCard has to
 * run first, because it fills the road that the live readers and handOver draw on. While no card
 * is there, the limit list is empty and the three checks are false.
 */
import { inject } from '@angular/core';
import { map } from 'rxjs';
import {
  awaitsPlastic,
  type CardEntry,
  choiceText,
  LostAndReplaceService,
  nameOf,
} from '#domains/cards/lost-and-replace/public';
import type { Entry } from '#lumora/providers/calls';
import { LumoraProviderBase } from '#lumora/providers/provider-base';
import { text } from './texts';

/** A card that somebody else has on the customer's account: he can block it, and order it anew. */
export class CardPlasticFdm extends LumoraProviderBase {
  private readonly calls = inject(LostAndReplaceService);
  private readonly text = this.texts(choiceText);
  private readonly ownText = this.texts(text);
  private readonly visit = this.pageRoad((): { readonly card?: CardEntry } => ({}));

  /**
   * An entry without cardId falls back to the card of the visit so far. That number is read before
   * begin replaces the state.
   */
  takeCard({ params: { cardId = this.visit.state.card?.cardCloakNumber } }: Entry) {
    return this.withLoader(this.calls.cardsFor('replace', true)).pipe(
      map((cards) => {
        const card = cards.find(({ cardCloakNumber }) => cardCloakNumber === cardId);
        // Begun even when nothing was found, so that the former card doesn't stay behind after
        // 'gone'.
        this.visit.begin({ card });
        return card ? 'taken' : 'gone';
      }),
    );
  }

  card = () =>
    this.visit.live(({ card }) => card && { title: nameOf(card), descValue: card.details.cardMember });

  limit = () =>
    this.visit.live(({ card }) => {
      const limit = card?.details.spendingLimit;
      const value = limit && this.appUtils.formatCurrencyHelper(limit.currencyCode, limit.amount);
      return value ? [{ title: this.ownText.Lbl_Limit, value }] : [];
    });

  hindrance = () => this.visit.live(({ card }) => card?.hindrance && this.text[card.hindrance]);

  /** One that is on its way, too: it may have been stolen there. */
  canReport = () =>
    this.visit.live(({ card }) => card !== undefined && !card.isBlocked && card.hindrance !== 'isRestricted');
  /**
   * This check and isIssuePlasticEnable differ only in awaitsPlastic, so at most one of them holds
   * for a card. Any hindrance switches both off.
   */
  canReplace = () =>
    this.visit.live(({ card }) => card !== undefined && !card.hindrance && !awaitsPlastic(card.details));
  isIssuePlasticEnable = () =>
    this.visit.live(({ card }) => card !== undefined && !card.hindrance && awaitsPlastic(card.details));

  handOver = () => ({ key: 'chosen', args: { cardIds: [this.visit.need('card').cardCloakNumber] } }) as const;
}
