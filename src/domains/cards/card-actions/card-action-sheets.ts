import { Component, inject, type OnDestroy } from '@angular/core';
import { LazyPart } from '#domains/cards/shared/lazy-part';
import { CardActions } from './card-actions';

/** Where a screen lets the sheets rise. They load with the first tap that wants one. */
@Component({
  selector: 'card-action-sheets',
  imports: [LazyPart],
  template: `
    @if (actions.asked) {
      <lazy-part [load]="load" />
    }
  `,
})
export class CardActionSheets implements OnDestroy {
  protected readonly actions = inject(CardActions);
  protected readonly load = () => import('./card-action-sheet').then((part) => part.CardActionSheet);

  ngOnDestroy(): void {
    this.actions.end();
  }
}
