/*
 * Gives the card list three sets of inputs: paged cards, grouped cards, and placeholders while
 * there are no options.
 */
import { samplesOf } from '../../../samples/sample';
import { PagedOptionListV2 } from './paged-option-list-v2';

/**
 * plan(12, '3.4') gives the title "12 months" and the text "3.4% a year".
 */
const plan = (months: number, rate: string) => ({ title: `${months} months`, text: `${rate}% a year` });

/**
 * Two of the three plans show at first, and the third waits for page two.
 */
export const cards = samplesOf(PagedOptionListV2, {
  'Page by page': {
    enableScrollLoading: true,
    limiteCounts: 2,
    checkboxType: 'radio',
    options: [plan(6, '2.9'), { ...plan(12, '3.4'), checkboxInputs: { checked: true } }, plan(24, '3.6')],
  },
  Groups: {
    enableMultipleGroup: true,
    multiSelectOptions: [
      {
        checkboxGrpTitle: 'Travel',
        options: [{ title: 'Luggage', text: 'Up to USD 2,000.', link: 'Details' }],
      },
      {
        checkboxGrpTitle: 'Home',
        options: [{ title: 'Contents', textArray: ['Fire and theft', 'Water damage'] }],
      },
    ],
  },
  Loading: { shimmerCount: 2 },
});
