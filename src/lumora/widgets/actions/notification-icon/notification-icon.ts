/*
 * Draws an icon with a dot or a count, and a caption, and tracks whether it is being pressed.
 * Pointer down sets active if iconClicked is heard, and a click or the pointer leaving clears it;
 * the click then reports. The field active is thus both an input and the widget's own state.
 */
import { Component, Input } from '@angular/core';
import { Badge } from '../../../primitives/badge/badge';
import type { UiuxActionEvent } from '../../../primitives/directives/action-event';
import { basics } from '../../core/basics';
import { LumoraWidgetBase } from '../../core/widget-base';

/** A bell, and how many messages wait behind it. */
@Component({
  selector: 'lumora-widget-basic-notification-icon',
  imports: [basics, Badge],
  template: `
    <div
      class="lv-shortcut"
      [class.active]="active"
      [lumoraAria]="a11yAria"
      [lumoraUiuxActionClickDisable]="!hears('iconClicked')"
      (lumoraUiuxActionClick)="itemClicked($event)"
      (pointerdown)="setButtonState(hears('iconClicked'))"
      (pointerleave)="setButtonState(false)"
    >
      <span class="lv-badged">
        <lumora-uiux-v2-image-loader-component
          *shows="field('iconName', 'ldr1')"
          [src]="iconName"
          [color]="iconColor"
          [backgroundColor]="iconBackground ? 'soft' : undefined"
        />
        @if (showBadgeOnly) {
          <span class="dot"></span>
        } @else if (notificationCount > 0) {
          <lumora-uiux-badge [badgeValue]="notificationCount" />
        }
      </span>
      <lumora-uiux-v2-label
        *shows="field('iconTitle', 'lbl1')"
        [contentValue]="iconTitle"
        [variation]="labelVariation"
      />
    </div>
  `,
  styles: `
    .active .lv-badged {
      opacity: 0.6;
    }

    .dot {
      position: absolute;
      inset: 0 0 auto auto;
      width: 0.625rem;
      height: 0.625rem;
      border-radius: 50%;
      background: var(--bad);
      box-shadow: 0 0 0 2px var(--paper);
    }
  `,
})
export class NotificationIcon extends LumoraWidgetBase<'iconClicked'> {
  /**
   * The default holds while the input is not bound; binding undefined replaces it.
   */
  @Input() iconName?: string = 'c-notification';
  @Input() iconColor?: string;
  /** It lies on a pale ground. */
  @Input() iconBackground = false;
  /**
   * Drawn only above 0, so 0 shows a bare icon. With showBadgeOnly the dot appears whatever the
   * count is.
   */
  @Input() notificationCount = 0;
  /** A dot says that there is news, and not how much. */
  @Input() showBadgeOnly = false;
  /** A caption under it. */
  @Input() iconTitle?: string;
  @Input() labelVariation = 'tiny-normal-neutral-dark';
  /** It looks pressed. */
  @Input() active = false;

  protected override readonly hookKey = 'notification-icon';

  /**
   * Writes over the input. Angular sets an input again only when the bound value changes, so a
   * parent that keeps binding true does not press the bell again after a tap.
   */
  protected setButtonState(isPressed: boolean): void {
    this.active = isPressed;
  }

  /**
   * Releases the bell before it reports, so it no longer counts as pressed when the report goes
   * out. There is no handler for pointer up; this is what ends a press that stays on the bell.
   */
  protected itemClicked(tap: UiuxActionEvent): void {
    this.setButtonState(false);
    this.report('iconClicked', tap);
  }
}
