/*
 * Passes its inputs down to a dropdown, then keeps and reports the value that comes back.
 */
import { Component, Input } from '@angular/core';
import { Dropdown } from '../../../primitives/dropdown/dropdown';
import { LumoraWidgetBase } from '../../core/widget-base';

/** A choice that narrows down the one before it. */
@Component({
  selector: 'lumora-widget-basic-second-level-dropdown',
  imports: [Dropdown],
  template: `
    <lumora-uiux-dropdown
      [placeholder]="subPlaceholder"
      [options]="subOptions"
      [variant]="variant"
      [selectedValue]="selectedSubValue"
      [state]="stateOf('subOptions')"
      (selectedValueChange)="getSubSelectedDropdownValue($event)"
    />
  `,
})
export class SecondLevelDropdown extends LumoraWidgetBase<'getSubSelectedDropdownValue'> {
  /** The label. */
  @Input() subPlaceholder?: string;
  /**
   * Takes its type from the dropdown's own input, so the two stay in step.
   */
  @Input() subOptions?: Dropdown['options'];
  /** Follows the customer's choice. */
  @Input() selectedSubValue?: string;
  /** Further classes of the box. */
  @Input() variant?: string;

  /**
   * The value is stored before it is reported, so a listener that reads selectedSubValue finds the
   * new choice.
   */
  protected getSubSelectedDropdownValue(value: string): void {
    this.selectedSubValue = value;
    this.report('getSubSelectedDropdownValue', undefined, value);
  }
}
