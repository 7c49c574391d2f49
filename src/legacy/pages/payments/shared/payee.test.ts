/*
 * Checks which name a listed payee goes by: his description, else his name, else his account
 * number, with an empty description counting as none.
 */
import { expect, it } from 'vitest';
import { loadRecord } from '#legacy/testing/record';

it.each([
  [{ payeeDesc: 'Rent', payeeName: 'Elm Court' }, 'Rent'],
  [{ payeeDesc: '', payeeName: 'Elm Court' }, 'Elm Court'],
  [{ accountNumber: '•••• 5530' }, '•••• 5530'],
])('calls the payee %j "%s"', async (told, name) => {
  loadRecord();
  const { payeesIn } = await import('./payee');
  expect(payeesIn([{ payeeInstanceID: '7', ...told }])).toMatchObject([{ payeeDesc: name }]);
});
