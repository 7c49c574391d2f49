import { expect, it } from 'vitest';
import { loadRecord } from '#legacy/testing/record';
import { factsOf, placeIn } from './places';

it.each([
  ['Atm', 'At any hour'],
  ['Branch', undefined],
  ['Velgrave', undefined],
])('says of a place of the kind %s without opening hours: %s', (locationType, value) => {
  loadRecord();
  expect(factsOf(placeIn({ locationType }))).toContainEqual({ label: 'Opening hours', value });
});
