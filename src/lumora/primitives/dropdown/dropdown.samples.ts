/*
 * Shows both dropdowns: the native one, which needs nothing but inputs, and the shell, which needs
 * a host to supply its head and its list.
 */
import { Component, Input } from '@angular/core';
import { samplesOf } from '../../samples/sample';
import { OptionList } from '../option-list/option-list';
import { Dropdown } from './dropdown';
import { DropdownShell } from './dropdown-shell';

/**
 * The shell knows nothing of what is chosen, so the host keeps it and closes the list itself
 * through `#shell`.
 */
@Component({
  selector: 'sample-purposes',
  imports: [DropdownShell, OptionList],
  template: `
    <lumora-uiux-dropdown-shell #shell [overlay]="overlay" [error]="error" [isDisabled]="isDisabled">
      <span dropdownHead>{{ purpose ?? 'Purpose of the payment' }}</span>
      <lumora-uiux-option-list
        [options]="options"
        (optionSelected)="purpose = $event.value; shell.closeDropdown()"
      />
    </lumora-uiux-dropdown-shell>
  `,
})
export class Purposes {
  @Input() overlay?: boolean;
  @Input() error?: boolean;
  @Input() isDisabled?: boolean;
  purpose?: string;
  /**
   * 'Rent' becomes `{ value: 'Rent' }`, and that value is also what the head shows.
   */
  readonly options = ['Family support', 'Rent', 'Education'].map((value) => ({ value }));
}

/**
 * '12' matches an option's value, so the box reads "12 months".
 */
export const natives = samplesOf(Dropdown, {
  "The phone's own list": { placeholder: 'State', options: ['Queensland', 'Tasmania', 'Victoria'] },
  Chosen: { placeholder: 'Term', options: [{ label: '12 months', value: '12' }], selectedValue: '12' },
  Loading: { state: 'shimmer' },
});

export const shells = samplesOf(Purposes, {
  Disabled: { isDisabled: true },
  'Wrong, over a layer': { error: true, overlay: true },
  'Head and list': {},
});
