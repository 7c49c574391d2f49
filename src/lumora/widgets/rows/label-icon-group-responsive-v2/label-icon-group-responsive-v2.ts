/*
 * Stacks a title with its tags, a value with its description, and a lesser value with its own
 * line. Single texts are shown through `*shows` and a `field(...)` lookup by input name, while the
 * tags of `tagArray` come from a loop over `rowsOf` and so have to ask the base class for their
 * hook, state and aria themselves. The texts pass their variations on as given; only tags have a
 * default look.
 */
import { Component, Input } from '@angular/core';
import { basics } from '../../core/basics';
import { LumoraWidgetBase } from '../../core/widget-base';
import type { TitleTag } from '../label-icon-group-v2/inputs';

/** Texts one under the other, so that they fit the narrowest column. */
@Component({
  selector: 'lumora-widget-basic-v2-label-icon-group-responsive',
  imports: [basics],
  template: `
    <div class="lv-stack" [lumoraAria]="a11yAria">
      <div class="lv-cluster">
        <lumora-uiux-v2-label
          *shows="field('title', 'lbl1')"
          class="lv-title"
          [class]="titltCssClass"
          [contentValue]="title"
          [variation]="titleVariation"
        />
        <lumora-uiux-v2-label
          *shows="field('titleTag', 'lbl2')"
          [class]="titleTagCssClass"
          [contentValue]="titleTag"
          [variation]="titleTagVariation ?? 'tag'"
        />
        @for (one of rowsOf(tagArray); track $index) {
          <lumora-uiux-v2-label
            [class]="classes(hook('lbl2'), titleTagCssClass)"
            [contentValue]="one?.tag"
            [variation]="one?.tagVariation ?? 'tag'"
            [state]="stateOf('tagArray')"
            [labelAria]="ariaOf('tagArray')"
            shimmerSize="small"
          />
        }
      </div>
      <lumora-uiux-v2-label
        *shows="field('value', 'lbl3')"
        class="lv-figure"
        [class]="valueCssClass"
        [contentValue]="value"
        [variation]="valueVariation"
      />
      <lumora-uiux-v2-label
        *shows="field('desc', 'lbl4')"
        class="d-block lv-note"
        [class]="descCssClass"
        [contentValue]="desc"
        [variation]="descVariation"
      />
      <lumora-uiux-v2-label
        *shows="field('subValue', 'lbl5')"
        [class]="subValueCssClass"
        [contentValue]="subValue"
        [variation]="subValueVariation"
      />
      <lumora-uiux-v2-label
        *shows="field('subline', 'lbl7')"
        class="lv-note"
        [class]="sublineCssClass"
        [contentValue]="subline"
        [variation]="sublineVariation"
      />
    </div>
  `,
})
export class LabelIconGroupResponsiveV2 extends LumoraWidgetBase<never> {
  @Input() title?: string;
  @Input() titleVariation?: string;
  /**
   * The template reads this exact spelling, so a rename has to change both.
   */
  @Input() titltCssClass?: string;
  /** One tag after it, or several. */
  @Input() titleTag?: string;
  /**
   * Tracked by position, so equal tags may repeat. All entries share the state and aria found
   * under 'tagArray', and a missing entry gives an empty label instead of an error.
   */
  @Input() tagArray?: readonly Pick<TitleTag, 'tag' | 'tagVariation'>[];
  /**
   * Applies to `titleTag` alone: with 'tag-info' here, an entry of `tagArray` without its own
   * variation still gets 'tag'.
   */
  @Input() titleTagVariation?: string;
  /**
   * Goes to the single tag and to each tag of the array.
   */
  @Input() titleTagCssClass?: string;
  /** A value with its description. */
  @Input() value?: string;
  @Input() valueVariation?: string;
  @Input() valueCssClass?: string;
  @Input() desc?: string;
  @Input() descVariation?: string;
  @Input() descCssClass?: string;
  /** A lesser one with its own. */
  @Input() subValue?: string;
  @Input() subValueVariation?: string;
  @Input() subValueCssClass?: string;
  /**
   * Its hook is 'lbl7' although it follows 'lbl5': the hook numbers are names, not positions.
   */
  @Input() subline?: string;
  @Input() sublineVariation?: string;
  @Input() sublineCssClass?: string;

  protected override readonly hookKey = 'label-icon-group-responsive';
}
