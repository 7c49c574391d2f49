import { expect, it } from 'vitest';
import { loadRecord } from '../../testing/record';
import { isShowTnCPage } from './terms';

it.each([
  [1, 0, '', true],
  [1, 1, '1', true],
  [1, 0, '1', false],
  [1, 1, '2', false],
  [0, 1, '', false],
  ['1', 1, '', false],
])(
  'shows the terms when visible %j, changed %j, accepted %j: %s',
  (isTermsVisible, tandCChange, accepted, due) => {
    loadRecord({ tAndCRuleKeys: { isTermsVisible, tandCChange, tAndCversionStored: '2' } });
    localStorage.setItem('TnCVersion', accepted);
    expect(isShowTnCPage()).toBe(due);
  },
);
