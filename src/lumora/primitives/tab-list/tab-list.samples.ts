/*
 * Wraps the tab list in a small host that keeps the choice, since the list only projects the
 * buttons it is given. A click stores the index, from which `aria-selected` follows.
 */
import { Component, Input } from '@angular/core';
import { samplesOf } from '../../samples/sample';
import { TabList } from './tab-list';

@Component({
  selector: 'lumora-sample-tabs',
  imports: [TabList],
  template: `
    <lumora-uiux-tab-list class="equal">
      @for (title of titles; track title) {
        <button type="button" role="tab" [attr.aria-selected]="$index === current" (click)="current = $index">
          {{ title }}
        </button>
      }
    </lumora-uiux-tab-list>
  `,
})
export class TabsSample {
  /**
   * Titles must differ, since the loop tracks the buttons by them.
   */
  @Input() titles: readonly string[] = [];
  protected current = 0;
}

export const bars = samplesOf(TabsSample, { Equal: { titles: ['Open', 'Done'] } });
