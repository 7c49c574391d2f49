/*
 * Draws a row of sign and name, with the bubble's element after it. The sign's div is there even
 * when no sign is enabled: the bubble takes it as its parent element through `#photo`, and the
 * `:empty` style hides it. The name is put into small letters before the style capitalizes it,
 * since that style leaves other capitals alone: "MIRELA OKONDO" becomes "mirela okondo" and shows
 * as "Mirela Okondo". A tap on the sign is reported as "iconClicked", and the bubble's events go
 * to `hearBubble` of the base.
 */
import { Component, Input } from '@angular/core';
import type { Aria } from '../../../primitives/core/aria';
import { AlertingWidget } from '../../content/tooltip-001/alerting';
import { Tooltip001 } from '../../content/tooltip-001/tooltip-001';
import { basics } from '../../core/basics';

/** The customer's name beside their sign. */
@Component({
  selector: 'lumora-widget-basic-v2-profile-template-001',
  imports: [basics, Tooltip001],
  template: `
    <div class="d-flex align-items-center" [lumoraAria]="a11yAria">
      <div
        #photo
        class="lumora-profile-photo lv-mr-2"
        [class]="profilePhotoCssClass"
        [attr.aria-hidden]="ariaOf('profileIcon')?.ariaHidden"
      >
        @if (shimmerProps?.['profilePhoto']?.enabled) {
          <lumora-uiux-v2-image-loader-component
            src="c-profile"
            color="tap"
            backgroundColor="soft"
            [state]="stateOf('profilePhoto')"
            [svgAria]="ariaOf('profileIcon')"
            [taps]="tap('iconClicked', 'ldr1')"
          />
        }
      </div>
      <lumora-uiux-v2-label
        *shows="field('profileName', 'lbl1')"
        class="lumora-profile-name text-capitalize lv-title lv-fill"
        [class]="label1"
        [contentValue]="profileName?.toString()?.toLowerCase()"
        [variation]="profileNameVariation"
      />
    </div>
    <lumora-widget-basic-tooltip-template-001
      [content]="alertMsg"
      [showAlertBox]="showAlertBox"
      [parentElement]="photo"
      [boxCssClass]="boxCssClass"
      [arrowCssClass]="arrowCssClass"
      (events)="hearBubble($event)"
    />
  `,
  styles: `
    .lumora-profile-photo:empty {
      display: none;
    }

    .text-capitalize {
      text-transform: capitalize;
    }
  `,
})
export class Profile001V2 extends AlertingWidget<'iconClicked'> {
  /** Each of its words shows with one capital, however the bank writes it. */
  @Input() profileName?: string | number;
  @Input() profileNameVariation?: string;
  /** Further classes of the name, and of the sign, which shows while the loading record "profilePhoto" is enabled. */
  @Input() label1?: string;
  @Input() profilePhotoCssClass?: string;
  /** In place of `a11yUIUXAria`: "profileName" and "profileIcon". */
  @Input() profileUIUXAria?: Readonly<Record<string, Aria>>;

  /**
   * Not the selector's ending, which has "basic-v2" and "profile" the other way about, so the two
   * have to be changed separately.
   */
  protected override readonly hookKey = 'profile-template-001';

  /**
   * Looks only into `profileUIUXAria`, with no way back to the base's record. A missing record or
   * key gives undefined, and the template then sets no `aria-hidden` on the sign.
   */
  protected override ariaOf(key: string): Aria | undefined {
    return this.profileUIUXAria?.[key];
  }
}
