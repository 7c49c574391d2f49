/*
 * Draws one choice: an optional picture and, beside it, a card with a box to tick. While the title
 * or the text is awaited, placeholders stand in for the card, and this test comes before
 * pictureOnly, so a picture-only card can show them too. Once the card is there, a change of its
 * box runs through checkboxChanged, which updates selected and reports the value with its new
 * state.
 */
import { Component, Input } from '@angular/core';
import { CheckboxItem } from '../../../primitives/checkbox/checkbox-item';
import type { ImageSize } from '../../../primitives/image/image';
import { basics } from '../../core/basics';
import { LumoraWidgetBase } from '../../core/widget-base';

/** One card of the cell that offers several. */
@Component({
  selector: 'lumora-widget-basic-v2-cell-template-002-option',
  imports: [basics, CheckboxItem],
  template: `
    <div class="lv-row" [lumoraAria]="a11yAria">
      <lumora-uiux-v2-image
        *shows="field('imgSrc', 'img')"
        [class]="imgCssClass"
        [image]="imgSrc"
        [width]="imgSize?.[0]"
        [height]="imgSize?.[1]"
      />
      @if (awaits('title') || awaits('text')) {
        <div class="lv-row lv-fill waiting">
          <div class="lv-stack lv-fill">
            @if (awaits('title')) {
              <lumora-uiux-v2-label state="shimmer" />
            }
            @if (awaits('text')) {
              <lumora-uiux-v2-label state="shimmer" shimmerSize="large" />
            }
          </div>
          <span
            class="shimmer lumorav2-shimmer-loading lumorav2-shimmer-checkbox"
            [class]="checkboxCssClass"
          ></span>
        </div>
      } @else if (!pictureOnly) {
        <lumora-uiux-checkbox-item
          class="lv-fill"
          [class]="hook(isMultiple ? 'multiple' : 'single')"
          [class.lumora-widthcss]="!isMultiple"
          [title]="title"
          [description]="text"
          [highlight]="highlight"
          [value]="value"
          [checked]="selected"
          [isOneOf]="!isMultiple"
          [enableHtml]="enableHtml"
          [checkboxAria]="ariaOf(isMultiple ? 'multiple' : 'single')"
          (valueChanged)="checkboxChanged($event.checked)"
        />
      }
    </div>
  `,
  styles: `
    .waiting {
      padding: var(--space-3) var(--space-4);
      border: 1px solid var(--line);
      border-radius: var(--radius-m);
    }

    .lumorav2-shimmer-checkbox {
      width: var(--icon-m);
      height: var(--icon-m);
    }
  `,
})
export class Cell002Option extends LumoraWidgetBase<'checkboxChanged'> {
  /** The card's texts; the first two may be markup. */
  @Input() title?: string;
  @Input() text?: string;
  @Input() highlight?: string;
  @Input() enableHtml?: boolean;
  /** What it stands for. */
  @Input() value?: string;
  @Input() selected?: boolean;
  /** Others can be ticked beside it. */
  @Input() isMultiple?: boolean;
  /** A picture before the card, or in its place. */
  @Input() imgSrc?: string;
  @Input() imgSize?: ImageSize;
  @Input() imgCssClass?: string;
  @Input() pictureOnly?: boolean;
  /** Further classes of the box's placeholder. */
  @Input() checkboxCssClass?: string;

  protected override readonly hookKey = 'basic-cell-template-002';

  /**
   * The template asks this for each text on its own but replaces the whole card if either is
   * awaited, so a title that has arrived is held back until the text has too.
   */
  protected awaits(key: 'title' | 'text'): boolean {
    return this.stateOf(key, 'gated') === 'shimmer';
  }

  /** A second tap on a round box leaves it as it is. */
  protected checkboxChanged(checked: boolean): void {
    // A missing isMultiple counts as a single choice. There, tapping the selected card sends
    // checked as false, so selected stays true and nothing is reported; with isMultiple the same
    // tap goes on to untick the card.
    if (!checked && !this.isMultiple) return;
    this.selected = checked;
    // The index is a constant 0, not the card's place among several, so a listener has to tell
    // cards apart by item.value.
    this.report('checkboxChanged', undefined, { item: { value: this.value, checked }, index: 0, checked });
  }
}
