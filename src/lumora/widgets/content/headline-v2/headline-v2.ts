import { Component, Input } from '@angular/core';
import { toneOf } from '../../../primitives/core/variations';
import { basics } from '../../core/basics';
import { LumoraWidgetBase } from '../../core/widget-base';

/** An icon on a pale disc and a few large words, in the middle: what a page introduces, or what has come of it. */
@Component({
  selector: 'lumora-widget-basic-v2-headline',
  imports: [basics],
  template: `
    <div [lumoraAria]="a11yAria">
      <lumora-uiux-v2-image-loader-component
        *shows="field('icon', 'img-ldr1')"
        variation="large"
        [src]="icon"
        [color]="tone"
        [style.background]="ground"
      />
      <lumora-uiux-v2-label
        *shows="field('title', 'lbl1')"
        variation="secondary-strong"
        [contentValue]="title"
      />
      <lumora-uiux-v2-label
        *shows="field('text', 'lbl2')"
        class="text"
        variation="neutral"
        [contentValue]="text"
      />
    </div>
  `,
  styles: `
    :host {
      padding-block: calc(var(--space-7) + env(safe-area-inset-top)) 0;
      text-align: center;
    }

    :host-context(dialog) {
      padding-top: var(--space-5);
    }

    lumora-uiux-v2-image-loader-component {
      margin-bottom: var(--space-4);
      padding: var(--space-5);
      border-radius: 50%;
    }

    .text {
      margin-block: var(--space-3) var(--space-5);
    }
  `,
})
export class HeadlineV2 extends LumoraWidgetBase<never> {
  @Input() icon?: string;
  /** The colour of the icon and its disc. */
  @Input() tone?: string = 'tap';
  @Input() title?: string;
  @Input() text?: string;

  protected override readonly hookKey = 'headline';

  protected get ground(): string | undefined {
    return toneOf(this.tone)?.ground;
  }
}
