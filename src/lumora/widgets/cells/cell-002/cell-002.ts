import { Component, Input } from '@angular/core';
import type { CheckboxEntry } from '../../../primitives/checkbox/checkbox';
import type { Aria } from '../../../primitives/core/aria';
import type { ImageSize } from '../../../primitives/image/image';
import { OptionRow } from '../../choices/option-row';
import { basics } from '../../core/basics';
import { waitingFor } from '../../core/loading';
import { LumoraWidgetBase } from '../../core/widget-base';
import { Cell002Option } from './cell-002-option';

interface CheckItem {
  readonly title?: string;
  readonly text?: string;
  readonly highlight?: string;
  readonly value?: string;
  readonly selected?: boolean;
  readonly imgSrc?: string;
  /** A tag above a card of which only one can be ticked. */
  readonly quadrelleTagName?: string;
  readonly a11yAria?: Aria;
  readonly a11yUIUXAria?: Readonly<Record<string, unknown>>;
}

/** One box with a picture and a title, or cards of which one or several can be ticked. It serves both generations. */
@Component({
  selector: 'lumora-widget-basic-v2-basic-cell-template-002, lumora-widget-basic-bct002',
  imports: [basics, Cell002Option, OptionRow],
  template: `
    <div class="lv-options" [lumoraAria]="a11yAria">
      @if (has('inputBoxes')) {
        <lumora-option-row
          [class]="classes(hook('checkbox'), singleCheckBoxClass, checkboxCssClass)"
          [tick]="{
            box: inputBoxes,
            type: checkboxType,
            aria: ariaOf('checkbox'),
            state: stateOf('inputBoxes'),
          }"
          (ticked)="singleCheckBoxTick($event)"
        >
          <lumora-uiux-v2-image
            *shows="field('imgSrc', 'img')"
            [class]="imgCssClass"
            [image]="imgSrc"
            [width]="imgSize?.[0]"
            [height]="imgSize?.[1]"
          />
          <lumora-uiux-v2-label *shows="field('title', 'lbl1')" class="lv-title" [contentValue]="title" />
        </lumora-option-row>
      }
      @for (option of rowsOf(options); track $index; let place = $index) {
        <div class="lv-stack" [class]="classes(hook('option', $index), itemCheckBoxClass)">
          @if (option?.quadrelleTagName && kinds.includes('single')) {
            <lumora-uiux-v2-label
              variation="tag-info"
              [class.lumora-mt-2]="!$first"
              [contentValue]="option?.quadrelleTagName"
            />
          }
          @for (kind of kinds; track kind; let isFirst = $first) {
            <lumora-widget-basic-v2-cell-template-002-option
              [title]="option?.title"
              [text]="option?.text"
              [highlight]="option?.highlight"
              [value]="option?.value"
              [selected]="option?.selected"
              [imgSrc]="isFirst ? option?.imgSrc : undefined"
              [imgSize]="imgSize"
              [isMultiple]="kind === 'multiple'"
              [pictureOnly]="kind === 'picture'"
              [enableHtml]="enableHtml"
              [variation]="variation"
              [layoutVariation]="layoutVariation"
              [shimmerProps]="option ? undefined : placeholder"
              [a11yAria]="option?.a11yAria"
              [a11yUIUXAria]="option?.a11yUIUXAria"
              (events)="optionTick(place, $event.payload.checked, kind === 'multiple')"
            />
          }
        </div>
      }
    </div>
  `,
})
export class Cell002 extends LumoraWidgetBase<'multiItemCheckBoxTick' | 'singleCheckBoxTick'> {
  /** The one box. */
  @Input() inputBoxes?: CheckboxEntry;
  @Input() checkboxType?: string;
  @Input() checkboxCssClass?: string;
  @Input() singleCheckBoxClass?: string;
  /** What stands before it. The size is also that of the cards' pictures. */
  @Input() title?: string;
  @Input() imgSrc?: string;
  @Input() imgSize?: ImageSize;
  @Input() imgCssClass?: string;
  /** The cards. After a tick it is a new list, which says what is `selected` now. */
  @Input() options?: readonly CheckItem[];
  @Input() itemCheckBoxClass?: string;
  @Input() enableHtml?: boolean;
  /** Several cards can be ticked; the first generation has the second name for it. */
  @Input() isMultiple?: boolean;
  @Input() multiItemCheckBox?: boolean;
  /** Only one can. With both, each item has a card of either kind; when false, and without the other, its picture alone. */
  @Input() singleItemCheckBox?: boolean;

  protected override readonly hookKey = 'basic-cell-template-002';
  protected override readonly firstHookKey = 'bct002';
  protected readonly placeholder = waitingFor('title', 'text');

  /** The values of the ticked cards. */
  get values(): string[] {
    return (
      this.options?.flatMap(({ selected, value }) => (selected && value !== undefined ? [value] : [])) ?? []
    );
  }

  protected get kinds(): readonly ('multiple' | 'picture' | 'single')[] {
    if (!this.isMultiple && !this.multiItemCheckBox)
      return [this.singleItemCheckBox === false ? 'picture' : 'single'];
    return this.singleItemCheckBox ? ['single', 'multiple'] : ['multiple'];
  }

  protected singleCheckBoxTick(checked: boolean): void {
    this.inputBoxes = { ...this.inputBoxes, checked };
    this.report('singleCheckBoxTick', undefined, { item: this.inputBoxes, index: 0 });
  }

  protected optionTick(index: number, selected: boolean, takesSeveral: boolean): void {
    this.options = this.options?.map((option, place) => {
      if (place === index) return { ...option, selected };
      return option.selected && !takesSeveral ? { ...option, selected: false } : option;
    });
    const entry = { item: this.options?.[index], index };
    if (takesSeveral) this.report('multiItemCheckBoxTick', undefined, { ...entry, values: this.values });
    else this.report('singleCheckBoxTick', undefined, entry);
  }
}
