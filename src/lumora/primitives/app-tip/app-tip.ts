/*
 * Draws a note with an optional title, its text, an optional button and a cross. It holds no state
 * of its own: a press on the button or the cross is passed on as an event, and the tip stays until
 * its owner sets the state to "hide". `title` is also an HTML attribute, so the host clears it, or
 * the browser would show it again as a tooltip. With `isRelative` a square turned by 45 degrees
 * looks out of the upper edge as a pointer. An empty `buttonVariation` counts as none and gives
 * "primary-small".
 */
import { Component, EventEmitter, Input, Output } from '@angular/core';
import { Button } from '../button/button';
import type { Aria } from '../core/aria';
import { CloseButton } from '../core/close-button';
import { LumoraUiuxBase } from '../core/uiux-base';

/** Shows the customer something new. The state "hide" takes it away. */
@Component({
  selector: 'lumora-uiux-v2-app-tip',
  imports: [Button, CloseButton],
  host: {
    role: 'note',
    '[hidden]': 'state === "hide"',
    '[class.points]': 'isRelative',
    '[attr.title]': 'null',
  },
  template: `
    <div>
      @if (title) {
        <strong>{{ title }}</strong>
      }
      <p>{{ content }}</p>
      @if (buttonText) {
        <lumora-uiux-v2-button
          [variation]="buttonVariation || 'primary-small'"
          [text]="buttonText"
          [buttonAria]="aria?.tipBtn"
          (action)="btnClicked.emit()"
        />
      }
    </div>
    <button type="button" [lumoraClose]="aria?.closeIcon" (click)="closeAction.emit()"></button>
  `,
  styles: `
    :host {
      position: relative;
      display: flex;
      align-items: flex-start;
      margin: var(--space-3) var(--space-4);
      border-radius: var(--radius-m);
      background: var(--brand-soft);
      box-shadow: var(--shadow-card);
    }

    :host(.points)::before {
      content: '';
      position: absolute;
      top: -0.4rem;
      left: var(--space-6);
      width: 1rem;
      height: 1rem;
      background: inherit;
      rotate: 45deg;
    }

    div {
      display: grid;
      flex: 1;
      justify-items: start;
      gap: var(--space-2);
      padding: var(--space-4) 0 var(--space-4) var(--space-4);
    }
  `,
})
export class AppTip extends LumoraUiuxBase {
  /** Its first line. */
  @Input() title?: string;
  /** What it says. */
  @Input() content?: string;
  /** Without it there is no button. */
  @Input() buttonText?: string;
  /** The button's look. */
  @Input() buttonVariation?: string;
  /** It points at what stands above it. */
  @Input() isRelative?: boolean;
  /** Names the button and the cross. */
  @Input('appTipAria') override aria?: Aria & { readonly tipBtn?: Aria; readonly closeIcon?: Aria };
  /**
   * The button was pressed. The tip doesn't close by this.
   */
  @Output() readonly btnClicked = new EventEmitter<void>();
  /**
   * The cross was pressed. Unless the owner then hides the tip, it stays.
   */
  @Output() readonly closeAction = new EventEmitter<void>();
}
