import { Component, Directive, inject, Input, type OnChanges } from '@angular/core';
import { Asking } from '#core/controls/asking';
import { type Kind, kinds } from '#core/controls/typing';
import type { Aria } from '../core/aria';
import type { Changes } from '../core/changes';
import { Icon } from '../icon/icon';
import { Label } from '../label/label';
import './text-entry.css';

export interface BoxTraits {
  readonly id: string;
  readonly text: string;
  readonly kind: Kind;
  readonly inputMode?: string;
  readonly placeholder?: string;
  readonly readonly?: boolean;
  readonly disabled?: boolean;
  readonly invalid?: boolean;
  readonly describedBy?: string;
  readonly aria?: Aria;
}

/** The platform's box. It keeps its own role, whatever a record for screen readers says. */
@Directive({
  selector: 'input[entryBox]',
  host: {
    '[id]': 'entryBox.id',
    '[value]': 'entryBox.text',
    '[type]': 'kind.type',
    '[autocomplete]': 'kind.autocomplete',
    '[attr.inputmode]': 'entryBox.inputMode || kind.inputmode',
    // The styles tell an empty box by its placeholder.
    '[placeholder]': 'entryBox.placeholder || " "',
    '[readOnly]': '!!entryBox.readonly',
    '[disabled]': '!!entryBox.disabled',
    '[attr.aria-invalid]': 'entryBox.invalid || null',
    '[attr.aria-describedby]': 'entryBox.describedBy',
    '[attr.aria-label]': 'entryBox.aria?.ariaLabel || null',
    '[attr.tabindex]': 'entryBox.aria?.tabindex',
  },
})
export class EntryBox implements OnChanges {
  private readonly asking = inject(Asking);

  @Input({ required: true }) entryBox!: BoxTraits;

  ngOnChanges({ entryBox }: Changes<EntryBox>): void {
    if (this.entryBox.invalid && !entryBox?.previousValue?.invalid) this.asking.refuse();
  }

  protected get kind() {
    return kinds[this.entryBox.kind];
  }
}

/** A sign in a field. A tap on it leaves the focus, and with it the phone's keyboard, where they are. */
@Component({
  selector: 'button[entryButton]',
  imports: [Icon],
  host: { class: 'icon-button entry-button', '(mousedown)': '$event.preventDefault()' },
  template: `
    <lumora-uiux-v2-image-loader-component
      [src]="entryButton"
      [color]="color || 'ui-5'"
      [variation]="size || 'small'"
    />
  `,
})
export class EntryButton {
  /** The icon's name. */
  @Input({ required: true }) entryButton!: string;
  @Input() color?: string;
  @Input() size?: string;
}

/** The line under a field. What is wrong is spoken as it appears. */
@Component({
  selector: 'entry-message',
  imports: [Icon, Label],
  template: `
    @if (text) {
      <div
        class="entry-message"
        [attr.data-status]="status"
        [attr.role]="status === 'error' ? 'alert' : null"
      >
        @if (status) {
          <lumora-uiux-v2-image-loader-component variation="xsmall" [src]="status" />
        }
        <lumora-uiux-v2-label [contentValue]="text" [variation]="variation" [labelAria]="aria" />
      </div>
    }
  `,
})
export class EntryMessage {
  @Input() text?: string;
  @Input() status?: 'error' | 'success';
  @Input() variation?: string;
  @Input() aria?: Aria;
}

/** Whether the focus has only gone from one part of a field to another. */
export const staysInside = ({ currentTarget, relatedTarget }: FocusEvent): boolean =>
  (currentTarget as Node).contains(relatedTarget as Node | null);
