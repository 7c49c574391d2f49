/*
 * Draws a button for each room the parent passes in, and on a tap reports the click and then opens
 * the room. The label is looked up in the texts by the room's id, so a new room needs a text under
 * the same id.
 */
import { AsyncPipe } from '@angular/common';
import { Component, inject, Input } from '@angular/core';
import { AnalyticsEngine } from '#core/analytics/analytics-engine';
import { controls } from '#core/controls/controls';
import { type OfferedRoom, rooms, RoomWays } from '../rooms';
import { clicks } from '../tags';
import { loadTexts } from '../texts';
import { DashboardVisit } from '../visit';

/** What the customer can do with one kind of investments. */
@Component({
  selector: 'room-list',
  imports: [AsyncPipe, controls],
  template: `
    @if (texts$ | async; as texts) {
      <div class="card">
        @for (room of rooms; track room.id) {
          <button type="button" list-row [icon]="room.icon" (click)="open(room)">
            {{ texts[room.id] }}
          </button>
        }
      </div>
    }
  `,
})
export class RoomList {
  private readonly ways = inject(RoomWays);
  private readonly visit = inject(DashboardVisit);
  private readonly analytics = inject(AnalyticsEngine);
  protected readonly texts$ = loadTexts('rooms');

  @Input({ required: true }) rooms!: readonly OfferedRoom[];

  protected open(room: OfferedRoom): void {
    // Bond rooms are recognised by their id among the keys of rooms.bonds, whichever tab is open;
    // the tag of other rooms carries the current tab.
    const tag = room.id in rooms.bonds ? clicks.bonds(room.id) : clicks.room(this.visit.tab, room.id);
    this.analytics.triggerSiteCatalyst('ACTION', ...tag);
    this.ways.open(room);
  }
}
