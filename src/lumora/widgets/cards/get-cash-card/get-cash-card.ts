/*
 * Draws a card from plain inputs: an invitation, then a row of picture and terms, then a button.
 * The texts and the button go through field(), which gets the input's name and a short code, while
 * the picture hangs on showImage alone. A tap on the button leaves through report() as
 * getcashBtnClick.
 */
import { Component, Input } from '@angular/core';
import { basics } from '../../core/basics';
import { LumoraWidgetBase } from '../../core/widget-base';

/** Invites the customer to a cash offer. */
@Component({
  selector: 'lumora-widget-basic-get-cash-card',
  imports: [basics],
  template: `
    <div class="lv-card lv-stack" [lumoraAria]="a11yAria">
      <lumora-uiux-label *shows="field('copyTxt', 'lbl1')" class="lv-title" [contentValue]="copyTxt" />
      <div class="lv-row">
        @if (showImage) {
          <lumora-uiux-image-loader-component src="c-cash" color="positive" backgroundColor="soft" />
        }
        <lumora-uiux-label
          *shows="field('tnCTxt', 'lbl2')"
          class="lv-note"
          [contentValue]="tnCTxt"
          [variation]="labelVariation"
        />
      </div>
      <lumora-uiux-button
        *shows="field('getCashTxt', 'btn')"
        [text]="getCashTxt"
        [variation]="buttonVariation"
        (action)="report('getcashBtnClick', $event)"
      />
    </div>
  `,
  styles: `
    .lv-card {
      gap: var(--space-3);
    }
  `,
})
export class GetCashCard extends LumoraWidgetBase<'getcashBtnClick'> {
  /** The invitation. */
  @Input() copyTxt?: string;
  /** The terms, and whether a picture stands beside them. */
  @Input() tnCTxt?: string;
  /**
   * Reaches the terms alone; the invitation is styled by its fixed class lv-title.
   */
  @Input() labelVariation?: string;
  @Input() showImage?: boolean;
  /** The button. */
  @Input() getCashTxt?: string;
  @Input() buttonVariation?: string;

  protected override readonly hookKey = 'get-cash-card';
}
