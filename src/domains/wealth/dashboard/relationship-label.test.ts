/*
 * Checks the edges of `trimString`: a name of exactly 16 letters stays whole, a longer one is cut,
 * no account leaves the name alone, and spoken digits stand apart.
 */
import { expect, it } from 'vitest';
import { trimString } from './relationship-label';

const signs = { Txt_maskedAccountNumber: '••', Txt_maskedAccountName: '…' };

it.each([
  ['Jordan Ashby-Lee', '••••4021', 'Jordan Ashby-Lee ••4021'],
  ['Jordan Ashby and partner', '••••4021', 'Jordan Ashby… ••4021'],
  ['Jordan Ashby', '', 'Jordan Ashby'],
])('calls "%s" with the account "%s" "%s"', (name, account, label) => {
  expect(trimString(name, account, signs)).toBe(label);
});

it('says the digits one by one', () => {
  expect(trimString('Jordan Ashby', '••••4021', signs, true)).toBe('Jordan Ashby ••4 0 2 1');
});
