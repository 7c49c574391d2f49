/*
 * Checks that a cash machine or branch without known hours keeps the row for them, with no value.
 */
import { expect, it } from 'vitest';
import { loadRecord } from '#legacy/testing/record';
import { factsOf, placeIn } from './places';

it.each(['Atm', 'Branch'])('says nothing of opening hours that nobody has told: %s', (locationType) => {
  loadRecord();
  expect(factsOf(placeIn({ locationType }))).toContainEqual({ label: 'Opening hours', value: undefined });
});
