/*
 * Sample inputs for the whole tracker and for a single step card, each set filed under a name that
 * says what it shows.
 */
import { samplesOf } from '../../../samples/sample';
import { TrackerV2 } from './tracker-v2';
import { VerticalTrackerCardV2 } from './vertical-tracker-card-v2';

/**
 * The first set turns on isTitleWithTag and so fills title and titleTag; the second leaves it out
 * and fills text. In the second, Decision has no variation and is still to come, and at index 2 it
 * ends the line.
 */
export const trackers = samplesOf(TrackerV2, {
  'Side by side': {
    variation: 'card',
    header: 'Reference 4410-2287',
    isTitleWithTag: true,
    title: 'New travel card',
    titleTag: 'On its way',
    titleTagVariation: 'tag-info',
    rightIcon: 'c-card',
    dynamicStepper: true,
    isTracker: true,
    stepperContents: [
      { label: 'Ordered', isDone: true },
      { label: 'Sent', isDone: true },
      { label: 'Delivered' },
    ],
    stepperState: 'Expected by 17 March',
    docIcon: 'c-document',
    content: 'Your card agreement',
  },
  'One under the other': {
    text: 'Dispute of USD 84.90',
    link: 'See the payment',
    steps: [
      { title: 'Received', desc: '2 March', variation: 'done' },
      { title: 'With the shop', desc: 'It has until 16 March to answer.', variation: 'current' },
      { title: 'Decision' },
    ],
  },
});

/**
 * A card on its own has no tracker to add "last", so the first set passes it. The bar needs both
 * "progress" and a percent above -1, here 40.
 */
export const steps = samplesOf(VerticalTrackerCardV2, {
  'With a document': {
    isVerticalStepper: true,
    variation: 'current',
    layoutVariation: 'last',
    isTag: true,
    title: 'Proof of income',
    titleTag: 'Needed',
    titleTagVariation: 'tag-warning',
    desc: 'Your last three payslips.',
    docIcon: 'c-document',
    content: 'payslip-february.pdf',
    docRightIcon: 'c-download',
  },
  'With a bar': {
    layoutVariation: 'progress',
    title: 'Checking your papers',
    desc: '2 of 5',
    progessBarPercent: 40,
  },
});
