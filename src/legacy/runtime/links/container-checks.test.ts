import { beforeEach, expect, it } from 'vitest';
import { KT } from '../../record/record';
import { loadRecord } from '../../testing/record';
import { setAppMode } from '../session/mode';
import {
  r47CanToggleQJV,
  r47CanToggleWithProfile,
  r47CanToggleWithProfileOnClick,
  r47FilterCProfile,
} from './container-checks';

const card = { UUID: 'a', cloakedAccountNo: 'x1', isCardOnlyRedirectionReq: 'true', orgCode: '100' };
const unmasked = { ...card, UUID: 'b', cloakedAccountNo: '' };
const special = { ...card, UUID: 'c', orgCode: '881' };
const staying = { ...card, UUID: 'd', isCardOnlyRedirectionReq: 'false' };

const profile = (...cards: object[]) => ({
  name: 'Robin',
  accountClusters: [
    { catagoryCode: '1', objAccountInfoTab: [unmasked] },
    { catagoryCode: 4, objAccountInfoTab: cards },
  ],
});

beforeEach(() => {
  loadRecord({ appVersionToggle: 'true', isThin: 'false' });
  setAppMode(3);
});

it.each([
  ['one masked card', profile(card), true, 'false'],
  ['a card without its masked number', profile(card, unmasked), false, 'false'],
  ['a card of the special organisation', profile(card, special), true, 'true'],
  ['no cards', { accountClusters: [{ catagoryCode: '1', objAccountInfoTab: [card] }] }, false, 'false'],
  ['no list of accounts', { accountClusters: { length: 1 } }, false, 'false'],
  ['no profile', undefined, false, 'false'],
])('judges a customer with %s', (_, given, canToggle, isSpecial) => {
  expect([r47CanToggleWithProfile(given), KT.isCUPCRDAvailable]).toEqual([canToggle, isSpecial]);
});

it.each([
  ['a', true],
  ['b', false],
  ['d', false],
  ['e', false],
])('judges the card %s by itself', (id, canToggle) => {
  expect(r47CanToggleWithProfileOnClick(profile(card, unmasked, staying), id)).toBe(canToggle);
});

it.each([
  ['a signed-on customer', {}, [], true],
  ['a card', {}, [4, 'a'], true],
  ['another card', {}, [4, 'd'], false],
  ['accounts', {}, [3], false],
  ['a visitor', { mode: 1 }, [], false],
  ['an old app', { appVersionToggle: 'false' }, [], false],
  ['a browser', { isThin: 'true' }, [], false],
] as const)(
  'decides for %s',
  (_, { mode = 3, ...rules }: Record<string, unknown>, [category, id], canToggle) => {
    loadRecord({ appVersionToggle: 'true', isThin: 'false', ...rules });
    setAppMode(Number(mode));
    expect(r47CanToggleQJV(profile(card, staying), category, id)).toBe(canToggle);
  },
);

it('copies out the cards that are served in the container', () => {
  const given = profile(card, staying);
  expect(r47FilterCProfile(given)).toEqual({
    name: 'Robin',
    accountClusters: [{ catagoryCode: 4, objAccountInfoTab: [card] }],
  });
  expect(given).toEqual(profile(card, staying));
  expect(r47FilterCProfile({ name: 'Robin' })).toBe(false);
});
