/*
 * Pins down two rules of the quick actions: which kind of step follows a tap, and how the tiles
 * fall into two rows.
 */
import { expect, it } from 'vitest';
import { getTriagePageDynamicConfig, inRows } from './quick-actions';

it('asks for a card or for more, whatever the customer has', () => {
  expect(getTriagePageDynamicConfig('CARDACTIVATION', 'CARDONLY')).toBe('CardListing');
  expect(getTriagePageDynamicConfig('CARDACTIVATION', 'QJV')).toBe('Options');
  // MCL has options but no card task of its own, so even CARDONLY gets the options.
  expect(getTriagePageDynamicConfig('MCL', 'CARDONLY')).toBe('Options');
  expect(getTriagePageDynamicConfig('PAYMENTSTATUS', undefined)).toBe('CardListing');
  expect(getTriagePageDynamicConfig('ATM', undefined)).toBe('default');
});

// The list is cut after three before disabled tiles are dropped: the second leaves a gap in the
// first row, and the fourth stays in the second row.
it('moves nothing up to the first row in the place of what is missing', () => {
  const [first, second, third, fourth] = [false, true, false, false].map((disable) => ({ disable }));
  const options = [first!, second!, third!, fourth!];
  const { optionsArray1, optionsArray2 } = inRows(options);
  expect(optionsArray1).toEqual([first, third]);
  expect(optionsArray2).toEqual([fourth]);
});
