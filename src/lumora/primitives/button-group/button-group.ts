/*
 * Draws one button for each option and keeps the values of the pressed ones in `chosen`, which the
 * template reads for both look and aria state. A click goes through `choose`, which replaces or
 * toggles the value and then emits the outcome. A change of `options` refills `chosen` without
 * emitting.
 */
import { Component, EventEmitter, Input, Output } from '@angular/core';
import type { Aria } from '../core/aria';
import type { Changes } from '../core/changes';
import { checkedValues, type Choice, type Selection, selectionAfter, toggled } from '../core/selection';
import { LumoraUiuxBase } from '../core/uiux-base';

/** Answers to choose from, each a button. */
@Component({
  selector: 'lumora-uiux-button-group',
  host: { role: 'group', '[attr.aria-label]': 'aria?.ariaLabel', '[class.arriving]': 'initialButtonLoad' },
  template: `
    @for (option of options; track $index) {
      <button
        type="button"
        class="button"
        [class]="cssClass"
        [class.button-quiet]="!chosen.includes(option.value)"
        [style.--place]="$index"
        [attr.aria-pressed]="chosen.includes(option.value)"
        [attr.aria-disabled]="isOutOfReach(option) || null"
        [attr.aria-label]="option.chipsAria?.ariaLabel"
        (click)="choose(option)"
      >
        {{ option.name }}
      </button>
    }
  `,
  styles: `
    :host {
      display: flex;
      flex-wrap: wrap;
      gap: var(--space-2);
    }

    .button {
      min-height: var(--touch);
      padding-inline: var(--space-4);
      line-height: var(--leading-tight);
    }

    [aria-disabled] {
      box-shadow: none;
    }

    :host(.arriving) .button {
      animation: arrive var(--calm) var(--ease) calc(var(--place) * var(--quick) / 2) backwards;
    }

    @keyframes arrive {
      from {
        opacity: 0;
        translate: 0 var(--space-2);
      }
    }
  `,
})
export class ButtonGroup extends LumoraUiuxBase {
  /** New options start the choice anew. */
  @Input() options?: readonly Choice[];
  /** Of any other type than "radio", several can be chosen. */
  @Input() buttonGrouptype?: string;
  /** No more than this many. */
  @Input() maxSelection?: number;
  /** The buttons come in one after another. */
  @Input() initialButtonLoad?: boolean;
  /** Further classes of each button. */
  @Input() cssClass?: string;
  /** Names the group. */
  @Input('groupAria') override aria?: Aria;
  @Output() readonly selectionUpdated = new EventEmitter<Selection>();

  /**
   * Holds values, not options, so two options with the same value show as pressed together.
   */
  protected chosen: readonly string[] = [];

  /**
   * An empty or absent type counts as "radio".
   */
  private get takesOne(): boolean {
    return (this.buttonGrouptype || 'radio') === 'radio';
  }

  protected isOutOfReach({ value }: Choice): boolean {
    // `||` turns a limit of 0, like none, into no limit. With a limit of 2 and two chosen, a third
    // is out of reach, but those two still answer, so that one can be taken back.
    const isFull = this.chosen.length >= (this.maxSelection || Infinity);
    return !this.takesOne && isFull && !this.chosen.includes(value);
  }

  protected choose(option: Choice): void {
    // `aria-disabled` leaves a button clickable, so the refusal has to happen here.
    if (this.isOutOfReach(option)) return;
    const { value } = option;
    // With "radio", a tap on the chosen answer keeps it and still emits.
    this.chosen = this.takesOne ? [value] : toggled(this.chosen, value);
    this.selectionUpdated.emit(selectionAfter(value, this.chosen, this.takesOne));
  }

  protected override lvOnChanges(changes: Changes): void {
    // Other inputs leave the choice alone: a lower `maxSelection` drops nothing that is already
    // chosen.
    if (changes['options']) this.chosen = checkedValues(this.options);
  }
}
