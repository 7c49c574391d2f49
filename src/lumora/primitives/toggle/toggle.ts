import { Component, EventEmitter, Input, Output } from '@angular/core';
import type { Aria } from '../core/aria';
import { isBlackListed, type TapLists } from '../core/tap-list';
import { LumoraUiuxBase } from '../core/uiux-base';

/** On or off. A host writes the new state back into what it binds: the old state then puts the switch back. */
@Component({
  selector: 'lumora-uiux-v2-toggle-button, lumora-uiux-toggle-button',
  template: `
    @if (shimmers) {
      <span class="shimmer"></span>
    } @else {
      <input
        type="checkbox"
        role="switch"
        [checked]="switchValue"
        [attr.aria-disabled]="refuses || null"
        [attr.aria-label]="aria?.ariaLabel || null"
        [attr.tabindex]="aria?.tabindex"
        (click)="flip($event)"
      />
    }
  `,
  styles: `
    :host {
      display: inline-flex;
      flex: none;
    }

    .shimmer {
      width: 3.25rem;
      height: 2rem;
      border-radius: 1rem;
    }
  `,
})
export class Toggle extends LumoraUiuxBase {
  /** It is on. */
  @Input() switchValue?: boolean;
  /** It cannot be flipped. */
  @Input() toggleDisabled?: boolean;
  /** Names the switch. */
  @Input('toggleButtonAria') override aria?: Aria;
  /** The switch's key is "tgl". */
  @Input() whitelistedClickEvents?: TapLists;
  /** A tap only asks: the switch moves when `switchValue` says so. */
  @Input() preventDefault?: boolean;
  /** The state that the customer wants. */
  @Output() readonly toggleValue = new EventEmitter<boolean>();

  protected get refuses(): boolean {
    return (
      this.toggleDisabled || this.state === 'disabled' || isBlackListed(this.whitelistedClickEvents, 'tgl')
    );
  }

  protected flip(event: Event): void {
    if (this.refuses) return event.preventDefault();
    const wanted = !this.switchValue;
    if (this.preventDefault) {
      event.preventDefault();
      // The browser takes the click back afterwards, and with it an answer that came at once.
      setTimeout(() => ((event.target as HTMLInputElement).checked = Boolean(this.switchValue)));
    } else this.switchValue = wanted;
    this.toggleValue.emit(wanted);
  }
}
