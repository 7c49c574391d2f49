/*
 * Draws the given blocks through the content engine and offers itself as their `PageFrame`, with
 * an `EventRunner` of its own. `useExisting` makes the injected frame this very instance, so
 * blocks see the same fields that a test reads. Set `blocks` before the first change detection:
 * under OnPush, assigning a plain field later does not by itself cause a redraw.
 */
import { ChangeDetectionStrategy, Component, inject } from '@angular/core';
import { of } from 'rxjs';
import { Scope } from '#base/scope';
import { RelatedAccordions } from '../engine/accordion-item';
import { ContentEngine } from '../engine/content-engine';
import { EventRunner } from '../engine/event-runner';
import { PageFrame } from '../engine/page-frame';
import type { PreparedWidget } from '../metadata/prepare';

/** The least frame that there can be: blocks, and nothing around them. */
@Component({
  imports: [ContentEngine],
  changeDetection: ChangeDetectionStrategy.OnPush,
  providers: [EventRunner, RelatedAccordions, { provide: PageFrame, useExisting: BareFrame }],
  template: `
    @for (block of blocks; track block) {
      <lumora-widget-content-engine [config]="block" />
    }
  `,
})
export class BareFrame implements PageFrame {
  readonly chosenTabs: PageFrame['chosenTabs'] = new Map();
  readonly runner = inject(EventRunner);
  readonly layoutId = 'test-first';
  readonly uniqueLayoutID = 'test-first-1';
  readonly zIndex = 0;
  readonly arrival = new Scope();
  readonly $metadata$ = {};
  /**
   * Emits one title on subscription and completes.
   */
  readonly inheritData = of({ title: 'Inherited' });
  blocks: readonly PreparedWidget[] = [];

  widgetBound(): void {}
}
