/*
 * Builds a strip of offers from the market's texts: one put together from single fields, the
 * others from a ready list. Both go through the same steps, which keep those that are on today and
 * then ask whether each link leads anywhere. The template draws the finished list, and nothing at
 * all, title included, when it is empty.
 */
import { AsyncPipe } from '@angular/common';
import { Component, inject } from '@angular/core';
import { switchMap } from 'rxjs';
import { today } from '#base/days';
import { controls } from '#core/controls/controls';
import { type Nudge, offersOn } from '../offers';
import { RoomWays } from '../rooms';
import { loadTexts, type Texts } from '../texts';
import { CardStrip } from './card-strip';
import { TitledPart } from './titled-part';

/** What the market's content suggests to investors at present, side by side. */
@Component({
  selector: 'wealth-offers',
  imports: [AsyncPipe, CardStrip, controls, TitledPart],
  template: `
    @if (content$ | async; as content) {
      @if (content.offers.length) {
        <titled-part [title]="content.title">
          <ul card-strip>
            @for (offer of content.offers; track offer.link) {
              <li class="card">
                <h3>{{ offer.title }}</h3>
                <p>{{ offer.text }}</p>
                @if (offer.leadsOn) {
                  <button type="button" class="link" (click)="ways.open(offer)">{{ offer.button }}</button>
                }
              </li>
            }
          </ul>
        </titled-part>
      }
    }
  `,
  styles: `
    :host {
      display: contents;
    }
  `,
})
export class WealthOffers {
  protected readonly ways = inject(RoomWays);
  /**
   * If new texts arrive while links are still being checked, switchMap drops the result for the
   * old ones.
   */
  protected readonly content$ = loadTexts('WealthDashboard_200').pipe(
    switchMap((texts) => this.offersIn(texts)),
  );

  /** A single one first, which may also lead nowhere. */
  private async offersIn(texts: Texts['WealthDashboard_200']) {
    const single = {
      Txt_startDate: texts.Txt_startDate_0,
      Txt_endDate: texts.Txt_endDate_0,
      title: texts.Txt_Nudges_title1,
      text: texts.Txt_Nudges_text1,
      button: texts.Txt_getStarted,
      link: texts.nudgesReadMorePath,
    };
    // Both dates and the title are required. Without one of them an empty list goes on, so no
    // half-filled card appears.
    const isComplete = Boolean(single.Txt_startDate && single.Txt_endDate && single.title);
    const singles = await this.presentOf(isComplete ? [single] : []);
    const others = await this.presentOf(texts.carouselNudges);
    // The single offer stays even when its link leads nowhere, and the template then leaves out
    // its button; others are dropped in that case. One single without a way and three others, two
    // of them with one, make three cards.
    return {
      title: texts.Txt_didYouKnow_title,
      offers: [...singles, ...others.filter(({ leadsOn }) => leadsOn)],
    };
  }

  /**
   * The links are checked side by side, yet Promise.all keeps the order of the offers. One check
   * that fails makes the whole list fail.
   */
  private presentOf(offers: readonly Nudge[]) {
    return Promise.all(
      offersOn(today(), offers).map(async (offer) => ({
        ...offer,
        leadsOn: await this.ways.has(offer.link),
      })),
    );
  }
}
