/*
 * Draws an offer or product card from the inputs of `FlashCardInputs`, leaving out pieces that
 * have nothing to show. The getters and `textTap` below keep no state; the template reads them to
 * decide who takes a tap and whether the bar appears. Handlers come from the inherited `tap`, and
 * events of the nested list join the card's own through `relay`. `fcFromFlashCard` is the same
 * output as `events`, so a parent that listens to both gets an event twice. A link reports its
 * paragraph and phrase by index, beside the payload.
 */
import { Component, Output } from '@angular/core';
import type { Changes } from '../../../primitives/core/changes';
import { listsFor, type TapLists } from '../../../primitives/core/tap-list';
import { ProgressBar } from '../../../primitives/progress-bar/progress-bar';
import { ProgressMeter } from '../../../primitives/progress-meter/progress-meter';
import { basics } from '../../core/basics';
import type { TapHandler } from '../../core/taps';
import { LabelIconGroupListV2 } from '../../lists/label-icon-group-list-v2/label-icon-group-list-v2';
import { FlashCardInputs } from './inputs';

/** The card of an offer or a product: it draws whatever it is given. */
@Component({
  selector: 'lumora-widget-basic-v2-flash-card',
  imports: [basics, LabelIconGroupListV2, ProgressBar, ProgressMeter],
  template: `
    <div class="lv-card" [lumoraAria]="a11yAria" [taps]="cardTap">
      <div class="lv-row lumorav2-header-content" [class]="classes(headerContainer, bgCssClass)">
        <lumora-uiux-v2-image-loader-component
          *shows="field('headerIcon')"
          variation="small"
          [src]="headerIcon"
          [color]="headerIconVariation"
        />
        <lumora-uiux-v2-label
          *shows="field('headerContent')"
          class="lv-fill"
          [contentValue]="headerContent"
          [variation]="headerContentVariation ?? 'small-strong'"
        />
        <lumora-uiux-v2-label *shows="field('headerTag')" variation="tag-info" [contentValue]="headerTag" />
      </div>
      <div class="picture">
        <lumora-uiux-v2-image *shows="field('imgSrc', 'img')" variation="banner" [image]="imgSrc" />
        @if (has('videoIcon')) {
          <div class="film" [class]="videoContainerCss">
            <lumora-uiux-v2-image-loader-component
              *shows="field('videoIcon', 'img-ldr3')"
              class="lvq-attr-card-img1"
              backgroundColor="white"
              [class]="videoCssClass"
              [src]="videoIcon"
              [variation]="videoIconSize"
              [color]="videoIconColor ?? 'tap'"
              [specificImageFolder]="videoSrcFolder"
              [taps]="tap('videoIconClicked', 'img1')"
            />
          </div>
        }
      </div>

      <div class="lv-stack content">
        <div class="lv-row">
          <div class="lv-stack lv-fill">
            <div class="lv-cluster lumorav2-offer-card" [class]="cardIconCssClass">
              <lumora-uiux-v2-image-loader-component
                *shows="field('flashCardIcon', 'img-ldr1')"
                class="lumorav2-offer-icon"
                [class]="flashCardCss"
                [src]="flashCardIcon"
                [color]="flashCardIconColorVariation ?? 'tap'"
                [variation]="flashCardIconVariation"
                [isTouchTargetSupport]="true"
                [taps]="tap('topIconClicked', 'ldr1')"
              />
              <lumora-uiux-v2-label
                *shows="field('productCatLabel', 'lbl3')"
                class="lumorav2-product-tag-content"
                [class]="productLblCssCls"
                [contentValue]="productCatLabel"
                [variation]="productCatLabelVariation ?? 'tag-info'"
              />
            </div>
            <lumora-uiux-v2-label *shows="field('offerTitle')" class="lv-title" [contentValue]="offerTitle" />
            <div class="lv-row">
              <lumora-uiux-v2-label
                *shows="field('offerDesc', 'lbl7')"
                class="lv-note text-wrap"
                [class]="classes(offerDescCss, offDescCssClass)"
                [contentValue]="offerDesc"
                [variation]="offerDescVariation"
                [taps]="textTap('lbl7')"
              />
              <lumora-uiux-v2-image-loader-component
                *shows="field('descIcon', 'img-ldr4')"
                class="lumorav2-offer-icon"
                [class]="descIconCssClass"
                [src]="descIcon"
                [color]="descIconColor ?? 'tap'"
                [variation]="descIconVariation ?? 'small'"
                [isTouchTargetSupport]="true"
                [taps]="tap('videoIconClicked')"
              />
            </div>
          </div>
          <lumora-uiux-v2-progress-meter
            *shows="field('circularProgessBarPercent', '', { aria: 'progressMeterV2Aria' })"
            [circleMeterPercent]="circularProgessBarPercent"
            [gradientType]="gradientType"
            [timerText]="progressBarValueText"
            [variation]="prgMeterVariation"
            [progressRadius]="circularProgressRadius"
            [strokeWidth]="strokeWidth"
          />
          <lumora-uiux-v2-image-loader-component
            *shows="field('overlapImg', '', { aria: 'flashCardImg' })"
            [src]="overlapImg"
            [color]="flashCardImgColorVariation ?? 'tap'"
            [variation]="imageVariation ?? 'xlarge'"
            [adjustWidth]="adjustWidth"
          />
        </div>
        @if (showsBar) {
          <lumora-uiux-v2-progress-bar
            [progessPercent]="progessBarPercent"
            [showAnimation]="showAnimation"
            [variation]="progressVariation"
            [minValue]="progressBarMinValue"
            [maxValue]="progressBarMaxValue"
            [state]="stateOf('progressBarMaxValue')"
            [progressBarAria]="ariaOf('progressBar')"
          />
        }
        @if (labelIconGrpItemsData?.length) {
          <lumora-widget-basic-v2-label-icon-group-list
            [class]="listContainerCss"
            [nestedIn]="this"
            [variation]="productListIconClass"
            [itemsData]="labelIconGrpItemsData"
            [uiField]="labelIconGrpUIField"
            [whitelistedClickEvents]="listTaps"
            (events)="relay($event)"
          />
        }
        <div class="lv-stack lv-note">
          <lumora-uiux-v2-label *shows="field('offerDescSec')" [contentValue]="offerDescSec" />
          @for (paragraph of textArrayMultilinks; track $index; let groupIndex = $index) {
            <p>
              @for (phrase of paragraph; track $index) {
                {{ phrase.text }}
                @if (phrase.link) {
                  <lumora-uiux-v2-label
                    [class]="hook('lbl23', $index)"
                    [contentValue]="phrase.link"
                    [variation]="linkVariation ?? 'strong-tap'"
                    [labelAria]="phrase.linkAria"
                    [displayInline]="true"
                    [taps]="tap('linkClicked', undefined, { groupIndex, linkIndex: $index, payload })"
                  />
                }
              }
            </p>
          }
          <lumora-uiux-v2-label
            *shows="field('offerDescSecDetails', 'lbl18')"
            class="text-wrap lumora-pt-2"
            [class]="offerDescSecDetailsCss"
            [contentValue]="offerDescSecDetails"
            [variation]="offerDescSecDetailsVariation ?? 'tiny'"
            [taps]="textTap('lbl18')"
          />
        </div>
        <div class="lv-cluster lv-note lumorav2-tapcontent" [class]="tapLabelCss">
          <lumora-uiux-v2-image-loader-component
            *shows="field('tapIcon', 'img-ldr2', { aria: 'tapIconColor' })"
            class="lumorav2-tapIcon"
            [class]="tapIconCssClass"
            [src]="tapIcon"
            [color]="tapIconColorVariation"
            [variation]="tapIconVariation ?? 'xsmall'"
          />
          <lumora-uiux-v2-label
            *shows="field('tapdetails')"
            [contentValue]="tapdetails"
            [variation]="tapDescVariation"
          />
        </div>
        <div
          class="lv-cluster bottom"
          [class]="classes(bottomContainerCssClass, bottomContainerCss)"
          [class.lumora-pt-0]="isProductCard"
        >
          @if (!isProductCard && (has('offerTextBold') || has('offerTextNormal'))) {
            <div class="figures">
              <lumora-uiux-v2-label
                *shows="field('offerTextBold')"
                class="lv-figure"
                [contentValue]="offerTextBold"
                [variation]="offerTextBoldVariation"
              />
              <lumora-uiux-v2-label
                *shows="field('offerTextNormal')"
                class="lv-note"
                [contentValue]="offerTextNormal"
                [variation]="offerTextNormalVariation"
              />
            </div>
          }
          <lumora-uiux-v2-button
            *shows="field('buttonText', 'btn1')"
            class="lumorav2-btmrgt"
            variation="primary-small"
            [class]="buttonCssCls"
            [text]="buttonText"
            [taps]="isFullCardClicked ? cardTap : tap('actionClicked', 'btn1')"
          />
          @if (readMoreTextFlag && (offerDescSec || textArrayMultilinks)) {
            <lumora-uiux-v2-button
              *shows="field('buttonTextVideo', 'btn2')"
              variation="tertiary-small"
              [text]="buttonTextVideo"
              [taps]="isFullCardClicked ? cardTap : tap('readMore', 'btn2')"
            />
          }
        </div>
      </div>
    </div>
  `,
  styles: `
    /* Side by side the cards are equally high, and their buttons stand on one line. */
    .lv-card {
      display: flex;
      flex-direction: column;
      height: 100%;
      padding: 0;
    }

    .lumorav2-header-content {
      gap: var(--space-2);
      padding: var(--space-2) var(--space-4);
      background: var(--brand);
      color: var(--paper);
    }

    .picture {
      display: grid;
      grid-template-columns: 100%;
    }

    .picture > * {
      grid-area: 1 / 1;
    }

    .picture > lumora-uiux-v2-image[data-shape] {
      border-radius: 0;
    }

    .film {
      place-self: center;
      z-index: 1;
      padding-block: var(--space-4);
    }

    .content {
      flex: 1;
      gap: var(--space-3);
      padding: var(--space-4);
    }

    .lumorav2-offer-card {
      margin-bottom: var(--space-1);
    }

    /* Rows that take no taps are the points of one text. */
    .content ::ng-deep .lv-rows:not(:has(.crsr-pnt)) {
      row-gap: var(--space-2);
    }

    .bottom {
      gap: var(--space-2);
      margin-top: auto;
      padding-top: var(--space-1);
    }

    .figures {
      flex: 1 1 7rem;
    }
  `,
})
export class FlashCardV2 extends FlashCardInputs {
  /** The card's events under another name, for a widget that holds several cards. */
  @Output() readonly fcFromFlashCard = this.events;

  /**
   * Repeats the end of the component's selector.
   */
  protected override readonly hookKey = 'flash-card';
  /**
   * The key of the card's own list when `whitelistedClickEvents` is a record. With `{
   * flashCardv2Component: ['btn1'] }` a tap on the first button is reported, and one on the top
   * icon, the description or the second button is not. Pages write this string in their records,
   * so changing it cuts them off.
   */
  protected override readonly whitelistKey = 'flashCardv2Component';

  /**
   * The handler of the whole card, used by the outer element and, while `isFullCardClicked` is
   * set, by both buttons in place of their own. A tap on the first button then reports
   * 'cardClicked' instead of 'actionClicked'. The icons and links are not switched over: a tap on
   * the top icon still reports 'topIconClicked', and that alone.
   */
  protected get cardTap(): TapHandler | undefined {
    // Without the flag the outer element gets no handler, and the single pieces answer for
    // themselves. No key is passed here, unlike in `textTap`, as the tap belongs to no single
    // piece.
    return this.isFullCardClicked ? this.tap('cardClicked') : undefined;
  }

  /**
   * Decides whether the bar is drawn at all. It appears when `progressBar` asks for it, even with
   * no values at its ends, or as a placeholder while both end values are loading.
   */
  protected get showsBar(): boolean {
    // These are the loading records of the two values, not the inputs of the same names. The empty
    // object stands in when there is no `shimmerProps`; both are then undefined, and `progressBar`
    // decides alone.
    const { progressBarMinValue, progressBarMaxValue } = this.shimmerProps ?? {};
    // Both records must be enabled: with the minimum loading and no record for the maximum, the
    // result is false. `Boolean` also turns an undefined outcome into false, as the return type
    // demands.
    return Boolean(this.progressBar || (progressBarMinValue?.enabled && progressBarMaxValue?.enabled));
  }

  /**
   * The taps that the nested list of rows may report, kept apart from the card's own. A page can
   * so silence the rows and leave the buttons alone, or the reverse. What the rows do report comes
   * back through `relay` and leaves as an event of this card.
   */
  protected get listTaps(): TapLists | undefined {
    // Another key of the same record that holds `whitelistKey`. It is part of what pages write, so
    // it must not change on its own.
    return listsFor(this.whitelistedClickEvents, 'labelIconGroupListWhitelistedClickEvents');
  }

  /**
   * Acts on a change of `a11yHide` and ignores the other inputs. A new `a11yAria` therefore does
   * not call the toggle again, and a card hidden earlier has to stay hidden without it.
   */
  override lvDataChange(changes: Changes): void {
    // The test is on the change and not on the value, so switching the flag off gets through as
    // well. An input set back to undefined arrives as false.
    if (changes['a11yHide']) this.lvAriaToggle(Boolean(this.a11yHide));
  }

  /**
   * The handler of a text that stands for the card, which the template uses for the description
   * ('lbl7') and for the small print ('lbl18'). While the whole card takes taps the text has none,
   * and the tap rises to the outer element, which reports the same 'cardClicked' once.
   */
  protected textTap(key: string): TapHandler | undefined {
    // The key lets a page's list name this one text: a list of 'lbl7' and not 'lbl18' is meant for
    // the description alone. Both texts report the same event type, so a listener cannot tell them
    // apart by it.
    return this.isFullCardClicked ? undefined : this.tap('cardClicked', key);
  }
}
