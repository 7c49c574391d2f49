/*
 * Holds sample inputs for the stepper and the dots, with the stepper shown numbered, as a tracker,
 * with too many labels and while loading.
 */
import { samplesOf } from '../../samples/sample';
import { ProgressDots } from './progress-dots';
import { ProgressStepper } from './progress-stepper';

/**
 * Marks the first `done` labels as done: `steps(3, ...)` with six labels makes the third,
 * "Employment", the current step.
 */
const steps = (done: number, ...labels: string[]) =>
  labels.map((label, place) => ({ label, isDone: place < done }));

export const steppers = samplesOf(ProgressStepper, {
  Steps: { stepperContents: steps(2, 'Details', 'Income', 'Documents', 'Review') },
  Tracker: {
    isTracker: true,
    stepperContents: [
      { label: 'Card sent', subValue: '12 March', isDone: true },
      { label: 'Delivered', subValue: 'Expected by 17 March' },
    ],
  },
  'Too many to name': {
    dynamicStepper: true,
    stepperContents: steps(3, 'About you', 'Address', 'Employment', 'Income', 'Documents', 'Review'),
  },
  Loading: { stepperContents: steps(0, '', '', ''), state: 'shimmer' },
});

/**
 * Only the lengths of the lists count, so this reads as 2 of 5.
 */
export const dots = samplesOf(ProgressDots, {
  Dots: { progressDotsList: [1, 2], defaultDotsList: [3, 4, 5], progressWidth: 40 },
});
