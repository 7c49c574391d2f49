import { Component, DestroyRef, inject } from '@angular/core';
import { RouterOutlet } from '@angular/router';
import { KtHelperService } from '#core/to-legacy/kt-helper-service';

/** The frame of the rewards, which stand in place of the global menu. */
@Component({
  selector: 'debit-rewards',
  imports: [RouterOutlet],
  template: '<router-outlet />',
  styles: ':host { display: contents; }',
})
export class DebitRewards {
  constructor() {
    const { globalMenuLoaded } = inject(KtHelperService);
    globalMenuLoaded.next(true);
    inject(DestroyRef).onDestroy(() => globalMenuLoaded.next(false));
  }
}
