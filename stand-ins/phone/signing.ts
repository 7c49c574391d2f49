import type { SigningRequest } from '#bridge/families/identity';
import { askBank } from './bank';
import { element, showSheet } from './sheet';

/** "payeeName" is "Payee name". */
const inWords = (name: string) =>
  name.charAt(0).toUpperCase() + name.slice(1).replace(/[A-Z]/g, (letter) => ` ${letter.toLowerCase()}`);

/** Shows the customer what he is to sign, but not when he was asked. The bank hears of it when he does. */
export async function sign(...[functionCode, , details]: SigningRequest) {
  const lines = Object.entries(details)
    .filter(([name]) => name !== 'requestDateTime')
    .map(([name, value]) => element('p', { textContent: `${inWords(name)}: ${String(value)}` }));
  if ((await showSheet('Sign this transaction', lines, ['Sign', 'Refuse'])) !== 'Sign')
    return { message: 'failure', result: { errorCode: 'USER_CANCELLED' } };
  await askBank('sign', { functionCode, details });
  return { message: 'success', result: { token: crypto.randomUUID() } };
}
