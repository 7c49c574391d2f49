import type { Heard } from '#base/words';
import { inject, Injectable } from '@angular/core';
import { map, type Observable } from 'rxjs';
import { trusted } from '#base/addresses';
import type { Day } from '#base/days';
import type { Decimal } from '#base/money';
import { holdsWords } from '#base/text';
import { ApiBase } from '#business/api/api-base';
import type { AuthorizedPartner, ConsentStatus } from '#business/api/approvals-api';
import { needed, readBy, rsData, type ServiceReply } from '#core/calls/reply';
import { CommonService } from '#core/market/common-service';
import { Steps } from '#core/step-up/steps';
import type { Plan } from '#core/step-up/submission';

export interface Bank {
  readonly bankId: string;
  readonly bankTitle: string;
}

declare module '#core/market/rule-service' {
  interface FeatureRules {
    /** The banks whose accounts customers can see here. */
    iadsBanks: readonly Bank[];
    /** By the bank's id: it can be linked now. */
    [bank: `IADS_Enable_${string}`]: boolean;
    /** The profile says who can share in one direction only. */
    isPS_IADS_Signon_check: boolean;
  }
}

/** The customer sees here what he has at another bank. */
export interface IadsConsent {
  readonly consentId: string;
  readonly bankCode: string;
  readonly consentDate: Day;
  readonly expiryDate: Day;
  /** He has taken it back before it could run out. */
  readonly revokedDate?: Day;
  /** Those that he has there, while the consent is active. */
  readonly accounts?: readonly ExternalAccount[];
}

interface ExternalAccount {
  readonly productName: string;
  readonly displayAccountNumber: string;
  readonly currencyCode: string;
  /** Missing where the other bank has not told it. */
  readonly balance?: Decimal;
}

/** What has come of his latest visit at another bank. */
export interface ConsentResult {
  readonly bankCode: string;
  readonly isRenewed: boolean;
  readonly consentStatus: Heard<'PENDING' | 'ACTIVE' | 'REFUSED'>;
  readonly expiryDate?: Day;
  readonly consentDays?: number;
}

export interface HandOver {
  /** Where the other bank asks the customer. */
  readonly redirectUrl: string;
}

/** Accounts at another bank show here, or those here show elsewhere. */
export type Direction = 'incoming' | 'outgoing';

/** Of either direction. */
export interface Consent extends Pick<
  IadsConsent,
  'consentId' | 'consentDate' | 'expiryDate' | 'revokedDate' | 'accounts'
> {
  /** The other side's id and name. */
  readonly partyId: string;
  readonly name: string;
}

export const consentOfPartner = (partner: AuthorizedPartner): Consent => ({
  ...partner,
  partyId: partner.consumerClientId,
  name: partner.consumerName,
});

/** On which it runs out, or the customer has taken it back. */
export const endDay = ({ expiryDate, revokedDate = expiryDate }: Consent): Day => revokedDate;

export type SortKey = 'expiry' | 'name';

export const arranged = (consents: readonly Consent[], keyword: string, sort: SortKey): readonly Consent[] =>
  consents
    .filter(({ name }) => holdsWords(name, keyword))
    .sort((one, other) =>
      sort === 'name' ? one.name.localeCompare(other.name) : endDay(one).localeCompare(endDay(other)),
    );

const flowIdentifier = 'HK_IADS_CN_FLOW_CONSENTS';
const group = 'iadsConsentDashboard';

@Injectable({ providedIn: 'root' })
export class DataSharing extends ApiBase {
  private readonly common = inject(CommonService);
  private readonly steps = inject(Steps);

  /** The banks that can be linked. */
  get iadsList(): readonly Bank[] {
    return this.banks.filter(({ bankId }) => this.common.getFeatureRuleByKey(`IADS_Enable_${bankId}`));
  }

  nameOf(bankCode: string): string {
    return this.banks.find(({ bankId }) => bankId === bankCode)?.bankTitle ?? bankCode;
  }

  consentOfBank(consent: IadsConsent): Consent {
    return { ...consent, partyId: consent.bankCode, name: this.nameOf(consent.bankCode) };
  }

  /** A customer without consents may get null. */
  getIadsConsentList(status: ConsentStatus): Observable<ServiceReply<readonly IadsConsent[] | null> | null> {
    const queryParam = { modality: flowIdentifier, ...(status === 'archived' && { status }) };
    return this.requestWithoutRow(group, 'consentList', null, { queryParam });
  }

  revoke({ consentId, partyId: bankCode }: Consent): Observable<ServiceReply | null> {
    const consent = { bankCode, flowIdentifier };
    return this.requestWithoutRow<{ revokedDate?: Day }>(group, 'consentRevoke', consent, {
      uriParam: [consentId],
    }).pipe(
      map((reply) => {
        if (!rsData(reply).revokedDate)
          throw new Error('The bank does not say since when the consent has ended');
        return reply;
      }),
    );
  }

  /** From then on the other bank expects the customer. */
  askBank(bankCode: string, renewed: Consent | undefined, whereToLook: string): Plan<HandOver> {
    const consent = { bankCode, flowIdentifier };
    return this.steps.given().request(
      () =>
        (renewed
          ? this.requestWithoutRow<HandOver>(group, 'consentRenewCreate', consent, {
              uriParam: [renewed.consentId],
            })
          : this.requestWithoutRow<HandOver>(group, 'consentCreate', consent)
        ).pipe(readBy(({ redirectUrl }) => ({ redirectUrl: needed(trusted(redirectUrl) || undefined) }))),
      { whereToLook: { text: whereToLook } },
    );
  }

  /** Null: he has been at none. */
  getResult(): Observable<ServiceReply<ConsentResult | null> | null> {
    return this.requestWithoutRow(group, 'consentResult');
  }

  private get banks(): readonly Bank[] {
    return this.common.getFeatureRuleByKey('iadsBanks') || [];
  }
}
