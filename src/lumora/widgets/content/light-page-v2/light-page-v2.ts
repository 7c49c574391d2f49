import { Component, Input } from '@angular/core';
import { ShowMarkup } from '#core/controls/markup';
import { SafeHtml } from '../../../primitives/directives/safe-html';
import { LumoraWidgetBase } from '../../core/widget-base';

/** A whole page of the market's content, such as its terms. */
@Component({
  selector: 'lumora-basic-widgets-v2-light-page, lumora-widget-basic-v2-light-page',
  imports: [SafeHtml, ShowMarkup],
  template: `<div [markup]="content | lumoraUiuxSafeHtml"></div>`,
  styles: `
    div ::ng-deep :is(h1, h2, h3, p, ul, ol, table) + * {
      margin-top: var(--space-3);
    }

    div ::ng-deep :is(p, ul, ol, table) + :is(h1, h2, h3) {
      margin-top: var(--space-5);
    }

    div ::ng-deep :is(ul, ol) {
      padding-inline-start: var(--space-5);
      list-style: revert;
    }
  `,
})
export class LightPageV2 extends LumoraWidgetBase<never> {
  /** Markup. */
  @Input() content?: string;
}
