/*
 * Draws one card row out of its inherited inputs and reports what the customer does with it. Most
 * parts of the template ask `field` whether they are to show, so a row is put together by the
 * inputs that are set. Simple taps are reported straight from the template; the switch, the
 * slider, the chips and the fold link go through methods that store the new state first and report
 * it afterwards. New inputs reset part of that state in lvDataChange, and lvAfterViewChecked
 * measures the drawn description to decide whether it needs its fold link.
 */
import { NgTemplateOutlet } from '@angular/common';
import { Component, ElementRef, inject, signal, ViewChild } from '@angular/core';
import { AppStore } from '#core/stores/app-store';
import { Badge } from '../../../primitives/badge/badge';
import { BarGraph } from '../../../primitives/charts/bar-graph';
import { BarGraphChart } from '../../../primitives/charts/bar-graph-chart';
import { DoughnutChart } from '../../../primitives/charts/doughnut-chart';
import { Checkbox } from '../../../primitives/checkbox/checkbox';
import type { Changes } from '../../../primitives/core/changes';
import type { Selection } from '../../../primitives/core/selection';
import { listsFor } from '../../../primitives/core/tap-list';
import type { UiuxActionEvent } from '../../../primitives/directives/action-event';
import { ProgressBar } from '../../../primitives/progress-bar/progress-bar';
import { RatioProgressBar } from '../../../primitives/progress-bar/ratio-progress-bar';
import { ProgressMeter } from '../../../primitives/progress-meter/progress-meter';
import { Slider } from '../../../primitives/slider/slider';
import { Toggle } from '../../../primitives/toggle/toggle';
import { EngineTexts } from '../../../texts';
import { ChipsV2 } from '../../choices/chips-v2/chips-v2';
import { basics } from '../../core/basics';
import { CardRowInputs } from './inputs';

/** The card row: texts and lists around a title, and charts under them. The layout "centre" puts all in the middle. */
@Component({
  selector: 'lumora-widget-basic-v2-label-icon-group-001',
  imports: [
    basics,
    Badge,
    BarGraph,
    BarGraphChart,
    Checkbox,
    ChipsV2,
    DoughnutChart,
    NgTemplateOutlet,
    ProgressBar,
    ProgressMeter,
    RatioProgressBar,
    Slider,
    Toggle,
  ],
  host: { '[class.highlighted]': 'highlight' },
  template: `
    <div class="lv-stack sections" [lumoraAria]="a11yAria">
      <lumora-uiux-v2-label
        *shows="field('maintitle', 'lbl1')"
        class="lv-title"
        [contentValue]="maintitle"
        [variation]="maintitleVariation ?? 'secondary'"
      />
      <div class="lv-row head">
        <lumora-uiux-v2-checkbox
          *shows="box('checkbox', title)"
          [checkboxType]="checkboxType"
          [checkBoxInputs]="[checkboxInputs]"
          [a11yCheckboxId]="a11yCheckboxUiuxId"
          (checkboxResult)="checkboxChanged()"
        />
        <lumora-uiux-v2-image
          *shows="field('imgSrc', 'lvq-attr-label-icon-group-img', { aria: 'imgSrcAria' })"
          [class]="imgCssClass"
          [image]="imgSrc"
          [type]="type"
          [variation]="imgVariation"
          [width]="imgSize?.[0]"
          [height]="imgSize?.[1]"
        />
        <div class="lv-cluster" [class.lblue]="isdescLink">
          @if (isdescLink) {
            <ng-container *ngTemplateOutlet="link" />
          }
          <lumora-uiux-v2-image-loader-component
            *shows="field('icon', 'img-ldr1', { rule: 'content-first' })"
            [class]="imgldrCssClass"
            [src]="icon"
            [variation]="iconSize"
            [color]="iconColor"
            [taps]="tap('onTitleImageClick', 'ldr1')"
          />
        </div>
        <lumora-uiux-v2-progress-meter
          *shows="field('circularProgessBarPercent', '', { aria: 'progressMeterV2Aria' })"
          [class]="prgMeterCssClass"
          [circleMeterPercent]="circularProgessBarPercent"
          [progressRadius]="circularProgressRadius"
          [strokeWidth]="strokeWidth"
          [gradientType]="gradientType"
          [hidePercentage]="hidePercentage"
          [variation]="prgMeterVariation"
        />

        <div class="lv-stack lv-fill texts">
          <div class="lv-cluster" [class]="titleCssClass" [class.one-line]="isTitleEllipsis">
            <lumora-uiux-v2-label
              *shows="field('title', 'lbl2', { rule: 'content-first', anchor: 'titleTooltip' })"
              class="lv-title"
              [class]="titleCls"
              [contentValue]="title"
              [class.text-ellipsis]="isTitleEllipsis"
              [variation]="titleVariation"
              [enableHtml]="enableHtml"
            />
            @if (tagAfterTitle || !isBookmark) {
              <lumora-uiux-v2-label
                *shows="field('titleTag', 'ttag', { rule: 'content-first' })"
                class="flex-shrink-0"
                [class]="titleTagCssClass"
                [contentValue]="titleTag"
                [class.trailing]="!tagAfterTitle"
                [variation]="titleTagVariation ?? 'tag'"
                [enableHtml]="enableHtml"
              />
            }
          </div>
          <lumora-uiux-v2-label
            *shows="field('value', 'lbl3', { aria: 'label' })"
            class="lv-figure"
            [class]="valueCssClass"
            [contentValue]="value"
            [variation]="valueVariation"
          />
          <div class="lv-row lv-note line">
            <lumora-uiux-v2-label
              *shows="field('desc', 'lbl4')"
              [contentValue]="desc"
              [variation]="descVariation"
              [enableHtml]="enableHtml"
            />
            <lumora-uiux-v2-image-loader-component
              *shows="field('descSecIcon', 'img-ldr2', { anchor: 'descSecIconTooltip' })"
              [src]="descSecIcon"
              variation="xsmall"
            />
          </div>
          <div class="lv-cluster lv-note" [class]="infoMsgCssClass">
            <lumora-uiux-badge *shows="field('notificationOption')" [badgeValue]="notificationOption" />
            <lumora-uiux-v2-label
              *shows="field('percent', 'lbl6')"
              class="lv-figure"
              [contentValue]="percent"
              [enableHtml]="enableHtml"
            />
            <lumora-uiux-v2-label
              *shows="field('endContent', 'lbl7')"
              [contentValue]="endContent"
              [enableHtml]="enableHtml"
            />
            <lumora-uiux-v2-label
              *shows="field('descSec', 'lbl5', { rule: 'content-first' })"
              [class]="descSecCss"
              [contentValue]="descSec"
              [variation]="descSecVariation ?? 'tap'"
              [enableHtml]="enableHtml"
              [taps]="tap('textLinkClicked', 'lbl5')"
            />
          </div>
          <div class="lv-stack lv-note">
            <lumora-uiux-v2-label
              *shows="field('descHeader', 'lbl15')"
              [contentValue]="descHeader"
              [variation]="descFooterVariation"
              [enableHtml]="enableHtml"
            />
            <lumora-uiux-v2-label
              *shows="field('supportNo', 'lbl16')"
              [contentValue]="supportNo"
              [class.lumora-mt-1]="isCheckboxBtn === false"
              [variation]="supportNoVariation ?? 'base-strong-tap'"
              [enableHtml]="enableHtml"
              [taps]="tap('phoneNumberClicked', 'lbl16', supportNo ?? '')"
            />
            <lumora-uiux-v2-label
              *shows="field('phoneNo', 'lbl17')"
              [class]="phoneNoCss"
              [contentValue]="phoneNo"
              [variation]="phoneNoVariation"
              [enableHtml]="enableHtml"
            />
            <lumora-uiux-v2-label
              *shows="field('descFooter', 'lbl18')"
              [class]="descFooterCssClass"
              [contentValue]="descFooter"
              [variation]="descFooterVariation"
              [enableHtml]="enableHtml"
            />
          </div>
          <div class="lv-stack lv-note" [class]="stocksCssCls">
            @for (text of textList; track $index) {
              @if (isStocks || textVariationArray) {
                <lumora-uiux-v2-label
                  [class]="hook('lvq-attr-bw-content-template-001-lbl8', $index)"
                  [class.lvq-p-b-2]="isStocks && $first"
                  [contentValue]="text"
                  [variation]="textVariationArray?.[$index]"
                  [labelAria]="ariaOf('textListVariationUIUXAria', $index)"
                  [enableHtml]="enableHtml"
                />
              } @else {
                <lumora-uiux-v2-label
                  class="d-block"
                  [class]="classes(hook('lbl8', $index), textListCssClass)"
                  [contentValue]="text"
                  [variation]="textListVariation"
                  [labelAria]="ariaOf('textListUIUXAriaArray', $index)"
                  [enableHtml]="enableHtml"
                />
              }
            }
          </div>
          <ul *shows="field('descList')" class="lv-note">
            @for (point of rowsOf(descList); track $index) {
              <li>
                <lumora-uiux-v2-label
                  [class]="hook('lbl9', $index)"
                  [style.height]="heightOf('descList')"
                  [contentValue]="point?.label"
                  [variation]="descListVariation"
                  [state]="stateOf('descList')"
                  [labelAria]="ariaOf('descList', $index)"
                  [enableHtml]="enableHtml"
                />
              </li>
            }
          </ul>
          @for (row of textArray; track $index) {
            <div
              class="d-flex lv-row lv-note line"
              [class]="descSecCssClass"
              [class.lumora-mt-1]="isCheckboxBtn === false"
            >
              @if (row.descImage) {
                <lumora-uiux-v2-image-loader-component
                  [class]="classes(hook('img-ldr3', $index), descImgCssClass)"
                  [src]="row.descImage"
                  [variation]="descImageVariation ?? 'xsmall'"
                  [color]="row.descImageColor ?? imageColor"
                  [adjustViewBox]="adjustViewBox"
                  [svgAria]="row.a11yUIUXAria?.descImage"
                />
              }
              @if (row.descValue) {
                <lumora-uiux-v2-label
                  [class]="classes(hook('lbl10', $index), descValCssClass)"
                  #descValue
                  [class.lv-label-color-nagtive]="row.displayDescErrorMessage"
                  [contentValue]="(specialChar ?? '') + row.descValue"
                  [variation]="descValVariation"
                  [labelAria]="row.a11yUIUXAria?.descValue"
                  [enableHtml]="enableHtml"
                />
              }
            </div>
          }
          <div class="lv-cluster">
            @for (one of multipleIcons; track $index) {
              <lumora-uiux-v2-image-loader-component
                [class]="classes(hook('img-ldr4', $index), multipleIconCss)"
                [src]="one.src"
                [variation]="descImageVariation"
                [color]="one.iconColor"
                [svgAria]="one.svgAria ?? multipleIconAria?.imgIconAria"
              />
            }
          </div>
        </div>

        <div
          class="lv-cluster lumorav2-title-icon"
          [class]="rightIconCSSClass"
          [class.lumorav2-wrapper-active-bar]="highlight"
        >
          <lumora-uiux-v2-label
            *shows="field('rightText', 'lbl11')"
            [class]="rightTextCSSClass"
            [contentValue]="rightText"
            [variation]="rightTextVariation"
            [enableHtml]="enableHtml"
          />
          @if (!isdescLink) {
            <ng-container *ngTemplateOutlet="link" />
          }
        </div>
        @if (actionButtonVariation) {
          <lumora-uiux-v2-button
            *shows="field('actionButton', 'btn1', { state: actionButton?.state })"
            [class]="actionButtoncssClass"
            [text]="actionButton?.text"
            [icon]="actionButton?.iconName"
            [iconColor]="actionButtonIconColor"
            [variation]="actionButtonVariation"
            (action)="report('buttonClicked', $event)"
          />
        }
        @if (switchValue === true || switchValue === false) {
          <lumora-uiux-v2-toggle-button
            [class]="classes(hook('tgl'), toggleBtnCssClass)"
            [switchValue]="switchValue"
            [toggleDisabled]="toggleDisabled"
            [state]="toggleButtonState"
            [toggleButtonAria]="ariaOf('toggleButton') ?? { ariaLabel: title }"
            [whitelistedClickEvents]="listsFor(whitelistedClickEvents, 'toggleButton')"
            [preventDefault]="eventPreventDefault"
            (toggleValue)="switchToggle($event)"
          />
        }
        <lumora-uiux-v2-image-loader-component
          *shows="field('isBookmark')"
          src="c-20-bookmark-filled"
          color="tap"
        />
        @if (!highlight) {
          <lumora-uiux-v2-image-loader-component
            *shows="field('rightIcon', 'img-ldr5', { anchor: 'rightIconTooltip' })"
            [src]="rightIcon"
            [variation]="rightIconSize"
            [color]="rightIconColor"
            [isTouchTargetSupport]="true"
            [taps]="tap('rightIconClicked', 'ldr1')"
          />
        }
      </div>

      <div
        *shows="field('descSeeMore')"
        class="lv-stack"
        [class]="classes(descSeeMorePadding, descSeeMoreCssClass)"
        [class.lumorav2-see-less]="folds"
        [class.lumorav2-see-more]="!descSeeMoreTextFlag"
      >
        <lumora-uiux-v2-label
          class="long"
          [class]="hook('lbl12')"
          #descSeeMoreRef
          [contentValue]="descSeeMore"
          [variation]="descSeeMoreVariation"
          [state]="stateOf('descSeeMore')"
          [labelAria]="ariaOf('descSeeMore')"
          [enableHtml]="enableHtml"
        />
        @if (folds && isLong()) {
          <lumora-uiux-v2-label
            class="fold"
            [class]="hook('lbl01')"
            [attr.aria-expanded]="mutes('lbl01') ? null : isUnfolded"
            [contentValue]="
              isUnfolded ? (descSeeLessText ?? texts().Lbl_SeeLess) : (descSeeMoreText ?? texts().Lbl_SeeMore)
            "
            [variation]="descSeeMoreTextVariation ?? 'strong-tap'"
            [labelAria]="ariaOf('descSeeMoreText')"
            [enableHtml]="enableHtml"
            [lumoraUiuxActionClickDisable]="mutes('lbl01')"
            (lumoraUiuxActionClick)="fold($event)"
          />
        }
      </div>
      <div class="lv-cluster pairs">
        @for (pair of infoList; track $index) {
          <div>
            <lumora-uiux-v2-label
              class="lv-figure"
              [class]="classes(hook('lbl13', $index), valueCssClass)"
              [contentValue]="pair.value"
              [variation]="valueVariationArray?.[$index]"
              [labelAria]="pair.infoListArrayAria?.value"
              [enableHtml]="enableHtml"
            />
            <lumora-uiux-v2-label
              class="lv-note"
              [class]="classes(hook('lbl14', $index), subValueCssClass)"
              [contentValue]="pair.subValue"
              [variation]="subValueVariationArray?.[$index]"
              [labelAria]="pair.infoListArrayAria?.subValue"
              [enableHtml]="enableHtml"
            />
          </div>
        }
      </div>

      <lumora-uiux-v2-ratio-progress-bar
        *shows="field('ratioPrgBarValues', '', { aria: 'ratioPrgBarAria' })"
        [ratioPrgBarValues]="ratioPrgBarValues"
        [variation]="ratioPrgBarVariation"
        (iconClicked)="report('innerIconClicked', $event)"
      />
      <lumora-uiux-v2-bar-graph
        *shows="field('barGraphInput')"
        [barGraphInput]="barGraphInput"
        [preSelectTabIndex]="preSelectTabIndex"
        [getGridLineNo]="getGridLineNo"
        [variation]="barGraphVariation"
        (barGraphTabBtnEmmiter)="report('selectBar', undefined, { item: $event, index: $event.index })"
      />
      <lumora-uiux-v2-bar-graph-chart
        *shows="field('barchartData', 'div1', { aria: 'barChartAria' })"
        [elementsList]="barchartData"
        [valuesIn]="valuesIn"
        [variation]="barChartSizeVarition"
        [taps]="tap('itemClicked', 'div1')"
      />
      <lumora-uiux-v2-doughnut-chart
        *shows="field('elementsList', '', { aria: 'doughnut' })"
        [class]="chatCssClass"
        [elementsList]="elementsList"
        [contents]="contents"
        [bonusAmtValue]="bonusAmtValue"
        [variation]="doughnutVariation"
      />
      @if (has('progessBarPercent', 'progessBarMinValue')) {
        <lumora-uiux-v2-progress-bar
          [class]="progressBarClass"
          [progessPercent]="progessBarPercent"
          [showAnimation]="progessBarAnimationEnable"
          [animationTiming]="progessBarAnimationTiming"
          [variation]="progressBarVariation"
          [state]="stateOf('progessBarMinValue') && stateOf('progessBarMaxValue')"
          [progressBarAria]="ariaOf('progressBarAria')"
        />
      }
      <lumora-uiux-v2-slider
        *shows="field('maxValue', '', { aria: 'sliderAria', spoken: title })"
        [redeemMinValue]="minValue"
        [redeemMaxValue]="maxValue"
        [availableValue]="maxValue"
        [stepValue]="stepValue"
        [adjustedValue]="adjustedValue"
        [formatMinValue]="formatMinValue"
        [formatMaxValue]="formatMaxValue"
        [currentPrefix]="currency"
        [slideOnTouch]="slideOnTouch"
        [variation]="sliderVariation"
        (valueChangedEmitter)="slide('sliderValueChanged', $event)"
        (rangeSlideEndEmitter)="slide('rangeSlideEnd', $event)"
      />
      <div
        class="lv-stack sections"
        [class]="subContainerClass"
        [class.lumorav2-disabled]="state === 'disabled'"
      >
        <lumora-uiux-v2-image
          *shows="field('imageSrc')"
          [class]="imageSrcCssClass"
          [image]="imageSrc"
          [type]="imageSrcType"
          [imageType]="imageType"
          [width]="imgWidth"
          [height]="imgHeight"
          [variation]="imageSrcVariation"
        />
        @if (shimmerProps?.['lineChartData']?.enabled) {
          <lumora-uiux-v2-image variation="banner" [state]="stateOf('lineChartData')" />
        }
        @if (options?.length) {
          <lumora-widget-basic-v2-chips
            class="lumorav2-chips lvq-attr-bw-atm-chips"
            [class]="chipsAggregateClass"
            [options]="options"
            [variation]="chipsVariation"
            [layoutVariation]="chipsLayoutVariation"
            (dataFromChips)="selectionUpdated($event, 1)"
          />
        }
        @if (options1?.length) {
          <lumora-widget-basic-v2-chips
            [options]="options1"
            [variation]="chipsVariation1"
            [layoutVariation]="chipsLayoutVariation1"
            (dataFromChips)="selectionUpdated($event, 2)"
          />
        }
      </div>

      <div class="lv-cluster lv-note">
        @for (tag of bottomTagsList; track $index) {
          <lumora-uiux-v2-label
            [class]="hook('lvq-attr-bw-content-template-001-ttag', $index)"
            [class.separated]="!$last"
            [contentValue]="tag.title"
            [variation]="tag.tagVariation"
            [labelAria]="ariaOf('title')"
            [enableHtml]="enableHtml"
          />
        }
      </div>
      @if (!actionButtonVariation) {
        <lumora-uiux-v2-button
          *shows="field('actionButton', 'btn2', { state: actionButton?.state })"
          class="lumora-apple-btn"
          usualVariation="secondary"
          [record]="actionButton"
          (action)="report('fullActionButtonClicked', $event)"
        />
      }
    </div>

    <ng-template #link>
      <lumora-uiux-v2-image-loader-component
        *shows="field('linkIcon', 'img-ldr01', { rule: 'content-first' })"
        [class]="imgldr01Class"
        [src]="linkIcon"
        [variation]="linkIconSize ?? 'small'"
        [color]="linkIconColor"
      />
    </ng-template>
  `,
  styles: `
    :host(.highlighted) {
      background: var(--brand-soft);
    }

    .sections {
      gap: var(--space-3);
    }

    /* Empty, they would still take their gaps. */
    :is(.head, .texts):not(:has(> :not(div), .lv-stack > :not(div), .lv-cluster > *, .line > *)) {
      display: none;
    }

    .line {
      gap: var(--space-2);
    }

    .one-line {
      flex-wrap: nowrap;
    }

    .trailing {
      margin-inline-start: auto;
    }

    ul {
      padding-inline-start: var(--space-4);
      list-style: disc;
    }

    .lumorav2-title-icon {
      justify-content: flex-end;
      max-width: 45%;
      text-align: end;
    }

    .lumorav2-wrapper-active-bar {
      display: flex;
      align-self: stretch;
      padding-inline-end: var(--space-3);
      border-inline-end: 3px solid var(--action);
    }

    .lumorav2-see-less:not(.lumorav2-see-more) > .long {
      display: -webkit-box;
      overflow: hidden;
      -webkit-box-orient: vertical;
      -webkit-line-clamp: 3;
    }

    /* The padding is for the finger, and takes no room. */
    .fold {
      align-self: flex-start;
      margin-block: calc(-1 * var(--space-2));
      padding-block: var(--space-2);
    }

    .pairs > * {
      flex: 1 1 5rem;
      align-self: flex-start;
    }

    .separated {
      padding-inline-end: var(--space-2);
      border-inline-end: var(--hairline) solid var(--line);
    }

    :host([data-layout*='centre']) .head {
      flex-direction: column;
    }

    :host([data-layout*='centre']) :is(.lv-cluster, .line, .texts) {
      justify-content: center;
      text-align: center;
    }
  `,
})
export class LabelIconGroup001V2 extends CardRowInputs {
  /** What the customer chose last among the chips, and in which of the two rows. */
  selection?: Selection & { readonly row: number };

  /**
   * Replaces the value of the base class; with `override` the compiler objects if the base no
   * longer has this member. Some names in the template, such as 'lvq-attr-label-icon-group-img',
   * are written out in full and do not follow a change made here.
   */
  protected override readonly hookKey = 'label-icon-group';
  /**
   * A template reaches the members of its class but not the imports of the file, so the function
   * is handed on as a field. The switch uses it to get its own part of whitelistedClickEvents:
   * with { toggleButton: [] } a tap on it reports nothing.
   */
  protected readonly listsFor = listsFor;
  /**
   * Holds the reader and not the texts: the template calls it at each check, and so picks up the
   * words that are current then. They are the fallback for the caption of the fold link. As the
   * template uses ??, a caption given as an empty string still counts as given.
   */
  protected readonly texts = inject(EngineTexts).current;
  /**
   * Changed by fold and set back by lvDataChange. It steers the caption of the link, its
   * aria-expanded and, through descSeeMoreTextFlag, the clamp. While folding is off it has no
   * effect on what is drawn.
   */
  protected isUnfolded = false;
  /** Folding cuts something off the description. */
  protected readonly isLong = signal(true);

  /**
   * Asked for 'isAccessibilityEnabled' each time folds is read, and not once at the start, so a
   * setting that changes while the row is on the page counts from the next check on.
   */
  private readonly store = inject(AppStore);
  /**
   * The template variable sits on a component, so without `read` the query would give the label's
   * instance, which has no heights to measure. The element found is the one with the class long,
   * the same one the style clamps to three lines. It is undefined as long as the row draws no long
   * description.
   */
  @ViewChild('descSeeMoreRef', { read: ElementRef })
  private readonly descSeeMoreRef?: ElementRef<HTMLElement>;
  /**
   * The variable stands inside a loop over textArray, and a ViewChild query takes the first match.
   * For the entries { descImage: 'c-home' }, { descValue: 'A' }, { descValue: 'B' } that is the
   * label of A, since the first entry draws no text. Without any descValue it is undefined.
   */
  @ViewChild('descValue', { read: ElementRef }) private readonly descValueTooltip?: ElementRef<HTMLElement>;

  /** With a screen reader on there is nothing to gain by it. */
  protected get folds(): boolean {
    // An enableShowMore that is left out counts as false. When this is false the template drops
    // both the class lumorav2-see-less and the link, so the text stands in full whatever
    // isUnfolded says.
    return Boolean(this.enableShowMore) && !this.store.getValue('isAccessibilityEnabled');
  }

  /** The description is folded now. */
  protected get descSeeMoreTextFlag(): boolean {
    // The template puts lumorav2-see-more on when this is false, and the clamp needs
    // lumorav2-see-less without it. Folding on and not unfolded gives true, one class, and three
    // lines of text. Folding on and unfolded gives false, both classes, and the whole text.
    // Folding off gives false and lumorav2-see-more alone, again the whole text. Code that changes
    // one of the two classes has to keep these three cases apart.
    return this.folds && !this.isUnfolded;
  }

  /**
   * Drops state that belonged to inputs which have now been replaced. `changes` is looked up by
   * the name of the input, and what counts is that an entry is there; the old and new values are
   * not compared. Another input that brings state with it would need its own reset here.
   */
  override lvDataChange(changes: Changes): void {
    // Without this, a new text would open at full length if the customer had unfolded the one
    // before. The reset is silent: no seeLess goes out, because the customer did not tap.
    if (changes['descSeeMore']) this.isUnfolded = false;
    // New chips start the choice anew.
    const { row } = this.selection ?? {};
    // The choice is dropped when its own row gets new chips and kept when the other row does. With
    // a selection from row 2, a change of options leaves it alone and a change of options1 clears
    // it. With no selection, row is undefined and neither test holds. The numbers must stay those
    // that the template passes to selectionUpdated.
    if ((row === 1 && changes['options']) || (row === 2 && changes['options1'])) this.selection = undefined;
  }

  /**
   * Does the two jobs that need the drawn elements: offering the first text of textArray to
   * tooltips, and finding out whether folding hides anything. Both can be repeated at every check
   * without harm to the result. Setting a signal to the value it already has notifies nobody, so
   * measuring an unchanged text does not set off another round of drawing.
   */
  override lvAfterViewChecked(): void {
    // The other tooltip elements are named by `anchor` in their call of `field`. This one is drawn
    // in a loop that does not use `field`, so it is registered by hand, and skipped while no entry
    // has a text.
    if (this.descValueTooltip)
      this.registerTooltipElement('descValueTooltip', this.descValueTooltip.nativeElement);
    // Measured while folded and at no other time. Unfolded, the text has its full height, nothing
    // overflows, and isLong would turn false and take away the link that folds it again. Folded to
    // a height of 60 with 140 of content, 140 > 61 keeps the link; a single line with 20 and 20
    // gives 20 > 21, and the link goes. The one pixel of slack is for heights that are rounded to
    // whole numbers. Until a first measurement isLong stays true, so the link is there from the
    // start.
    const text = this.descSeeMoreTextFlag ? this.descSeeMoreRef?.nativeElement : undefined;
    // Out of sight it has no height, and keeps its link.
    if (text?.clientHeight) this.isLong.set(text.scrollHeight > text.clientHeight + 1);
  }

  /**
   * Handles the tap on the link under the description. Whether that link is muted is settled in
   * the template, by the directive that sends the tap, so there is no test for it here. The method
   * changes the flag alone; classes, caption and aria-expanded follow from it at the next drawing.
   */
  protected fold(tap: UiuxActionEvent): void {
    this.isUnfolded = !this.isUnfolded;
    // Comes after the flip, so the event names what the tap has just done. From a folded text the
    // first tap sets isUnfolded to true and reports seeMore, the second sets it to false and
    // reports seeLess. Reported before the flip, the two names would change places.
    this.report(this.isUnfolded ? 'seeMore' : 'seeLess', tap);
  }

  /**
   * `wanted` is the position the customer asks for, not the one the switch had: a tap on a row
   * with switchValue false arrives here as true.
   */
  protected switchToggle(wanted: boolean): void {
    // With eventPreventDefault set, the row keeps its old value and merely passes the wish on, so
    // whoever listens has to set switchValue if the change is to hold. With switchValue false, a
    // tap then reports true while the field stays false. The same flag is handed to the toggle as
    // preventDefault, so the two have to be kept in step.
    if (!this.eventPreventDefault) this.switchValue = wanted;
    // Reported in both cases. There is no tap event to hand over, hence the undefined; the third
    // argument takes the place of the row's own payload, so a row with payload 7 still reports
    // true or false here.
    this.report('switchToggle', undefined, wanted);
  }

  /**
   * Serves both outputs of the slider, the one for a changed value and the one for the end of a
   * slide. They differ in nothing but the type reported, and the union keeps a misspelt type from
   * compiling.
   */
  protected slide(type: 'sliderValueChanged' | 'rangeSlideEnd', value: number): void {
    // Stored before the report, so a listener that reads adjustedValue finds the new number: a
    // slide from 10 that ends at 70 reports 70 while the field already holds 70. The field is also
    // bound back to the slider, so the next drawing hands it the value it sent and not the one it
    // started with. The number is kept as it comes, without a test against minValue, maxValue or
    // stepValue.
    this.adjustedValue = value;
    this.report(type, undefined, value);
  }

  /**
   * Both rows of chips end up here and report the same event type, so the row number is what tells
   * them apart: 1 for options, 2 for options1. lvDataChange relies on the same numbers.
   */
  protected selectionUpdated(selection: Selection, row: number): void {
    // A new object is built, so the one that came from the chips is left unchanged, and row is
    // written last so that it wins over a field of that name. There is one selection for both
    // rows: a choice in the second replaces what was remembered of the first.
    this.selection = { ...selection, row };
    // Sends the record with its row in place of the row's own payload. It is stored by then, so a
    // listener that looks at `selection` sees the new choice.
    this.report('selectionUpdated', undefined, this.selection);
  }
}
