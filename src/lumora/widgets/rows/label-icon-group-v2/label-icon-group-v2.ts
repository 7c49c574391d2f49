/*
 * Draws one row from optional parts: image or meter, texts, tags, lists, progress bar, slider,
 * switch, check box and buttons, or a short document line where isShowPdfLine is set. Most inputs
 * come from RowInputs, and the getters here turn them into what the template reads at each
 * rendering, so they should change nothing. A tap on the body goes from bodyTap to
 * componentClicked, which works the switch or the box first and then reports the events of
 * bodyEvents. Switch, box, slider and buttons have outputs of their own as well. switchValue and
 * adjustedValue are changed before the report that carries them.
 */
import { Component, inject } from '@angular/core';
import { Checkbox } from '../../../primitives/checkbox/checkbox';
import type { UiuxActionEvent } from '../../../primitives/directives/action-event';
import { FitText } from '../../../primitives/directives/fit-text';
import { MultiColourIcon } from '../../../primitives/multi-colour-icon/multi-colour-icon';
import { ProgressBar } from '../../../primitives/progress-bar/progress-bar';
import { ProgressMeter } from '../../../primitives/progress-meter/progress-meter';
import { Slider } from '../../../primitives/slider/slider';
import { Toggle } from '../../../primitives/toggle/toggle';
import { Content001 } from '../../content/content-001/content-001';
import { basics } from '../../core/basics';
import type { TapHandler } from '../../core/taps';
import { type ActionIcon, prepareActionIcon } from '../action-icon';
import { HAS_NOTCH } from '../notch';
import { type ListRow, RowInputs } from './inputs';

/**
 * The general row: it draws whatever it is given. Layouts: "stacked" puts the value under the title, "centre" puts
 * all in the middle, "list" waits for `list` with placeholders, "header" keeps clear of a notch.
 */
@Component({
  selector: 'lumora-widget-basic-v2-label-icon-group',
  imports: [
    basics,
    Checkbox,
    Content001,
    FitText,
    MultiColourIcon,
    ProgressBar,
    ProgressMeter,
    Slider,
    Toggle,
  ],
  host: { '[class.lv-chosen]': 'isHighlight', '[class.notched]': 'isNotch()' },
  template: `
    <div
      class="lv-row lv-body"
      [attr.aria-current]="isHighlight || null"
      [lumoraAria]="a11yAria"
      [taps]="bodyTap"
    >
      @if (isShowPdfLine) {
        <lumora-uiux-v2-image-loader-component src="c-document" color="tap" />
        <lumora-uiux-v2-label
          *shows="field('title', 'lbl6')"
          class="lv-fill"
          [contentValue]="title"
          [variation]="titleVariation ?? 'tap'"
        />
      } @else {
        <div class="lv-stack media">
          @if (attachID) {
            <lumora-uiux-v2-image image="c-document" [id]="attachID" />
          } @else {
            <lumora-uiux-v2-image-loader-component
              *shows="field('ifTickmark')"
              src="c-success"
              color="positive"
            />
            <lumora-uiux-v2-image-loader-component
              *shows="field('imageIcon', '', { aria: 'imgIconAria' })"
              [src]="imageIcon"
              [variation]="imageVariation"
              [color]="imageColor"
              [adjustViewBox]="adjustViewBox"
            />
            <lumora-uiux-v2-image
              *shows="field('imageSrc', 'img')"
              [class]="imageCssClass"
              [image]="imageSrc"
            />
            <lumora-uiux-v2-image
              *shows="field('preImage', '', { aria: 'image' })"
              [image]="preImage"
              [type]="b64IconType"
              [imageType]="b64IconImageType"
              [specificImageFolder]="specificImageFolder"
              [width]="imgSize?.[0]"
              [height]="imgSize?.[1]"
            />
            <lumora-uiux-v2-image
              *shows="field('imgSrc', 'lvq-attr-label-icon-group-img2', { aria: 'imgSrcAria' })"
              [class]="imgCssClass"
              [image]="imgSrc"
              [variation]="imgVariation"
              [width]="imgSize?.[0]"
              [height]="imgSize?.[1]"
            />
            <lumora-uiux-v2-svg-mc
              *shows="field('mcImageIcon', 'img-mc-ldr1')"
              [class]="mcImageIconClass"
              [src]="mcImageIcon"
              [variation]="mcImageVariation"
              [colorMaps]="colorMap"
              [adjustViewBox]="adjustViewBox"
            />
            <div *shows="field('circularProgessBarPercent')" class="meter" [class]="prgMeterCssClass">
              <lumora-uiux-v2-progress-meter
                [circleMeterPercent]="circularProgessBarPercent"
                [variation]="prgMeterVariation"
                [gradientType]="gradientType"
                [progressRadius]="circularProgressRadius"
                [strokeWidth]="strokeWidth"
                [hidePercentage]="hidePercentage || has('rewardsImageIcon')"
                [customClass]="progressBarCss"
                [textSizeCss]="textSizeCss"
                [state]="stateOf('circularProgessBarPercent')"
                [progressMeterAria]="
                  ariaOf('progressMeterV2Aria') ?? ariaOf('progressMeterAria') ?? { ariaLabel: title }
                "
              />
              <lumora-uiux-v2-image-loader-component
                *shows="field('rewardsImageIcon')"
                [class]="prgMeterCssClassImage"
                [src]="rewardsImageIcon"
                [variation]="imageVariation"
                [color]="imageColor"
                [adjustViewBox]="adjustViewBox"
                [adjustColor]="adjustColor"
              />
            </div>
            <lumora-uiux-v2-label
              *shows="field('imgTitle')"
              class="lv-note"
              [contentValue]="imgTitle"
              [variation]="imageTitleVariation"
            />
          }
        </div>

        <div class="lv-stack lv-fill" [class.flex-column-reverse]="ifFlexReverse">
          <div class="heading">
            <div class="lv-stack titles">
              <lumora-uiux-v2-label
                *shows="field('titleTagTop')"
                [class]="titleTagTopCssClass"
                [contentValue]="titleTagTop"
                [variation]="titleTagTopVariation ?? 'tag-info'"
              />
              <div class="lv-cluster">
                <lumora-uiux-v2-label
                  *shows="field('title', 'lbl6')"
                  class="lv-title"
                  [class]="classes(titleCssClass, hook('lbl21'))"
                  [contentValue]="title"
                  [variation]="titleVariation"
                  [lumoraUiuxFittext]="title"
                  [taps]="tap('titleClicked', 'lbl21')"
                />
                <lumora-uiux-v2-image-loader-component
                  *shows="
                    field('titleIcon', 'img-ldr6', { aria: 'titleIconAria', anchor: 'titleIconTooltip' })
                  "
                  [class]="titleIconCssClass"
                  [src]="titleIcon"
                  [variation]="titleIconVariation ?? 'small'"
                  [color]="titleIconColor"
                  [isTouchTargetSupport]="true"
                  [taps]="tap('titleIconClicked', 'ldr6')"
                />
                <lumora-uiux-v2-label
                  *shows="field('titleTag')"
                  [class]="titleTagCssClass"
                  [contentValue]="titleTag"
                  [variation]="titleTagVariation ?? 'tag'"
                />
                @for (one of titleTags; track $index) {
                  <lumora-uiux-v2-label
                    [class]="
                      classes(
                        hook('lvq-attr-bw-lig-lbl-ttag', $index),
                        titleTagCssClass,
                        multiTagCssClass,
                        one.currency
                      )
                    "
                    [contentValue]="one.tag"
                    [variation]="one.tagVariation ?? 'tag'"
                    [labelAria]="one.tagAria"
                  />
                }
              </div>
              <lumora-uiux-v2-label
                *shows="field('cardNumberText', 'lbl26')"
                class="lv-note"
                [class]="titleCssClass"
                [contentValue]="cardNumberText"
                [variation]="cardNumberVariation"
              />
              <lumora-uiux-v2-label
                *shows="field('textValue', 'lbl10', { rule: 'content-first' })"
                [class]="titleCssClass"
                [contentValue]="textValue"
                [variation]="textValueVariation ?? titleVariation"
                [displayInline]="displayInlineTextValue"
              />
            </div>
            <div class="lv-stack values">
              <lumora-uiux-v2-label
                *shows="field('value', 'lbl8', { anchor: 'valueTooltip' })"
                class="lv-figure"
                [class]="valueCssClass"
                [style.height]="heightOf('value')"
                [contentValue]="value"
                [variation]="valueVariation"
              />
              <lumora-uiux-v2-label
                *shows="field('nextValue', 'lbl25')"
                [class]="valueCssClass"
                [contentValue]="nextValue"
                [variation]="titleVariation"
              />
              <div class="lv-cluster lv-note">
                <lumora-uiux-v2-label
                  *shows="field('strikeValue', 'lbl24')"
                  [class]="strikeValueCssClass"
                  [style.height]="heightOf('strikeValue')"
                  [contentValue]="strikeValue"
                  [variation]="(strikeValueVariation ?? '') + ' strike'"
                />
                @for (words of titleArray; track $index) {
                  <lumora-uiux-v2-label [contentValue]="words" />
                }
              </div>
              <lumora-uiux-v2-label
                *shows="field('amountTag')"
                [contentValue]="amountTag"
                [variation]="amountTagVariation ?? valueVariation"
              />
              <lumora-uiux-v2-label
                *shows="field('valueTag')"
                [contentValue]="valueTag"
                [variation]="valueTagVariation ?? 'tag'"
              />
              <lumora-uiux-v2-label
                *shows="field('tagMidValue', 'lbl-trl01', { anchor: 'midIconTooltip' })"
                class="lv-note"
                [class]="tagMidValueCssClass"
                [contentValue]="tagMidValue"
                [variation]="tagMidValueVariation"
                [iconVariation]="midIcon"
                [imageLoaderVariation]="midIconSize"
                [iconColorVariation]="midIconColor"
                [svgAria]="ariaOf('midIcon')"
                [isShowIcon]="isMidIcon"
                [iconRests]="!hears('midIconClicked')"
                (iconClicked)="report('midIconClicked', $event)"
              />
            </div>
          </div>

          <div class="lv-row lv-note line" [class.notice]="isCustomMessage">
            <lumora-uiux-v2-image-loader-component
              *shows="field('actionIconName')"
              [src]="actionIconName"
              [variation]="descIconVariation ?? 'xsmall'"
              [color]="descIconColor"
              [adjustViewBox]="adjustViewBox"
              [taps]="tap('imageClicked', 'ldr3')"
            />
            <lumora-uiux-v2-label
              *shows="field('desc', 'lbl6', { anchor: 'descTooltip' })"
              [class]="descCssClass"
              [contentValue]="desc"
              [enableHtml]="true"
            />
            <lumora-uiux-v2-image-loader-component
              *shows="field('actionRgtIconName')"
              [src]="actionRgtIconName"
              [variation]="descRgtIconVariation ?? 'xsmall'"
              [color]="descRgtIconColor"
              [adjustViewBox]="adjustViewBox"
              [taps]="tap('imageClicked', 'ldr8')"
            />
          </div>
          <div class="lv-row lv-note line" [class]="descValCntrCssClass">
            <lumora-uiux-v2-image-loader-component
              *shows="field('descImage', 'img-ldr6')"
              [class]="descImgCssClass"
              [src]="descImage"
              [variation]="descImageVariation ?? 'xsmall'"
              [color]="imageColor"
              [adjustViewBox]="adjustViewBox"
            />
            <lumora-uiux-v2-label
              *shows="field('descValue', 'lbl20')"
              [class]="descValCssClass"
              [contentValue]="descValue"
              [variation]="descValVariation"
              [taps]="tap('imageClicked', 'lbl20')"
            />
          </div>
          @for (line of textArray; track $index) {
            <lumora-uiux-v2-label
              class="lv-note"
              [contentValue]="line"
              [labelAria]="ariaOf('textArray', $index)"
            />
          }
          <div class="lv-cluster">
            @for (one of multipleIcons; track $index) {
              <lumora-uiux-v2-image-loader-component
                [class]="classes(hook('img-ldr10'), multipleIconCss)"
                [src]="one.src"
                [variation]="imageVariation"
                [color]="one.iconColor"
                [svgAria]="one.svgAria"
                [adjustViewBox]="adjustViewBox"
                [taps]="tap('imageIconClicked', 'img-ldr10')"
              />
            }
          </div>
          @if (!isBarOff) {
            <lumora-uiux-v2-progress-bar
              *shows="field('progessBarPercent', '', { aria: 'progressBar' })"
              [progessPercent]="progessBarPercent"
              [variation]="progressVariation"
            />
          }
          @if (text || subText || link) {
            <lumora-widget-basic-v2-content-template-001
              [text]="text"
              [subText]="subText"
              [link]="link"
              [variation]="contentLinkVariation"
              [layoutVariation]="contentLinkLayoutVariation"
              [isChild]="isChild"
              [a11yUIUXAria]="a11yUIUXAria"
              (dataFromContenTpl)="report('contentLinkClicked', $event.originalEvent)"
            />
          }
          <ul *shows="field('descList')" class="lv-note">
            @for (point of rowsOf(descList); track $index) {
              <li>
                <lumora-uiux-v2-label
                  [class]="hook('lbl28', $index)"
                  [style.height]="heightOf('descList')"
                  [contentValue]="point?.label"
                  [variation]="descListVariation"
                  [state]="stateOf('descList')"
                  [labelAria]="ariaOf('descList', $index)"
                />
              </li>
            }
          </ul>
          @for (row of listRows; track $index) {
            <div class="lv-cluster lumora-list">
              <lumora-uiux-v2-label
                [class]="classes(hook('lbl17', $index), listCssClass)"
                [contentValue]="row?.label"
                [variation]="listVariation"
                [state]="row ? 'normal' : 'shimmer'"
                [labelAria]="row?.labelAria"
              />
              @if (row?.link) {
                <lumora-uiux-link
                  [cssClass]="linkCssClass"
                  [variation]="linkVariation"
                  [linkAria]="row?.linkAria"
                  [taps]="tap('deeplink', 'div4', row?.tag)"
                  >{{ row?.link }}</lumora-uiux-link
                >
              } @else if (!row && enableNextIcon) {
                <lumora-uiux-v2-image-loader-component variation="xsmall" state="shimmer" />
              }
            </div>
          }
        </div>

        <lumora-uiux-v2-button
          *shows="
            field('actionButton', '', {
              aria: ariaOf('linkActionButton') ? 'linkActionButton' : 'actionButton',
              state: disableBtn ? 'disabled' : actionButton?.state,
              anchor: 'buttonTooltip',
            })
          "
          usualVariation="secondary-small"
          [record]="actionButton"
          (action)="report('buttonClicked', $event)"
        />
        @if (has('checkboxInputs')) {
          <lumora-uiux-v2-checkbox
            [class.lumorav2-checkbox-active-bar]="isHighlight"
            [checkBoxInputs]="[checkboxInputs]"
            [checkboxType]="checkboxType"
            [a11yCheckboxId]="a11yCheckboxUiuxId"
            [state]="isDisabled ? 'disabled' : stateOf('checkboxInputs')"
            [checkboxAria]="
              ariaOf('checkbox') ?? { ariaLabel: checkboxInputs?.labelText ? undefined : title }
            "
            (checkboxResult)="checkboxChanged()"
          />
        }
        @if (isSwitch) {
          <lumora-uiux-v2-toggle-button
            [switchValue]="switchValue"
            [toggleDisabled]="toggleDisabled || isDisabled"
            [state]="stateOf('switchValue')"
            [toggleButtonAria]="ariaOf('toggleButton') ?? { ariaLabel: title }"
            (toggleValue)="switchToggle()"
          />
        }
      }
      @if (actionIcon.icon) {
        <lumora-uiux-v2-image-loader-component
          *shows="
            field(icon ? 'icon' : 'actionIconVariation', '', {
              aria: 'icon',
              loading: 'icon',
              anchor: 'labelIconTooltip',
            })
          "
          [class]="actionIconVariation ? actionIconVariation + '-icon' : ''"
          [src]="actionIcon.icon"
          [variation]="actionIcon.iconSize"
          [color]="actionIcon.iconColor"
        />
      }
    </div>

    @if (!isShowPdfLine) {
      @if (has('maxValue')) {
        <lumora-uiux-v2-slider
          [state]="stateOf('maxValue')"
          [adjustedValue]="adjustedValue"
          [redeemMinValue]="minValue"
          [redeemMaxValue]="maxValue"
          [stepValue]="stepValue"
          [currentPrefix]="currency"
          [formatMinValue]="formatMinValue"
          [formatMaxValue]="formatMaxValue"
          [slideOnTouch]="slideOnTouch"
          [variation]="sliderVariation"
          [sliderAria]="{ ariaLabel: title }"
          (valueChangedEmitter)="slide('sliderValueChanged', $event)"
          (rangeSlideEndEmitter)="slide('rangeSlideEnd', $event)"
        />
      }
      <div class="lv-buttons" [class]="buttonLineClass">
        <lumora-uiux-v2-button
          *shows="field('actionButton1', '', { state: actionButton1?.state, anchor: 'actionButton1Tooltip' })"
          [record]="actionButton1"
          (action)="report('buttonClicked', $event)"
        />
        <lumora-uiux-v2-button
          *shows="field('actionButton2', 'btn', { state: actionButton2?.state })"
          usualVariation="secondary"
          [record]="actionButton2"
          (action)="report('actionButton2Clicked', $event)"
        />
        <lumora-uiux-v2-button
          *shows="field('actionButton3', '', { state: actionButton3?.state })"
          usualVariation="tertiary"
          [record]="actionButton3"
          (action)="report('buttonClicked', $event)"
        />
      </div>
      @if (isBlocked === true || isBlocked === false) {
        <div class="lv-buttons" [class]="fullButtonCssClass">
          <lumora-uiux-v2-button
            *shows="
              field('fullButtonText', '', {
                aria: 'fullButton',
                state: isHighlight && !isBlocked ? 'disabled' : undefined,
              })
            "
            [text]="fullButtonText"
            [variation]="fullButtonVariation ?? 'tertiary'"
            [icon]="cardButtonIconName"
            (action)="report('fullActionButtonClicked', $event)"
          />
        </div>
      }
    }
  `,
  styles: `
    .media {
      flex: none;
      align-items: center;
      max-width: 40%;
    }

    /* The value stands opposite the title, and under it where both do not fit. */
    .heading {
      display: flex;
      flex-wrap: wrap;
      align-items: baseline;
      gap: 0 var(--space-3);
    }

    .titles {
      flex: 1 1 min-content;
    }

    .values {
      align-items: flex-end;
      margin-inline-start: auto;
      text-align: end;
      /* An IBAN or an e-mail address may be wider than the screen. */
      overflow-wrap: anywhere;
    }

    /* Empty, they would still take their gaps. */
    :is(.heading, .titles, .values, .lv-fill.lv-stack):not(
      :has(lumora-uiux-v2-label, lumora-uiux-v2-image-loader-component, lumora-uiux-v2-progress-bar)
    ) {
      display: none;
    }

    /* The icon stands inside the ring. */
    .meter {
      display: grid;
      place-items: center;
    }

    .meter > * {
      grid-area: 1 / 1;
    }

    lumora-uiux-v2-progress-bar {
      align-self: stretch;
      margin-block: var(--space-1);
    }

    lumora-uiux-v2-slider {
      margin-top: var(--space-2);
    }

    .line {
      gap: var(--space-2);
    }

    ul {
      padding-inline-start: var(--space-4);
      list-style: disc;
    }

    :host(:is([data-layout*='stacked'], [data-layout*='centre'])) .heading {
      display: grid;
    }

    :host(:is([data-layout*='stacked'], [data-layout*='centre'])) .values {
      margin: 0;
    }

    :host([data-layout*='stacked']) .values {
      align-items: flex-start;
      text-align: start;
    }

    :host([data-layout*='centre']) .lv-body {
      flex-direction: column;
    }

    :host([data-layout*='centre']) :is(.lv-stack, .lv-cluster) {
      align-items: center;
      justify-content: center;
      text-align: center;
    }

    :host(.notched[data-layout*='header']) {
      padding-top: max(var(--space-6), env(safe-area-inset-top));
    }
  `,
})
export class LabelIconGroupV2 extends RowInputs {
  /**
   * The same key as in LabelIconGroup, so this key alone does not tell the two generations apart.
   * The names given to hook() and field() in the template, such as lbl21, vary from element to
   * element.
   */
  protected override readonly hookKey = 'label-icon-group';
  protected override readonly whitelistKey = 'labelIconGroupV2Component';
  /**
   * A field initialiser runs inside Angular's injection context, which inject() needs; called
   * later from a getter it would throw. What is injected is a function, and the host binding calls
   * it to set the class notched. The styles use that class in layouts containing "header", where
   * the top padding becomes the larger of --space-6 and the safe area: an inset of 47px beats a
   * space of 24px, and an inset of 0 leaves the space.
   */
  protected readonly isNotch = inject(HAS_NOTCH);

  /** `showWidget` is about the row, not about the line that names a document. */
  protected override get isHidden(): boolean {
    // For a document line the base class's rule is skipped and disableComponent alone decides.
    // Boolean() turns an unset flag into false, as the getter has to give a boolean. So with
    // isShowPdfLine set and disableComponent unset the line stays, whatever showWidget holds.
    return this.isShowPdfLine ? Boolean(this.disableComponent) : super.isHidden;
  }

  /**
   * Gives the icon at the row's end, or an empty object for none. The template tests
   * `actionIcon.icon` before it draws one, and bodyEvents tests the same property to choose
   * between iconClicked and labelClicked, so both rest on one decision.
   */
  protected get actionIcon(): ActionIcon {
    // A 'next' icon counts as leading nowhere when nobody hears iconClicked and the cell as a
    // whole is not clickable. All three conditions must hold: with isCellClickable set the icon
    // stays, since bodyEvents may then add buttonClicked. Other variations are not dropped here.
    const leadsNowhere =
      this.actionIconVariation === 'next' && !this.hears('iconClicked') && !this.isCellClickable;
    // The empty object has no `icon`, so after a dropped 'next' bodyEvents moves on to
    // labelClicked, unless the row is a check box. An `icon` given along with 'next' goes too, as
    // the test above looks at the variation alone. Otherwise prepareActionIcon gets the whole
    // component, and its result carries icon, size and colour together.
    return leadsNowhere ? {} : prepareActionIcon(this);
  }

  /**
   * Rows for the list of labels and links. An undefined entry stands for a line still to come: the
   * template draws its label in the shimmer state and, with enableNextIcon, a shimmering small
   * icon beside it. Code that reads an entry therefore has to allow for undefined.
   */
  protected get listRows(): readonly (ListRow | undefined)[] | undefined {
    // Placeholders need both a layout whose name contains "list" and a state of `list` other than
    // normal. includes() also matches inside a longer name, so "stacked-list" counts. Without a
    // layoutVariation the chain gives undefined, which is falsy, and stateOf is not asked.
    const waits = this.layoutVariation?.includes('list') && this.stateOf('list') !== 'normal';
    return waits ? this.rowsOf(this.list) : this.list;
  }

  /**
   * Decides at each rendering whether the row's body takes taps, and gives undefined where a tap
   * would lead to nothing. It weighs the same three causes that componentClicked acts on: switch,
   * box and events. A fourth cause added there but not here would stay out of reach on a row that
   * has none of the others.
   */
  protected get bodyTap(): TapHandler | undefined {
    // A disabled row stops here, whatever else is set. allowClick is compared with false itself,
    // so a row that leaves it unset can still be tapped; a test for a falsy value would switch off
    // the body of every such row.
    if (this.isDisabled || this.allowClick === false) return undefined;
    // A locked switch is no reason for a tap by itself, but it does not rule out the others: the
    // row may still report its label or its icon.
    const flips = this.isSwitch && !this.toggleDisabled;
    // One cause is enough, and hears() is asked just when neither switch nor box applies. A row
    // without icon, box or clickable cell has the events ['labelClicked']: if nobody hears that,
    // leadsOn is false and the body gets no handler. Add a switch that is not locked, and leadsOn
    // is true although the label is still unheard.
    const leadsOn = flips || this.ticksBox || this.bodyEvents.some((type) => this.hears(type));
    // The arrow function keeps `this`; the bare method would lose it when the receiver of the
    // handler calls it.
    return leadsOn ? (tap) => this.componentClicked(tap) : undefined;
  }

  /**
   * A negative percentage means that the row has no progress bar. Zero passes, so 0 and 40 both go
   * on to the field() test in the template, while -1 ends here.
   */
  protected get isBarOff(): boolean {
    // Number() also accepts text, so '-1' counts as -1. An unset percentage becomes NaN, and NaN <
    // 0 is false: the bar is then not off by this rule, and field() decides about it instead.
    return Number(this.progessBarPercent) < 0;
  }

  /**
   * Tells whether a tap anywhere on the body ticks the box. bodyTap uses it to make the body
   * tappable and componentClicked to act, so one rule serves both.
   */
  private get ticksBox(): boolean {
    // isCheckbox has to be set as well as checkboxInputs. With checkboxInputs alone the template
    // can still draw the box, whose own output calls checkboxChanged, but a tap beside the box
    // does not tick it. A box marked disabled is left out too. Boolean() is there because the
    // chain could otherwise yield undefined.
    return Boolean(this.isCheckbox && this.checkboxInputs && !this.checkboxInputs.disabled);
  }

  /**
   * Lists the events that a tap on the body stands for, in the order in which componentClicked
   * reports them; bodyTap reads the same list to learn whether one of them is heard. It holds two
   * entries at most: an icon in a clickable cell gives ['iconClicked', 'buttonClicked'], and a
   * check box with neither gives [].
   */
  private get bodyEvents() {
    // The union is spelled out because the pushed literals would otherwise widen to string[],
    // which is too loose for the event names that hears() and report() are called with.
    const types: ('iconClicked' | 'labelClicked' | 'buttonClicked')[] = [];
    // Icon and label exclude each other: a row with an icon reports iconClicked and not
    // labelClicked. Without an icon labelClicked is added, except for a check box or the variation
    // 'disabled'.
    if (this.actionIcon.icon) types.push('iconClicked');
    else if (!this.isCheckbox && this.actionIconVariation !== 'disabled') types.push('labelClicked');
    // This comes on top of the first event and not in its place, so one tap on a clickable cell
    // can send two reports. disableBtn takes away just this one: a row with an icon then still
    // gives ['iconClicked'].
    if (this.isCellClickable && !this.disableBtn) types.push('buttonClicked');
    // An empty array is a proper answer: some() gives false for it in bodyTap, and the loop in
    // componentClicked does nothing, which leaves switch and box as the remaining causes.
    return types;
  }

  /**
   * Turns the switch over from the value held here; it is not told which state is wanted. Two ways
   * lead here: the toggle's output, without a tap, and componentClicked, which passes on the tap
   * of the body. One gesture must reach this method once, since a second call would turn the
   * switch back.
   */
  protected switchToggle(tap?: UiuxActionEvent): void {
    // Needed although bodyTap looks at toggleDisabled as well: a row with a locked switch and a
    // heard iconClicked still has a tappable body, and componentClicked calls this method for any
    // switch. The return leaves the value alone and sends no switchToggle, while iconClicked is
    // reported all the same.
    if (this.toggleDisabled) return;
    // An unset value turns to true, as !undefined is true. This overwrites the input in place, and
    // Angular writes a bound input again just when the parent's value changes, so the new state
    // lasts without the parent's help.
    this.switchValue = !this.switchValue;
    // Comes after the flip, so that listeners get the new state: a switch that was false reports
    // true. `tap` is undefined when the toggle itself was used.
    this.report('switchToggle', tap, this.switchValue);
  }

  /**
   * Serves two outputs of the slider, told apart by `type`: a changed value and the end of a
   * slide. In both cases the number is kept and passed on without clamping, so the range is left
   * to the slider, which gets minValue, maxValue and stepValue from the template.
   */
  protected slide(type: 'sliderValueChanged' | 'rangeSlideEnd', value: number): void {
    // The template binds adjustedValue to the slider. Without this line the binding would go on
    // offering the old number after the slider had moved.
    this.adjustedValue = value;
    // The slider hands over a number and no event, hence the undefined in the place of the tap. A
    // slide to 250 is passed on as 250.
    this.report(type, undefined, value);
  }

  /**
   * Carries out a tap on the body. It is reached through the handler from bodyTap, so isDisabled
   * and allowClick have been checked by then. The order is switch, box, events: whoever hears
   * labelClicked or iconClicked finds switchValue already turned.
   */
  private componentClicked(tap: UiuxActionEvent): void {
    // Asking for isSwitch is enough, since switchToggle makes its own check for a locked switch.
    if (this.isSwitch) this.switchToggle(tap);
    // ticksBox includes the check for a disabled box, so a tap on the body does not call
    // checkboxChanged for one. The box's own output calls the same method, but without a tap.
    if (this.ticksBox) this.checkboxChanged(tap);
    // The list is worked out anew at the time of the tap, after switch and box, and not remembered
    // from the rendering. Entries go to report() even if hears() is false for them: with
    // ['labelClicked', 'buttonClicked'] and just the second one heard, there are still two calls.
    for (const type of this.bodyEvents) this.report(type, tap);
  }
}
