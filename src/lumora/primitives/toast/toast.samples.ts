/*
 * Sets of inputs that show the toast with a worded action, with none, and with a sign alone, whose
 * button is then named by `content`.
 */
import { samplesOf } from '../../samples/sample';
import { Toast } from './toast';

export const toasts = samplesOf(Toast, {
  Positive: { variation: 'positive', content: 'Your card is locked.', toastLbl: 'Undo' },
  Negative: { variation: 'negative', content: "We couldn't save your change." },
  'News, with a sign alone': {
    variation: 'news',
    content: 'Talk to an adviser.',
    toastBdyIcon: 'c-arrow-right',
  },
});
