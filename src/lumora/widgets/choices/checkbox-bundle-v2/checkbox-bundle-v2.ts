/*
 * Draws each bundle as an option row with title, tag, icons and subtitle, and its links below. The
 * rows come from ChoiceList; tickOf fits each of them to OptionRow, and until decides whether a
 * piece shows its content or a placeholder. A tick goes to the inherited checkboxChanged with the
 * index of the row, while a tap on a link goes out as itemEventsTriggerd and carries that link.
 * The links stand outside the option row, so a tap on one does not tick the bundle.
 */
import { Component, Input } from '@angular/core';
import type { Aria } from '../../../primitives/core/aria';
import type { State } from '../../../primitives/core/uiux-base';
import { basics } from '../../core/basics';
import { LabelIconGroupV2 } from '../../rows/label-icon-group-v2/label-icon-group-v2';
import { ChoiceList, type Option, type Row } from '../choice-list';
import { OptionRow, type Tick } from '../option-row';

/**
 * The whole object is the payload of itemEventsTriggerd, so the host can tell from its fields
 * which link was tapped.
 */
interface BundleLink {
  readonly textValue?: string;
  readonly imageIcon?: string;
  /**
   * Drawn by the inner row, which does not take the tap itself. The row learns through
   * isCellClickable, set from hears('itemEventsTriggerd'), whether the link leads on.
   */
  readonly actionIconVariation?: string;
  readonly bundleLinksAria?: Aria;
  readonly bundleLinksUIUXAria?: Readonly<Record<string, unknown>>;
}

export interface Bundle extends Option {
  readonly title?: string;
  /**
   * Left out when there is a title but no tag, and a placeholder only while the title is missing
   * too: { title: 'Everyday' } shows no tag, {} shows one shimmering.
   */
  readonly tag?: string;
  /**
   * Not enough by itself: checkboxInputs must be given as well before the box leaves its
   * placeholder.
   */
  readonly isCheckbox?: boolean;
  /**
   * An entry without an icon keeps its place and shimmers, so [{}, {}] gives two placeholders. A
   * missing or empty list gives none.
   */
  readonly icons?: readonly { readonly icon?: string; readonly iconAria?: Aria }[];
  /**
   * Has no placeholder; without it the line is not drawn.
   */
  readonly subtitleInfo?: string;
  readonly links?: readonly BundleLink[];
  /**
   * Words for assistive technology, part by part. "checkbox" reaches the box through tickOf, the
   * other three go directly to their labels.
   */
  readonly bundleCollectionAria?: Partial<Record<'title' | 'tag' | 'checkbox' | 'subtitleInfo', Aria>>;
}

/** Bundles of products to choose from, with links under each. What a bundle lacks shows as a placeholder. */
@Component({
  selector: 'lumora-widget-basic-v2-checkbox-bundle',
  imports: [basics, LabelIconGroupV2, OptionRow],
  template: `
    <div class="lv-options" [lumoraAria]="a11yAria">
      @for (row of rows; track $index) {
        @let bundle = row.option;
        @let aria = bundle?.bundleCollectionAria;
        <div class="bundle" [class.chosen]="row.box?.checked">
          <lumora-option-row [tick]="tickOf(row)" (ticked)="checkboxChanged(row.index, $event)">
            <div class="lv-stack lv-fill">
              <div class="lv-cluster">
                <lumora-uiux-v2-label
                  class="lv-title lvq-attr-checkbox-bundle-lbl1"
                  [class]="titleCssClass"
                  [contentValue]="bundle?.title"
                  [variation]="titleVariation"
                  [state]="until(bundle?.title)"
                  [labelAria]="aria?.title"
                />
                @if (bundle?.tag || !bundle?.title) {
                  <lumora-uiux-v2-label
                    class="lvq-attr-checkbox-bundle-lbl2"
                    shimmerSize="small"
                    [class]="tagClass"
                    [contentValue]="bundle?.tag"
                    [variation]="tagVariation ?? 'tag-positive'"
                    [state]="until(bundle?.tag)"
                    [labelAria]="aria?.tag"
                  />
                }
              </div>
              <div class="lv-cluster">
                @for (one of bundle?.icons; track $index) {
                  <lumora-uiux-v2-image-loader-component
                    [class]="classes(iconCls, hook('lvq-attr-checkbox-bundle-img-ldr-' + row.index, $index))"
                    [src]="one.icon"
                    [variation]="iconVariation"
                    [color]="iconColor"
                    [state]="until(one.icon)"
                    [svgAria]="one.iconAria"
                  />
                }
              </div>
              @if (bundle?.subtitleInfo) {
                <lumora-uiux-v2-label
                  class="lv-note lvq-attr-checkbox-bundle-lbl4"
                  [class]="subtitleInfoCssClass"
                  [contentValue]="bundle?.subtitleInfo"
                  [variation]="subtitleInfoVariation"
                  [labelAria]="aria?.subtitleInfo"
                />
              }
            </div>
          </lumora-option-row>
          @for (link of bundle?.links; track $index) {
            <div class="bundle-link" [taps]="tap('itemEventsTriggerd', 'div1', link)">
              <!-- It leads on, although the tap is taken around it. -->
              <lumora-widget-basic-v2-label-icon-group
                [textValue]="link.textValue"
                [imageIcon]="link.imageIcon"
                [actionIconVariation]="link.actionIconVariation"
                [variation]="lblIconGrpVariation"
                [layoutVariation]="lblIconGrpLayoutVariation"
                [isCellClickable]="hears('itemEventsTriggerd')"
                [a11yAria]="link.bundleLinksAria"
                [a11yUIUXAria]="link.bundleLinksUIUXAria"
              />
            </div>
          }
        </div>
      }
    </div>
  `,
  styles: `
    .bundle {
      padding-inline: var(--space-4);
      border: 1px solid var(--line);
      border-radius: var(--radius-m);
      background: var(--paper);
    }

    .chosen {
      border-color: var(--action);
    }

    .bundle-link {
      padding-block: var(--space-3);
      border-top: var(--hairline) solid var(--line);
    }
  `,
})
export class CheckboxBundleV2 extends ChoiceList<Bundle, 'itemEventsTriggerd'> {
  /** How the pieces of every bundle look. */
  @Input() titleVariation?: string;
  @Input() titleCssClass?: string;
  /**
   * Becomes "tag-positive" when unset.
   */
  @Input() tagVariation?: string;
  @Input() tagClass?: string;
  @Input() iconVariation?: string;
  @Input() iconColor?: string;
  @Input() iconCls?: string;
  @Input() subtitleInfoVariation?: string;
  @Input() subtitleInfoCssClass?: string;
  /**
   * Shared by the links of all bundles; a link has no field to override it.
   */
  @Input() lblIconGrpVariation?: string;
  @Input() lblIconGrpLayoutVariation?: string;

  /**
   * Goes by truthiness: undefined, null and an empty string shimmer, and so would 0 or false. An
   * object counts as content even when it is empty.
   */
  protected until(content: unknown): State {
    return content ? 'normal' : 'shimmer';
  }

  /**
   * Takes the option out of the row and passes the rest on. The rest is spread first, so that the
   * state worked out here replaces the one the row brought along.
   */
  protected tickOf({ option, ...tick }: Row<Bundle>): Tick {
    // The && yields checkboxInputs only if isCheckbox is true. { checkboxInputs: {} } alone ends
    // in undefined and shimmers; with isCheckbox: true it ends in {} and is "normal". A row
    // without an option shimmers as well.
    const state = this.until(option?.isCheckbox && option.checkboxInputs);
    return { ...tick, state, aria: option?.bundleCollectionAria?.checkbox };
  }
}
