/*
 * Gives the widget an index of three letters, each with a section of country names.
 */
import { samplesOf } from '../../../samples/sample';
import { Anchor001 } from './anchor-001';

export const index = samplesOf(Anchor001, {
  Countries: {
    indexList: ['A', 'B', 'C'],
    options: [
      { title: 'A', list: ['Australia', 'Austria'] },
      { title: 'B', list: ['Belgium', 'Brazil'] },
      { title: 'C', list: ['Canada'] },
    ],
  },
});
