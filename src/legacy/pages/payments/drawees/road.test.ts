/*
 * Checks how draweesIn names an account that has no accountName.
 */
import { expect, it } from 'vitest';
import { draweesIn } from './road';

it('calls an account by its bank and number where the customer has given it no name', () => {
  const [account] = draweesIn({
    drawees: [{ accountUUID: '7', bankName: 'Fernhill Bank', accountNumber: '•••• 0318' }],
  });
  // The bank and number move into the name, so the note is empty and doesn't repeat them.
  expect(account).toMatchObject({ name: 'Fernhill Bank, •••• 0318', note: '' });
});
