import { AsyncPipe } from '@angular/common';
import { Component, inject } from '@angular/core';
import { of } from 'rxjs';
import { AnalyticsEngine } from '#core/analytics/analytics-engine';
import { ManagerChat } from '#core/app/manager-chat';
import { WayBack } from '#core/app/way-back';
import { controls } from '#core/controls/controls';
import { CommonService } from '#core/market/common-service';
import { AppStore } from '#core/stores/app-store';
import { hasRelationshipManager } from '#domains/servicing/appointments/public';
import { chat } from '#domains/information/help/public';
import { rooms, RoomWays } from '../../dashboard/public';
import { clicks } from '../tags';
import { loadTexts } from '../texts';

declare module '#core/market/rule-service' {
  interface FeatureRules {
    /** Whoever has a relationship manager can talk about his wealth on the live channel. */
    wealthAnalysis_chatWithRM: boolean;
  }
}

/** The ways to the customer's relationship manager, if he has one. */
@Component({
  selector: 'manager-contact',
  imports: [AsyncPipe, controls],
  template: `
    @if (hasManager && (texts$ | async); as texts) {
      <card-section [title]="texts.Txt_ContactRM_Title">
        @if (canChat$ | async) {
          <button type="button" list-row icon="help" (click)="openChat()">
            {{ texts.Txt_ContactRM_ChatTitle }}
            <small>{{ texts.Txt_ContactRM_ChatText }}</small>
          </button>
        }
        <button type="button" list-row icon="calendar" (click)="meet()">
          {{ texts.Txt_ContactRM_BookTitle }}
        </button>
      </card-section>
    }
  `,
})
export class ManagerContact {
  private readonly analytics = inject(AnalyticsEngine);
  private readonly wayBack = inject(WayBack);
  private readonly ways = inject(RoomWays);
  protected readonly texts$ = loadTexts('managerContact');
  protected readonly hasManager = hasRelationshipManager(inject(AppStore).getCustomerProfile());
  protected readonly canChat$ =
    inject(CommonService).getFeatureRuleByKey('wealthAnalysis_chatWithRM') === true
      ? inject(ManagerChat).isThere$
      : of(false);

  protected openChat(): void {
    this.analytics.triggerSiteCatalyst('ACTION', ...clicks.chat);
    this.wayBack.leadOn(chat);
  }

  protected meet(): void {
    this.analytics.triggerSiteCatalyst('ACTION', ...clicks.meetManager);
    this.ways.open(rooms.reports.meetManager);
  }
}
