/*
 * Draws an icon with a count badge and a caption as one tappable element, and next to it a bubble
 * with a message. The bubble is a sibling of the tapped element, not a child, so a tap that closes
 * it does not bubble up into iconClicked. It receives that element as its parentElement, and its
 * events go to hearBubble, which is inherited like the bubble's inputs.
 */
import { Component, Input } from '@angular/core';
import { Badge } from '../../../primitives/badge/badge';
import { AlertingWidget } from '../../content/tooltip-001/alerting';
import { Tooltip001 } from '../../content/tooltip-001/tooltip-001';
import { basics } from '../../core/basics';

/** An icon with a count, which shows even when it is 0. */
@Component({
  selector: 'lumora-widget-basic-icon-with-badge',
  imports: [basics, Badge, Tooltip001],
  template: `
    <div #sign class="lv-shortcut" [class]="cssClass" [lumoraAria]="a11yAria" [taps]="tap('iconClicked')">
      <span class="lv-badged">
        <lumora-uiux-v2-image-loader-component
          *shows="field('iconName')"
          [src]="iconName"
          [variation]="iconVariant"
          [color]="iconColor"
        />
        <lumora-uiux-badge [badgeValue]="badgeCount ?? 0" [state]="stateOf('badgeCount')" />
      </span>
      <lumora-uiux-v2-label *shows="field('iconTitle')" [contentValue]="iconTitle" />
    </div>
    <lumora-widget-basic-tooltip-template-001
      [content]="alertMsg"
      [showAlertBox]="showAlertBox"
      [parentElement]="sign"
      [boxCssClass]="boxCssClass"
      [arrowCssClass]="arrowCssClass"
      (events)="hearBubble($event)"
    />
  `,
})
export class IconWithBadge extends AlertingWidget<'iconClicked'> {
  @Input() iconName?: string;
  @Input() iconVariant?: string;
  @Input() iconColor?: string;
  /**
   * Null and undefined are drawn as 0. An empty string is passed on, since ?? does not replace it.
   */
  @Input() badgeCount?: number | string;
  /** A caption under it. */
  @Input() iconTitle?: string;
  /**
   * Goes on the tapped element; the bubble has boxCssClass and arrowCssClass for itself.
   */
  @Input() cssClass?: string;
}
