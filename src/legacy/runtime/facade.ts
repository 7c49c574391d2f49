/** The one place where the legacy runtime takes the names by which others call it: on `KT` and on the page. */
import { r47Flow } from '../host/hand-over';
import { setCookie } from '../record/page-helpers';
import { extendRecord } from '../record/record';
import { encryptData } from './crypto/rsa';
import { browserFunc } from './page/address';
import { blockPage, unblockUI } from './page/loader';

Object.assign(globalThis, {
  blockPage,
  unblockUI,
  zorve2e: { encryptData },
  // The event that event tables bind controls to, and the one for controls that scroll: a tap is both.
  eventHandler: 'tap',
  scrollSupportEventHandler: 'tap',
});

extendRecord({
  browserFunc,
  getR47Flow: () => r47Flow,
  util: { setCookie },
});
