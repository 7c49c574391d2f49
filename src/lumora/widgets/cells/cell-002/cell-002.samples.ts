/*
 * Gives `Cell002` inputs for four samples: the one box, cards with one choice, cards with several,
 * and placeholders.
 */
import { photo, samplesOf } from '../../../samples/sample';
import { Cell002 } from './cell-002';

/**
 * `One of them` sets no flag, which makes its cards single; only such cards show a
 * `quadrelleTagName`.
 */
export const ticks = samplesOf(Cell002, {
  'One box': { title: 'Travel card', imgSrc: photo, imgSize: [64, 40], inputBoxes: { checked: true } },
  'One of them': {
    options: [
      { title: '36 months', text: 'USD 312.40 a month', highlight: 'Lowest', value: '36', selected: true },
      { title: '24 months', text: 'USD 451.10 a month', value: '24', quadrelleTagName: 'Most chosen' },
    ],
  },
  Several: {
    isMultiple: true,
    imgSize: [40, 40],
    options: [
      { title: 'Dining', imgSrc: 'c-dining', value: 'dining', selected: true },
      { title: 'Travel', imgSrc: 'c-travel', value: 'travel' },
    ],
  },
  Loading: { shimmerCount: 2 },
});
