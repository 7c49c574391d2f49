/*
 * Draws an icon, a title and a value inside one area that takes the tap as a whole, so there is a
 * single event for all three. The tap is declared without the name of a part, and the list of
 * allowed taps therefore doesn't hold it back. Each part is shown through `field`, which names its
 * hook and its aria key, and those keys are looked up by the `ariaOf` below.
 */
import { Component, Input } from '@angular/core';
import type { Aria } from '../../../primitives/core/aria';
import type { Length } from '../../../primitives/core/variations';
import { basics } from '../../core/basics';
import { LumoraWidgetBase } from '../../core/widget-base';

/** A shortcut: an icon over a title and a value. */
@Component({
  selector: 'lumora-widget-basic-v2-action-button-template-002',
  imports: [basics],
  template: `
    <div class="lv-shortcut" [lumoraAria]="a11yAria" [taps]="tap('titleTextIconClicked')">
      <lumora-uiux-v2-image-loader-component
        *shows="field('iconName', 'ldr1', { aria: 'image', anchor: 'iconTooltip' })"
        class="lumora-nav-icon"
        backgroundColor="soft"
        [class]="iconAlignment"
        [src]="iconName"
        [variation]="iconVariation"
        [color]="iconColorVariation ?? 'tap'"
      />
      <lumora-uiux-v2-label
        *shows="field('iconTitle', 'lbl1', { aria: 'label', anchor: 'titleTooltip' })"
        class="lumora-action-button-label"
        [class]="labelCssClass"
        [class.text-ellipsis]="textEllipsis"
        [contentValue]="iconTitle"
        [variation]="labelVariation"
        [shimmerSize]="shimmerSize"
      />
      <lumora-uiux-v2-label
        *shows="field('iconValue', 'lbl2', { aria: 'value' })"
        class="lumora-action-button-label lv-figure"
        [class]="valueCssClass"
        [class.text-ellipsis]="textEllipsis"
        [contentValue]="iconValue"
        [variation]="valueVariation"
        [shimmerSize]="shimmerSize"
      />
    </div>
  `,
})
export class ActionButton002V2 extends LumoraWidgetBase<'titleTextIconClicked'> {
  /** The icon; its alignment is a class. */
  @Input() iconName?: string;
  @Input() iconVariation?: string;
  /**
   * The icon falls back to 'tap' when this is null or undefined.
   */
  @Input() iconColorVariation?: string;
  @Input() iconAlignment?: string;
  @Input() iconTitle?: string;
  @Input() labelVariation?: string;
  /**
   * Added to the fixed classes of the label, not put in their place; `valueCssClass` does the same
   * for the value.
   */
  @Input() labelCssClass?: string;
  /**
   * Shares `textEllipsis` and `shimmerSize` with the title, so neither can be set for one text
   * alone.
   */
  @Input() iconValue?: string;
  @Input() valueVariation?: string;
  @Input() valueCssClass?: string;
  /** Both texts keep to one line. */
  @Input() textEllipsis?: boolean;
  /** The width of their placeholders. */
  @Input() shimmerSize?: Length;
  /** In place of `a11yUIUXAria`: "image", "label" and "value". */
  @Input() actionUIUXAria?: Readonly<Record<string, Aria>>;

  protected override readonly hookKey = 'action-button-template-002';

  /**
   * Replaces the lookup of the base class and doesn't fall back on it: without a record for the
   * key the part has no aria settings, even if `a11yUIUXAria` has one. The keys asked for are
   * those named in the template.
   */
  protected override ariaOf(key: string): Aria | undefined {
    return this.actionUIUXAria?.[key];
  }
}
