/** Puts the bridge on the page. The entry page loads this before any other script but the phone's own. */
import { settings } from '#base/settings';
import { globals, members } from './operations';

const { serial, expiry } = settings.certificate;

Object.assign(globalThis, {
  ...globals,
  // The phone's web view may have put members of its own there.
  nativePlugin: Object.assign((globalThis as { nativePlugin?: object }).nativePlugin ?? {}, members),
  ...(serial && { certSerialNumber: serial }),
  ...(expiry && { certExpiryDate: expiry }),
  // What the latest push message told of the pre-login balance and the network.
  tdToken: '',
  networkidentifier: '',
  deviceid: '',
  devicestarttime: '',
});
