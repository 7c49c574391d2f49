import { expect, it } from 'vitest';
import { trimString } from './relationship-label';

it.each([
  ['Jordan Ashby-Lee', '••••4021', 'Jordan Ashby-Lee ••4021'],
  ['Jordan Ashby and partner', '••••4021', 'Jordan Ashby… ••4021'],
  ['Jordan Ashby', '', 'Jordan Ashby'],
])('calls "%s" with the account "%s" "%s"', (name, account, label) => {
  const signs = { Txt_maskedAccountNumber: '••', Txt_maskedAccountName: '…' };
  expect(trimString(name, account, signs)).toBe(label);
});
