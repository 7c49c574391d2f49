import { Component, Input } from '@angular/core';
import { photo, samplesOf } from '../../samples/sample';
import { Carousel } from './carousel';

@Component({
  selector: 'sample-carousel',
  imports: [Carousel],
  template: `
    <swiper
      [options]="{ swiperAria: { ariaLabel: 'Offers' } }"
      [slidesCount]="offers.length"
      [(index)]="index"
    >
      @for (offer of offers; track offer) {
        <div class="swiper-slide">
          <img alt="" width="100%" [src]="photo" />
          <p>{{ offer }}</p>
        </div>
      }
    </swiper>
  `,
})
export class Offers {
  @Input() offers: readonly string[] = [];
  @Input() index = 0;
  protected readonly photo = photo;
}

const places = ['Lisbon', 'Kyoto', 'Cusco', 'Tromsø', 'Hanoi', 'Zanzibar', 'Quebec'];

export const carousels = samplesOf(Offers, {
  'More slides than dots': { offers: places.map((place) => `Double points in ${place}`), index: 3 },
  'One slide': { offers: ['Double points on all travel'] },
});
