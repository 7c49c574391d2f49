import { AsyncPipe } from '@angular/common';
import { Component, inject } from '@angular/core';
import { switchMap } from 'rxjs';
import { today } from '#base/days';
import { controls } from '#core/controls/controls';
import { offersOn } from '../offers';
import { RoomWays } from '../rooms';
import { loadTexts, type Texts } from '../texts';

/** What the market's content suggests to investors at present, side by side. */
@Component({
  selector: 'wealth-offers',
  imports: [AsyncPipe, controls],
  template: `
    @if (content$ | async; as content) {
      @if (content.offers.length) {
        <section>
          <h2>{{ content.title }}</h2>
          <ul>
            @for (offer of content.offers; track offer.link) {
              <li class="card">
                <h3>{{ offer.title }}</h3>
                <p>{{ offer.text }}</p>
                <button type="button" class="link" (click)="ways.open(offer)">{{ offer.button }}</button>
              </li>
            }
          </ul>
        </section>
      }
    }
  `,
  styles: `
    :host {
      display: contents;
    }

    section {
      display: grid;
      grid-template-columns: minmax(0, 1fr);
      gap: var(--space-3);
    }

    h2 {
      font-size: var(--text-m);
    }

    /* The shadows of the cards need room, too. */
    ul {
      display: flex;
      gap: var(--space-3);
      overflow-x: auto;
      margin: calc(-1 * var(--space-2)) calc(-1 * var(--space-4));
      padding: var(--space-2) var(--space-4);
      scroll-padding: var(--space-4);
      scroll-snap-type: x proximity;
    }

    li {
      display: grid;
      flex: 1 0 min(16rem, 80%);
      align-content: space-between;
      justify-items: start;
      gap: var(--space-2);
      scroll-snap-align: start;
    }
  `,
})
export class WealthOffers {
  protected readonly ways = inject(RoomWays);
  protected readonly content$ = loadTexts('offers').pipe(switchMap((texts) => this.offersIn(texts)));

  /** Those that lead somewhere. */
  private async offersIn({ Txt_didYouKnow_title: title, carouselNudges }: Texts['offers']) {
    const all = offersOn(today(), carouselNudges);
    const isThere = await Promise.all(all.map(({ link }) => this.ways.has(link)));
    return { title, offers: all.filter((_, place) => isThere[place]) };
  }
}
