import { Component, EventEmitter, Input, Output } from '@angular/core';
import { fieldId } from '#core/controls/field-id';
import type { Aria } from '../core/aria';
import { LumoraUiuxBase } from '../core/uiux-base';
import { Label } from '../label/label';
import { Ticked } from './ticked';

interface ItemTick {
  readonly value?: string;
  readonly checked: boolean;
}

/** A card that can be chosen. It only asks: the tick moves when `checked` says so, so a list can keep to one. */
@Component({
  selector: 'lumora-uiux-checkbox-item',
  imports: [Label, Ticked],
  host: { '[attr.title]': 'null' },
  template: `
    <label [for]="id" [class.chosen]="checked">
      <span class="texts">
        <span class="heading">
          <lumora-uiux-label
            variation="strong"
            [contentValue]="title"
            [enableHtml]="enableHtml"
            [state]="state"
          />
          @if (highlight && !shimmers) {
            <lumora-uiux-label variation="tag-positive" [contentValue]="highlight" />
          }
        </span>
        @if (description) {
          <lumora-uiux-label
            variation="small-neutral"
            [contentValue]="description"
            [enableHtml]="enableHtml"
            [state]="state"
          />
        }
      </span>
      @if (!shimmers) {
        <input
          [type]="isOneOf ? 'radio' : 'checkbox'"
          [id]="id"
          [lumoraTicked]="checked"
          [disabled]="state === 'disabled'"
          [attr.aria-label]="aria?.ariaLabel || null"
          [attr.tabindex]="aria?.tabindex"
          (click)="valueChanged.emit({ value, checked: !checked })"
        />
      }
    </label>
  `,
  styles: `
    :host {
      display: block;
      width: 100%;
    }

    label {
      display: flex;
      align-items: center;
      gap: var(--space-3);
      padding: var(--space-3) var(--space-4);
      border: 1px solid var(--line);
      border-radius: var(--radius-m);
      background: var(--paper);
      cursor: pointer;
    }

    .chosen {
      border-color: var(--action);
      background: var(--brand-soft);
    }

    .texts {
      display: grid;
      flex: 1;
      gap: var(--space-1);
    }

    .heading {
      display: flex;
      flex-wrap: wrap;
      align-items: center;
      gap: 0 var(--space-2);
    }
  `,
})
export class CheckboxItem extends LumoraUiuxBase {
  /** What is offered. */
  @Input() title?: string;
  /** More about it. */
  @Input() description?: string;
  /** A word that stands out beside the title. */
  @Input() highlight?: string;
  /** Comes back with the tick. */
  @Input() value?: string;
  /** It is chosen. */
  @Input() checked?: boolean;
  /** Only one of the cards around it can be chosen. */
  @Input() isOneOf?: boolean;
  /** Title and description are markup. */
  @Input() enableHtml?: boolean;
  /** Names the box in place of the card's texts. */
  @Input('checkboxAria') override aria?: Aria;
  /** The customer wants it chosen, or no longer. */
  @Output() readonly valueChanged = new EventEmitter<ItemTick>();

  protected readonly id = fieldId();
}
