import { inject, Injectable, NgZone } from '@angular/core';
import { certificate } from './families/certificate';
import { customer } from './families/customer';
import { device } from './families/device';
import { documents } from './families/documents';
import { encryption } from './families/encryption';
import { handOffs } from './families/hand-offs';
import { identity } from './families/identity';
import { qrCodes } from './families/qr-codes';
import { screen } from './families/screen';
import { softToken } from './families/soft-token';
import { webViews } from './families/web-views';
import type { Row } from './operation';

const tables = {
  ...certificate,
  ...customer,
  ...device,
  ...documents,
  ...encryption,
  ...handOffs,
  ...identity,
  ...qrCodes,
  ...screen,
  ...softToken,
  ...webViews,
};

type Members = { readonly [Name in keyof typeof tables]: ReturnType<(typeof tables)[Name]> };

/** Has a member for each row of the tables. */
const BridgeMembers = class {
  constructor() {
    const zone = inject(NgZone);
    const rows: readonly [string, Row<unknown>][] = Object.entries(tables);
    Object.assign(this, Object.fromEntries(rows.map(([name, row]) => [name, row(zone)])));
  }
} as new () => Members;

/**
 * The phone, for screens, services and providers. Where there is no phone, or one that lacks an operation,
 * its stream fails, its promise rejects, and an operation without a result only writes a line to the log.
 */
@Injectable({ providedIn: 'root' })
export class BridgeService extends BridgeMembers {
  /** Empty in a browser. */
  readonly nativeValues = window.nativeValues ?? {};
  readonly isCoreApp = this.nativeValues.isCoreApp === true;
}
