/** Puts the bridge on the page. The entry page loads this before any other script but the phone's own. */
import { setGlobals } from '#base/page-globals';
import { settings } from '#base/settings';
import { latestPush } from './families/push';
import { globals, members } from './operations';

const { serial, expiry } = settings.certificate;

setGlobals({
  ...globals,
  // The phone's web view may have put members of its own there.
  nativePlugin: Object.assign(window.nativePlugin ?? {}, members),
  ...(serial && { certSerialNumber: serial }),
  ...(expiry && { certExpiryDate: expiry }),
  ...latestPush,
});

// The component framework takes what it can reconfigure under such a name for an event handler, and empties it.
for (const name of Object.keys(globals).filter((key) => key.startsWith('on')))
  Object.defineProperty(globalThis, name, { configurable: false });
