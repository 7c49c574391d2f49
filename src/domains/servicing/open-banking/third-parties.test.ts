import { expect, it } from 'vitest';
import { eachOnce } from './third-parties';

it('lists a bank with several consents once, since the first', () => {
  const consents = ['a 2026-03-01', 'b 2026-02-01', 'a 2026-01-01'].map((one) => {
    const [consumerClientId = '', consentDate = ''] = one.split(' ');
    return { consumerClientId, consentDate };
  });
  expect(eachOnce(consents)).toEqual(consents.slice(1));
});
