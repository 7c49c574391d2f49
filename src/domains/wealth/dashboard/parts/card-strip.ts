import { Component } from '@angular/core';

/** Cards side by side, each in an `li`. The customer pushes them along. */
@Component({
  selector: 'ul[card-strip]',
  template: `<ng-content />`,
  styles: `
    /* The shadows of the cards need room, too. */
    :host {
      display: flex;
      gap: var(--space-3);
      overflow-x: auto;
      margin: calc(-1 * var(--space-2)) calc(-1 * var(--space-4));
      padding: var(--space-2) var(--space-4);
      scroll-padding: var(--space-4);
      scroll-snap-type: x proximity;
    }

    :host ::ng-deep > li {
      display: grid;
      flex: 1 0 min(16rem, 80%);
      align-content: space-between;
      justify-items: start;
      gap: var(--space-2);
      scroll-snap-align: start;
    }
  `,
})
export class CardStrip {}
