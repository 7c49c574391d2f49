import { map } from 'rxjs';
import { Injectable } from '@angular/core';
import type { Reply } from '#bank/calls';
import type { Day } from '#base/days';
import { listedOrNone } from '#base/told';
import { ApiBase } from './api-base';

/** "OTHER": of a kind that the app doesn't know. */
export const partyTypes = ['BANK', 'GOVERNMENT', 'INSURER', 'OTHER'] as const;
export type PartyType = (typeof partyTypes)[number];

/** Who may look at the customer's accounts. What the bank doesn't say is empty. */
export interface AuthorizedPartner {
  readonly consumerClientId: string;
  readonly consumerName: string;
  readonly partyType: PartyType;
  readonly consentId: string;
  readonly consentDate: Day;
  readonly expiryDate: Day;
  /** The customer has taken it back before it could run out. */
  readonly revokedDate?: Day;
}

/** Those in force, or those that have run out or were taken back. */
export type ConsentStatus = 'active' | 'archived';

/** To whom the customer has given his yes. */
@Injectable({ providedIn: 'root' })
export class ApprovalsApi extends ApiBase {
  /** Asked anew each time: the customer may have dealt with them elsewhere. */
  getOutgoingAuthorizedPartners(status: ConsentStatus = 'active') {
    return this.call('openBanking/authorizedPartners', { query: { status } }).pipe(
      map((partners) => partnersIn(partners)),
    );
  }

  /** Those with a yes in force, for whoever manages the exchange. */
  apiGetBankDetail() {
    return this.call('openBanking/authorizedPartners', { query: { status: 'active' } }).pipe(
      map((partners) => partnersIn(partners)),
    );
  }

  /** The company may no longer look at his accounts. */
  apiRevokeThirdPartyeConsent(consumerClientId: string) {
    return this.call('openBanking/RevokeCustomerAgreementConsentAuthorizedPartner', {
      body: { consumerClientId },
    });
  }

  /** One of the company's consents ends; others stay. */
  revokeOutgoingAuthorizedPartners(consumerClientId: string, consentId: string) {
    return this.call('openBanking/revokeOutgoingAuthorizedPartners', {
      body: { consumerClientId, consentId },
    });
  }
}

/** The bank sends no list once none is left. */
const partnersIn = (partners: Reply<'openBanking/authorizedPartners'>): readonly AuthorizedPartner[] =>
  listedOrNone('consumerClientId', partners).map(({ partyType, ...told }) => ({
    consumerName: told.consumerClientId,
    consentId: '',
    consentDate: '',
    expiryDate: '',
    ...told,
    partyType: partyTypes.find((one) => one === partyType) ?? 'OTHER',
  }));
