/*
 * Draws a row of texts, pictures, icons and buttons from its inputs, with one template and one
 * base class behind two components. The template asks field, or picture for the plain pictures,
 * what to show and under which hook, and sends taps out through tap or report. The components
 * differ in their selector and in isFirstGeneration, which decides whether plain pictures wait for
 * a loading record and whether the icon inside the title takes taps. The codes handed to tap are
 * matched with whitelistedClickEvents, so renaming one changes which taps a page hears.
 */
import { Component, Directive, Input } from '@angular/core';
import { Checkbox } from '../../../primitives/checkbox/checkbox';
import type { ImageSize } from '../../../primitives/image/image';
import { basics } from '../../core/basics';
import type { Field } from '../../core/shows';
import { TickableWidget } from '../../core/tickable';

/**
 * The names a row can report. Taps on the value's pictures and icons, on a plain description and
 * on the first generation's title icon share imageClicked, so the name alone does not tell which
 * of them was tapped. MiniSelector takes this union into its own, because it relays the events of
 * the row inside it.
 */
export type PictureRowEvent =
  'actionButton2Clicked' | 'buttonClicked' | 'checkboxChanged' | 'fullActionButtonClicked' | 'imageClicked';

/**
 * One string serves both components, so a change here reaches both generations. The title's label
 * has the hook lbl4 when titleImageLeft, titleImageRight or showCardMini is set, and lbl1
 * otherwise. The inputs decide this and not what is drawn: a second-generation title whose picture
 * is still loading already has lbl4. The checkbox gets title, or titleTextLeft when title is null
 * or undefined; an empty title does not fall back.
 */
const template = `
  <div class="lv-row" [lumoraAria]="a11yAria">
    <lumora-uiux-v2-checkbox
      *shows="box('checkBox', title ?? titleTextLeft)"
      [checkboxType]="checkboxType"
      [checkBoxInputs]="[checkboxInputs]"
      (checkboxResult)="checkboxChanged()"
    />
    <lumora-uiux-v2-image-loader-component
      *shows="field('headerIcon')"
      class="d-flex group-icon flex-shrink-0"
      [class]="gwHeaderIconCssClass"
      [src]="headerIcon"
    />
    <lumora-uiux-v2-image
      *shows="picture('imageSrc', 'img')"
      [class]="imageCssClass"
      [image]="imageSrc"
      variation="medium"
    />
    <lumora-uiux-v2-image
      *shows="field('imgSrc', 'lvq-attr-label-multipe-icon-img2')"
      [class]="imgCssClass"
      [image]="imgSrc"
      variation="medium"
    />

    <div class="lv-stack lv-fill">
      <lumora-uiux-v2-label
        *shows="field('gwHeaderText', 'lbl13')"
        class="lv-note"
        [class]="gwHeaderCssClass"
        [contentValue]="gwHeaderText"
        [variation]="gwHeaderVariation"
      />
      <div class="lv-cluster lv-title">
        <lumora-uiux-v2-label
          *shows="field('titleTextLeft', 'lbl2')"
          [class]="titleCssClass"
          [contentValue]="titleTextLeft"
          [variation]="titleVariation"
        />
        <lumora-uiux-v2-image-loader-component
          *shows="field('titleImageMid', 'img-ldr1')"
          class="lumora-action-icon"
          [class]="titleImageMidCssClass"
          [src]="titleImageMid"
          [variation]="titleImageMidIconVariation ?? 'xsmall'"
          [color]="titleImageMidIconColor"
          [taps]="isFirstGeneration ? tap('imageClicked', 'ldr1') : undefined"
        />
        <lumora-uiux-v2-label
          *shows="field('titleTextRight', 'lbl3')"
          [class]="titleCssClass"
          [contentValue]="titleTextRight"
          [variation]="titleVariation"
        />
        <lumora-uiux-v2-image
          *shows="picture('titleImageLeft')"
          [image]="titleImageLeft"
          variation="xsmall"
        />
        <lumora-uiux-v2-label
          *shows="field('title', titleImageLeft || titleImageRight || showCardMini ? 'lbl4' : 'lbl1')"
          [class]="titleCssClass"
          [attr.id]="focusID"
          [contentValue]="title"
          [variation]="titleVariation"
        />
        <lumora-uiux-v2-image-loader-component *shows="field('showDownIcon')" src="c-16-chevron-down" />
        <lumora-uiux-v2-image
          *shows="picture('titleImageRight')"
          [image]="titleImageRight"
          variation="xsmall"
        />
        <lumora-uiux-v2-image-loader-component *shows="picture('showCardMini')" src="c-20-card" color="tap" />
        <lumora-uiux-v2-label
          *shows="field('titleTag', 'ttag')"
          [class]="titleTagCssClass"
          [contentValue]="titleTag"
          [variation]="titleTagVariation ?? 'tag'"
        />
      </div>
      <div class="lv-cluster">
        <lumora-uiux-v2-image
          *shows="field('valueImageLeft', 'lvq-attr-lumora-mini-seletor-' + valueCodes.left)"
          class="lumora-mini-selector-img"
          [class]="valueImageLeftCssClass"
          [image]="valueImageLeft"
          [variation]="valueImageLeftVariation ?? 'xsmall'"
          [width]="valueImageSize?.[0]"
          [height]="valueImageSize?.[1]"
          [taps]="tap('imageClicked', valueCodes.left)"
        />
        <lumora-uiux-v2-label
          *shows="field('value', valueCodes.value)"
          [class]="valueCssClass"
          [contentValue]="value"
          [variation]="valueVariation"
        />
        <lumora-uiux-v2-image-loader-component
          *shows="field('valueImageMid', 'img-' + valueCodes.middle)"
          class="lumora-action-icon"
          [class]="valueImageMidCssClass"
          [src]="valueImageMid"
          [variation]="valueImageMidVariation ?? 'xsmall'"
          [color]="valueImageMidIconColor"
          [taps]="tap('imageClicked', valueCodes.middle)"
        />
        <lumora-uiux-v2-image
          *shows="field('valueImageRight', 'lvq-attr-lumora-mini-seletor-' + valueCodes.right)"
          class="lumora-mini-selector-img"
          [class]="valueImageRightCssClass"
          [image]="valueImageRight"
          [variation]="valueImageRightVariation ?? 'xsmall'"
          [width]="(valueImageSize ?? valueImageRightImgSize)?.[0]"
          [height]="(valueImageSize ?? valueImageRightImgSize)?.[1]"
          [taps]="tap('imageClicked', valueCodes.right)"
        />
        <lumora-uiux-v2-image-loader-component
          *shows="field('textValueImage', 'img-ldr7')"
          class="lumora-action-icon"
          [class]="textValueImageCssClass"
          [src]="textValueImage"
          [variation]="textValueImageVariation ?? 'xsmall'"
          [color]="textValueIconColor"
          [taps]="tap('imageClicked', 'ldr7')"
        />
      </div>
      <div class="lv-cluster lv-note">
        <lumora-uiux-v2-label
          *shows="field('textValueLeft', 'lbl8')"
          [class]="textValueLeftCssClass"
          [contentValue]="textValueLeft"
          [variation]="textValueVariation"
        />
        <lumora-uiux-v2-image *shows="picture('textImage')" [image]="textImage" variation="xsmall" />
        <lumora-uiux-v2-label
          *shows="field('textValueRight', 'lbl9')"
          [class]="textValueRightCssClass"
          [contentValue]="textValueRight"
          [variation]="textValueVariation"
        />
      </div>
      <lumora-uiux-v2-label
        *shows="field('desc', enableHtml ? 'lbl11' : 'lbl12')"
        class="lv-note"
        [class]="descCssClass"
        [contentValue]="desc"
        [variation]="descVariation"
        [enableHtml]="enableHtml"
        [taps]="enableHtml ? undefined : tap('imageClicked', 'lbl12')"
      />
    </div>

    <lumora-uiux-v2-button
      *shows="field('rightBtnLabel', 'btn3', { rule: 'gated' })"
      [class]="rightBtnCssClass"
      [text]="rightBtnLabel"
      [variation]="rightBtnVariation ?? 'secondary-small'"
      (action)="report('actionButton2Clicked', $event)"
    />
    <lumora-uiux-v2-image-loader-component
      *shows="field('icon', 'img-ldr4')"
      [class]="
        classes(actionIconVariation && actionIconVariation + '-icon', iconBgColor && iconBgColor + '-icon')
      "
      [src]="icon"
      [class.lumora-opacity]="isOpacity"
      [variation]="iconSize"
      [color]="iconColor"
      [backgroundColor]="iconBgColor"
    />
  </div>
  <div class="lv-buttons">
    <lumora-uiux-v2-button
      *shows="field('buttonLabel', 'btn1', { aria: 'button', rule: 'gated' })"
      [text]="buttonLabel"
      [icon]="buttonIcon"
      [variation]="buttonVariation"
      (action)="report('buttonClicked', $event)"
    />
  </div>
  @if (isBlocked === true || isBlocked === false) {
    <div class="lv-buttons lumora-fullButtonAction" [class]="fullButtonCssClass">
      <lumora-uiux-v2-button
        *shows="field('fullButtonText', 'btn2', { aria: 'fullButton' })"
        [text]="fullButtonText"
        [icon]="cardButtonIconName"
        [variation]="isBlocked ? undefined : fullButtonVariation"
        (action)="report('fullActionButtonClicked', $event)"
      />
    </div>
  }
`;

/**
 * Codes of the value's line while valueImageSize is not set. Those for left, middle and right
 * serve twice, in the element's hook and as its tap code, so both change together. The one for
 * value is a hook only, since that label takes no taps.
 */
const unevenLine = { left: 'img1', value: 'lbl6', middle: 'ldr5', right: 'img2' };
/**
 * Codes of the same line once valueImageSize is set. The two sets share no code, so a list that
 * names img2 lets the right picture report in the uneven line but not in this one, where it is
 * img4.
 */
const evenLine = { left: 'img3', value: 'lbl14', middle: 'ldr6', right: 'img4' };

/** Lines of text with small pictures and icons at fixed places. Both generations draw the one template. */
@Directive()
abstract class PictureRow extends TickableWidget<PictureRowEvent> {
  /** Before the texts: an icon, a plain picture, and one that can wait for its content. */
  @Input() headerIcon?: string;
  @Input() gwHeaderIconCssClass?: string;
  /**
   * Goes through picture, so the second generation holds it back without a loading record of its
   * own. imgSrc goes straight to field and skips that condition.
   */
  @Input() imageSrc?: string;
  @Input() imageCssClass?: string;
  @Input() imgSrc?: string;
  @Input() imgCssClass?: string;
  /** A remark above the title. */
  @Input() gwHeaderText?: string;
  @Input() gwHeaderVariation?: string;
  @Input() gwHeaderCssClass?: string;

  /** The title, and the id by which a page gives it the focus. */
  @Input() title?: string;
  @Input() titleVariation?: string;
  @Input() titleCssClass?: string;
  /**
   * Bound as an attribute of the title's label, so no id is written while this is undefined.
   */
  @Input() focusID?: string;
  /** What stands around it. */
  @Input() titleImageLeft?: string;
  @Input() titleImageRight?: string;
  @Input() showDownIcon?: boolean;
  /**
   * A flag, yet the template hands it to picture like an image. In the second generation it
   * therefore needs a loading record under the key showCardMini, while showDownIcon goes through
   * field and needs none.
   */
  @Input() showCardMini?: boolean;
  @Input() titleTag?: string;
  @Input() titleTagVariation?: string;
  @Input() titleTagCssClass?: string;
  /** A title of two texts with an icon between them. */
  @Input() titleTextLeft?: string;
  @Input() titleTextRight?: string;
  /**
   * Takes taps in the first generation only, under the code ldr1. The second passes undefined in
   * place of a tap handler.
   */
  @Input() titleImageMid?: string;
  @Input() titleImageMidIconVariation?: string;
  @Input() titleImageMidIconColor?: string;
  @Input() titleImageMidCssClass?: string;

  /** The value's line: picture, value, icon, picture, icon. */
  @Input() valueImageLeft?: string;
  @Input() valueImageLeftVariation?: string;
  @Input() valueImageLeftCssClass?: string;
  @Input() value?: string;
  @Input() valueVariation?: string;
  @Input() valueCssClass?: string;
  @Input() valueImageMid?: string;
  @Input() valueImageMidVariation?: string;
  @Input() valueImageMidIconColor?: string;
  @Input() valueImageMidCssClass?: string;
  @Input() valueImageRight?: string;
  @Input() valueImageRightVariation?: string;
  @Input() valueImageRightCssClass?: string;
  /**
   * Keeps the code ldr7 whether or not the pictures have a common size, unlike the other elements
   * of this line.
   */
  @Input() textValueImage?: string;
  @Input() textValueImageVariation?: string;
  @Input() textValueIconColor?: string;
  @Input() textValueImageCssClass?: string;
  /** The size of both pictures, or else of the right one alone. */
  @Input() valueImageSize?: ImageSize;
  /**
   * Read only when valueImageSize is null or undefined, as width and then height. It leaves the
   * codes alone: [9, 9] here draws the right picture 9 by 9 and keeps img2, while [9, 9] in
   * valueImageSize sizes both pictures and makes the code img4.
   */
  @Input() valueImageRightImgSize?: ImageSize;

  /** Two texts with a picture between them. */
  @Input() textValueLeft?: string;
  @Input() textValueLeftCssClass?: string;
  /**
   * Another plain picture that goes through picture, so its loading record counts in the second
   * generation.
   */
  @Input() textImage?: string;
  @Input() textValueRight?: string;
  @Input() textValueRightCssClass?: string;
  @Input() textValueVariation?: string;
  /** The description. As markup it takes no taps. */
  @Input() desc?: string;
  @Input() descVariation?: string;
  @Input() descCssClass?: string;
  /**
   * Changes the hook of the description too: lbl11 for markup, lbl12 for plain text. The plain
   * text also uses lbl12 as its tap code.
   */
  @Input() enableHtml?: boolean;

  /** At the row's end: a button, and an icon with the colour behind it. */
  @Input() rightBtnLabel?: string;
  /**
   * Falls back to secondary-small when null or undefined. The button reports actionButton2Clicked,
   * whereas the one under the row reports buttonClicked.
   */
  @Input() rightBtnVariation?: string;
  @Input() rightBtnCssClass?: string;
  @Input() icon?: string;
  @Input() iconColor?: string;
  /**
   * Reaches the icon as its variation, the input that sets xsmall on the smaller icons.
   */
  @Input() iconSize?: string;
  /**
   * Becomes a class by adding -icon, as iconBgColor does: a value of round would give round-icon.
   * An empty or absent value is passed on as it is, so no class such as undefined-icon arises.
   */
  @Input() actionIconVariation?: string;
  /**
   * Used twice, for a class and as the icon's backgroundColor.
   */
  @Input() iconBgColor?: string;
  @Input() isOpacity?: boolean;
  /** A button under the row. */
  @Input() buttonLabel?: string;
  @Input() buttonVariation?: string;
  @Input() buttonIcon?: string;
  /** A button of the full width. It shows once `isBlocked` is either true or false. */
  @Input() fullButtonText?: string;
  /**
   * Applies only while isBlocked is false. A blocked card passes undefined instead, so a variation
   * given here has no effect then.
   */
  @Input() fullButtonVariation?: string;
  @Input() fullButtonCssClass?: string;
  @Input() cardButtonIconName?: string;
  /**
   * Three states matter: undefined or null leaves the full button out, false draws it with its
   * variation, and true draws it without. Replacing the template's two comparisons by a plain
   * truth test would lose the button for false. Being blocked does not silence it, as a tap still
   * reports fullActionButtonClicked.
   */
  @Input() isBlocked?: boolean;

  /**
   * The hook of imgSrc in the template spells this key out in full, so the two have to change
   * together.
   */
  protected override readonly hookKey = 'label-multipe-icon';
  /**
   * A subclass field is set only after the base constructor has run. Read this from the template,
   * getters or methods, as here, and not from a field initializer or constructor of this class,
   * where it would still be undefined.
   */
  protected abstract readonly isFirstGeneration: boolean;

  /** The elements of the value's line have other codes and keys where its pictures are of one size. */
  protected get valueCodes() {
    // Worked out at each read, so hooks and tap codes follow when valueImageSize changes.
    // valueImageRightImgSize plays no part.
    return this.valueImageSize ? evenLine : unevenLine;
  }

  /** For `*shows`. In the second generation a plain picture waits until its loading record lets it show. */
  protected picture(name: keyof this & string, hook?: string): Field | undefined {
    // Records are keyed by the input's name, so the one name finds the value, its record and its
    // field.
    const loading = this.shimmerProps?.[name];
    // The first generation stops at the flag and never looks at the record. In the second, no
    // record or one that is not enabled means no picture, and an enabled one shows it in any state
    // but shimmer-light. With flag.png as titleImageLeft, the state normal shows it, while
    // shimmer-light or a missing record does not.
    const mayShow = this.isFirstGeneration || (loading?.enabled && loading.shimmerState !== 'shimmer-light');
    // An empty or absent value gives undefined even when the record would let it show.
    return this[name] && mayShow ? this.field(name, hook) : undefined;
  }
}

/**
 * The first generation: plain pictures show as soon as they have a value. MiniSelector builds its
 * row from this one.
 */
@Component({
  selector: 'lumora-widget-basic-label-multiple-icon',
  imports: [basics, Checkbox],
  template,
})
export class LabelMultipleIcon extends PictureRow {
  protected readonly isFirstGeneration = true;
}

/**
 * The second generation: a page that sets a plain picture must also send an enabled loading record
 * for it, or the picture stays out. ImageLinkV2 builds its row from this one.
 */
@Component({
  selector: 'lumora-widget-basic-v2-label-multiple-icon',
  imports: [basics, Checkbox],
  template,
})
export class LabelMultipleIconV2 extends PictureRow {
  protected readonly isFirstGeneration = false;
}
