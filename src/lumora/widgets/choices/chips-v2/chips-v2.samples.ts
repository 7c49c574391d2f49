/*
 * Sets up three examples of `ChipsV2`: one choice, filters, and loading without options.
 */
import { samplesOf } from '../../../samples/sample';
import { ChipsV2 } from './chips-v2';

/**
 * The first chip starts chosen, as `!index` is true for 0 alone: chips('A', 'B') has A checked and
 * B not.
 */
const chips = (...names: string[]) => names.map((name, index) => ({ name, value: name, checked: !index }));

export const rows = samplesOf(ChipsV2, {
  'One of them': {
    isChoiceChip: true,
    variation: 'lumorav2-large-grey-fullwidth',
    a11yAria: { ariaLabel: 'Term' },
    options: chips('3 months', '6 months', '1 year'),
  },
  Filters: { options: chips('Cash machines', 'Branches', 'Open now', 'Step-free') },
  Loading: { state: 'shimmer' },
});
