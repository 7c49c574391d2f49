import { Component, Input } from '@angular/core';
import type { Changes } from '../../../primitives/core/changes';
import type { Length } from '../../../primitives/core/variations';
import { pictureAddress } from '../../../primitives/image/address';
import { ChipsV2 } from '../../choices/chips-v2/chips-v2';
import { basics } from '../../core/basics';
import { AccountSelector } from '../account-selector';

/** An account or a card, and under it what protects it. */
@Component({
  selector: 'lumora-widget-basic-v2-account-selector-template-001',
  imports: [basics, ChipsV2],
  template: `
    <div class="lv-options" [lumoraAria]="a11yAria">
      <div class="lv-row" [class.lumora-v2-opacity]="isLocked" [attr.aria-disabled]="isLocked || null">
        @if (has('imageSrc')) {
          <div [class]="imageCSS">
            <lumora-uiux-v2-image
              *shows="field('imageSrc', 'img1', { aria: 'image', rule: 'gated' })"
              variation="medium"
              [image]="imageSrc"
              [width]="imageSize"
              [height]="imageSize"
            />
          </div>
        }
        @if (has('cardImg')) {
          <div
            class="face"
            [class]="cardImgShimmer"
            [class.upright]="isRcCard"
            [class.white]="whiteCardFlag"
            [class.shimmer]="faceLoads"
            [class.lumorav2-shimmer-loading]="faceLoads"
          >
            @if (cardImg && !faceLoads && !hasNoFace) {
              <img alt="" [src]="pictureAddress(cardImg)" (error)="onImageError($event)" />
            } @else if (!faceLoads) {
              <lumora-uiux-v2-image-loader-component src="c-card" color="tap" />
            }
          </div>
        }
        <div class="lv-stack lv-fill">
          <div class="lv-cluster lv-note">
            <div
              class="lv-cluster"
              [class.lumorav2-opacity]="maskFlag"
              [attr.aria-disabled]="maskFlag || null"
            >
              @if (maskFlag) {
                <lumora-uiux-v2-image-loader-component
                  src="c-eye-off"
                  variation="xsmall"
                  [state]="shimmerFlag ? 'shimmer' : 'normal'"
                />
              }
              <lumora-uiux-v2-label
                *shows="announced('catagoryDesc')"
                [contentValue]="catagoryDesc"
                [variation]="currencyVariation"
              />
            </div>
            <lumora-uiux-v2-label
              *shows="announced('gwLabel')"
              [contentValue]="gwLabel"
              [variation]="gwLabelVariation ?? 'tag-info'"
            />
          </div>
          <div class="lv-cluster">
            <lumora-uiux-v2-label
              *shows="field('productType')"
              [class.text-ellipsis]="!wrapText && !wrapTextNormal"
              [class.lvq-word-break]="wrapText"
              [contentValue]="productType"
              [variation]="productTypeVariation"
            />
            <lumora-uiux-v2-label
              *shows="field('titleTag', 'lbl7')"
              [class]="titleTagCssClass"
              [contentValue]="titleTag"
              [variation]="titleTagVariation ?? 'tag'"
            />
          </div>
          <lumora-uiux-v2-label
            *shows="field('labelDesc')"
            class="lv-figure"
            [class.blurred]="labelDescBlurMask"
            [class.alone]="!productType && !gwLabel && stateOf('labelDesc') !== 'shimmer-light'"
            [attr.aria-hidden]="labelDescBlurMask || null"
            [contentValue]="labelDescBlurMask ? mask : labelDesc"
            [variation]="titleVariation"
          />
          <lumora-uiux-v2-label
            *shows="field('desc', 'lbl4')"
            class="lv-note text-nowrap"
            [class]="descCssClass"
            [contentValue]="desc"
            [variation]="descVariation"
          />
        </div>
      </div>
      <div class="lv-row shield">
        @if (has('shieldIcon')) {
          <div class="lumorav2-shield-icon-cntr d-flex" [class]="shieldIconCssClass">
            <lumora-uiux-v2-image-loader-component
              *shows="field('shieldIcon')"
              [src]="shieldIcon"
              [color]="shieldIconColor"
              [variation]="shieldIconVariation ?? 'small'"
            />
          </div>
        }
        <lumora-uiux-v2-label
          *shows="field('shieldTitle')"
          class="lv-fill"
          [contentValue]="shieldTitle"
          [variation]="shieldTitleVariation"
        />
        <lumora-uiux-v2-label
          *shows="field('shieldValue')"
          class="lv-figure"
          [contentValue]="shieldValue"
          [variation]="shieldValueVariation"
        />
      </div>
      <lumora-widget-basic-v2-chips
        *shows="field('chipOptions')"
        [options]="chipOptions"
        [variation]="chipsVariation"
        [layoutVariation]="chipsLayoutVariation"
        [isChoiceChip]="isChoiceChip"
        [state]="stateOf('chipOptions')"
        (dataFromChips)="shieldButtonClicked($event)"
      />
      <lumora-uiux-v2-button
        *shows="field('actionButton', 'btn')"
        class="lumora-mt-2"
        usualVariation="secondary"
        [record]="actionButton"
        (action)="report('buttonClicked', $event)"
      />
    </div>
  `,
  styles: `
    .face {
      display: grid;
      flex: none;
      grid-template: 100% / 100%;
      place-items: center;
      width: 4rem;
      height: 2.5rem;
      overflow: hidden;
      border-radius: var(--radius-s);
    }

    .face:not(.shimmer) {
      background: var(--brand-soft);
    }

    .upright {
      width: 2.5rem;
      height: 4rem;
    }

    .white {
      border: var(--hairline) solid var(--line);
    }

    img {
      width: 100%;
      height: 100%;
      object-fit: cover;
    }

    .alone {
      font-size: var(--text-l);
    }

    .blurred {
      filter: blur(1.5px);
    }

    .shield {
      gap: var(--space-2);
      margin-top: var(--space-1);
      padding-top: var(--space-3);
      border-top: var(--hairline) solid var(--line);
      font-size: var(--text-s);
    }
  `,
})
export class AccountSelector001V2 extends AccountSelector<'onImageError'> {
  /** The picture's side, and further classes around it. */
  @Input() imageSize?: Length;
  /**
   * Set on the element around the picture, not on the picture.
   */
  @Input() imageCSS?: string;
  /** A card's face: `isRcCard` stands it upright, and a white one gets an edge. */
  @Input() cardImg?: string;
  /**
   * Stays on the face whether it is loading or not.
   */
  @Input() cardImgShimmer?: string;
  /**
   * Swaps the sides from 4rem by 2.5rem to 2.5rem by 4rem. The rule .upright is as specific as
   * .face and wins only by standing after it in the styles.
   */
  @Input() isRcCard?: boolean;
  @Input() whiteCardFlag?: boolean;
  /** The category's look. A masked one is faded, behind a sign that may still be loading. */
  @Input() currencyVariation?: string;
  /**
   * Fades the category and puts the crossed-out eye before it, but leaves its text in place. It
   * does not touch the balance, which has labelDescBlurMask.
   */
  @Input() maskFlag?: boolean;
  /**
   * Sets the state of the crossed-out eye, so it has no effect without maskFlag.
   */
  @Input() shimmerFlag?: boolean;
  /** The product keeps to one line, unless it may break anywhere or between words. */
  @Input() productType?: string;
  @Input() productTypeVariation?: string;
  /**
   * Lets the text break inside words, and prevails if wrapTextNormal is set too. With both unset
   * the text is cut with an ellipsis.
   */
  @Input() wrapText?: boolean;
  /**
   * Only takes the ellipsis away and adds no class of its own.
   */
  @Input() wrapTextNormal?: boolean;
  @Input() titleTag?: string;
  /**
   * Null or undefined gives 'tag'.
   */
  @Input() titleTagVariation?: string;
  @Input() titleTagCssClass?: string;
  /** The balance, in the look of `titleVariation`. It can be kept from onlookers. */
  @Input() labelDesc?: string;
  /**
   * Puts the fixed mask in place of the balance, blurs it and hides it from screen readers. The
   * label never receives the figure: 'USD 9,400.00' is drawn as six dots. When unset, || null
   * removes the aria-hidden attribute instead of writing false.
   */
  @Input() labelDescBlurMask?: boolean;
  /** A line of icon, title and value. */
  @Input() shieldIcon?: string;
  @Input() shieldIconColor?: string;
  /**
   * Null or undefined gives 'small'.
   */
  @Input() shieldIconVariation?: string;
  /**
   * Set on the wrapper around the icon, which is drawn only if has('shieldIcon') holds.
   */
  @Input() shieldIconCssClass?: string;
  @Input() shieldTitle?: string;
  @Input() shieldTitleVariation?: string;
  /**
   * Its label follows the title's, which fills the free width and so pushes the value to the far
   * end.
   */
  @Input() shieldValue?: string;
  @Input() shieldValueVariation?: string;

  protected override readonly hookKey = 'account-selector-template-001';
  /**
   * A template reaches only members of its class, so the imported function is held here for the
   * binding of the picture's address.
   */
  protected readonly pictureAddress = pictureAddress;
  /**
   * Always six dots, so the length of the hidden balance does not show.
   */
  protected readonly mask = '••••••';
  protected hasNoFace = false;

  protected get faceLoads(): boolean {
    return this.stateOf('cardImg') === 'shimmer-light';
  }

  /**
   * Without this reset one bad address would hide every later picture. If a first address fails
   * and a second is bound, the flag returns to false and the img is created anew. Changes to other
   * inputs leave the flag alone, so they do not retry the failed address.
   */
  override lvDataChange(changes: Changes): void {
    super.lvDataChange(changes);
    if (changes['cardImg']) this.hasNoFace = false;
  }

  /** These show only while their loading record is enabled, with content or without. */
  protected announced(name: 'catagoryDesc' | 'gwLabel') {
    // Without shimmerProps the chain ends in undefined, so even a filled category stays out. With
    // { catagoryDesc: { enabled: true } } the decision passes to field, as for the other texts.
    return this.shimmerProps?.[name]?.enabled ? this.field(name) : undefined;
  }

  /**
   * Setting the flag removes the failed img from the template, so the same element cannot fail
   * again. The browser's own error event goes out with the report, under the same name as this
   * method.
   */
  protected onImageError(event: Event): void {
    this.hasNoFace = true;
    this.report('onImageError', event);
  }
}
