/**
 * Every operation of the bridge, by the name under which the page has it. A family of operations is a table
 * in `families`; what the stand-in phone answers to its rows stands in `stand-ins/phone/answers`.
 */
import * as balanceView from './families/balance-view';
import * as barcodes from './families/barcodes';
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
import * as qrCodes from './families/qr-codes';
import * as screen from './families/screen';
import * as softToken from './families/soft-token';
import * as store from './families/store';
import * as uploads from './families/uploads';
import * as utilities from './families/utilities';
import * as webViews from './families/web-views';

export const globals = {
  ...balanceView.globals,
  ...barcodes.globals,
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
  ...qrCodes.globals,
  ...screen.globals,
  ...softToken.globals,
  ...uploads.globals,
  ...utilities.globals,
  ...webViews.globals,
};

export const members = {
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
  ...push.members,
  ...screen.members,
  ...store.members,
  ...uploads.members,
  ...webViews.members,
};
