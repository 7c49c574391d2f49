/*
 * Shows the first few insights as a strip of cards, each of which opens its text in a sheet, and a
 * button that leads on to the content hub. The insights come through a Loading: while it has no
 * value, the template shows the loading state, which also gets the words for a failure. An empty
 * list counts as a value, so it shows neither cards nor a loading state.
 */
import { AsyncPipe } from '@angular/common';
import { Component, inject } from '@angular/core';
import { controls } from '#core/controls/controls';
import { Loading } from '#core/controls/loading';
import { SheetOn } from '#core/controls/sheet-on';
import { type Insight, Insights, loadInsightTexts } from '../../content-hub/public';
import { CardStrip, RoomWays } from '../../dashboard/public';
import { contentHubOf } from '../segments';

/** So many stand side by side. The content hub has the others. */
const totalCarousalItemsSupported = 3;

/** The latest to read on the markets. */
@Component({
  selector: 'insights-widget-component',
  imports: [AsyncPipe, CardStrip, controls],
  template: `
    @if (texts$ | async; as texts) {
      @if (insights.value; as all) {
        @if (all.length) {
          <h2>{{ texts.Hdr_Page }}</h2>
          <ul card-strip tabindex="0" [attr.aria-label]="texts.Hdr_Page">
            @for (one of all.slice(0, totalCarousalItemsSupported); track one.contentId) {
              <li class="card">
                @if (one.photoImageUrl; as photo) {
                  <img [src]="photo" alt="" />
                }
                <h3>{{ one.title }}</h3>
                <button
                  type="button"
                  class="link"
                  [attr.aria-label]="texts.Btn_Read + ': ' + one.title"
                  (click)="sheet.open(one)"
                >
                  {{ texts.Btn_Read }}
                </button>
              </li>
            }
          </ul>
          <button type="button" class="link" (click)="handleWidgetNavigation()">
            {{ texts.Btn_ViewAll }}
          </button>
          <zorv-bottomsheet [status]="sheet.isOpen" (resetContent)="sheet.close()">
            @if (sheet.about; as one) {
              <h2>{{ one.title }}</h2>
              <p>{{ one.text }}</p>
            }
          </zorv-bottomsheet>
        }
      } @else {
        <loading-state [of]="insights" [failure]="texts.Err_Load" />
      }
    }
  `,
  styles: `
    :host {
      display: grid;
      grid-template-columns: minmax(0, 1fr);
      gap: var(--space-3);
    }

    h2 {
      font-size: var(--text-m);
    }

    img {
      width: 100%;
      border-radius: var(--radius-s);
    }

    .link {
      justify-self: start;
    }
  `,
})
export class InsightsWidgetComponent {
  private readonly api = inject(Insights);
  private readonly ways = inject(RoomWays);
  /**
   * Settled once, when the component is created; the button for all insights opens this same
   * target each time.
   */
  private readonly contentHub = contentHubOf();
  protected readonly texts$ = loadInsightTexts('contentHub');
  /**
   * Templates reach only members of the class, so the constant is repeated here. Of five insights
   * the strip shows the first three, in the order in which they came; of two it shows both.
   */
  protected readonly totalCarousalItemsSupported = totalCarousalItemsSupported;
  protected readonly insights = new Loading(() => this.api.getInsights());
  /**
   * Holds the insight being read. The button on a card opens it with that insight, and the
   * template takes title and text from sheet.about, so one sheet serves all cards.
   */
  protected readonly sheet = new SheetOn<Insight>();

  protected handleWidgetNavigation(): void {
    this.ways.open(this.contentHub);
  }
}
