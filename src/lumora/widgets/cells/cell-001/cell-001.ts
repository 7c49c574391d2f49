/*
 * Draws one card from the inputs a page sets: a row of pictures, titles, values and controls, then
 * the bubble, description, bars and buttons beneath it. Inputs and event names come from
 * CellInputs, and the template decides piece by piece whether there is something to draw. Taps
 * travel the other way and leave through report. Many bindings call it directly, while the switch,
 * the bubble's cross and the action icon pass through handlers that may change the cell's own
 * inputs first. The bubble joins several parts: alertMsg gives its text, showAlertBox its
 * visibility and pointedAt the element it belongs to.
 */
import { Component, inject, signal } from '@angular/core';
import { Badge } from '../../../primitives/badge/badge';
import type { UiuxActionEvent } from '../../../primitives/directives/action-event';
import { ProgressBar } from '../../../primitives/progress-bar/progress-bar';
import { Toggle } from '../../../primitives/toggle/toggle';
import { EngineTexts } from '../../../texts';
import { Tooltip001 } from '../../content/tooltip-001/tooltip-001';
import { basics } from '../../core/basics';
import { EntryLine } from './entry-line';
import { CellInputs } from './inputs';

/** The cell of a product or an account, of both generations: it draws whatever it is given. */
@Component({
  selector: 'lumora-widget-basic-v2-basic-cell-template-001, lumora-widget-basic-basic-cell-template-001',
  imports: [basics, Badge, EntryLine, ProgressBar, Toggle, Tooltip001],
  template: `
    <div class="lv-row lv-body" [lumoraAria]="a11yAria" [taps]="tap('labelClicked')">
      <lumora-uiux-v2-image
        *shows="field('outsideLeftIcon', 'img1')"
        class="v2-icon"
        [class]="classes(outSideLeftImgCssClass, detailsCard ? 'lumora-mr-3' : 'lumora-mr-1')"
        [image]="outsideLeftIcon"
        [width]="imgSize?.[0]"
        [height]="imgSize?.[1]"
      />
      @if (cardMiniImgClass) {
        @let alt = ariaOf('miniImg')?.alt;
        <div
          class="d-flex lumora-card-icon"
          [class]="cardMiniCssClass"
          [attr.role]="alt ? 'img' : null"
          [attr.aria-label]="alt"
        >
          <div class="mini-card" [class]="cardMiniImgClass">
            @if (overlayImage) {
              <lumora-uiux-v2-image-loader-component src="c-lock" variation="small" color="white" />
            }
          </div>
        </div>
      }
      <lumora-uiux-v2-image-loader-component
        *shows="field('imageIcon', 'img-ldr1', { anchor: 'iconTooltip' })"
        class="lumorav2-imageIcon"
        [class]="imgCssClass"
        [src]="imageIcon"
        [variation]="imageVariation"
        [color]="imageColor"
      />
      <lumora-uiux-v2-image
        *shows="field('leftImage', 'img2')"
        [class]="leftImageCssClass"
        [image]="leftImage"
        [width]="leftImageWidth"
        [height]="leftImageHeight"
      />

      <div class="lv-fill heading">
        <div class="lv-stack titles">
          <lumora-uiux-v2-label
            *shows="field('headerText', 'lbl1')"
            class="lv-note"
            [class]="headerTextCssClass"
            [contentValue]="headerText"
            [variation]="headerTextVariation"
          />
          <div class="lv-cluster">
            <div class="lv-row name">
              @if (isCurrencyShown && currencyIcon) {
                <lumora-uiux-v2-image
                  variation="xsmall-round"
                  [class]="hook('img3')"
                  [image]="currencyIcon"
                />
              }
              <lumora-uiux-v2-label
                *shows="field('productType', 'lbl2')"
                class="lv-title title"
                [class]="productTypeCssClass"
                [contentValue]="productType"
                [variation]="titleVariation"
                [enableHtml]="enableHtml"
              />
              @if (actionIconVariation === 'titleNext') {
                <lumora-uiux-v2-image-loader-component src="c-chevron-right" variation="xsmall" />
              }
            </div>
            <lumora-uiux-v2-label
              *shows="field('title', 'lbl3')"
              class="title dashboard-currency-text"
              [class]="cardTitleCssClass"
              [contentValue]="title"
              [variation]="titleVariation"
              [class.lv-title]="!has('productType')"
              [class.under]="has('productType')"
            />
            @if (titleTag) {
              <lumora-uiux-v2-label
                [class]="classes(hook('lbl4'), titleTagCssClass)"
                [class.lvq-accordion-item-expanded]="isHideTagOnAccordionExpand || isDataSpeakLabel"
                [contentValue]="titleTag"
                [variation]="titleTagVariation ?? 'tag'"
                [labelAria]="ariaOf('titleTag')"
              />
            }
            @if (badgeValue) {
              <lumora-uiux-badge [badgeValue]="badgeValue" />
            }
          </div>
          <div class="lv-cluster">
            @for (one of mainImages; track $index) {
              <lumora-uiux-v2-image
                class="lv-img-br-4"
                [class]="hook('img5', $index)"
                [image]="one.mainImage"
                [width]="one.mainImageSize?.[0]"
                [height]="one.mainImageSize?.[1]"
                [state]="stateOf('mainImage')"
                [imgAria]="one.mainImageAria"
              />
            }
          </div>
          @if (titleImage?.length) {
            <div class="lv-cluster">
              <lumora-uiux-v2-image-loader-component
                *shows="field('titleIcon', 'img-ldr2')"
                [src]="titleIcon"
                [variation]="titleIconVariation"
                [color]="titleIconColor"
              />
              @for (one of titleImage?.slice(0, titleImgLimiter ?? titleImage?.length); track $index) {
                <lumora-uiux-v2-image
                  class="lv-img-br-4"
                  [class]="hook('img6', $index)"
                  [image]="one.titleImage"
                  [width]="one.titleImageSize?.[0]"
                  [height]="one.titleImageSize?.[1]"
                  [state]="stateOf('titleImage')"
                  [imgAria]="one.titleImageAria"
                />
              }
              @if (titleImgTag && hasMoreImages) {
                <lumora-uiux-v2-label variation="tag" [class]="hook('lbl5')" [contentValue]="titleImgTag" />
              }
            </div>
          }
          <lumora-entry-line
            [class]="titleArrayCssClass"
            [entries]="leftArray"
            [state]="stateOf('leftArray')"
            [image]="leftDescImage"
            [imageVariation]="descImageVariation"
            [imageCssClass]="descImageCssClass"
          />
        </div>
        <div class="lv-stack values">
          <lumora-uiux-v2-label
            *shows="field('outstandingAmount', 'lbl6')"
            class="lv-figure"
            [contentValue]="outstandingAmount"
            [variation]="valueVariation"
          />
          <div class="lv-cluster">
            <lumora-uiux-v2-image-loader-component
              *shows="field('leftValueIcon', 'lvq-attr-bw-bct-002-img-ldr3', { rule: 'content-first' })"
              class="lumorav2-imageIcon"
              [class]="imgCssClass"
              [src]="leftValueIcon"
              [variation]="leftValueIconVariation ?? 'small'"
              [color]="imageColor"
            />
            <lumora-uiux-v2-label
              *shows="field('value', 'lbl7', { anchor: 'valueTooltip' })"
              class="lv-figure"
              [class]="classes(valueLineClass, valCss)"
              [contentValue]="value"
              [variation]="valueVariation"
            />
            <lumora-uiux-v2-image-loader-component
              *shows="field('changeRightIcon', 'img-ldr4', { rule: 'content-first' })"
              [src]="changeRightIcon"
              [variation]="changeRightIconSize ?? 'xsmall'"
              [color]="changeRightIconColor"
            />
          </div>
          <lumora-uiux-v2-label
            *shows="field('valueDown', 'lbl8', { rule: 'content-first' })"
            class="title dashboard-currency-text"
            [class]="cardTitleCssClass"
            [contentValue]="valueDown"
            [variation]="valueDownVariation"
          />
          <div class="lv-cluster lv-note">
            <lumora-uiux-v2-image-loader-component
              *shows="field('subValueIcon', 'img-ldr5')"
              [class]="subValueIconCss"
              [src]="subValueIcon"
              [variation]="subValueIconSize ?? 'xsmall'"
              [color]="subValueIconColor"
            />
            <lumora-uiux-v2-label
              *shows="field('titleTagInv', 'lbl9')"
              [class]="titleTagCssClass"
              [contentValue]="titleTagInv"
              [variation]="titleTagInvVariation ?? 'tag'"
            />
            <lumora-uiux-v2-label
              *shows="field('subValue', 'lbl10')"
              [class]="subValueCssClass"
              [contentValue]="subValue"
              [variation]="subValueVariation"
            />
          </div>
          <lumora-uiux-v2-label
            *shows="field('subValueCat', 'lbl11')"
            class="lv-note"
            [class]="subValueCatCssClass"
            [contentValue]="subValueCat"
            [variation]="subValueCatVariation"
          />
          <lumora-entry-line
            [class]="valueArrayCssClass"
            [entries]="valueArray"
            [state]="stateOf('valueArray')"
            [image]="valueDescImage"
            [imageVariation]="descImageVariation"
            [imageCssClass]="descImageCssClass"
          />
          <lumora-entry-line
            [class]="titleArrayCssClass"
            [entries]="rightArray"
            [state]="stateOf('rightArray')"
            [image]="rightDescImage"
            [imageVariation]="descImageVariation"
            [imageCssClass]="descImageCssClass"
          />
        </div>
      </div>

      @if (switchValue === true || switchValue === false) {
        <label class="d-flex" [class]="classes(hook('tgl'), toggleCssClass)">
          <lumora-uiux-toggle-button
            [switchValue]="switchValue"
            [toggleDisabled]="toggleDisabled"
            [state]="stateOf('switchValue')"
            [toggleButtonAria]="ariaOf('toggleButton') ?? { ariaLabel: productType ?? title }"
            (toggleValue)="switchToggle($event)"
          />
        </label>
      }
      <lumora-uiux-v2-button
        *shows="field('buttonText', 'btn1')"
        [class]="buttonCssClass"
        [text]="buttonText"
        [variation]="switchButtonVariation ?? 'secondary-small'"
        (action)="report('actionButtonClicked', $event)"
      />
      <lumora-uiux-v2-image-loader-component
        *shows="
          field('actionIconName', 'img-ldr6', {
            aria: 'actionIcon',
            spoken: alertMsg && texts().Btn_MoreAbout,
            rule: 'content-first',
            anchor: 'imageRgtIconTooltip',
          })
        "
        [class]="actionIconClass"
        [src]="actionIconName"
        [variation]="actionIconVar ?? 'small'"
        [color]="actionIconFill"
        [isTouchTargetSupport]="true"
        [lumoraUiuxActionClickDisable]="!alertMsg && !hears('topIconClicked')"
        (lumoraUiuxActionClick)="topIconClicked($event)"
      />
      <lumora-uiux-v2-image-loader-component
        *shows="field('icon', 'img4', { aria: 'actionIcon' })"
        [class]="actionIconClass"
        [src]="icon"
        [variation]="iconSize ?? 'small'"
        [color]="iconColor"
        [isTouchTargetSupport]="true"
        [taps]="tap('iconImageclicked', 'img4')"
      />
      <lumora-uiux-v2-image-loader-component
        *shows="field('rightIcon', 'img-ldr7', { rule: 'content-first' })"
        [src]="rightIcon"
        [variation]="rightIconSize ?? 'xsmall'"
        [color]="rightIconColor"
      />
    </div>

    @if (alertMsg) {
      <lumora-widget-basic-tooltip-template-001
        [content]="alertMsg"
        [showAlertBox]="showAlertBox"
        [boxCssClass]="boxCssClass"
        [arrowCssClass]="arrowCssClass"
        [parentElement]="pointedAt()"
        [a11yAria]="ariaOf('tooltipA11yAria')"
        [a11yUIUXAria]="ariasOf('tooltipA11yUIUXAria')"
        (closeAlertBox)="closeAlert($event)"
        (toolTipEvent)="report('toolTipEvent', $event)"
      />
    }
    <lumora-uiux-v2-label
      *shows="field('desc', 'lbl12')"
      class="lv-note value below"
      [class]="descCssClass"
      [contentValue]="desc"
      [variation]="descVariation"
    />
    <div class="lv-row below">
      <lumora-uiux-progress-bar
        *shows="field('progessBarPercent', 'bar1', { aria: 'progressBar', anchor: 'toolTip' })"
        class="lv-fill"
        [class]="progressBarClass"
        [progessPercent]="progessBarPercent"
        [variation]="progressVariation"
        [showAnimation]="progessBarAnimationEnable"
        [animationTiming]="progessBarAnimationTiming"
      />
      <lumora-uiux-v2-label
        *shows="field('progressPercent', 'lbl13')"
        class="lv-note value"
        [class]="progressPercentCssClass"
        [contentValue]="progressPercent"
        [variation]="progressPercentVariation"
      />
    </div>
    @if (has('progessBarLeftPercent', 'minValue')) {
      <lumora-uiux-v2-progress-bar
        class="below"
        [class]="classes(hook('bar2'), progressBarLeftClass)"
        [progessPercent]="progessBarLeftPercent"
        [variation]="progressLeftVariation"
        [minValue]="minValue"
        [maxValue]="maxValue"
        [showAnimation]="progessBarAnimationEnable"
        [animationTiming]="progessBarAnimationTiming"
        [state]="stateOf('minValue') && stateOf('maxValue')"
        [progressBarAria]="ariaOf('progressBarLeft')"
      />
    }

    <div class="lv-buttons">
      <lumora-uiux-v2-button
        *shows="field('actionLeftButton', 'btn2', { state: actionLeftButton?.state })"
        usualVariation="secondary"
        [class]="actionLeftButtonCssClass"
        [record]="actionLeftButton"
        (action)="report('buttonListClicked', $event, actionLeftButton?.text ?? '')"
      />
      <lumora-uiux-v2-button
        *shows="field('actionRightButton', 'btn3', { state: actionRightButton?.state })"
        usualVariation="primary"
        [class]="actionRightButtonCssClass"
        [record]="actionRightButton"
        (action)="report('buttonListClicked', $event, actionRightButton?.text ?? '')"
      />
    </div>
    <div class="lv-buttons">
      @for (one of buttonList; track $index) {
        <div class="d-flex flex-column" [class]="buttonLineClass">
          <lumora-uiux-v2-button
            [class]="
              classes(
                hook('lvq-attr-bw-action-button-template-001-btn', $index),
                one.buttonCssClass ?? buttonCssClass
              )
            "
            [text]="one.text"
            [variation]="one.generateVariation ?? generateVariation ?? 'secondary-small'"
            [icon]="one.showIcon ?? showIcon"
            [iconColor]="one.iconColors ?? iconColors"
            [state]="one.state"
            [buttonAria]="one.buttonAria"
            (action)="report('buttonListClicked', $event, one.text)"
          />
        </div>
      }
    </div>
    @if (isBlocked === true || isBlocked === false) {
      <div class="lv-buttons" [class.foot]="fullButtonActionValue && showCardIcon">
        <lumora-uiux-v2-button
          *shows="field('fullButtonText', 'btn4', { aria: 'fullButtonActionValue' })"
          [text]="fullButtonText"
          [variation]="fullButtonVariation ?? (isBlocked ? 'secondary' : 'tertiary')"
          [icon]="cardButtonIconName"
          (action)="report('viewStatementclicked', $event)"
        />
      </div>
    }
    @if (has('addCurrencyText') || has('currencyAdd')) {
      <div class="lv-row foot" [class]="hook('div1')" [taps]="tap('buttonClicked')">
        <lumora-uiux-v2-label
          *shows="field('addCurrencyText', 'lbl14')"
          class="lv-fill value"
          [class]="titleCssClass"
          [contentValue]="addCurrencyText"
          [variation]="titleVariation"
        />
        <lumora-uiux-v2-button
          *shows="field('currencyAdd', 'btn5')"
          [text]="currencyAdd"
          [variation]="currencyAddVariation ?? 'secondary-small'"
          (action)="report('buttonClicked', $event)"
          [enableHtml]="enableHtml"
        />
      </div>
    }
  `,
  styles: `
    .mini-card {
      display: grid;
      width: var(--space-8);
      aspect-ratio: 8 / 5;
      overflow: hidden;
      border-radius: var(--radius-s);
    }

    /* Under whatever face the page's classes draw. */
    .lumora-card-icon {
      border-radius: var(--radius-s);
      background: linear-gradient(135deg, var(--action), var(--brand));
    }

    .mini-card > * {
      display: grid;
      place-content: center;
      background: var(--veil);
    }

    .heading {
      display: flex;
      flex-wrap: wrap;
      align-items: baseline;
      gap: var(--space-1) var(--space-3);
    }

    .titles {
      flex: 1 1 6rem;
    }

    .values {
      margin-inline-start: auto;
      text-align: end;
    }

    .name {
      gap: var(--space-2);
    }

    .under {
      order: 1;
      width: 100%;
    }

    .values > * {
      justify-content: end;
    }

    .values:not(:has(lumora-uiux-v2-label, lumora-uiux-v2-image-loader-component)) {
      display: none;
    }

    .below {
      margin-top: var(--space-3);
    }

    .foot {
      margin-top: var(--space-3);
      padding-top: var(--space-3);
      border-top: var(--hairline) solid var(--line);
    }
  `,
})
export class Cell001 extends CellInputs {
  /**
   * Both keys replace fields of the base class. Subclass field initialisers run after the base
   * constructor has finished, so code in that constructor cannot see these values. The marks in
   * the template, such as tgl or img4, are short names used for one element or one numbered run of
   * elements; the tests find the switch and the icons by them, so a renamed mark has to change
   * there too.
   */
  protected override readonly hookKey = 'bct-001';
  protected override readonly firstHookKey = 'basic-cell-template-001';
  /**
   * Calling inject needs an injection context, which a field initialiser has and an ordinary
   * handler has not. The member is kept uncalled and the template calls texts() when it needs
   * Btn_MoreAbout, so the words are read at drawing time rather than fixed at creation. They
   * become the action icon's spoken text only while alertMsg holds something.
   */
  protected readonly texts = inject(EngineTexts).current;
  /**
   * The element handed to the bubble as parentElement. It starts undefined because the icon does
   * not exist until the template has drawn it. Being a signal matters: the template reads
   * pointedAt(), so setting it later makes Angular check the view again, where a plain field would
   * give no such notice.
   */
  protected readonly pointedAt = signal<HTMLElement | undefined>(undefined);

  /**
   * Tells whether the limit cut the titleImage line short, which together with titleImgTag decides
   * the tag after it. It must agree with the template's slice, which shows titleImgLimiter
   * pictures or, without a limit, all of them. With 5 pictures and a limit of 3 the slice gives 3,
   * and 5 > 3 brings the tag; with 3 pictures, 3 > 3 is false and no tag follows. A titleImgTag of
   * the number 0 is falsy, so it is not shown even when pictures are left out.
   */
  protected get hasMoreImages(): boolean {
    // A missing list counts as 0 and a missing limit as Infinity, so without a limit nothing is
    // left out. The ?? keeps a limit of 0 as a real one: slice(0, 0) shows no picture, and a list
    // of one is already over it. With || that 0 would turn into Infinity, and the tag would vanish
    // though the pictures were hidden.
    return (this.titleImage?.length ?? 0) > (this.titleImgLimiter ?? Infinity);
  }

  /**
   * Builds the class shared by the two tappable icons at the row's end. The value titleNext gives
   * titleNext-icon, and the same input also makes the template draw a chevron after the product
   * type, so a change to that word touches both places. Without the test, a missing input would
   * give the icons a class named undefined-icon.
   */
  protected get actionIconClass(): string {
    return this.actionIconVariation ? `${this.actionIconVariation}-icon` : '';
  }

  /**
   * Watches the elements on their way to the base class and keeps one of them, the action icon,
   * for the cell's own bubble. The bubble and outside tooltips thus get the same element without a
   * second lookup in the DOM. A later registration under that name replaces the earlier element.
   */
  override registerTooltipElement(name: string, element: HTMLElement): void {
    // This override receives the other anchors too, such as valueTooltip and toolTip. Without this
    // call they would end here, since the cell keeps just one element for itself.
    super.registerTooltipElement(name, element);
    // The name must be spelled as the anchor in the template's field for actionIconName. If the
    // two drifted apart, pointedAt would stay undefined and the bubble would have no
    // parentElement.
    if (name === 'imageRgtIconTooltip') this.pointedAt.set(element);
  }

  /**
   * Takes the new position from the toggle, whose output carries just a boolean. There is no tap
   * event to pass on, so that argument is undefined and the position goes in as the detail: a tap
   * while switchValue is false reports switchToggle with true.
   */
  protected switchToggle(isOn: boolean): void {
    // Stored before the report, so a listener reading switchValue finds the new position. A parent
    // template writes the input again only when its bound value changes: one that goes on passing
    // the same value does not move the switch back.
    this.switchValue = isOn;
    // The position has to be named here. Left out, as it is for the buttons, the report would
    // carry the cell's payload and hide which way the switch went. A false is reported as false,
    // not taken for a missing detail.
    this.report('switchToggle', undefined, isOn);
  }

  /**
   * Sets the flag to false rather than flipping it, so a second close leaves the bubble closed,
   * where a flip would open it again. The message is left alone: the bubble's component stays in
   * the template, and the action icon can open it again with the same text.
   */
  protected closeAlert(event: Event): void {
    // Like switchValue, this is an input the cell writes to. A page that opened the bubble by
    // binding true must bind false before true can open it once more, since an unchanged binding
    // is not passed on again.
    this.showAlertBox = false;
    this.report('closeAlertBox', event);
  }

  /**
   * Does two jobs with one tap: it works the bubble where there is a message, and reports in
   * either case. The template turns the icon's taps off only when alertMsg is empty and
   * hears('topIconClicked') is false, so the icon stays live for the bubble even where that call
   * gives false.
   */
  protected topIconClicked(tap: UiuxActionEvent): void {
    // The icon opens and closes alike: an undefined showAlertBox becomes true on the first tap and
    // false on the second. The condition keeps the flag still while there is no bubble. Otherwise
    // one tap without a message would leave true behind, and a message arriving later would show
    // up already open.
    if (this.alertMsg) this.showAlertBox = !this.showAlertBox;
    // Comes after the flip, so a listener that reads showAlertBox sees the state the tap led to.
    this.report('topIconClicked', tap);
  }
}
