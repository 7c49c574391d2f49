/*
 * Draws points as a mark followed by a stack of texts, with an optional progress bar under them.
 * `rowsOf` turns `itemsData` into the entries of the loop, and an undefined entry is drawn as one
 * empty label that takes its state from `stateOf('text')`. `isNumbered` steers the rest: which
 * mark leads, which hook codes the texts carry and whether a picture closes the row. The template
 * keeps the outer index as `place`, because the inner loop has an `$index` of its own.
 */
import { Component, Input } from '@angular/core';
import type { Aria } from '../../../primitives/core/aria';
import type { Percent } from '../../../primitives/core/percent';
import type { Length } from '../../../primitives/core/variations';
import { ProgressBar } from '../../../primitives/progress-bar/progress-bar';
import { basics } from '../../core/basics';
import { LumoraWidgetBase } from '../../core/widget-base';

/**
 * One point. Its texts, their aria and their looks are parallel lists joined by index, so a change
 * of order in one needs the same change in the others.
 */
interface TextItem {
  /**
   * Each entry becomes a label of its own. An empty array draws no label, as the fallback to one
   * empty text is for a missing array only.
   */
  readonly textArray: readonly string[];
  /**
   * A shorter list is fine: a text past its end simply gets no aria from here.
   */
  readonly textArrayAria?: readonly Aria[];
  /**
   * Without numbering it takes the place of the bullet and goes through the image loader. With
   * numbering it is drawn by the image component after the texts, and the number leads whether or
   * not there is an icon.
   */
  readonly icon?: string;
  /**
   * Used on the closing picture of the numbered layout; the leading icon of the plain layout
   * ignores it.
   */
  readonly iconClass?: string;
}

/** Points of a few texts each, after an icon or a bullet. The layout "numbered" counts them, and puts a picture last. */
@Component({
  selector: 'lumora-widget-basic-v2-dynamic-text-icon-list, lumora-widget-basic-dynamic-text-icon-list',
  imports: [basics, ProgressBar],
  template: `
    <ul class="lv-stack" [lumoraAria]="a11yAria">
      @for (item of rowsOf(itemsData); track $index; let place = $index) {
        <li class="lv-row" [class]="itemCssClass">
          @if (isNumbered) {
            <lumora-uiux-v2-label
              class="list-icon-container"
              [contentValue]="place + 1"
              [variation]="serialVariation"
            />
          } @else if (item?.icon) {
            <lumora-uiux-v2-image-loader-component
              color="tap"
              [class]="hook('ldr1', place)"
              [src]="item?.icon"
            />
          } @else {
            <lumora-uiux-v2-label class="bullet" aria-hidden="true" contentValue="•" />
          }
          <div class="lv-stack lv-fill">
            @for (text of item?.textArray ?? ['']; track $index) {
              <lumora-uiux-v2-label
                [class]="hook((isNumbered ? 'lbl5-' : 'lbl3-') + place, $index)"
                [class.lumora-mr-2]="isNumbered"
                [contentValue]="text"
                [enableHtml]="enableHtml"
                [variation]="textVariationArray?.[place]?.[$index]"
                [state]="isNumbered || !item ? stateOf('text') : undefined"
                [labelAria]="item?.textArrayAria?.[$index]"
              />
            }
          </div>
          @if (isNumbered && item?.icon) {
            <lumora-uiux-v2-image
              class="list-icon"
              variation="medium"
              [class]="item?.iconClass"
              [image]="item?.icon"
            />
          }
        </li>
      }
    </ul>
    <lumora-uiux-v2-progress-bar
      *shows="field('progessBarPercent', '', { aria: 'progressBarAria' })"
      class="lumora-mt-4"
      [progessPercent]="progessBarPercent"
      [showAnimation]="progessBarAnimationEnable"
      [animationTiming]="progessBarAnimationTiming"
      [variation]="progressVariation"
    />
  `,
  styles: `
    ul {
      gap: var(--space-4);
    }

    li {
      align-items: start;
    }

    .bullet,
    .list-icon-container {
      display: grid;
      flex: none;
      place-items: center;
      width: var(--icon-m);
      height: var(--icon-m);
      color: var(--action);
    }

    .list-icon-container {
      border-radius: 50%;
      background: var(--brand-soft);
      font-size: var(--text-s);
      font-weight: 600;
    }
  `,
})
export class DynamicTextIconList extends LumoraWidgetBase<never> {
  /**
   * Numbers come from the place in this list plus 1, so the entry at index 0 is numbered 1 and
   * reordering renumbers.
   */
  @Input() itemsData?: readonly TextItem[];
  /**
   * Added to `lv-row` on every point alike, placeholders included.
   */
  @Input() itemCssClass?: string;
  /** The look of each text, by the place of its item and then by its own. */
  @Input() textVariationArray?: readonly (readonly string[] | undefined)[];
  /** The texts are markup. */
  @Input() enableHtml?: boolean;
  /** The look of the numbers. */
  @Input() serialVariation?: string;
  /** A bar under the list, which is filled so far. */
  @Input() progessBarPercent?: Percent;
  /**
   * This and the next two inputs are handed on to the bar, so they have no effect while
   * `progessBarPercent` keeps it hidden.
   */
  @Input() progessBarAnimationEnable?: boolean;
  @Input() progessBarAnimationTiming?: Length;
  @Input() progressVariation?: string;

  protected override readonly hookKey = 'dynamic-text-icon-list';

  protected get isNumbered(): boolean {
    // It is a test for a substring, so a longer variation that contains "numbered" counts too. An
    // unset `layoutVariation` gives undefined, which becomes false.
    return Boolean(this.layoutVariation?.includes('numbered'));
  }
}
