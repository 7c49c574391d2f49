import { Component, inject } from '@angular/core';
import { Keyboard } from './keyboard';

/** The frame of a screen, as high as the phone at least. Inside stand the page parts of the look. */
@Component({
  selector: 'zorv-page',
  template: '<ng-content />',
  styles: `
    :host {
      display: flex;
      flex-direction: column;
      min-height: calc(100dvh - var(--bar, 0px));
      padding-bottom: var(--keyboard, 0px);
      background: var(--ground);
    }
  `,
})
export class Page {
  constructor() {
    inject(Keyboard);
  }
}
