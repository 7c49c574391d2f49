import { listedOrNone } from '#base/told';
import { BankService } from '#core/calls/bank-service';
import { inject, Injectable } from '@angular/core';
import { map, type Observable } from 'rxjs';
import type { CustomerType } from './customer-type';

/** Whom an offer is for, with the segment by which the bank knows him. */
const segmentsByRole = {
  EMGM_CC: 'CARDS',
  EMGM_OS: 'OSTRIMA',
  EMGM_VG: 'VELGRAVE',
  EMGM_ZJQ: 'PELLANDER',
  EMGM_LOAN: 'LOAN',
} as const;

export type OfferRole = keyof typeof segmentsByRole;

const roles = Object.keys(segmentsByRole) as readonly OfferRole[];

/** Whoever is offered what cards bring keeps that, whatever segment the bank names later. */
export function getOfferRole(
  customerSegment: string | undefined,
  userType: CustomerType,
  current?: OfferRole,
): OfferRole {
  if (!customerSegment) return userType === 'USER_CREDIT' ? 'EMGM_CC' : 'EMGM_OS';
  if (current === 'EMGM_CC') return current;
  if (current === 'EMGM_OS' && customerSegment === segmentsByRole.EMGM_CC) return current;
  return roles.find((role) => segmentsByRole[role] === customerSegment) ?? 'EMGM_OS';
}

/** One of the bank's own, beside those of the customer's role. */
export interface OfferBlock {
  readonly offerId: string;
  readonly Txt_eMGM_Card_Block_Header: string;
  /** May hold markup. */
  readonly Txt_eMGM_Card_Block_Desc1: string;
  readonly Txt_eMGM_Card_Block_Desc2?: string;
  readonly Lbl_eMGM_Card_Block_Refer?: string;
  readonly image?: string;
  /** It has a page for everybody, and nothing to share. */
  readonly eMGM_Segment_Type?: string;
  readonly staticLink?: string;
}

export interface ReferralOffers {
  readonly customerSegment?: string;
  /** The address says who has sent the friend: no further words are needed. */
  readonly isReferralCodeSupported: boolean;
  readonly offers: readonly OfferBlock[];
}

/** What the friend gets. */
export const referralText = (
  address: string,
  { isReferralCodeSupported }: Pick<ReferralOffers, 'isReferralCodeSupported'>,
  { smsMessage, terms }: { readonly smsMessage: string; readonly terms: string },
): string => [...(isReferralCodeSupported ? [] : [smsMessage]), address, terms].join('\n\n');

/** The bank's side of referring friends. */
@Injectable({ providedIn: 'root' })
export class EMgmService {
  private readonly bank = inject(BankService);

  getOffers(): Observable<ReferralOffers> {
    return this.bank.call('eMgm/getOffers').pipe(
      map(({ customerSegment, isReferralCodeSupported, offers }) => ({
        customerSegment,
        isReferralCodeSupported: isReferralCodeSupported === true,
        offers: listedOrNone('offerId', offers).map(
          ({ Txt_eMGM_Card_Block_Header = '', Txt_eMGM_Card_Block_Desc1 = '', ...offer }) => ({
            ...offer,
            Txt_eMGM_Card_Block_Header,
            Txt_eMGM_Card_Block_Desc1,
          }),
        ),
      })),
    );
  }

  /** The customer's own address for an offer. Empty: there is none. */
  generateOfferUrl(offer: OfferRole | OfferBlock): Observable<string> {
    const offerId = typeof offer === 'string' ? offer : offer.offerId;
    return this.bank
      .call('eMgm/generateOfferUrl', { body: { offerId } })
      .pipe(map(({ offerUrl }) => (offerUrl ? new URL(offerUrl, document.baseURI).href : '')));
  }
}
