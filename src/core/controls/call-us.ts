import { Component, Input } from '@angular/core';
import { settings } from '#base/settings';

/** What the customer can't do in the app, with the number to call where the market has one. */
@Component({
  selector: 'call-us',
  template: `
    @if (text || number) {
      <p>
        {{ text }}
        @if (number && isPlain) {
          {{ label || number }}
        } @else if (number) {
          <a [href]="(hasCountry ? 'tel:+' : 'tel:') + number.replaceAll(' ', '')">{{ label || number }}</a>
        }
      </p>
    }
  `,
  styles: `
    :host {
      display: contents;
    }

    a {
      white-space: nowrap;
    }
  `,
})
export class CallUs {
  @Input({ required: true }) text!: string;
  @Input() number = settings.links.customerService;
  /** It begins with that of the country, without the sign for it. */
  @Input() hasCountry = false;
  /** Stands in the number's place. */
  @Input() label = '';
  /** There is nothing to tap. */
  @Input() isPlain = false;
}
