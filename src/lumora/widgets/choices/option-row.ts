import { Component, EventEmitter, Input, type OnChanges, Output } from '@angular/core';
import { Checkbox, type CheckboxEntry } from '../../primitives/checkbox/checkbox';
import type { Aria } from '../../primitives/core/aria';
import type { State } from '../../primitives/core/uiux-base';

/** Its content names a box, and a tap anywhere on it ticks that box. */
@Component({
  selector: 'lumora-option-row',
  imports: [Checkbox],
  host: { '[class.framed]': 'framed', '[class.chosen]': 'box?.checked', '[class.off]': 'box?.disabled' },
  template: `
    <label class="lv-row" (click)="spareLinks($event)">
      <ng-content />
      @if (box?.labelText) {
        <span class="lv-fill">{{ box?.labelText }}</span>
      }
      <lumora-uiux-v2-checkbox
        [checkboxType]="checkboxType"
        [checkBoxInputs]="boxes"
        [checkboxAria]="boxAria"
        [a11yCheckboxId]="boxId"
        [state]="state"
        (checkboxResult)="ticked.emit(!!$event[0]?.checked)"
      />
    </label>
  `,
  styles: `
    :host {
      display: block;
    }

    label {
      height: 100%;
      min-height: var(--touch);
      padding-block: var(--space-3);
      cursor: pointer;
    }

    :host(.framed) label {
      padding-inline: var(--space-4);
      border: 1px solid var(--line);
      border-radius: var(--radius-m);
      background: var(--paper);
    }

    :host(.framed.chosen) label {
      border-color: var(--action);
      background: var(--brand-soft);
    }

    :host(.off) label {
      color: var(--ink-soft);
      cursor: default;
    }

    lumora-uiux-v2-checkbox {
      margin-inline-start: auto;
    }
  `,
})
export class OptionRow implements OnChanges {
  @Input({ required: true }) box?: CheckboxEntry;
  @Input() checkboxType?: string;
  @Input() boxAria?: Aria;
  @Input() boxId?: string;
  @Input() state?: State;
  /** It is a card of its own. */
  @Input() framed?: boolean;
  /** Whether the box is ticked now. */
  @Output() readonly ticked = new EventEmitter<boolean>();

  protected boxes: readonly CheckboxEntry[] = [];

  ngOnChanges(): void {
    // The box's own text would be a label within the label.
    this.boxes = [{ ...this.box, labelText: undefined }];
  }

  protected spareLinks(event: Event): void {
    const link = (event.target as Element).closest('.crsr-pnt');
    if (link && (event.currentTarget as Element).contains(link)) event.preventDefault();
  }
}
