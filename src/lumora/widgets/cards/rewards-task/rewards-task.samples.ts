/*
 * Feeds the task widget both of its rings: a share of 65 percent, and 3 of 5 payments.
 */
import { samplesOf } from '../../../samples/sample';
import { RewardsTask } from './rewards-task';

const time = { timeLabel: 'Time left', timeValue: '12 days' };

/**
 * The remaining '2' is plain text from the caller; the widget does not work it out from 5 and 3.
 */
export const tasks = samplesOf(RewardsTask, {
  Share: { circularProgessBarPercent: 65, remainingLabel: 'To spend', remainingValue: 'USD 280.00', ...time },
  'Payment by payment': {
    variation: 'card',
    layoutVariation: 'rows',
    showRight: true,
    productType: 'Travel card',
    desc: 'Pay five times abroad',
    targetTransaction: 5,
    completedTransaction: 3,
    remainingLabel: 'To go',
    remainingValue: '2',
    ...time,
  },
});
