/*
 * Samples of the tip: one with title, button and pointer, one with its text alone.
 */
import { samplesOf } from '../../samples/sample';
import { AppTip } from './app-tip';

export const tips = samplesOf(AppTip, {
  'Points at something': {
    title: 'Lock your card',
    content: 'Mislaid it? Lock it here, and unlock it when it turns up.',
    buttonText: 'Show me',
    isRelative: true,
  },
  Alone: { content: 'Pull the page down to see your latest payments.' },
});
