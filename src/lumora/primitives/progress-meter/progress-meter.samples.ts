/*
 * Holds sample inputs for the ring meter and the segmented circle, including an empty ring, a
 * loading one and a wait with timed steps.
 */
import { samplesOf } from '../../samples/sample';
import { ProgressMeter } from './progress-meter';
import { SegmentCircle } from './segment-circle';

/**
 * With 112 as its figure and 100 as its share, the last ring reads 112 but is simply full. In the
 * wait, a `displayTime` of 0 is done at once.
 */
export const meters = samplesOf(ProgressMeter, {
  Rings: [
    { circleMeterPercent: 0, variation: 'small' },
    { circleMeterPercent: 64 },
    { meterPercent: 100, gradientType: 'green', strokeWidth: 10, showPercentText: true },
    { circleMeterPercent: 30, gradientType: 'orange', timerText: '0:18' },
    { circleMeterPercent: 80, variation: 'small', hidePercentage: true },
    { state: 'shimmer', variation: 'small' },
    {
      meterPercent: 100,
      percentageSubTextVal: 112,
      progressStatusSubText: 'of budget',
      variation: 'large-negative',
    },
  ],
  Waiting: {
    enableSpinner: true,
    progressMeterFooterText: 'We are opening your account',
    timerData: [
      { displayTime: 0, progressText: 'Checking your details' },
      { displayTime: 0, progressText: 'Ordering your card', error: true },
      { displayTime: 3, progressText: 'Setting up statements' },
    ],
  },
});

/**
 * Five segments on the default length of 180 take 36 each, less a gap of 4, which leaves arcs of
 * 32. A single segment has no gap.
 */
export const circles = samplesOf(SegmentCircle, {
  Segments: [
    { targetTransaction: 5, completedTransaction: 3, spaceDefaultSize: 4 },
    { targetTransaction: 12, completedTransaction: 12, variation: 'positive' },
    { targetTransaction: 1, circumference: 140, strokeWidth: 4 },
  ],
});
