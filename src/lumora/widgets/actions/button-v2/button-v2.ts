import { Component, Input } from '@angular/core';
import type { State } from '../../../primitives/core/uiux-base';
import { basics } from '../../core/basics';
import { LumoraWidgetBase } from '../../core/widget-base';

/** One button, as a page's footer has them. */
@Component({
  selector: 'lumora-widget-basic-v2-button',
  imports: [basics],
  template: `
    <lumora-uiux-v2-button
      *shows="
        field('text', 'btn', {
          aria: 'button',
          spoken: isEnabled && state !== 'disabled' ? undefined : disabledLabel,
          state: isEnabled ? state : 'disabled',
          anchor: 'btnTextTooltip',
        })
      "
      [text]="text"
      [icon]="icon"
      [variation]="buttonVariation"
      (action)="report('buttonClicked', $event)"
    />
  `,
})
export class ButtonV2 extends LumoraWidgetBase<'buttonClicked'> {
  @Input() text?: string;
  @Input() icon?: string;
  @Input() buttonVariation?: string = 'primary-block';
  /** Either lets it rest: the state "disabled", or a guard's no. */
  @Input() state?: State;
  @Input() isEnabled?: boolean = true;
  /** What screen readers call it as long as it rests, in place of its text. */
  @Input() disabledLabel?: string;

  protected override readonly hookKey = 'button';
}
