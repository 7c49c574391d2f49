import { Component, Input } from '@angular/core';
import type { Aria } from '../../../primitives/core/aria';
import type { State } from '../../../primitives/core/uiux-base';
import { basics } from '../../core/basics';
import { LumoraWidgetBase } from '../../core/widget-base';

interface ListedButton {
  readonly text?: string;
  readonly icon?: string;
  readonly variation?: string;
  readonly state?: State;
  readonly smallPadding?: boolean;
  readonly buttonAria?: Aria;
  /** Tells the page what the button stands for. */
  readonly payload?: unknown;
}

/**
 * Buttons that share a line, or in the layout "stacked" stand one under the other. The widget's variation is that
 * of the buttons that have none. A press reports the button's whole record.
 */
@Component({
  selector: 'lumora-widget-basic-v2-action-button-list, lumora-widget-basic-action-button-list',
  imports: [basics],
  template: `
    <div class="lv-buttons" [lumoraAria]="a11yAria">
      @for (button of rowsOf(buttons); track $index) {
        <lumora-uiux-v2-button
          [class]="classes(hook('lvq-attr-action-button-list-btn', $index), cssClass)"
          [text]="button?.text"
          [enableHtml]="enableHtml"
          [icon]="button?.icon"
          [variation]="button?.variation || variation"
          [smallPadding]="button?.smallPadding"
          [state]="button ? button.state : 'shimmer'"
          [buttonAria]="button?.buttonAria"
          (action)="report('actionClicked', $event, button)"
        />
      }
    </div>
  `,
  styles: `
    .lv-buttons {
      margin-top: 0;
    }

    :host([data-layout*='stacked']) .lv-buttons > * {
      flex-basis: 100%;
    }
  `,
})
export class ActionButtonList extends LumoraWidgetBase<'actionClicked'> {
  @Input() buttons?: readonly ListedButton[];
  /** Further classes of each. */
  @Input() cssClass?: string;
  /** Their captions are markup. */
  @Input() enableHtml?: boolean;
}
