import { Component, inject, Input } from '@angular/core';
import { Keyboard } from './keyboard';

/** The frame of a screen, as high as the phone at least. Inside stand the page parts of the look. */
@Component({
  selector: 'zorv-page',
  host: { '[style.background]': 'backgroundColor' },
  template: '<ng-content />',
  styles: `
    :host {
      display: flex;
      flex-direction: column;
      min-height: 100dvh;
      padding-bottom: var(--keyboard, 0px);
      background: var(--ground);
    }
  `,
})
export class Page {
  @Input() backgroundColor = '';

  constructor() {
    inject(Keyboard);
  }
}
