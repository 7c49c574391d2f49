import { ChangeDetectionStrategy, Component, inject } from '@angular/core';
import { Shimmer } from '../primitives/shimmer/shimmer';
import { EngineTexts } from '../texts';

/** Stands in for a block until its values come. */
@Component({
  selector: 'lv-core-shimmer',
  imports: [Shimmer],
  changeDetection: ChangeDetectionStrategy.OnPush,
  host: { role: 'progressbar', '[attr.aria-label]': 'texts().Txt_Loading' },
  template: '<lumora-uiux-shimmer class="lvq-attr-bw-shimmer-shm" [showShimmer]="true" />',
  styles: `
    :host {
      display: block;
      padding: var(--space-4);
    }
  `,
})
export class BlockShimmer {
  protected readonly texts = inject(EngineTexts).current;
}
