import { TestBed } from '@angular/core/testing';
import { expect, it } from 'vitest';
import { LumoraService } from '../../../stores/lumora-service';
import { place } from '../../testing/place';
import { ChipsV2 } from './chips-v2';

it.each(['chipsSelectedSubject', 'atmChipsSelectedSubject'] as const)(
  'reports a choice, and drops it each time that %s is emptied',
  (key) => {
    const options = [{ name: '1 year', value: '12' }];
    const { widget, tap, give, find, reported } = place(ChipsV2, { options, isChoiceChip: true });
    const shared = TestBed.inject(LumoraService);
    for (const round of [0, 1]) {
      tap('button');
      expect(reported[round]).toEqual(['selectionUpdated', widget.selection]);
      expect(shared.getValue('chipsSelectedSubject')).toBe('12');
      shared.setValue(key, '');
      give({});
      expect(find('[aria-pressed="true"]')).toBeNull();
    }
  }
);
