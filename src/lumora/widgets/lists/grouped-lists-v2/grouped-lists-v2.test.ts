/*
 * Checks the hook codes of both titles, the taps on the logo and the taps on rows in the two
 * grouped lists.
 */
import { expect, it } from 'vitest';
import { hooked, place } from '../../testing/place';
import { LabelIconGroupList001V2, LabelIconGroupList002V2 } from './grouped-lists-v2';

/**
 * The empty group and the empty entry still take up index 0, which is why the titled ones are
 * found under codes that end in 1.
 */
const groupList = [
  {},
  {
    title: { value: 'Cover' },
    list: [{}, { title: { value: 'Health' }, list: [{ title: 'Dentist', payload: 'd' }] }],
  },
];

it('draws titles of two levels, and takes taps on the logo while it is listed', () => {
  const { find, tap, give, reported } = place(LabelIconGroupList001V2, {
    groupList,
    logoSrc: 'a.png',
    payload: 7,
  });
  expect(['001-lb1', '001-sub-lb1'].map((code) => find(hooked(code))?.textContent.trim())).toEqual([
    'Cover',
    'Health',
  ]);
  tap('.lv-body');
  tap('img');
  give({ whitelistedClickEvents: [] });
  tap('img');
  // Of three taps one is reported: light rows do not allow clicks, and the last tap met an empty
  // list.
  expect(reported).toEqual([['logoClicked', 7]]);
});

it('passes on the taps of rich rows', () => {
  const { tap, reported } = place(LabelIconGroupList002V2, { groupList });
  tap('.lv-body');
  // The same row does answer here, as this list sets no `allowClick` of its own.
  expect(reported).toEqual([['labelClicked', 'd']]);
});
