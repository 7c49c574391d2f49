import { Component, EventEmitter, Input, Output } from '@angular/core';
import { Button } from '../button/button';
import type { Aria } from '../core/aria';
import { LumoraUiuxBase } from '../core/uiux-base';
import { type Length, lengthOf } from '../core/variations';

/** Floats over a long page. Whoever scrolls that page says when it shows, and takes the customer up. */
@Component({
  selector: 'lumora-uiux-back-to-top',
  imports: [Button],
  host: {
    '[class.btm]': 'btnPos === "bottom"',
    '[style.z-index]': '(zIndex ?? 0) + 15',
    '[style.width]': 'width',
  },
  template: `
    <lumora-uiux-v2-button
      variation="primary-small"
      icon="c-arrow-up"
      [class.lv-btt-show]="showBttBtn"
      [text]="btnText"
      [buttonAria]="aria"
      (action)="bttBtnClick.emit()"
    />
  `,
  styles: `
    :host {
      position: fixed;
      inset: var(--space-8) 0 auto;
      display: flex;
      justify-content: center;
      margin-inline: auto;
      pointer-events: none;
    }

    :host(.btm) {
      inset: auto 0 max(var(--space-5), env(safe-area-inset-bottom));
    }

    lumora-uiux-v2-button {
      border-radius: var(--radius-l);
      box-shadow: var(--shadow-card);
      visibility: hidden;
      opacity: 0;
      transition: var(--calm) var(--ease);
      transition-property: opacity, visibility;
    }

    .lv-btt-show {
      visibility: visible;
      opacity: 1;
      pointer-events: auto;
    }
  `,
})
export class BackToTop extends LumoraUiuxBase {
  /** It can be seen and pressed. */
  @Input() showBttBtn?: boolean;
  /** What it says. */
  @Input() btnText?: string;
  /** "bottom", or else it floats under the page's header. */
  @Input() btnPos?: string;
  /** The width in whose middle it stands. */
  @Input() containerWidth?: Length;
  /** That of the page. */
  @Input() zIndex?: number;
  /** What screen readers are told. */
  @Input('buttonAria') override aria?: Aria;
  @Output() readonly bttBtnClick = new EventEmitter<void>();

  protected get width(): string | undefined {
    return lengthOf(this.containerWidth);
  }
}
