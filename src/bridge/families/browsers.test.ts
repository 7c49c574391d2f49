/*
 * Calls seven globals in turn and compares the records sent to the phone, in the order of the
 * calls. The two base records hold what a child browser and the desktop site get by default, so
 * each expected row shows just what its call changes.
 */
import { expect, it } from 'vitest';
import { recordPhone } from '../testing/phone';
import { globals } from './browsers';

// The visitor's password must not turn up in the fourth record. Fields of the visitor that are
// undefined need no mention there, because toEqual ignores them.
it('describes each site as its browser expects it', () => {
  const asked = recordPhone();
  const plain = {
    title: 'Help',
    url: '/help',
    tokenValue: '',
    postcall: 'no',
    logo: '',
    flag: '',
    module: '',
  };
  const desktop = { title: '', url: '', tokenValue: '', postcall: 'yes', logo: '', flag: 'SSO' };
  globals.openSignOnLink('Help', '/help');
  globals.openZorvWalletLink('Help', '/help', 't0ken', null);
  globals.openEchatLink('Help', '/help', 'jwt', 't0ken');
  const visitor = { userCurrentCity: 'Oslo', password: 'secret' };
  globals.r47OpenChildBrowser('/help', 'Help', visitor);
  globals.loadSSOLink('Help', '/help', 't0ken');
  globals.KESLSignOff();
  globals.reloadSSOLink();
  expect(asked.map(({ args }) => args)).toEqual([
    [plain],
    [{ ...plain, tokenValue: 't0ken', postcall: 'yes' }],
    [{ ...plain, tokenValue: 't0ken', postcall: '', module: 'echat', fieldName: 'jwt' }],
    [{ ...plain, module: 'ZMV', userCurrentCity: 'Oslo' }],
    [{ ...desktop, title: 'Help', url: '/help', tokenValue: 't0ken' }],
    [desktop],
    [{ ...desktop, postcall: 'no' }],
  ]);
});
