import { Component, Directive, Input } from '@angular/core';
import { vocabulary } from '../../../primitives/core/variations';
import { basics } from '../../core/basics';
import type { EventType } from '../../core/event-types';
import { LumoraWidgetBase } from '../../core/widget-base';

const iconOf = vocabulary({
  miles: 'c-travel',
  cash: 'c-cash',
  cashback: 'c-cash',
  voucher: 'c-voucher',
  coupon: 'c-voucher',
  gift: 'c-gift',
});

/** A widget that is a tile, or gives all its tiles one look. */
@Directive()
export abstract class TileLooks<Type extends EventType> extends LumoraWidgetBase<Type> {
  /** The looks of the two texts. */
  @Input() titleTextVariation?: string;
  @Input() valueTextVariation?: string;
  /** The icon's size and colour. */
  @Input() iconVariation?: string;
  @Input() iconColorVariation?: string;
}

/** How much of one kind of reward the customer has, in both generations. */
@Component({
  selector: 'lumora-widget-basic-v2-rewards-tile, lumora-widget-basic-rewards-tile',
  imports: [basics],
  template: `
    <div class="lv-card lv-stack" [lumoraAria]="a11yAria" [taps]="tap('actionClicked')">
      <lumora-uiux-v2-image-loader-component
        [src]="icon"
        [variation]="iconVariation"
        [color]="iconColorVariation ?? 'tap'"
        [state]="stateOf('type')"
      />
      <lumora-uiux-v2-label
        *shows="field('value', 'lbl2')"
        class="lv-figure"
        shimmerSize="small"
        [contentValue]="value"
        [variation]="valueTextVariation"
      />
      <lumora-uiux-v2-label
        *shows="field('title', 'lbl1')"
        class="lv-note"
        shimmerSize="small"
        [contentValue]="title"
        [variation]="titleTextVariation"
      />
    </div>
  `,
  styles: `
    .lv-card {
      align-items: flex-start;
      height: 100%;
      padding: var(--space-3);
    }
  `,
})
export class RewardsTile extends TileLooks<'actionClicked'> {
  /** What the reward is called, and how much of it there is. */
  @Input() title?: string;
  @Input() value?: string;
  /** Chooses the icon: "miles", "cashback", "voucher" or "gift"; all else is points. */
  @Input() type?: string;

  protected override readonly hookKey = 'rewards-tile';

  protected get icon(): string {
    return iconOf(this.type) ?? 'c-rewards';
  }
}
