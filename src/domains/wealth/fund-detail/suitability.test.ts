/*
 * Checks obstacleTo case by case: the highest rating counts, an equal one is enough, and what
 * isn't a number is passed over.
 */
import { expect, it } from 'vitest';
import { obstacleTo } from './suitability';

it.each([
  ['5', ['3', '5'], undefined],
  ['6', ['3', '5'], 'tooRisky'],
  ['1', [], 'noProfile'],
  ['6', ['N/A', '3'], 'tooRisky'],
])(
  'lets a fund rated %s be bought under profiles rated %o, unless it is %s',
  (riskRating, ratings, obstacle) => {
    expect(obstacleTo({ riskRating }, ratings)).toBe(obstacle);
  },
);
