import { Component, Input } from '@angular/core';
import type { State } from '../../../primitives/core/uiux-base';
import { SearchBox } from '../../../primitives/search-box/search-box';
import { basics } from '../../core/basics';
import { LumoraWidgetBase } from '../../core/widget-base';

/** A search icon and a filter button. With a placeholder the icon stands in a box to type in. */
@Component({
  selector: 'lumora-widget-basic-v2-search-bar, lumora-widget-basic-search',
  imports: [basics, SearchBox],
  template: `
    <div class="lv-row" [lumoraAria]="a11yAria">
      @if (placeholder) {
        <lumora-uiux-v2-search-box
          class="lv-fill"
          [class]="searchIconCssClass"
          [placeholder]="placeholder"
          [value]="value"
          [searchIconName]="icon"
          [searchIconFill]="iconColor"
          [searchIconSize]="iconSize"
          [searchAria]="{
            searchIcon: ariaOf('enableIcon'),
            clearIcon: ariaOf('clearIcon'),
            customText: ariaOf('cancelText'),
          }"
          [customText]="value ? cancelText : undefined"
          [state]="stateOf('icon')"
          (valueChange)="typed($event)"
          (searched)="searched($event)"
          (customTextClicked)="typed('')"
        />
      } @else {
        <lumora-uiux-v2-image-loader-component
          *shows="field('icon', 'lvq-attr-search-ldr1', { aria: 'enableIcon' })"
          [class]="iconCssClass"
          [src]="icon"
          [color]="iconColor"
          [variation]="iconSize"
          [isTouchTargetSupport]="true"
          [taps]="tap('searchIconClick', 'ldr1')"
        />
      }
      @if (btnIcon || has('btnText')) {
        <lumora-uiux-v2-button
          class="lvq-attr-bw-action-button-template-001-btn"
          [class]="buttonCssClass"
          [text]="btnText"
          [icon]="btnIcon"
          [iconColor]="btnIconColor"
          [variation]="buttonVariation ?? 'tertiary-small'"
          [state]="stateOf('btnText', 'gated') === 'shimmer' ? 'shimmer' : state"
          [buttonAria]="ariaOf('searchButton')"
          (action)="report('filterClicked', $event)"
        />
      }
    </div>
  `,
  styles: `
    .lv-row {
      justify-content: space-between;
    }
  `,
})
export class SearchBar extends LumoraWidgetBase<'filterClicked' | 'searchIconClick' | 'valueChanged'> {
  /** The icon, with its classes where it stands alone and in the box. */
  @Input() icon?: string;
  @Input() iconColor?: string;
  @Input() iconSize?: string;
  @Input() iconCssClass?: string;
  @Input() searchIconCssClass?: string;
  /** The box. Its value follows what is typed, and comes with a search. */
  @Input() placeholder?: string;
  @Input() value?: string;
  /** A link beside the box that ends the search. It shows while there is one. */
  @Input() cancelText?: string;
  /** The filter button. */
  @Input() btnText?: string;
  @Input() btnIcon?: string;
  @Input() btnIconColor?: string;
  @Input() buttonVariation?: string;
  @Input() buttonCssClass?: string;
  @Input() state?: State;

  protected typed(text: string): void {
    this.value = text;
    this.report('valueChanged', undefined, text);
  }

  protected searched(text: string): void {
    if (!this.mutes('ldr1')) this.report('searchIconClick', undefined, text);
  }
}
