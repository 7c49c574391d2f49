import { expect, it, vi } from 'vitest';
import { recordPhone } from '../testing/phone';
import { members } from './store';

it('gives pages all stored values but the unlock code', () => {
  const asked = recordPhone();
  const callback = vi.fn();
  members.getAllStoreValues(callback);
  asked[0]?.success?.({ KTVALUES: '{}', unlockCode: '123456' });
  expect(callback.mock.calls).toEqual([[null, { KTVALUES: '{}' }]]);
});
