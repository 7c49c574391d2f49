import type { Heard } from '#base/words';
import { Injectable } from '@angular/core';
import type { Day } from '#base/days';
import { ApiBase } from '#business/api/api-base';
import { readBy } from '#core/calls/reply';

/** Begun on paper, at a branch. */
export const FC_FORM = 'FC_FORM';

/** Where applications are begun, and the link under which the customer goes on with them. */
export const sourceSystems = {
  CARDS: 'LUMORA_APPLYCARD',
  ADD_ON_CARDS: 'LUMORA_ADDONCARD',
  CREDIT_LINES: 'LUMORA_CREDITLINE',
  CREDIT_LIMITS: 'LUMORA_CREDITLIMIT',
  LOANS: 'LUMORA_PERSONALLOAN',
  ACCOUNTS: 'LUMORA_FURTHERACCOUNT',
  ONLINE_SAVINGS: 'LUMORA_OPENACCOUNT',
  SECURITIES: 'LUMORA_ACQEBROKERAGE',
} as const;

export interface ApplicationRequest {
  readonly sourceSystemName: Heard<keyof typeof sourceSystems | typeof FC_FORM>;
  /** Its id there, and its reference. */
  readonly sourceSystemId: string;
  readonly productName?: string;
  readonly productCode?: string;
  /** "DRAFT" waits for the customer, "PENDING" for the bank. */
  readonly applicationStatus?: Heard<'DRAFT' | 'PENDING' | 'BOOKED' | 'DECLINED'>;
  readonly startedOn?: Day;
  /** Of the account or card that it is about, or that has come of it. None: that is closed. */
  readonly accountKey?: string;
}

export interface ApplicationList {
  readonly applicationCount: number;
  /** The latest first. */
  readonly requests: readonly ApplicationRequest[];
}

@Injectable({ providedIn: 'root' })
export class MyApplications extends ApiBase {
  getApplications() {
    return this.requestWithoutRow<Partial<ApplicationList>>('applicationTracker', 'getApplications').pipe(
      readBy(({ requests = [], applicationCount = requests.length }): ApplicationList => ({
        applicationCount,
        requests,
      })),
    );
  }
}
