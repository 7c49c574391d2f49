/*
 * Offers a chat with the relationship manager, a meeting, or both. The offer decides first: the
 * texts are asked for only once it allows one of the two, because the condition in the template
 * stops at its first half. Each button then also needs its own text, so an empty text hides that
 * button alone. A tap is reported and then leads away.
 */
import { AsyncPipe } from '@angular/common';
import { Component, inject, Input } from '@angular/core';
import { AnalyticsEngine } from '#core/analytics/analytics-engine';
import { WayBack } from '#core/app/way-back';
import { controls } from '#core/controls/controls';
import { AppStore } from '#core/stores/app-store';
import { chat } from '#domains/information/help/public';
import { rooms, RoomWays } from '../../dashboard/public';
import { managerOffer, meetingWith } from '../manager';
import { clicks } from '../tags';
import { loadTexts } from '../texts';

/** The ways to the customer's relationship manager, if he has one. */
@Component({
  selector: 'manager-contact',
  imports: [AsyncPipe, controls],
  template: `
    @let offer = offer$ | async;
    @if ((offer?.canChat || offer?.canMeet) && (texts$ | async); as texts) {
      <card-section [title]="texts.Txt_ContactRM_Title">
        @if (offer?.canChat && texts.Txt_ContactRM_ChatText) {
          <button type="button" list-row icon="help" (click)="openChat()">
            {{ isOnModel ? texts.Txt_NTIContact_Chat : texts.Txt_ContactRM_ChatTitle }}
            <small>{{ texts.Txt_ContactRM_ChatText }}</small>
          </button>
        }
        @if (offer?.canMeet && texts.Txt_ContactRM_BookText) {
          <button type="button" list-row icon="calendar" (click)="meet()">
            {{ isOnModel ? texts.Txt_NTIContact_Appointment : texts.Txt_ContactRM_BookTitle }}
            <small>{{ texts.Txt_ContactRM_BookText }}</small>
          </button>
        }
      </card-section>
    }
  `,
})
export class ManagerContact {
  private readonly analytics = inject(AnalyticsEngine);
  private readonly wayBack = inject(WayBack);
  private readonly ways = inject(RoomWays);
  private readonly store = inject(AppStore);
  protected readonly texts$ = loadTexts('wealthanalysis_500');
  /**
   * Stays without a value until the offer is known, and the template shows nothing until then.
   */
  protected readonly offer$ = managerOffer();

  /** The view on which it stands, for analytics. */
  @Input() view = 'Portfolio Analysis';
  /** The page is about a portfolio that suits the customer, and has words of its own. */
  @Input() isOnModel = false;

  /**
   * Goes by way of WayBack, not RoomWays as the meeting does. The report of this tap doesn't carry
   * the view.
   */
  protected openChat(): void {
    this.analytics.triggerSiteCatalyst('ACTION', ...clicks.chat);
    this.wayBack.leadOn(chat);
  }

  protected meet(): void {
    this.analytics.triggerSiteCatalyst('ACTION', ...clicks.meetManager(this.view));
    // The spread makes a new object, so the shared room isn't changed. The parameters come after
    // it to replace any that the room has, and are made from the store at the moment of the tap.
    this.ways.open({ ...rooms.reports.meetManager, params: meetingWith(this.store) });
  }
}
