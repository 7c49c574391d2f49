/*
 * Checks that `ChipsV2` reports a choice, drops it when a shared subject is emptied, and follows a
 * provider that gives the old options back.
 */
import { TestBed } from '@angular/core/testing';
import { expect, it } from 'vitest';
import { isSame } from '#base/same';
import { LumoraService } from '../../../stores/lumora-service';
import { place } from '../../testing/place';
import { ChipsV2 } from './chips-v2';

it.each(['chipsSelectedSubject', 'atmChipsSelectedSubject'] as const)(
  'reports a choice, and drops it each time that %s is emptied',
  (key) => {
    // No `checked` here, so the widget leaves its options as they are and the control alone holds
    // the choice.
    const options = [{ name: '1 year', value: '12' }];
    const { widget, tap, give, find, reported } = place(ChipsV2, { options, isChoiceChip: true });
    const shared = TestBed.inject(LumoraService);
    for (const round of [0, 1]) {
      tap('button');
      expect(reported[round]).toEqual(['selectionUpdated', widget.selection]);
      expect(shared.getValue('chipsSelectedSubject')).toBe('12');
      // The tap fills `chipsSelectedSubject` alone, so for the other key the second round sets the
      // same value again, and the choice must go all the same.
      shared.setValue(key, '');
      give({});
      expect(find('[aria-pressed="true"]')).toBeNull();
    }
  }
);

it('goes back to the old choice where a provider refuses the new one', () => {
  // Every option says `checked`, so a tap on B leaves the widget with a new list, A false and B
  // true. That differs from `options`, and giving them back restores A.
  const options = ['A', 'B'].map((value) => ({ name: value, value, checked: value === 'A' }));
  const { widget, tap, give, find } = place(ChipsV2, { options, isChoiceChip: true });
  widget.events.subscribe(() => isSame(widget.options, options) || give({ options }));
  tap('button:last-child');
  expect(find('[aria-pressed="true"]')?.textContent.trim()).toBe('A');
});
