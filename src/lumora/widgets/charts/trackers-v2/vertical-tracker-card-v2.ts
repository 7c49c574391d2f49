/*
 * Draws a single step: a rail with a mark, the texts, an optional progress bar and an optional box
 * for a document. Two strings steer most of it. The variation becomes the stage, which sets the
 * mark, its tick and aria-current; layoutVariation is searched for "progress" in the class and for
 * "last" in the styles, by way of the host's data-layout. TrackerV2 stacks these cards and adds
 * "last" to the final one that shows, but a card can also stand alone.
 */
import { Component, Input } from '@angular/core';
import { controlWords } from '#core/controls/words';
import type { Percent } from '../../../primitives/core/percent';
import { type Length, vocabulary } from '../../../primitives/core/variations';
import { ProgressBar } from '../../../primitives/progress-bar/progress-bar';
import { basics } from '../../core/basics';
import { TrackerInputs } from './inputs';

/**
 * The results double as class names on the rail, where .done and .current style the mark, and the
 * template compares with the same words. A further stage therefore needs its styles as well as an
 * entry here.
 */
const stageOf = vocabulary({ done: 'done', current: 'current' });

/**
 * One step of a request. Variations: "done", "current"; else it is still to come. Layouts: "progress" has a bar,
 * and from "last" no line leads on.
 */
@Component({
  selector: 'lumora-widget-basic-v2-vertical-tracker-card',
  imports: [basics, ProgressBar],
  template: `
    <div
      class="stop position-relative"
      [class]="verticalCardCssCls"
      [attr.aria-current]="stage === 'current' ? 'step' : null"
      [lumoraAria]="a11yAria"
    >
      @if (isVerticalStepper) {
        <div class="rail" [class]="stage">
          <span class="mark">
            @if (stage === 'done') {
              <lumora-uiux-v2-image-loader-component
                src="c-16-tick"
                [svgAria]="{ ariaLabel: words().Lbl_Done }"
              />
            }
          </span>
        </div>
      }
      <div class="lv-stack lv-fill" [class]="classes(cardLabelCss, inProgress ? progressCssCls : '')">
        <div class="lv-cluster">
          <lumora-uiux-v2-label
            *shows="field('title', 'lbl1')"
            class="lv-title"
            [class]="titleCssCls"
            [contentValue]="title"
            [variation]="titleVariation"
          />
          <lumora-uiux-v2-label
            *shows="isTag ? field('titleTag') : undefined"
            [class]="titleTagCssCls"
            [contentValue]="titleTag"
            [variation]="titleTagVariation ?? 'tag'"
          />
        </div>
        <lumora-uiux-v2-label
          *shows="field('link', 'lbl3')"
          [class]="linkCssCls"
          [contentValue]="link"
          [variation]="linkVariation ?? 'small-strong-tap'"
          [taps]="tap('onLinkClicked', 'lbl3')"
        />
        <lumora-uiux-v2-label
          *shows="field('desc', 'lbl2')"
          class="lv-note"
          [class]="descCssCls"
          [contentValue]="desc"
          [variation]="descVariation"
        />
        @if (showsBar) {
          <lumora-uiux-v2-progress-bar
            [class]="progressBarCssClass"
            [progessPercent]="progessBarPercent"
            [showAnimation]="progessBarAnimationEnable"
            [animationTiming]="progessBarAnimationTiming"
            [barFilledVariation]="progressBarVariation"
            [barBGVariation]="barBGVariation"
            [progressBarAria]="ariaOf('progressBarAria')"
          />
        }
        @if (docIcon || content || docRightIcon) {
          <div class="lv-row lv-box" [class]="boxCssCls" [taps]="tap('onBoxClicked', 'ldr1')">
            <lumora-uiux-v2-image-loader-component
              *shows="field('docIcon', 'img-ldr1')"
              [class]="docIconCssCls"
              [src]="docIcon"
              [variation]="docIconSize ?? 'small'"
              [color]="docIconColor"
            />
            <lumora-uiux-v2-label
              *shows="field('content')"
              class="lv-fill"
              variation="small"
              [contentValue]="content"
            />
            <lumora-uiux-v2-image-loader-component
              *shows="field('docRightIcon', 'img-ldr1')"
              [class]="docRightIconCssCls"
              [src]="docRightIcon"
              [variation]="docRightIconSize ?? 'small'"
              [color]="docRightIconColor ?? 'tap'"
            />
          </div>
        }
      </div>
    </div>
  `,
  styles: `
    .stop {
      display: flex;
      gap: var(--space-3);
    }

    .rail {
      position: relative;
    }

    /* It reaches over the margins between two steps. */
    :host(:not([data-layout*='last'])) .rail::after {
      position: absolute;
      inset: var(--icon-m) calc(50% - 1px) calc(-1 * var(--space-5));
      background: var(--line);
      content: '';
    }

    :host(:not([data-layout*='last'])) .done::after {
      background: var(--action);
    }

    .mark {
      display: grid;
      place-content: center;
      width: var(--icon-m);
      height: var(--icon-m);
      border: 2px solid var(--line);
      border-radius: 50%;
      background: var(--paper);
    }

    .current .mark {
      border: 7px solid var(--action);
    }

    .done .mark {
      border-color: var(--action);
      background: var(--action);
      color: var(--on-action);
    }

    .lv-box,
    lumora-uiux-v2-progress-bar {
      margin-top: var(--space-1);
    }
  `,
})
export class VerticalTrackerCardV2 extends TrackerInputs<'onBoxClicked' | 'onLinkClicked'> {
  /** The title has its tag. */
  @Input() isTag?: boolean;
  /** A mark says how the step stands, and a line leads to the next. */
  @Input() isVerticalStepper?: boolean;
  /** Further classes of the card, and of its texts. */
  @Input() verticalCardCssCls?: string;
  @Input() cardLabelCss?: string;
  /** The icon at the end of the document's box. */
  @Input() docRightIcon?: string;
  /**
   * Becomes "small" when unset. The icon alone is enough to bring up the box, without docIcon or
   * content.
   */
  @Input() docRightIconSize?: string;
  /**
   * Becomes "tap" when null or undefined, but an empty string is passed on as it is. The icon at
   * the start of the box has no such fallback.
   */
  @Input() docRightIconColor?: string;
  @Input() docRightIconCssCls?: string;
  /** The bar. At -1 there is none. */
  @Input() progessBarPercent?: Percent;
  /**
   * This and the other settings of the bar are handed on to it, and matter only while showsBar is
   * true.
   */
  @Input() progessBarAnimationEnable?: boolean;
  @Input() progessBarAnimationTiming?: Length;
  @Input() progressBarVariation?: string;
  @Input() barBGVariation?: string;
  /**
   * Goes on the column of texts, not on the bar, as soon as the layout contains "progress", even
   * if the percent is -1 and no bar is drawn.
   */
  @Input() progressCssCls?: string;
  /**
   * Goes on the bar itself.
   */
  @Input() progressBarCssClass?: string;

  protected override readonly hookKey = 'vertical-tracker';
  /**
   * Gives the tick its label. The tick is an image, so without the label a finished step would not
   * be told in words; aria-current marks only the current one.
   */
  protected readonly words = controlWords();

  /**
   * Read from variation each time, so it cannot fall behind the input. "current" sets aria-current
   * to "step" and "done" draws the tick; for any stage but "current" the attribute is bound to
   * null, which removes it.
   */
  protected get stage() {
    return stageOf(this.variation);
  }

  /**
   * Searches the string instead of comparing it, because the layout can hold more than one word:
   * TrackerV2 may join "last" to a step that already has "progress", and both must count. A
   * missing layout gives false.
   */
  protected get inProgress(): boolean {
    return Boolean(this.layoutVariation?.includes('progress'));
  }

  /**
   * The layout alone is not enough, and neither is the percent. With "progress" set, 40 and 0 give
   * a bar, while -1 gives none. A missing percent is read as -1, and a value that Number turns
   * into NaN is not above -1 either, so both leave the bar out.
   */
  protected get showsBar(): boolean {
    return this.inProgress && Number(this.progessBarPercent ?? -1) > -1;
  }
}
