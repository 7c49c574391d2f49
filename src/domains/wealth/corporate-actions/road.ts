import { Injectable } from '@angular/core';
import { Submission } from '#core/step-up/submission';
import { PageRoad } from '#lumora/providers/page-road';
import type { Election } from './corporate-actions';
import type { EntitlementDetails, EntitlementEntry, EntitlementOption, SecurityType } from './records';

export type Figure = 'currentHoldings' | 'nominalAmount';

interface Road {
  readonly type?: SecurityType;
  readonly tab: 'Pending' | 'Replied';
  readonly entitlements?: readonly EntitlementEntry[];
  /** The one that he has opened. */
  readonly entitlement?: EntitlementDetails;
  /** The figure about which he wants to know more. */
  readonly figure?: Figure;
  /** The documents that he has opened, by the numbers of their entitlements. */
  readonly read: readonly (readonly [entitlementNumber: string, documentUrl: string])[];
  readonly election: Election;
  readonly hasAgreed: boolean;
  readonly reply: Submission;
  /** What he is about to choose or write: it counts once he has said so. */
  readonly option?: EntitlementOption;
  readonly typed: string;
  readonly note: string;
}

/** What the pages on corporate actions share. */
@Injectable({ providedIn: 'root' })
export class CorporateActionRoad extends PageRoad<Road> {
  constructor() {
    super((scope) => ({
      tab: 'Pending',
      read: [],
      election: { remarks: '' },
      hasAgreed: false,
      typed: '',
      note: '',
      reply: new Submission(scope),
    }));
  }

  /** The addresses of those that he has opened for this one. */
  get readHere(): readonly string[] {
    const { read, entitlement } = this.state;
    return read.filter(([number]) => number === entitlement?.entitlementNumber).map(([, url]) => url);
  }
}
