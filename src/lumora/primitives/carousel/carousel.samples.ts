/*
 * Wraps the carousel in a small host and feeds it three sets of inputs. `hasAll` swaps the dots
 * for buttons and a scrollbar, and adds a button that hides the carousel and brings it back.
 */
import { Component, Input } from '@angular/core';
import { photo, samplesOf } from '../../samples/sample';
import { Carousel } from './carousel';

@Component({
  selector: 'sample-carousel',
  imports: [Carousel],
  template: `
    <swiper
      [options]="{ swiperAria: { ariaLabel: 'Offers' } }"
      [config]="config"
      [hidden]="hidden"
      [showButtons]="hasAll"
      [showScrollbar]="hasAll"
      [showPagination]="!hasAll"
      [(index)]="index"
    >
      @for (offer of offers; track offer) {
        <div>
          <img alt="" width="100%" [src]="photo" />
          <p>{{ offer }}</p>
        </div>
      }
    </swiper>
    @if (hasAll) {
      <button type="button" class="link" (click)="hidden = !hidden">{{ hidden ? 'Show' : 'Hide' }}</button>
    }
  `,
})
export class Offers {
  @Input() offers: readonly string[] = [];
  @Input() index = 0;
  @Input() config?: Carousel['config'];
  @Input() hasAll = false;
  protected hidden = false;
  protected readonly photo = photo;
}

const places = ['Lisbon', 'Kyoto', 'Cusco', 'Tromsø', 'Hanoi', 'Zanzibar', 'Quebec'];

/**
 * Seven slides, one in view, make seven stops, so at index 3 the five dots stand for slides 2 to
 * 6. Two at once leave 7 - 2 + 1 = 6 stops. One slide has one stop, which draws no controls.
 */
export const carousels = samplesOf(Offers, {
  'More slides than dots': { offers: places.map((place) => `Double points in ${place}`), index: 3 },
  'Two at once, with buttons': {
    offers: places,
    config: { slidesPerView: 2, spaceBetween: 12 },
    hasAll: true,
  },
  'One slide': { offers: ['Double points on all travel'] },
});
