/*
 * Draws an introduction from top to bottom: header, features, small print with a link, note, and a
 * footer with a button and a checkbox. The header and the note read the same record,
 * `introImageLabel`, through `intro`. Taps on pictures, links and the note leave through `tap` in
 * the template, the button's event through `report`. The checkbox alone changes state here:
 * `actionClicked` stores the new entry in `checkboxInputs` before it reports it, so that input is
 * also the current value.
 */
import { Component, Input } from '@angular/core';
import { Checkbox, type CheckboxEntry } from '../../../primitives/checkbox/checkbox';
import type { Aria } from '../../../primitives/core/aria';
import type { ImageSize } from '../../../primitives/image/image';
import { basics } from '../../core/basics';
import { LumoraWidgetBase } from '../../core/widget-base';

/**
 * One record for two places, the header and the note. Each picture and text is tested by itself,
 * so `{ label1: 'Go paperless' }` gives a header of one line and no reason to show a note.
 */
export interface Introduction {
  /** The header's pictures and texts, and its spacing classes. */
  readonly image1?: string;
  /**
   * Comes after `image1` and in a smaller variation. It reports no tap, and `image1Size` does not
   * reach it.
   */
  readonly image2?: string;
  readonly label1?: string;
  readonly label2?: string;
  /**
   * Set on the header as a whole, so it spaces the labels as well as the pictures.
   */
  readonly imagePadding?: string;
  /** The texts of the note under the features. */
  readonly title?: string;
  /**
   * Either this or `title` is enough to show the note, even without a `footerIcon`.
   */
  readonly desc?: string;
}

/**
 * One row of the list. A row is drawn for each entry, even an empty one. Rows are tracked by
 * index, so a hook such as `lbl7-1` follows the position in the list and not the entry.
 */
export interface Feature {
  readonly title?: string;
  readonly desc?: string;
  /**
   * A tap reports `featureLinkEvent` without the feature's index: in the test, the link of the
   * second feature reports just the payload, 7.
   */
  readonly link?: string;
  /** Its own icon, by the names of both generations. */
  readonly icon?: string;
  /**
   * Goes before `icon` when both are set. The choice is made with `??`, so an empty string here
   * counts as set, and the row then has no icon of its own even if `icon` is given.
   */
  readonly listIcon?: string;
  /** Spacing classes. */
  readonly featurePaddingTop?: string;
  /**
   * Belongs to this row alone, while the shared `featureIcon` has one record for all rows.
   */
  readonly introFeaturesAria?: { readonly listIcon?: Aria; readonly link?: Aria };
}

/** Introduces a feature, in both generations: a header, what speaks for it, and the way on. */
@Component({
  selector:
    'lumora-widget-basic-v2-intro-pg, lumora-widget-basic-intro-page-footer, lumora-widget-basic-intro-page',
  imports: [basics, Checkbox],
  template: `
    <div class="lv-stack whole" [lumoraAria]="a11yAria">
      <div class="lv-stack header" [class]="intro.imagePadding">
        @if (intro.image1) {
          <lumora-uiux-v2-image
            variation="xlarge"
            [class]="hook('img1')"
            [image]="intro.image1"
            [width]="image1Size?.[0]"
            [height]="image1Size?.[1]"
            [imgAria]="ariaOf('introImage1')"
            [taps]="tap('introImageClicked', 'img1')"
          />
        }
        @if (intro.image2) {
          <lumora-uiux-v2-image variation="large" [class]="hook('img2')" [image]="intro.image2" />
        }
        @if (intro.label1) {
          <lumora-uiux-v2-label
            variation="primary-strong"
            [class]="hook('lbl1')"
            [contentValue]="intro.label1"
          />
        }
        @if (intro.label2) {
          <lumora-uiux-v2-label variation="neutral" [class]="hook('lbl2')" [contentValue]="intro.label2" />
        }
      </div>

      @for (feature of introFeatures; track $index) {
        <div class="lv-row feature" [class]="feature.featurePaddingTop">
          @if (featureIcon) {
            <lumora-uiux-v2-image-loader-component
              [class]="hook('img-ldr1', $index)"
              [src]="featureIcon"
              [color]="featureIconColor ?? 'positive'"
              [variation]="featureIconSize"
              [svgAria]="ariaOf('featureIcon')"
            />
          }
          @if (feature.listIcon ?? feature.icon; as own) {
            <lumora-uiux-v2-image-loader-component
              [class]="hook('img-ldr2', $index)"
              [src]="own"
              [color]="listIconColor ?? 'tap'"
              [variation]="listIconSize"
              [svgAria]="feature.introFeaturesAria?.listIcon"
            />
          }
          <div class="lv-fill">
            @if (feature.title) {
              <lumora-uiux-v2-label class="lv-title" [contentValue]="feature.title" />
            }
            <div class="lv-note">
              @if (feature.desc) {
                <lumora-uiux-v2-label
                  [contentValue]="feature.desc"
                  [variation]="featureDescVariation"
                  [displayInline]="true"
                />
              }
              @if (feature.link) {
                <lumora-uiux-v2-label
                  class="lumora-pl-1 lvq-intro-lbl7"
                  [class]="hook('lbl7', $index)"
                  [contentValue]="feature.link"
                  [variation]="featureLinkVariation ?? 'strong-tap'"
                  [displayInline]="true"
                  [labelAria]="feature.introFeaturesAria?.link"
                  [taps]="tap('featureLinkEvent', 'lbl7')"
                />
              }
            </div>
          </div>
        </div>
      }

      <div class="lv-stack lv-note">
        <lumora-uiux-v2-label
          *shows="field('subValue')"
          [contentValue]="subValue"
          [variation]="featureDescVariation"
        />
        <lumora-uiux-v2-label
          *shows="field('link', 'lbl3')"
          [contentValue]="link"
          [variation]="linkVariation ?? 'strong-tap'"
          [taps]="tap('linkClicked', 'lbl3')"
        />
      </div>

      @if (footerIcon || intro.title || intro.desc) {
        <div [class]="footerFeaturePadding">
          <div class="lv-row lv-box" [class]="hook('footer')" [taps]="tap('imageClicked')">
            <lumora-uiux-v2-image-loader-component
              *shows="field('footerIcon')"
              color="tap"
              [src]="footerIcon"
            />
            <div class="lv-fill">
              @if (intro.title) {
                <lumora-uiux-v2-label class="lv-title" [contentValue]="intro.title" />
              }
              @if (intro.desc) {
                <lumora-uiux-v2-label class="lv-note" [contentValue]="intro.desc" />
              }
            </div>
          </div>
        </div>
      }

      <div class="lv-stack footer lumora-p-0" [class]="footerCssClass">
        @if (isButton && shimmerProps?.['text']?.enabled) {
          <lumora-uiux-v2-button
            class="lvq-attr-bw-intro-page-btn"
            [class]="introBtnCssClass"
            [variation]="introBtnVariation"
            [text]="text"
            [icon]="icon"
            [iconColor]="iconColor"
            [state]="stateOf('text')"
            [buttonAria]="ariaOf('introBtn')"
            (action)="report('buttonClicked', $event)"
          />
        }
        @if (showFooterDown) {
          <lumora-uiux-v2-checkbox
            *shows="field('checkboxInputs', 'chk', { aria: 'checkbox' })"
            [checkboxType]="checkboxType"
            [checkBoxInputs]="[checkboxInputs]"
            (checkboxResult)="actionClicked($event)"
          />
        }
      </div>
    </div>
  `,
  styles: `
    .whole {
      gap: var(--space-5);
    }

    .header {
      align-items: center;
      gap: var(--space-2);
      text-align: center;
    }

    .header lumora-uiux-v2-image {
      margin-bottom: var(--space-2);
    }

    .feature {
      align-items: flex-start;
    }

    .footer {
      gap: var(--space-3);
    }
  `,
})
export class IntroPage extends LumoraWidgetBase<
  | 'actionClicked'
  | 'buttonClicked'
  | 'featureLinkEvent'
  | 'imageClicked'
  | 'introImageClicked'
  | 'linkClicked'
> {
  /** The header and the note, and the size of the first picture. */
  @Input() introImageLabel?: Introduction;
  /**
   * Width first, then height.
   */
  @Input() image1Size?: ImageSize;
  /** What speaks for the feature. */
  @Input() introFeatures?: readonly Feature[];
  /**
   * Also the look of `subValue`, so a change here reaches the small print too.
   */
  @Input() featureDescVariation?: string;
  /**
   * `strong-tap` steps in for null or undefined only; an empty string is passed on as it is. The
   * other `??` defaults in the template work the same way.
   */
  @Input() featureLinkVariation?: string;
  /** Stands before every one of them. */
  @Input() featureIcon?: string;
  /**
   * `positive` when left out, whereas the features' own icons fall back to `tap`.
   */
  @Input() featureIconColor?: string;
  @Input() featureIconSize?: string;
  /** The look of their own icons. */
  @Input() listIconColor?: string;
  @Input() listIconSize?: string;
  /** The small print, and a link under it. */
  @Input() subValue?: string;
  @Input() link?: string;
  @Input() linkVariation?: string;
  /** The note's icon and its spacing classes. */
  @Input() footerIcon?: string;
  /**
   * Set on the wrapper outside the box, which exists only while the note is shown.
   */
  @Input() footerFeaturePadding?: string;
  /** There is a button. It also needs the loading record of `text` to be enabled. */
  @Input() isButton?: boolean;
  /**
   * The key `'text'` ties the button to its loading record twice: in `shimmerProps` for whether it
   * exists, in `stateOf` for its state. With `isButton: true` and `text: 'Start'` alone there is
   * no button until that record has `enabled: true`.
   */
  @Input() text?: string;
  @Input() icon?: string;
  @Input() iconColor?: string;
  @Input() introBtnVariation?: string;
  @Input() introBtnCssClass?: string;
  /**
   * For the whole footer, which is drawn even when it holds neither button nor checkbox.
   */
  @Input() footerCssClass?: string;
  /** There is a box under the button. After a tick it is a new record, which says whether it is `checked` now. */
  @Input() showFooterDown?: boolean;
  /**
   * The checkbox takes a list, so the template wraps this one entry in an array.
   */
  @Input() checkboxInputs?: CheckboxEntry;
  @Input() checkboxType?: string;

  protected override readonly hookKey = 'intro-pg';

  /**
   * Lets the template read `intro.label1` and the like without a check. With no `introImageLabel`
   * those reads are undefined, the header is empty and the note depends on `footerIcon` alone.
   */
  protected get intro(): Introduction {
    return this.introImageLabel ?? {};
  }

  /**
   * Takes the first entry of the checkbox's list, as just one went in. In the test `{ value:
   * 'skip' }` goes in and `{ value: 'skip', checked: true }` ends up both in the field and in the
   * report as `item`, with `index` fixed at 0. This record is reported in place of the page's own
   * payload, the 7 that the links give.
   */
  protected actionClicked([item]: readonly CheckboxEntry[]): void {
    this.checkboxInputs = item;
    this.report('actionClicked', undefined, { item, index: 0 });
  }
}
