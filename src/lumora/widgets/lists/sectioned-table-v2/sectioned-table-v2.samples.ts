/*
 * Samples of the same two sections in the default layout and in the responsive one.
 */
import { samplesOf } from '../../../samples/sample';
import { SectionedTableV2 } from './sectioned-table-v2';

/**
 * The name brings a look of its own; the plain value below it takes the table's.
 */
const fact = (name: string, value: string) => ({
  labels: [{ label: name, variation: 'small-neutral' }, value],
});

const sections = [
  [fact('Term', '12 months'), fact('Rate', '3.10%'), fact('Interest', 'USD 310.00')],
  [fact('Starts', '4 January'), fact('Ends', '3 January'), fact('Then', 'Renews')],
];

export const samples = samplesOf(SectionedTableV2, {
  Facts: { sections },
  Responsive: { sections, responsiveSection: true },
});
