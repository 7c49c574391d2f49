import { inject, Injectable } from '@angular/core';
import type { Card } from '#business/cards/records';
import { AnalyticsEngine, type Tag } from '#core/analytics/analytics-engine';
import { CommonService } from '#core/market/common-service';
import { Lasts } from '#core/session/lasts';
import { SessionExtService } from '#core/session/session-ext-service';
import { AppStore } from '#core/stores/app-store';
import { cancelClick, locks, notChanged, tags } from './tags';

declare module '#core/market/rule-service' {
  interface FeatureRules {
    /** Of cards that pay only where nobody asks for a PIN. */
    logosWithoutAtmPin: readonly string[];
  }
}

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
  private readonly common = inject(CommonService);
  private readonly store = inject(AppStore);

  /** Nothing while no sheet is open. */
  @Lasts('session') asked?: Asked = undefined;

  /** Whether the customer can choose a PIN for it. */
  showAtmPinForLogo({ logo = '' }: Card): boolean {
    const without = this.common.getFeatureRuleByKey('logosWithoutAtmPin') || [];
    return this.store.getGlobalConfig().functionsEligible.atmPin !== false && !without.includes(logo);
  }

  begin(action: CardAction, card: Card, page: Tag = tags[action].page): void {
    this.session.extendSession();
    this.analytics.openPage(page, {
      self_serv: 'start',
      self_serv_type: `Account Management:${tags[action].service}:Non-Financial`,
    });
    this.asked = { action, card };
  }

  end(): void {
    this.asked = undefined;
  }

  /** He has thought better of it. */
  cancel(): void {
    const lock = this.askedLock;
    if (lock) {
      const place = `MobileApp|Lumora|${this.common.dashboardName}|${lock.page}`;
      const tag = cancelClick(this.common.withCountryCode(place), lock.cancel);
      this.analytics.triggerSiteCatalyst('ACTION', tag, place);
    }
    this.end();
  }

  /** The bank has said no. */
  noteRefusal(): void {
    if (!this.askedLock) return;
    const { dashboardName } = this.common;
    const place = `MobileApp|Lumora|${dashboardName} |Error Scenarios`;
    const tag = notChanged(place, dashboardName, (name) => this.common.withCountryCode(name));
    this.analytics.triggerSiteCatalyst('PAGELOAD', tag, place);
  }

  private get askedLock() {
    const action = this.asked?.action;
    return action === 'lock' || action === 'unlock' ? locks[action] : undefined;
  }
}
