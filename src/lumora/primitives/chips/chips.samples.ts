/*
 * Example inputs for the chips: single choice, filters, the variations of layout, and the disabled
 * and loading states.
 */
import { samplesOf } from '../../samples/sample';
import { Chips } from './chips';

/**
 * The first name is the one checked, and each name is its own value: `named('Yes', 'No')` starts
 * with "Yes" chosen.
 */
const named = (...names: string[]) =>
  names.map((name, place) => ({ name, value: name, checked: place === 0 }));

/**
 * "1 month" is also reported at the start, as `isDefaultEmitRequired` is set. "Loading" has no
 * options and so shows three placeholders.
 */
export const chips = samplesOf(Chips, {
  'One of them': {
    options: named('1 month', '3 months', '1 year'),
    isChoiceChip: true,
    isDefaultEmitRequired: true,
  },
  Filters: {
    options: named('Dining', 'Travel', 'Shopping', 'Health').map((chip) => ({
      ...chip,
      chipIcon: chip.name,
    })),
    clearAllChipsText: 'Clear all',
  },
  'Full width': {
    options: named('Yes', 'No'),
    isChoiceChip: true,
    variation: 'lumorav2-large-grey-fullwidth',
  },
  'In one line': {
    options: named('2026', '2025', '2024', '2023', '2022', '2021', '2020'),
    isChoiceChip: true,
    variation: 'scroll',
  },
  Disabled: { options: named('Monthly', 'Weekly'), state: 'disabled' },
  Loading: { state: 'shimmer' },
});
