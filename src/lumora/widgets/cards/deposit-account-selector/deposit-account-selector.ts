/*
 * Draws a deposit account as a row of picture and texts, with a caption above it and chips and a
 * button below. `isLocked` fades that row alone and marks it `aria-disabled`, so chips and button
 * still take taps. A chip's choice goes to the inherited `shieldButtonClicked`, which stores it in
 * `selection` and reports it unless it is a default choice or chips are muted. The button reports
 * 'buttonClicked' directly. New `chipOptions` clear the stored choice.
 */
import { Component, Input } from '@angular/core';
import { ChipsV2 } from '../../choices/chips-v2/chips-v2';
import { basics } from '../../core/basics';
import { AccountSelector } from '../account-selector';

/** A deposit account. */
@Component({
  selector: 'lumora-widget-basic-v2-deopsite-account-selector, lumora-widget-basic-dp-acc-sltr',
  imports: [basics, ChipsV2],
  template: `
    <div class="lv-options" [lumoraAria]="a11yAria">
      <lumora-uiux-v2-label
        *shows="field('cardDesc')"
        class="lv-note"
        [contentValue]="cardDesc"
        [variation]="cardDescVariation"
      />
      <div class="lv-row" [class.lumora-opacity]="isLocked" [attr.aria-disabled]="isLocked || null">
        @if (imageSrc) {
          <div [class]="imageCntrCssClass">
            <lumora-uiux-v2-image
              class="lvq-attr-bw-label-icon-group-img"
              variation="medium"
              [class]="imageCssClass"
              [class.lumorav2-deposite-label-gw]="isGWAccount"
              [image]="imageSrc"
              [imgAria]="ariaOf('imageSrc')"
            />
          </div>
        }
        <div class="lv-stack lv-fill">
          <div class="lv-cluster">
            <lumora-uiux-v2-label
              *shows="field('catagoryDesc', 'lbl1')"
              [class]="catagoryDescCss"
              [class.lumora_gw_label_margin]="isGWAccount"
              [contentValue]="catagoryDesc"
              [variation]="titleVariation"
            />
            <lumora-uiux-v2-label
              *shows="field('gwLabel', 'lbl3')"
              class="text-nowrap"
              [class]="classes(gwLabelCssClass, gwLabelCss)"
              [class.lumorav2-deposite-gw-label]="isGWAccount"
              [contentValue]="gwLabel"
              [variation]="gwLabelVariation ?? 'tag-info'"
            />
          </div>
          <lumora-uiux-v2-label
            *shows="field('title', 'lbl2')"
            class="lv-figure"
            [class]="titleCssClass"
            [class.lumora-deposite-label-bottom-gw]="isGWAccount"
            [class.lumora_gw_label_transform]="isGWAccount"
            [contentValue]="title"
            [variation]="valueVariation"
          />
          <lumora-uiux-v2-label
            *shows="field('desc', 'lbl4')"
            class="lv-note"
            [class]="descCssClass"
            [contentValue]="desc"
            [variation]="descVariation"
          />
        </div>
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
        *shows="field('actionButton', 'lvq-attr-bw-dp-acc-sltr-btn')"
        class="lumora-mt-2"
        usualVariation="secondary"
        [class]="gwButtonCssClass"
        [record]="actionButton"
        (action)="report('buttonClicked', $event)"
      />
    </div>
  `,
})
export class DepositAccountSelector extends AccountSelector {
  /** A line above it. */
  @Input() cardDesc?: string;
  /**
   * Passed to the caption, which stands outside the row and so does not fade with a locked
   * account.
   */
  @Input() cardDescVariation?: string;
  /** Its name or balance. `titleVariation` is the category's look, and `valueVariation` this one's. */
  @Input() title?: string;
  /**
   * With `titleVariation` 'strong' and this one unset, the category is strong and the title gets
   * no variation.
   */
  @Input() valueVariation?: string;
  /**
   * Added to the title's fixed `lv-figure` class, and independent of the classes that
   * `isGWAccount` switches on.
   */
  @Input() titleCssClass?: string;
  /** It is of the special kind, which a page's styles can tell by the elements' classes. */
  @Input() isGWAccount?: boolean;
  /** Further classes of its pieces. */
  @Input() imageCntrCssClass?: string;
  /**
   * Goes on the picture itself, while the one above goes on the element around it. Neither has an
   * effect without `imageSrc`, since both elements are then left out.
   */
  @Input() imageCssClass?: string;
  @Input() catagoryDescCss?: string;
  /**
   * Joined with `gwLabelCss` by `classes` on the same label, so a page may set either or both.
   */
  @Input() gwLabelCssClass?: string;
  @Input() gwLabelCss?: string;
  /**
   * Goes on the action button, whether or not `isGWAccount` is set.
   */
  @Input() gwButtonCssClass?: string;

  /**
   * Spelled like the end of the component's first selector, letter for letter.
   */
  protected override readonly hookKey = 'deopsite-account-selector';
}
