/*
 * Draws a voucher with its picture, tags, texts, date and buttons, as a card or, with listView, as
 * a list row. Most parts appear through field, which takes their loading into account, while the
 * button beside the texts and the icon at the end appear only when their input is given. The
 * picture and the list of tags have getters of their own that decide between content and
 * placeholder. Of the buttons, itemActionButton reports buttonClicked and rightActionButton
 * reports rightButtonClicked; the card as a whole takes no taps.
 */
import { Component, Input } from '@angular/core';
import type { State } from '../../../primitives/core/uiux-base';
import type { Length } from '../../../primitives/core/variations';
import { basics } from '../../core/basics';
import type { ButtonRecord } from '../../core/button-record';
import { hasContent } from '../../core/loading';
import { LumoraWidgetBase } from '../../core/widget-base';

/**
 * Both parts may be missing. Without a variation the first tag becomes 'tag-info' and each of the
 * others 'tag'; a missing class adds nothing.
 */
interface TagLook {
  readonly tagCssClass?: string;
  readonly tagVariation?: string;
}

/** A voucher or a coupon, as a card or as the row of a list. */
@Component({
  selector: 'lumora-widget-basic-v2-voucher-card',
  imports: [basics],
  template: `
    <div [class]="listView ? 'lv-row' : 'lv-card'" [lumoraAria]="a11yAria">
      @if (has('imgSrc')) {
        <div
          class="picture"
          [class.align-items-center]="!listView"
          [class.coupon-card-image]="isCardType && !listView"
          [class.lv-list-card-img]="listView"
        >
          <lumora-uiux-v2-image
            variation="banner"
            [image]="imgSrc"
            [width]="imgWidth ?? (listView ? 64 : undefined)"
            [height]="imgHeight ?? (listView ? 64 : undefined)"
            [state]="imageState"
            [imgAria]="ariaOf('imgAria')"
          />
        </div>
      }
      <div class="lv-row lv-fill">
        <div class="lv-stack lv-fill">
          <div class="lv-cluster">
            <lumora-uiux-v2-label
              *shows="field('titleTag', 'lbl1')"
              [class]="titleTagClass?.tagCssClass"
              [contentValue]="titleTag"
              [variation]="titleTagClass?.tagVariation ?? 'tag-info'"
            />
            @for (tag of tags; track $index) {
              <lumora-uiux-v2-label
                shimmerSize="small"
                [class]="classes(hook('lbl2'), tagClsArray?.[$index]?.tagCssClass)"
                [contentValue]="tag"
                [variation]="tagClsArray?.[$index]?.tagVariation ?? 'tag'"
                [state]="stateOf('tagArray')"
                [labelAria]="ariaOf('tagAriaArray', $index)"
              />
            }
          </div>
          <lumora-uiux-v2-label
            *shows="field('title', 'lbl2')"
            class="lv-title"
            [class]="titleCssClass"
            [contentValue]="title"
            [variation]="titleVariation"
          />
          <lumora-uiux-v2-label
            *shows="field('desc', 'lbl3')"
            class="lv-note"
            [class]="descCssClass"
            [contentValue]="desc"
            [variation]="descVariation"
          />
          <div class="lv-row lv-note until">
            <lumora-uiux-v2-image-loader-component
              *shows="field('icon', 'img-ldr')"
              [class]="iconClasses"
              [src]="icon"
              [color]="iconColor"
              [variation]="iconSize ?? 'xsmall'"
            />
            <lumora-uiux-v2-label
              *shows="field('date', 'lbl4')"
              [class]="dateCssClass"
              [contentValue]="date"
              [variation]="dateVariation"
            />
          </div>
          <div class="lv-cluster buttons" [class]="buttonCssClass">
            <lumora-uiux-v2-button
              *shows="field('actionButton')"
              usualVariation="tertiary-small"
              [record]="actionButton"
            />
            <lumora-uiux-v2-button
              *shows="field('itemActionButton')"
              usualVariation="primary-small"
              [record]="itemActionButton"
              (action)="report('buttonClicked', $event)"
            />
          </div>
        </div>
        @if (rightActionButton) {
          <div [class]="rightbtnCss">
            <lumora-uiux-v2-button
              usualVariation="secondary-small"
              [record]="rightActionButton"
              [buttonAria]="ariaOf('itemActionButton')"
              (action)="report('rightButtonClicked', $event)"
            />
          </div>
        }
        @if (actionIconName) {
          <div class="d-flex align-items-center" [class]="iconCssClass">
            <lumora-uiux-v2-image-loader-component
              [src]="actionIconName"
              [color]="actionIconFill"
              [variation]="actionIconVar ?? 'small'"
              [svgAria]="ariaOf('actionIcon')"
            />
          </div>
        }
      </div>
    </div>
  `,
  styles: `
    .picture {
      display: flex;
      justify-content: center;
    }

    .lv-card > .picture {
      margin-bottom: var(--space-3);
    }

    /* The line along which a coupon is torn off. */
    .coupon-card-image {
      padding-bottom: var(--space-4);
      border-bottom: 2px dashed var(--line);
    }

    .until {
      gap: var(--space-1);
    }

    .buttons {
      margin-top: var(--space-2);
    }
  `,
})
export class VoucherCardV2 extends LumoraWidgetBase<'buttonClicked' | 'rightButtonClicked'> {
  /** It is a row, not a card. */
  @Input() listView?: boolean;
  /** The card looks like a coupon. */
  @Input() isCardType?: boolean;
  /** The picture, which shows once its loading record says "normal". */
  @Input() imgSrc?: string;
  /**
   * Without a size, a row draws the picture at 64 and a card passes undefined. Width and height
   * fall back separately, so a row that gets only a width of 96 is drawn 96 by 64.
   */
  @Input() imgWidth?: Length;
  @Input() imgHeight?: Length;
  /** The first tag, and the others with the look of each. */
  @Input() titleTag?: string;
  /**
   * Belongs to titleTag alone; the looks in tagClsArray start with the first entry of tagArray.
   */
  @Input() titleTagClass?: TagLook;
  @Input() tagArray?: readonly string[];
  /**
   * Matched to tagArray by index, and may be shorter: with three tags and one look, the second and
   * third tags fall back to 'tag'. Reordering the tags means reordering this list too.
   */
  @Input() tagClsArray?: readonly TagLook[];
  /** What the voucher is. */
  @Input() title?: string;
  @Input() titleVariation?: string;
  @Input() titleCssClass?: string;
  @Input() desc?: string;
  @Input() descVariation?: string;
  @Input() descCssClass?: string;
  /** The icon before the date. The last two become classes of it. */
  @Input() icon?: string;
  @Input() iconColor?: string;
  /**
   * Falls back to 'xsmall'. This is the size of the date's icon only.
   */
  @Input() iconSize?: string;
  /**
   * Belongs to the icon before the date in spite of its name; the icon at the end takes its
   * variation from actionIconVar.
   */
  @Input() actionIconVariation?: string;
  /**
   * Becomes a class name and not a colour value, so it takes effect only where a style exists for
   * that class.
   */
  @Input() iconBgColor?: string;
  /** Until when it holds. */
  @Input() date?: string;
  @Input() dateVariation?: string;
  @Input() dateCssClass?: string;
  /** The buttons under the texts. The first only shows something, such as a code, and reports nothing. */
  @Input() actionButton?: ButtonRecord;
  /**
   * Drawn after actionButton with the usual look 'primary-small', where actionButton has
   * 'tertiary-small'.
   */
  @Input() itemActionButton?: ButtonRecord;
  /**
   * Goes on the line that holds both buttons, not on either of them.
   */
  @Input() buttonCssClass?: string;
  /** The button beside the texts. */
  @Input() rightActionButton?: ButtonRecord;
  /**
   * Goes on the block around the button, which is not drawn at all without rightActionButton.
   */
  @Input() rightbtnCss?: string;
  /** The icon at the end. */
  @Input() actionIconName?: string;
  /**
   * Passed on without a fallback, whereas the variation of the same icon has one.
   */
  @Input() actionIconFill?: string;
  /**
   * Falls back to 'small', one of two different defaults here, as the date's icon uses 'xsmall'.
   */
  @Input() actionIconVar?: string;
  /**
   * Goes on the block around the icon at the end; the date's icon gets its classes from
   * iconClasses.
   */
  @Input() iconCssClass?: string;

  /**
   * VoucherCard has the same key, so the key alone does not tell the two widgets apart.
   */
  protected override readonly hookKey = 'voucher-card';

  protected get imageState(): State {
    // Both conditions are needed. An address without a record that says "normal" stays a
    // placeholder, and so does such a record without an address. This getter decides only how the
    // picture looks; whether its block is drawn at all is up to has('imgSrc') in the template.
    return this.imgSrc && this.stateOf('imgSrc') === 'normal' ? 'normal' : 'shimmer';
  }

  /** One placeholder stands for tags that have not come. */
  protected get tags(): readonly string[] | undefined {
    // Tags that are there win over the loading record, so the placeholder needs an empty list, a
    // field that has says to show, and a state other than "normal". In all other cases the list is
    // returned as it is, and an undefined or empty one draws no tags. The labels read
    // stateOf('tagArray') themselves, so the single entry is drawn in the loading state, and with
    // the look at index 0 if there is one.
    return !hasContent(this.tagArray) && this.has('tagArray') && this.stateOf('tagArray') !== 'normal'
      ? ['']
      : this.tagArray;
  }

  protected get iconClasses(): string {
    // Each word gets the ending "-icon": 'round' and 'grey' become 'round-icon' and 'grey-icon'.
    // The check on word passes a missing one through as it is; without it the icon would get the
    // class 'undefined-icon'.
    return this.classes(
      ...[this.actionIconVariation, this.iconBgColor].map((word) => word && `${word}-icon`)
    );
  }
}
