import { ChangeDetectionStrategy, Component, inject } from '@angular/core';
import { EngineTexts } from '../texts';

/** Stands in for a block until its values come. */
@Component({
  selector: 'lv-core-shimmer',
  changeDetection: ChangeDetectionStrategy.OnPush,
  host: { role: 'progressbar', class: 'lvq-attr-bw-shimmer-shm', '[attr.aria-label]': 'texts().Txt_Loading' },
  template: '<span class="shimmer"></span><span class="shimmer"></span>',
  styles: `
    :host {
      display: grid;
      gap: var(--space-2);
      padding: var(--space-4);
    }

    span {
      height: var(--space-4);
    }

    span:last-child {
      width: 60%;
    }
  `,
})
export class BlockShimmer {
  protected readonly texts = inject(EngineTexts).current;
}
