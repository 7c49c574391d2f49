import { Directive, Input } from '@angular/core';
import { ActionClick } from '../../primitives/directives/action-click';
import type { UiuxActionEvent } from '../../primitives/directives/action-event';

export type TapHandler = (tap: UiuxActionEvent) => void;

/** The tap directive in one binding: `[taps]="tap('iconClicked', 'ldr1')"`. Without a handler it takes no taps. */
@Directive({ selector: '[taps]' })
export class Taps extends ActionClick {
  private handler?: TapHandler;

  @Input({ required: true }) set taps(handler: TapHandler | undefined) {
    this.handler = handler;
    this.lumoraUiuxActionClickDisable = !handler;
  }

  constructor() {
    super();
    this.lumoraUiuxActionClick.subscribe((tap) => this.handler?.(tap));
  }
}
