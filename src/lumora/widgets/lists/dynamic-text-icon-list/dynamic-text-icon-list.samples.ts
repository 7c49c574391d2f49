/*
 * Sets of inputs that show the list with icons, as numbered steps above a half-filled bar, and as
 * two placeholder rows while it waits for data.
 */
import { samplesOf, waitingFor } from '../../../samples/sample';
import { DynamicTextIconList } from './dynamic-text-icon-list';

/**
 * The looks are matched by place: the first sample has one entry for three items, so the texts of
 * the second and third get no variation.
 */
export const samples = samplesOf(DynamicTextIconList, {
  'With icons': {
    itemsData: [
      { icon: 'c-shield', textArray: ['Covered abroad', 'For trips of up to 90 days'] },
      { icon: 'c-clock', textArray: ['Claims paid within a week'] },
      { textArray: ['No excess for children'] },
    ],
    textVariationArray: [['strong', 'small-neutral']],
  },
  Numbered: {
    layoutVariation: 'numbered',
    itemsData: [
      { icon: 'c-camera', textArray: ['Photograph your ID', 'Both sides, in good light'] },
      { icon: 'c-edit', textArray: ['Sign the agreement', 'It takes a minute'] },
    ],
    textVariationArray: [
      ['strong', 'small-neutral'],
      ['strong', 'small-neutral'],
    ],
    progessBarPercent: 50,
  },
  Loading: { layoutVariation: 'numbered', shimmerCount: 2, shimmerProps: waitingFor('text') },
});
