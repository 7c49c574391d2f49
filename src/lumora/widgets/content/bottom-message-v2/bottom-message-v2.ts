/*
 * Draws an optional icon and a line of text, centred in a row, and has no events of its own.
 */
import { Component, Input } from '@angular/core';
import { basics } from '../../core/basics';
import { LumoraWidgetBase } from '../../core/widget-base';

/** A quiet word at the end of a page or a list. */
@Component({
  selector: 'lumora-widget-basic-v2-bottom-message',
  imports: [basics],
  template: `
    <div class="lv-row lv-note justify-content-center" [lumoraAria]="a11yAria">
      <lumora-uiux-v2-image-loader-component
        *shows="field('bottomIcon', 'ldr1')"
        variation="small"
        [src]="bottomIcon"
      />
      <lumora-uiux-v2-label
        [class]="hook('lbl1')"
        [contentValue]="bottomMessage"
        [variation]="bottomMessageVariation"
        [labelAria]="ariaOf('bottomMessage')"
      />
    </div>
  `,
})
export class BottomMessageV2 extends LumoraWidgetBase<never> {
  /**
   * The template also names this input as a string in field(), so a new name must be changed in
   * both places.
   */
  @Input() bottomIcon?: string;
  /**
   * Its name is also the key by which ariaOf() is asked for the label's attributes.
   */
  @Input() bottomMessage?: string;
  @Input() bottomMessageVariation?: string;

  protected override readonly hookKey = 'bottom-message';
}
