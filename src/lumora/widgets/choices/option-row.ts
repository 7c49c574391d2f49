import { Component, EventEmitter, Input, Output } from '@angular/core';
import { Checkbox, type CheckboxEntry } from '../../primitives/checkbox/checkbox';
import type { Aria } from '../../primitives/core/aria';
import type { State } from '../../primitives/core/uiux-base';

export interface Tick {
  readonly box?: CheckboxEntry;
  readonly type?: string;
  readonly aria?: Aria;
  readonly id?: string;
  readonly state?: State;
}

/** Its content names a box, and a tap anywhere on it ticks that box. The host keeps the tick. */
@Component({
  selector: 'lumora-option-row',
  imports: [Checkbox],
  host: {
    '[class.framed]': 'framed',
    '[class.chosen]': 'tick.box?.checked',
    '[class.off]': 'tick.box?.disabled',
    '(click)': 'spareLinks($event)',
  },
  template: `
    <label class="lv-row">
      <ng-content />
      @if (tick.box?.labelText) {
        <span class="lv-fill">{{ tick.box?.labelText }}</span>
      }
      <lumora-uiux-v2-checkbox
        [checkboxType]="tick.type"
        [checkBoxInputs]="boxes"
        [clears]="clears"
        [checkboxAria]="tick.aria"
        [a11yCheckboxId]="tick.id"
        [state]="tick.state"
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
export class OptionRow {
  /** The box. */
  @Input({ required: true }) tick!: Tick;
  /** It is a card of its own. */
  @Input() framed?: boolean;
  /** A second tap takes the choice of a round box back. */
  @Input() clears?: boolean;
  /** Whether the box is ticked now. */
  @Output() readonly ticked = new EventEmitter<boolean>();

  /** The box's own text would be a label within the label. */
  protected get boxes(): readonly CheckboxEntry[] {
    return [{ ...this.tick.box, labelText: undefined }];
  }

  protected spareLinks(event: Event): void {
    const link = (event.target as Element).closest('.crsr-pnt[tabindex]');
    if (link && (event.currentTarget as Element).contains(link)) event.preventDefault();
  }
}
