import { Component, Input } from '@angular/core';
import type { Length } from '../../../primitives/core/variations';
import { ProgressDots } from '../../../primitives/progress-stepper/progress-dots';
import { LumoraWidgetBase } from '../../core/widget-base';

/** How far a road has come: a dot for its start, and one for each step. */
@Component({
  selector: 'lumora-widget-basic-select-pro-dots',
  imports: [ProgressDots],
  template: `
    <div class="lv-cluster lumora-progress-dots justify-content-center" [class]="progressDotsClass">
      <span [style.width.px]="circleSize?.[0]" [style.height.px]="circleSize?.[1]"></span>
      @if (progressDotsList?.length || defaultDotsList?.length) {
        <lumora-uiux-progress-dots
          [progressDotsList]="progressDotsList"
          [defaultDotsList]="defaultDotsList"
          [progressDotsAria]="a11yAria"
        />
      }
    </div>
  `,
  styles: `
    span {
      width: 0.625rem;
      height: 0.625rem;
      border-radius: 50%;
      background: var(--action);
    }
  `,
})
export class SelectProDots extends LumoraWidgetBase<never> {
  /** An entry for each step that is done, and for each that remains. */
  @Input() progressDotsList?: readonly unknown[];
  @Input() defaultDotsList?: readonly unknown[];
  /** The first dot's width and height, in pixels. */
  @Input() circleSize?: readonly [Length, Length];
  @Input() progressDotsClass?: string;
}
