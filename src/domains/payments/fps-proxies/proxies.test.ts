/*
 * Checks how a proxy and a choice become a request, and when this bank counts as the default. The
 * shared choice differs from the shared proxy in both account and default setting, so each
 * expected value shows which of the two it came from. Variants are copies, which leaves the shared
 * proxy unchanged.
 */
import { expect, it } from 'vitest';
import { changeOf, type FpsProxy, isDefaultHere, usualAccount } from './proxies';

const proxy: FpsProxy = {
  regType: 'MobileNo',
  regNumber: '+852 95550142',
  isDefaultBank: 'Y',
  isLinked: true,
  registeredAccountNoUUID: 'linked',
  registrationIDStatus: 'ACTIVE',
  otherBanks: [],
};
const chosen = {
  account: { UUID: 'other', accountName: 'Savings', accountNumber: '•••• 1234' },
  isDefault: false,
};

it('moves a link to what is chosen', () => {
  expect(changeOf('UPDATE_FPS', proxy, chosen)).toMatchObject({ uuid: 'other', defaultBank: 'N' });
});

it('removes the link as it is, whatever is chosen', () => {
  expect(changeOf('DEREGISTER_FPS', proxy, chosen)).toMatchObject({ uuid: 'linked', defaultBank: 'Y' });
});

it('stays the default bank unless somebody has said no', () => {
  const untold = { ...proxy, isDefaultBank: undefined };
  const others: readonly FpsProxy[] = [
    { ...proxy, isDefaultBank: 'N' },
    { ...proxy, otherBankDefault: 'Y' },
    { ...untold, otherBanks: [{ bankName: 'Fernhill Bank', isDefault: 'Y' }] },
  ];
  // Silence counts as yes. An own "N", the flag for another bank, or a listed bank with "Y" each
  // make it false.
  expect([untold, proxy, ...others].map(isDefaultHere)).toEqual([true, true, false, false, false]);
  // The guess stays out of the request: what the bank left unsaid is sent as undefined.
  expect(changeOf('DEREGISTER_FPS', untold, chosen).defaultBank).toBeUndefined();
});

it('says of a link that sleeps that it is to be woken', () => {
  expect(changeOf('UPDATE_FPS', { ...proxy, registrationIDStatus: 'DEACTIVATE' })).toMatchObject({
    updateType: 'ACTIVATE',
    uuid: 'linked',
  });
  expect(changeOf('UPDATE_FPS', proxy)).not.toHaveProperty('updateType');
  const removalOf = (regType: FpsProxy['regType']) =>
    changeOf('DEREGISTER_FPS', { ...proxy, regType, registrationIDStatus: 'DEACTIVATE' }).updateType;
  // A removal names the waking only for kinds without a default bank, hence not for a mobile
  // number.
  expect([removalOf('MobileNo'), removalOf('fpsIdentifier')]).toEqual([undefined, 'ACTIVATE']);
});

it('chooses the only account for a new link, and never for an old one', () => {
  const all = [chosen.account];
  expect(usualAccount({ ...proxy, isLinked: false }, all)).toBe(chosen.account);
  expect(usualAccount(proxy, all)).toBeUndefined();
});
