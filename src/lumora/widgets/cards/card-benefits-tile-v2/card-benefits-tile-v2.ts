/*
 * Draws a card number and a benefit line beside an icon, and below them up to two captioned
 * amounts. The class holds inputs and nothing else; the template passes an input's name to the
 * inherited `field` and hands the result to `*shows`, so a renamed input needs its string changed
 * there too. Taps have one owner at a time: `isFullCardClicked` gives the outer element a
 * 'cardClicked' handler and the icon `undefined`, or the other way round with 'cardIconClicked'.
 */
import { Component, Input } from '@angular/core';
import { basics } from '../../core/basics';
import { LumoraWidgetBase } from '../../core/widget-base';

/** A payment card, and what it has earned. */
@Component({
  selector: 'lumora-widget-basic-v2-card-benefits-tile',
  imports: [basics],
  template: `
    <div
      class="lv-card lv-stack"
      [lumoraAria]="a11yAria"
      [taps]="isFullCardClicked ? tap('cardClicked') : undefined"
    >
      <div class="lv-row">
        <div class="lv-fill">
          <lumora-uiux-v2-label
            *shows="field('cardNumber')"
            class="lv-figure"
            [contentValue]="cardNumber"
            [variation]="cardNumberVariation"
          />
          <lumora-uiux-v2-label
            *shows="field('cardBenfts')"
            [contentValue]="cardBenfts"
            [variation]="cardBenftsVariation ?? 'small'"
          />
        </div>
        <lumora-uiux-v2-image-loader-component
          *shows="field('icon', '', { aria: 'iconAria' })"
          [src]="icon"
          [color]="iconColor"
          [variation]="iconSize ?? 'small'"
          [isTouchTargetSupport]="true"
          [taps]="isFullCardClicked ? undefined : tap('cardIconClicked', 'img-ldr1')"
        />
      </div>
      <div class="lv-row earned">
        <div class="lv-fill">
          <lumora-uiux-v2-label
            *shows="field('cardText')"
            class="lumora-v2-opacity"
            [contentValue]="cardText"
            [variation]="cardTextVariation ?? 'small'"
          />
          <div class="lv-cluster">
            <lumora-uiux-v2-image-loader-component
              *shows="field('iconLeft')"
              [src]="iconLeft"
              [color]="iconLeftColor"
              [variation]="iconLeftSize ?? 'small'"
            />
            <lumora-uiux-v2-label
              *shows="field('currencyText')"
              class="lv-figure"
              [contentValue]="currencyText"
              [variation]="currencyTextVariation ?? 'secondary'"
            />
          </div>
        </div>
        <div class="opposite">
          <lumora-uiux-v2-label
            *shows="field('cardTextRgt')"
            [contentValue]="cardTextRgt"
            [variation]="cardTextRgtVariation ?? 'small'"
          />
          <lumora-uiux-v2-label
            *shows="field('currencyTextRgt')"
            class="lv-figure"
            [contentValue]="currencyTextRgt"
            [variation]="currencyTextRgtVariation ?? 'secondary'"
          />
        </div>
      </div>
    </div>
  `,
  styles: `
    .lv-card {
      gap: var(--space-6);
      background: var(--brand);
      color: var(--paper);
    }

    .earned {
      align-items: flex-end;
    }

    .opposite {
      text-align: end;
    }
  `,
})
export class CardBenefitsTileV2 extends LumoraWidgetBase<'cardClicked' | 'cardIconClicked'> {
  /** The card, and what it is good for. */
  @Input() cardNumber?: string;
  /**
   * Passed on as it is, with no fallback in the template, unlike the look of the benefit line.
   */
  @Input() cardNumberVariation?: string;
  @Input() cardBenfts?: string;
  /**
   * Without a value the line is 'small'. The template uses `??`, so an empty string counts as a
   * value and is passed on.
   */
  @Input() cardBenftsVariation?: string;
  /** The icon opposite them. */
  @Input() icon?: string;
  @Input() iconColor?: string;
  /**
   * Falls back to 'small'. The icon also asks for touch target support, whatever size is set here.
   */
  @Input() iconSize?: string;
  /** The first amount, with its caption and its icon. */
  @Input() cardText?: string;
  @Input() cardTextVariation?: string;
  @Input() currencyText?: string;
  /**
   * Falls back to 'secondary', as does the second amount, so that the two match unless a page sets
   * one of them.
   */
  @Input() currencyTextVariation?: string;
  @Input() iconLeft?: string;
  /**
   * The left icon gets no tap handler of its own, so a tap on it can be reported only through the
   * whole card.
   */
  @Input() iconLeftColor?: string;
  @Input() iconLeftSize?: string;
  /** The second amount, with its caption. */
  @Input() cardTextRgt?: string;
  @Input() cardTextRgtVariation?: string;
  @Input() currencyTextRgt?: string;
  /**
   * Falls back to 'secondary', while the caption above this amount falls back to 'small'.
   */
  @Input() currencyTextRgtVariation?: string;
  /** The whole card takes the taps, and the icon none of its own. */
  @Input() isFullCardClicked?: boolean;
}
