import { beforeEach, expect, it } from 'vitest';
import { loadRecord } from '#legacy/testing/record';
import {
  keepName,
  maskUserId,
  nameOf,
  noteSignOn,
  removeFromOldList,
  rememberUserIdList,
  storeRememberedIds,
} from './users';

beforeEach(() => {
  localStorage.clear();
  loadRecord();
});

it.each([
  ['demo', 'd••o'],
  ['Robin.Sample', 'Ro••••••••le'],
  ['ab', 'ab'],
])('shows %s as %s', (userId, shown) => {
  expect(maskUserId(userId)).toBe(shown);
});

it('knows the status of the user ids, whatever the store holds', () => {
  localStorage.setItem('UIDstatusArray', 'no JSON');
  rememberUserIdList.setSelectedUIDstatus('lastSelectedValue', 'demo');
  rememberUserIdList.setSelectedUIDstatus('activeUserID', null);
  expect(localStorage.getItem('UIDstatusArray')).toBe('{"lastSelectedValue":"demo","activeUserID":""}');
  expect(rememberUserIdList.getSelectedUIDstatus('isLastSelected')).toBe('');
});

it('greets by name only who has signed on from here, even where the user id is a word of the language', () => {
  expect(rememberUserIdList.loggedUsers().has('constructor')).toBe(false);
  keepName('constructor', 'Robin');
  keepName('__proto__', 'Kim');
  expect([...rememberUserIdList.loggedUsers()]).toEqual([
    ['constructor', 'Robin'],
    ['__proto__', 'Kim'],
  ]);
});

it('knows a customer again who types his user id in another letter case', () => {
  storeRememberedIds(['DEMO']);
  keepName('demo', 'Robin');
  noteSignOn('Demo', 'Robin S.');
  noteSignOn('kim', 'Kim');
  expect([...rememberUserIdList.loggedUsers()]).toEqual([['demo', 'Robin S.']]);
  expect([nameOf('DEMO'), nameOf('kim')]).toEqual(['Robin S.', undefined]);
});

it.each([
  { userId: 'demo', wasThere: true, list: '["demo","kim"]', selected: null },
  { userId: 'kim', wasThere: true, list: '["demo","demo"]', selected: 'demo' },
  { userId: 'other', wasThere: false, list: '["demo","demo","kim"]', selected: 'demo' },
])('removes $userId from the old list, but for its first place', ({ userId, wasThere, list, selected }) => {
  localStorage.setItem('museridlist', '["demo","demo","kim"]');
  localStorage.setItem('mselectedUserId', 'demo');
  expect(removeFromOldList(userId)).toBe(wasThere);
  expect(localStorage.getItem('museridlist')).toBe(list);
  expect(localStorage.getItem('mselectedUserId')).toBe(selected);
});
