import { Component, DestroyRef, inject } from '@angular/core';
import { RouterOutlet } from '@angular/router';
import { KtHelperService } from '#core/to-legacy/kt-helper-service';

/** The frame of the corner, which stands in place of the global menu. */
@Component({
  selector: 'transaction-corner',
  imports: [RouterOutlet],
  template: '<router-outlet />',
  styles: ':host { display: contents; }',
})
export class TransactionCornerRootComponent {
  constructor() {
    const { globalMenuLoaded } = inject(KtHelperService);
    globalMenuLoaded.next(true);
    inject(DestroyRef).onDestroy(() => globalMenuLoaded.next(false));
  }
}
