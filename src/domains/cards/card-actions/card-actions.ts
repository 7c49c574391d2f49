import { inject, Injectable } from '@angular/core';
import type { Card } from '#business/cards/records';
import { AnalyticsEngine } from '#core/analytics/analytics-engine';
import { Lasts } from '#core/session/lasts';
import { SessionExtService } from '#core/session/session-ext-service';
import { tags } from './tags';

export type CardAction = 'activate' | 'lock' | 'unlock' | 'createPin';

interface Asked {
  readonly action: CardAction;
  readonly card: Card;
}

/**
 * What a customer does with one of his cards in a sheet. A screen that has `<card-action-sheets />` begins an action;
 * what has changed afterwards shows in the `cards$` of `CardManageService`.
 */
@Injectable({ providedIn: 'root' })
export class CardActions {
  private readonly session = inject(SessionExtService);
  private readonly analytics = inject(AnalyticsEngine);

  /** Nothing while no sheet is open. */
  @Lasts('session') asked?: Asked = undefined;

  begin(action: CardAction, card: Card): void {
    this.session.extendSession();
    this.analytics.openPage(tags[action].page, {
      self_serv: 'start',
      self_serv_type: `Account Management:${tags[action].service}:Non-Financial`,
    });
    this.asked = { action, card };
  }

  end(): void {
    this.asked = undefined;
  }
}
