/**
 * Every operation of the bridge, by the name under which the page has it. A family of operations is a table
 * in `families`; what the stand-in phone answers to its rows stands in `stand-ins/phone/answers`.
 */
import { textToBase64 } from '#base/crypto/base64';
import * as balanceView from './families/balance-view';
import * as browsers from './families/browsers';
import * as cameras from './families/cameras';
import * as certificate from './families/certificate';
import * as content from './families/content';
import * as customer from './families/customer';
import * as device from './families/device';
import * as documents from './families/documents';
import * as encryption from './families/encryption';
import * as events from './families/events';
import * as handOffs from './families/hand-offs';
import * as identity from './families/identity';
import * as people from './families/people';
import * as profiling from './families/profiling';
import * as push from './families/push';
import * as screen from './families/screen';
import * as softToken from './families/soft-token';
import * as store from './families/store';
import * as webViews from './families/web-views';

export const globals = {
  b64EncodeUnicode: textToBase64,
  /** Takes diagnostic lines and drops them: they may hold secrets. */
  conLog: (_line: string): void => {},
  ...balanceView.globals,
  ...browsers.globals,
  ...cameras.globals,
  ...certificate.globals,
  ...content.globals,
  ...customer.globals,
  ...device.globals,
  ...documents.globals,
  ...encryption.globals,
  ...events.globals,
  ...handOffs.globals,
  ...identity.globals,
  ...people.globals,
  ...profiling.globals,
  ...push.globals,
  ...screen.globals,
  ...softToken.globals,
  ...webViews.globals,
};

export const members = {
  ...balanceView.members,
  ...browsers.members,
  ...cameras.members,
  ...certificate.members,
  ...content.members,
  ...customer.members,
  ...device.members,
  ...documents.members,
  ...encryption.members,
  ...events.members,
  ...handOffs.members,
  ...identity.members,
  ...people.members,
  ...profiling.members,
  ...push.members,
  ...screen.members,
  ...softToken.members,
  ...store.members,
  ...webViews.members,
};
