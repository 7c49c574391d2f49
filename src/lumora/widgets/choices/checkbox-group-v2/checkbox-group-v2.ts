/*
 * Draws options with pictures as rows of boxes, in titled groups or as one group without a title.
 * The template walks `groups`, which the base class builds anew from the inputs at each read, so
 * rows are tracked by their place and not by identity. A tick goes with the row's index, which
 * counts on through all groups, to `checkboxChanged`; the base class then holds a copied list with
 * the new ticks and reports the change. Before any options come, rows without an option show a
 * shimmering title. This class adds no logic of its own, just inputs for the looks.
 */
import { Component, Input } from '@angular/core';
import type { ImageSize } from '../../../primitives/image/image';
import { basics } from '../../core/basics';
import { GroupedChoiceList, type Option } from '../choice-list';
import { OptionRow } from '../option-row';

/** Its two "CssClass" fields name variations. */
export interface PicturedOption extends Option {
  /**
   * Comes before the texts. Without it the first picture is left out, and `imgSize` and
   * `specificImageFolder` have no effect.
   */
  readonly preImage?: string;
  /**
   * Width first, then height: [40, 24] gives a `width` of 40 and a `height` of 24.
   */
  readonly imgSize?: ImageSize;
  readonly specificImageFolder?: string;
  /**
   * An option without a title gets no title label. A placeholder does get one, without text, to
   * carry the shimmer.
   */
  readonly title?: string;
  /**
   * A text under the title, not what the box stands for: a tick is reported with the whole option
   * and its index. As part of the option it counts when lists are compared, so a new text here
   * ends the customer's ticks.
   */
  readonly value?: string;
  /**
   * This, `subImage` or `subText` is enough to open the block under the value; with none of them
   * the block is left out.
   */
  readonly desc?: string;
  readonly descCssClass?: string;
  /**
   * Stands in one row with `subText`, before it. Both pictures of an option take their aria from
   * the same "image" entry.
   */
  readonly subImage?: string;
  readonly subImgSize?: ImageSize;
  readonly subImageFolder?: string;
  readonly subText?: string;
  /**
   * Goes to the second picture as well as to the text, so the two cannot vary apart.
   */
  readonly subTextCssClass?: string;
  /**
   * Lays out `desc` against the row of the second picture and its text: true gives that block the
   * class "lv-cluster", false or nothing "lv-stack".
   */
  readonly displayInlineTextValue?: boolean;
}

/** Options with pictures, as one list or in groups. */
@Component({
  selector: 'lumora-widget-basic-v2-checkbox-group',
  imports: [basics, OptionRow],
  template: `
    <div class="lv-groups" [lumoraAria]="a11yAria">
      @for (group of groups; track $index) {
        <div class="lv-lines" role="group" [attr.aria-label]="group.checkboxGrpTitle">
          @if (group.checkboxGrpTitle) {
            <lumora-uiux-v2-label
              class="lv-title lv-note"
              [class]="
                classes(
                  mainTitleCssClass,
                  hook('lbl'),
                  $first ? 'lumora-heading-parent-label' : 'lumora-heading-label'
                )
              "
              [contentValue]="group.checkboxGrpTitle"
              [variation]="group.checkboxGrpTitleVariation"
              [labelAria]="group.checkboxGrpTitleLabelAria"
            />
          }
          @for (row of group.rows; track $index) {
            @let option = row.option;
            @let aria = option?.a11yUIUXAria;
            <lumora-option-row
              [tick]="row"
              [lumoraAria]="option?.a11yAria"
              (ticked)="checkboxChanged(row.index, $event)"
            >
              @if (option && option.preImage) {
                <lumora-uiux-v2-image
                  class="lvq-attr-label-icon-group-img2"
                  [class]="imgIconCssClass"
                  [image]="option.preImage"
                  [type]="b64IconType"
                  [imageType]="b64IconImageType"
                  [width]="option.imgSize?.[0]"
                  [height]="option.imgSize?.[1]"
                  [specificImageFolder]="option.specificImageFolder"
                  [imgAria]="aria?.['image']"
                />
              }
              <div class="lv-stack lv-fill">
                @if (!option || option.title) {
                  <lumora-uiux-v2-label
                    class="lv-title"
                    [contentValue]="option?.title"
                    [state]="row.state"
                    [labelAria]="aria?.['title']"
                  />
                }
                @if (option?.value) {
                  <lumora-uiux-v2-label [contentValue]="option?.value" [labelAria]="aria?.['value']" />
                }
                @if (option && (option.desc || option.subImage || option.subText)) {
                  <div [class]="option.displayInlineTextValue ? 'lv-cluster' : 'lv-stack'">
                    @if (option.desc) {
                      <lumora-uiux-v2-label
                        [contentValue]="option.desc"
                        [variation]="option.descCssClass"
                        [labelAria]="aria?.['desc']"
                      />
                    }
                    <div class="lv-row lv-note">
                      @if (option.subImage) {
                        <lumora-uiux-v2-image
                          class="lvq-attr-label-icon-group-img2"
                          [class]="subImgTextClass"
                          [image]="option.subImage"
                          [type]="b64IconType"
                          [imageType]="b64IconImageType"
                          [width]="option.subImgSize?.[0]"
                          [height]="option.subImgSize?.[1]"
                          [variation]="option.subTextCssClass"
                          [subImageFolder]="option.subImageFolder"
                          [imgAria]="aria?.['image']"
                        />
                      }
                      @if (option.subText) {
                        <lumora-uiux-v2-label
                          [class]="subImgTextClass"
                          [contentValue]="option.subText"
                          [variation]="option.subTextCssClass"
                          [labelAria]="aria?.['subText']"
                        />
                      }
                    </div>
                  </div>
                }
              </div>
            </lumora-option-row>
          }
        </div>
      }
    </div>
  `,
})
export class CheckboxGroupV2 extends GroupedChoiceList<PicturedOption> {
  /** Further classes of the groups' titles, of the first picture, and of the second with its text. */
  @Input() mainTitleCssClass?: string;
  @Input() imgIconCssClass?: string;
  /**
   * One value for two elements: a class meant for the text alone would reach the picture, too.
   */
  @Input() subImgTextClass?: string;
  /** Say that the pictures come in Base64, and in which format. */
  @Input() b64IconType?: string;
  /**
   * Holds for both pictures of every option, so one widget cannot mix formats.
   */
  @Input() b64IconImageType?: string;

  /**
   * `CheckboxGroup` has the same key; a change here alone would part the two.
   */
  protected override readonly hookKey = 'checkbox-group';
}
