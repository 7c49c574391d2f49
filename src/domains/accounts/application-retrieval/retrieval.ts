import { map } from 'rxjs';
import { Injectable } from '@angular/core';
import type { EntryOf, Reply } from '#bank/calls';
import type { Having } from '#base/told';
import { ApiBase } from '#business/api/api-base';
import { listed, needed } from '#core/calls/reply';
import type { OpenApplication } from '#domains/accounts/shared/account-opening';

declare module '#core/market/rule-service' {
  interface FeatureRules {
    /** Applications are also found by their mobile number and e-mail address. */
    isApplicationRetrievalFlowSupported: boolean;
  }
}

type Told = Reply<'applicationRetrieval/pendingApplications'>;

export type PendingApplication = Having<'applicationId', EntryOf<Told['pendingApplications']>>;

export interface Retrieved {
  /** Opens each of them. */
  readonly controlFlowId: string;
  readonly pendingApplications: readonly PendingApplication[];
}

/** By which an application is found. */
type Details =
  { readonly applicationId: string } | { readonly mobileNumber: string; readonly emailAddress: string };

/** Finds what an applicant has begun. Only who gets the messages of its mobile number hears of it. */
@Injectable({ providedIn: 'root' })
export class ApplicationRetrieval extends ApiBase {
  /** The bank answers the same whether or not it knows such an application. */
  requestCode(details: Details) {
    return this.call('applicationRetrieval/requestCode', { body: details });
  }

  getPendingApplications(code: string) {
    return this.call('applicationRetrieval/pendingApplications', { body: { code } }).pipe(
      map(({ controlFlowId, pendingApplications }): Retrieved => ({
        controlFlowId: needed(controlFlowId),
        pendingApplications: listed('applicationId', pendingApplications),
      })),
    );
  }
}

export const hasCard = ({ products = [] }: PendingApplication): boolean =>
  products.some(({ productCategoryType }) => productCategoryType === 'PCCD');

export const handOver = (application: PendingApplication, controlFlowId: string): OpenApplication => ({
  applicationId: application.applicationId,
  controlFlowId,
  productType: hasCard(application) ? 'PCCD' : '',
});

/** As the customer has typed it. */
export interface Typed {
  readonly reference: string;
  readonly countryCode: string;
  readonly mobile: string;
  readonly email: string;
}

/** Nothing until one of the two ways is usable. The reference goes before the other. */
export function detailsIn({ reference, countryCode, mobile, email }: Typed): Details | undefined {
  const applicationId = reference.replace(/\s/g, '').toUpperCase();
  if (/^(?=.*\d)[A-Z\d-]+$/.test(applicationId)) return { applicationId };
  const number = mobile.replace(/[\s-]/g, '');
  const emailAddress = email.trim();
  const isUsable = /^\d{6,12}$/.test(number) && /^[^\s@]+@[^\s@]+\.[^\s@.]+$/.test(emailAddress);
  return isUsable ? { mobileNumber: countryCode + number, emailAddress } : undefined;
}
