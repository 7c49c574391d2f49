/*
 * Fetches the customer's applications and settles their number and list, so that callers get both
 * even where the bank leaves one out. It also keeps the table that leads from the system where an
 * application was begun to the link on which it goes on.
 */
import { Injectable } from '@angular/core';
import { map } from 'rxjs';
import type { EntryOf, Reply } from '#bank/calls';
import { type Having, numberIn } from '#base/told';
import { ApiBase } from '#business/api/api-base';
import { listed } from '#core/calls/reply';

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
  BONDS: 'EBONDSINTRO',
} as const;

type Told = EntryOf<Reply<'myApplications/getApplications'>['requests']>;

/**
 * Only sourceSystemId is sure to be there. Code that reads the status, product or account must
 * reckon with their absence.
 */
export type ApplicationRequest = Having<'sourceSystemId', Told>;

export interface ApplicationList {
  readonly applicationCount: number;
  /** The latest first. */
  readonly requests: readonly ApplicationRequest[];
}

@Injectable({ providedIn: 'root' })
export class MyApplications extends ApiBase {
  getApplications() {
    return this.call('myApplications/getApplications').pipe(
      map(({ requests: told, applicationCount }): ApplicationList => {
        const count = numberIn(applicationCount);
        // A count of 0 settles it, so the list isn't even looked at and may be missing.
        const requests = count === 0 ? [] : listed('sourceSystemId', told);
        // The bank's count wins over the list's length, even if they differ; only where it gives
        // none are the entries counted, so three entries without a count give 3.
        return { applicationCount: count ?? requests.length, requests };
      }),
    );
  }
}
