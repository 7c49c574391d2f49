/** The one place where the legacy runtime takes the names by which others call it: on `KT` and on the page. */
import { r47Flow } from '../host/hand-over';
import { addGlobals, extendRecord } from '../record/record';
import * as analytics from './analytics/analytics';
import * as crypto from './crypto/crypto';
import * as device from './device/device';
import * as flow from './flow/flow';
import * as launch from './launch/launch';
import * as links from './links/links';
import * as log from './log/log';
import * as navigation from './navigation/navigation';
import * as page from './page/page';
import * as profile from './profile/profile';
import * as session from './session/session';

declare global {
  interface Window {
    /** The event that event tables bind controls to, and the one for controls that scroll: a tap is both. */
    eventHandler: 'tap';
    scrollSupportEventHandler: 'tap';
    /** The page controller, for the folders below it. */
    CS?: typeof flow.globals.CS;
  }
}

addGlobals({
  eventHandler: 'tap',
  scrollSupportEventHandler: 'tap',
  ...analytics.globals,
  ...crypto.globals,
  ...device.globals,
  ...flow.globals,
  ...launch.globals,
  ...links.globals,
  ...log.globals,
  ...navigation.globals,
  ...page.globals,
  ...profile.globals,
});

extendRecord({ getR47Flow: () => r47Flow });
extendRecord(crypto.record);
extendRecord(device.record);
extendRecord(flow.record);
extendRecord(launch.record);
extendRecord(links.record);
extendRecord(log.record);
extendRecord(navigation.record);
extendRecord(page.record);
extendRecord(profile.record);
extendRecord(session.record);
