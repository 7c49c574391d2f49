/*
 * Sample inputs for both kinds of grouped list: insurance cover with a logo beneath, and payments
 * by month and day.
 */
import { samplesOf } from '../../../samples/sample';
import type { RowRecord } from '../row-list';
import { LabelIconGroupList001V2, LabelIconGroupList002V2 } from './grouped-lists-v2';

/**
 * Builds either level of title. The inner call wraps rows and the outer one wraps those entries,
 * so `titled('Luggage', row)` gives a title with the value "Luggage" and a list of that one row.
 */
const titled = <Item = RowRecord>(value: string, ...list: Item[]) => ({ title: { value }, list });

export const light = samplesOf(LabelIconGroupList001V2, {
  Cover: {
    logoSrc: 'c-insurance',
    a11yUIUXAria: { logoSrc: { alt: 'Lighthouse Insurance' } },
    groupList: [
      titled(
        'Your cover',
        titled(
          'Health',
          { title: 'Treatment abroad', value: 'USD 500,000' },
          { title: 'Dentist', value: 'USD 1,000' }
        ),
        titled('Luggage', { title: 'Lost or stolen', value: 'USD 3,000' })
      ),
    ],
  },
});

/**
 * The empty list of taps is passed down to each row along with its record.
 */
export const rich = samplesOf(LabelIconGroupList002V2, {
  Payments: {
    whitelistedClickEvents: [],
    groupList: [
      titled(
        'December',
        titled('Monday 14', {
          imageIcon: 'c-dining',
          title: 'Harbour Grill',
          desc: 'Dining',
          value: '186.40',
        })
      ),
      titled(
        'November',
        titled('Friday 27', {
          imageIcon: 'c-travel',
          title: 'Skyline Air',
          value: '412.00',
          valueTag: 'Refunded',
        })
      ),
    ],
  },
});
