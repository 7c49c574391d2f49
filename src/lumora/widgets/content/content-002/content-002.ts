import { Component, Input } from '@angular/core';
import { basics } from '../../core/basics';
import { LumoraWidgetBase } from '../../core/widget-base';

interface LinkEntry {
  readonly LinkText?: string;
  readonly LinkUrl?: string;
}

/** Links, one under the other. It reports the address; opening it is the page's business. */
@Component({
  selector: 'lumora-widget-basic-content-002',
  imports: [basics],
  template: `
    <div [lumoraAria]="a11yAria">
      @for (link of linkList; track $index) {
        <lumora-uiux-label
          class="lv-link"
          [class]="hook('lbl1', $index)"
          [contentValue]="link.LinkText"
          [variation]="linkVariation"
          [enableHtml]="enableHtml"
          [taps]="tap('multipleLinkClicked', undefined, link.LinkUrl ?? '')"
        />
      }
    </div>
  `,
  styles: `
    .lv-link {
      padding-block: var(--space-3);
    }
  `,
})
export class Content002 extends LumoraWidgetBase<'multipleLinkClicked'> {
  /** The links, whose texts may be markup. */
  @Input() linkList?: readonly LinkEntry[];
  @Input() linkVariation?: string;
  @Input() enableHtml?: boolean;

  protected override readonly hookKey = 'content-002';
}
