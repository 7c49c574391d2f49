/*
 * Gives the text widget five sets of inputs, from a plain sentence with links to a card with a box
 * and a shimmer.
 */
import { photo, samplesOf, waitingFor } from '../../../samples/sample';
import { Content001 } from './content-001';

/**
 * The first sentence reads in the order of its fields. Its subText2 begins with a full stop, so no
 * space comes between "fees" and the stop; the comma after "key facts" is joined in the same way.
 */
export const texts = samplesOf(Content001, {
  Sentence: {
    text: 'By going on you accept the',
    link: 'account terms',
    subText: 'and the',
    link2: 'table of fees',
    subText2: '. Both change on 1 March.',
    colorTag1: 'New',
  },
  Documents: {
    textArrayMultilinks: [
      { title: 'I have read the', pdfTitle: 'key facts', subText: ',' },
      { title: 'the', pdfTitle: 'privacy notice' },
      { title: 'and the', pdfTitle: 'risk warning', subText: '.' },
    ],
    textArray: ['Rates can change.', { title: 'More in the', pdfTitle: 'brochure' }],
  },
  Progress: {
    imageSrc: { image: photo },
    imgSize: [64, 40],
    title: 'Holiday fund',
    text: 'USD 2,480 of 4,000',
    progessBarPercent: 62,
    rightIcon: 'c-savings',
    rightIconColor: 'tap',
  },
  Card: {
    title: 'Travel cover',
    text: 'USD 6.50 a month.',
    link: 'What is covered',
    checkboxInputs: { checked: true },
  },
  Loading: { shimmerProps: waitingFor('imageSrc', 'title', 'text') },
});
