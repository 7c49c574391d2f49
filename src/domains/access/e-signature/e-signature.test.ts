import { expect, it } from 'vitest';
import { type Registration, standingOf } from './e-signature';

const here: Registration = {
  status: 'success',
  certificateStatus: 'ACTIVE',
  registeredUser: 'Y',
  deviceIDMatch: 'Y',
  serialNoMatch: 'Y',
};

it.each<[Partial<Registration>, string]>([
  [{}, 'here'],
  [{ certificateStatus: 'EXPIRED' }, 'expired'],
  [{ serialNoMatch: 'N' }, 'elsewhere'],
  // The bank may have another word for a yes.
  [{ registeredUser: 'true' as 'Y' }, 'here'],
  [{ certificateStatus: 'EXPIRED', serialNoMatch: 'N' }, 'expired'],
  // A certificate that has expired on another phone is still that phone's.
  [{ certificateStatus: 'EXPIRED', deviceIDMatch: 'N', serialNoMatch: 'N' }, 'elsewhere'],
  [{ certificateStatus: 'NONE', registeredUser: 'N', deviceIDMatch: 'N', serialNoMatch: 'N' }, 'none'],
  [{ certificateStatus: 'BLOCKED', registeredUser: 'N' }, 'blocked'],
])('takes %o for "%s"', (registration, standing) => {
  expect(standingOf({ ...here, ...registration })).toBe(standing);
});
