import { Injectable } from '@angular/core';
import type { Observable } from 'rxjs';
import { ApiBase, keyOf } from '#business/api/api-base';
import type { FormReply } from '#core/calls/reply';
import type { Plan } from '#core/step-up/submission';

export interface LostCard {
  readonly cardUUID: string;
  readonly cardName: string;
  /** Masked. */
  readonly cardNumber: string;
  readonly accountName: string;
  readonly accountNumber: string;
}

export interface CardList extends FormReply {
  readonly cards: readonly LostCard[];
}

const group = 'tw_report_lost';
const screen = 'ktro_common_noForm';

/** The bank's flow for debit cards that are lost or stolen. */
@Injectable({ providedIn: 'root' })
export class LostCardReports extends ApiBase {
  repotlostloadTw(): Observable<CardList | null> {
    return this.stepWithoutRow<CardList>(group, screen, { modFunc: 'lostCard' });
  }

  /** Blocks the card, which the list has shown. */
  repotlostConfirmTw({ cardUUID }: LostCard, list: CardList, whereToLook: string): Plan<FormReply> {
    const form = { _eventId: 'blockCard', ...keyOf(list), cardUUID };
    return this.order(group, screen, form, {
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
