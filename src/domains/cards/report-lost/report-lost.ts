/*
 * Leads the bank's flow for lost cards: it opens the list, completes each card with its account,
 * and plans the block. When the bank names no cards at its list step, the customer's own cards
 * stand in. The list keeps the rest of the bank's reply, because the block is a further step from
 * that reply.
 */
import { inject, Injectable } from '@angular/core';
import { map, type Observable, of, switchMap, take } from 'rxjs';
import type { FormReply } from '#base/flow';
import { listedIfTold } from '#base/told';
import { ApiBase } from '#business/api/api-base';
import { Steps } from '#core/step-up/steps';
import type { Plan } from '#core/step-up/submission';
import { knownBy } from '#core/stores/customer-profile';
import { CardInHand } from '#domains/cards/manage-cards/public';

export interface LostCard {
  readonly cardUUID: string;
  readonly cardName: string;
  /** Masked. */
  readonly cardNumber?: string;
  readonly accountName: string;
  readonly accountNumber: string;
}

/**
 * Has the fields of the reply besides the cards, among them the transID by which isCardList knows
 * the step.
 */
export interface CardList extends FormReply {
  readonly cards: readonly LostCard[];
}

const group = 'tw_report_lost';
const screen = 'ktro_common_noForm';

/** The bank's flow for debit cards that are lost or stolen. */
@Injectable({ providedIn: 'root' })
export class LostCardReports extends ApiBase {
  private readonly steps = inject(Steps);
  private readonly inHand = inject(CardInHand);

  /** Where the bank opens the list without naming the cards, they are those of the profile. */
  repotlostloadTw(): Observable<CardList> {
    // Read when the method is called, not when the reply arrives, so the profile has to be in the
    // store by then.
    const profile = this.appStore.getCustomerProfile();
    return this.open().pipe(
      switchMap(({ cards, ...reply }) => {
        // Undefined if the bank told of no cards. The account's id is taken out of the card and
        // exchanged for the name and number that the profile has for it.
        const listed = listedIfTold('cardUUID', cards)?.map(({ accUUID, cardName = '', ...card }) => {
          const { accountName, accountNumber } = knownBy(profile, accUUID);
          return { ...card, cardName, accountName, accountNumber };
        });
        // Cards that the bank told of are used as they are, and an empty list stays empty, since
        // an array is truthy. A reply from another step gets no cards. Only the list step without
        // told cards falls back to the customer's own.
        const all: Observable<readonly LostCard[]> =
          listed || !isCardList(reply) ? of(listed ?? []) : this.ownCards();
        return all.pipe(map((known): CardList => ({ ...reply, cards: known })));
      }),
    );
  }

  /**
   * Opens the flow with an empty action; the block later goes to the same address with
   * 'blockCard'.
   */
  private open() {
    return this.step(`${group}/${screen}`, '', { modFunc: 'lostCard' });
  }

  /**
   * Takes the first answer only, so the list completes and doesn't change under the customer.
   * Cards in state 'BLOCK' are left out, as there is nothing more to block. The account's name
   * stays empty here, while its number is passed on where known.
   */
  private ownCards(): Observable<readonly LostCard[]> {
    return this.inHand.ownCards().pipe(
      take(1),
      map((cards) =>
        cards
          .filter(({ state }) => state !== 'BLOCK')
          .map(({ cardId: cardUUID, title: cardName, number: cardNumber, accountNumber = '' }) => ({
            cardUUID,
            cardName,
            cardNumber,
            accountName: '',
            accountNumber,
          })),
      ),
    );
  }

  /** Blocks the card, which the list has shown. */
  repotlostConfirmTw({ cardUUID }: LostCard, list: CardList, whereToLook: string): Plan<FormReply> {
    // The card's id is given first, then comes the step-up, and its form goes into the 'blockCard'
    // step together with the list's reply. The plan names 'lostCardConfirm' as the step at which
    // it ends.
    return this.steps
      .given({ cardUUID })
      .stepUp(screen, { group })
      .form((form) => this.step(`${group}/${screen}`, 'blockCard', form, list), {
        whereToLook: { text: whereToLook },
        endsAt: ['lostCardConfirm'],
      });
  }
}

/** The flow has come to its list of cards. */
export const isCardList = ({ transID = '' }: FormReply): boolean =>
  ['loadLostCard', 'LCTemplatePresent'].includes(transID);

/** The flow's own pages put its messages into a span. */
export const withoutSpan = (message: string): string => message.replace('<span>', '').replace('</span>', '');
