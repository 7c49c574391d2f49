import { Component, Input } from '@angular/core';
import { settings } from '#base/settings';

/** What the customer can't do in the app, with the number to call. */
@Component({
  selector: 'call-us',
  template: `
    <p>
      {{ text }} <a [href]="'tel:' + number.replaceAll(' ', '')">{{ number }}</a>
    </p>
  `,
  styles: `
    a {
      white-space: nowrap;
    }
  `,
})
export class CallUs {
  readonly number = settings.links.customerService;
  @Input({ required: true }) text!: string;
}
