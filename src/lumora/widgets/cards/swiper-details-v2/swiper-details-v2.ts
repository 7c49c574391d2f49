/*
 * Draws an offer from top to bottom: picture, icon, category, title, description, a last line, and
 * then a button beside a link. The picture, the top icon, the title and the description go through
 * contentFirst, so content that is already there wins over a loading record. The other parts above
 * the actions, and the button, use field with its usual rule, while the link works out its own
 * visibility in the template. Up to three places report taps, each under its own event: the icon
 * when allowed, the button, and the link.
 */
import { Component, Input } from '@angular/core';
import { basics } from '../../core/basics';
import type { Field } from '../../core/shows';
import { LumoraWidgetBase } from '../../core/widget-base';

/**
 * Starts the hooks of the slide; with the code lbl1 it gives lvq-attr-zmv-swiper-details-lbl1 for
 * the title.
 */
const prefix = 'lvq-attr-zmv-swiper-details-';

/** One slide of a carousel of offers. */
@Component({
  selector: 'lumora-widget-basic-v2-zmv-swiper-details',
  imports: [basics],
  template: `
    <div class="lv-card lv-stack" [lumoraAria]="a11yAria">
      <lumora-uiux-v2-image
        *shows="contentFirst('imgSrc', 'img')"
        variation="banner"
        [class]="imgCssClass"
        [image]="imgSrc"
      />
      <lumora-uiux-v2-image-loader-component
        *shows="contentFirst('topIcon', 'img-ldr1')"
        class="lumora-zmv-topicon"
        backgroundColor="white"
        [class]="topIconCssClass"
        [src]="topIcon"
        [color]="topIconColor ?? 'tap'"
        [variation]="topIconSize ?? 'small'"
        [isTouchTargetSupport]="true"
        [taps]="isTopIconClicked ? tap('topIconClicked') : undefined"
      />
      <lumora-uiux-v2-label
        *shows="field('cate', prefix + 'lbl3')"
        class="lv-note"
        [class]="cateCssClass"
        [contentValue]="cate"
        [variation]="cateVariation"
      />
      <lumora-uiux-v2-label
        *shows="contentFirst('title', 'lbl1')"
        class="lv-title"
        [class]="titleCssClass"
        [contentValue]="title"
        [variation]="titleVariation"
      />
      <lumora-uiux-v2-label
        *shows="contentFirst('desc', 'lbl2')"
        class="lv-note"
        [class]="descCssClass"
        [contentValue]="desc"
        [variation]="descVariation"
      />
      <div class="lv-cluster lv-note">
        <lumora-uiux-v2-image-loader-component
          *shows="field('icon')"
          [src]="icon"
          [color]="iconColor"
          [variation]="iconSize ?? 'xsmall'"
        />
        <lumora-uiux-v2-label
          *shows="field('bottomTitle', prefix + 'lbl4')"
          [class]="bottomTitleCssClass"
          [contentValue]="bottomTitle"
          [variation]="bottomTitleVariation"
        />
      </div>
      <div class="lv-cluster actions">
        <lumora-uiux-v2-button
          *shows="field('buttonText', prefix + 'btn', { aria: 'button' })"
          class="d-flex lv-attr-bw-zmv-swiper-detail-btn2"
          variation="primary-small"
          [class]="buttonCssClass"
          [text]="buttonText"
          [taps]="tap('buttonClicked', 'btn2')"
        />
        @let showsLink = buttonTxt || stateOf('buttonTxt');
        @if (showsLink || rightIcon) {
          <div class="lv-cluster onward" [class]="linkCssClass" [taps]="tap('onButtonTxtClick')">
            @if (showsLink) {
              <lumora-uiux-v2-label
                [contentValue]="buttonTxt"
                [variation]="buttonTxtVariation ?? 'small-strong-tap'"
                [state]="stateOf('buttonTxt', 'content-first', buttonTxt)"
                [labelAria]="ariaOf('buttonTxt')"
              />
            }
            @if (rightIcon) {
              <lumora-uiux-v2-image-loader-component
                [src]="rightIcon"
                [variation]="rightIconSize ?? 'xsmall'"
                [color]="rightIconColor ?? 'tap'"
                [svgAria]="ariaOf('rightIcon')"
              />
            }
          </div>
        }
      </div>
    </div>
  `,
  styles: `
    lumora-uiux-v2-image {
      margin-bottom: var(--space-2);
    }

    .lumora-zmv-topicon {
      align-self: flex-start;
    }

    lumora-uiux-v2-image + .lumora-zmv-topicon {
      position: absolute;
      inset-block-start: var(--space-5);
      inset-inline-end: var(--space-5);
    }

    .actions {
      justify-content: space-between;
      margin-top: var(--space-2);
    }

    .onward {
      column-gap: var(--space-1);
      min-height: var(--touch);
    }
  `,
})
export class SwiperDetailsV2 extends LumoraWidgetBase<
  'buttonClicked' | 'onButtonTxtClick' | 'topIconClicked'
> {
  /** The picture. */
  @Input() imgSrc?: string;
  /**
   * Added to the picture. The styles lift the top icon into the picture's corner only when it
   * directly follows the image element, so nothing may be put between the two.
   */
  @Input() imgCssClass?: string;
  /** The icon on the picture, which takes taps only when it says so. */
  @Input() topIcon?: string;
  /**
   * Falls back to 'tap' when it is missing.
   */
  @Input() topIconColor?: string;
  /**
   * Falls back to 'small', while the other two icons of the slide fall back to 'xsmall'.
   */
  @Input() topIconSize?: string;
  @Input() topIconCssClass?: string;
  /**
   * Unless this is truthy, the icon's taps binding gets undefined, so the icon is drawn but
   * reports nothing.
   */
  @Input() isTopIconClicked?: boolean;
  /** The category. */
  @Input() cate?: string;
  /**
   * The text variations of category, title, description and last line are passed on as they come,
   * without a fallback here.
   */
  @Input() cateVariation?: string;
  @Input() cateCssClass?: string;
  /** The offer. */
  @Input() title?: string;
  @Input() titleVariation?: string;
  @Input() titleCssClass?: string;
  @Input() desc?: string;
  @Input() descVariation?: string;
  @Input() descCssClass?: string;
  /** A last line, and the icon before it. */
  @Input() bottomTitle?: string;
  @Input() bottomTitleVariation?: string;
  @Input() bottomTitleCssClass?: string;
  @Input() icon?: string;
  /**
   * Has no fallback, unlike the colours of the top icon and of the icon behind the link.
   */
  @Input() iconColor?: string;
  @Input() iconSize?: string;
  /** The button. */
  @Input() buttonText?: string;
  /**
   * Comes on top of the button's fixed classes; its variation is always 'primary-small'.
   */
  @Input() buttonCssClass?: string;
  /** The link, and the icon behind it. */
  @Input() buttonTxt?: string;
  /**
   * Falls back to 'small-strong-tap', so a link without a variation still has a look of its own.
   */
  @Input() buttonTxtVariation?: string;
  /**
   * Enough by itself to draw the link area, which then reports onButtonTxtClick without any text.
   * In turn, the link text, or a loading state for it, draws the area without this icon.
   */
  @Input() rightIcon?: string;
  @Input() rightIconSize?: string;
  @Input() rightIconColor?: string;
  /**
   * Goes on the area around the link text and its icon. That area takes the taps, so both parts
   * report the same event.
   */
  @Input() linkCssClass?: string;

  /**
   * A template reads only members of its class, so the constant is repeated here for the calls
   * that build a hook without contentFirst.
   */
  protected readonly prefix = prefix;

  /**
   * Shortens the call to field for parts whose content goes before their loading record. With
   * title '15%' and a record that still waits for the title, the text is shown and not a
   * placeholder. The code is only the end of the hook, since the prefix is added here; passing the
   * prefix as well would double it.
   */
  protected contentFirst(name: keyof this & string, code: string): Field | undefined {
    return this.field(name, prefix + code, { rule: 'content-first' });
  }
}
