import { inject, Injectable } from '@angular/core';
import { map } from 'rxjs';
import type { EntryOf, Reply } from '#bank/calls';
import { trusted } from '#base/addresses';
import { type Day, readDay } from '#base/days';
import { type Decimal, readDecimal } from '#base/money';
import { holdsWords } from '#base/text';
import { listedOrNone } from '#base/told';
import { ApiBase } from '#business/api/api-base';
import { refusal } from '#core/calls/failure';
import { needed } from '#core/calls/reply';
import { CommonService } from '#core/market/common-service';
import { type AuthorizedPartner, partnersIn } from '../shared/authorized-partners';

export interface Bank {
  readonly bankId: string;
  readonly bankTitle: string;
}

declare module '#core/market/rule-service' {
  interface FeatureRules {
    /** By the bank's id: it can be linked now. */
    [bank: `IADS_Enable_${string}`]: boolean;
    /** The profile says who can share in one direction only. */
    isPS_IADS_Signon_check: boolean;
  }
}

interface ExternalAccount {
  readonly productName: string;
  readonly displayAccountNumber: string;
  readonly currencyCode: string;
  /** Missing where the other bank has not told it. */
  readonly balance?: Decimal;
}

/** What has come of his latest visit at another bank. */
export type ConsentResult = Reply<'iadsConsentDashboard/consentResult'> & { readonly bankCode: string };

/** Those in force, or those that have run out or were taken back. */
export type ConsentStatus = 'active' | 'archived';

/** Accounts at another bank show here, or those here show elsewhere. */
export type Direction = 'incoming' | 'outgoing';

type DayOf = 'consentDate' | 'expiryDate' | 'revokedDate';

/** Of either direction. */
export interface Consent {
  readonly consentId: string;
  readonly consentDate?: Day;
  readonly expiryDate?: Day;
  /** The customer has taken it back before it could run out. */
  readonly revokedDate?: Day;
  /** Those that he has there, while the consent is active. */
  readonly accounts?: readonly ExternalAccount[];
  /** The other side's id and name. */
  readonly partyId: string;
  readonly name: string;
}

const daysIn = ({ consentDate, expiryDate, revokedDate }: Partial<Record<DayOf, string>>) => ({
  consentDate: readDay(consentDate),
  expiryDate: readDay(expiryDate),
  revokedDate: readDay(revokedDate),
});

export const consentOfPartner = (partner: AuthorizedPartner): Consent => ({
  ...partner,
  ...daysIn(partner),
  partyId: partner.consumerClientId,
  name: partner.consumerName,
});

/** On which it runs out, or the customer has taken it back. */
export const endDay = ({ expiryDate, revokedDate = expiryDate }: Consent): Day | undefined => revokedDate;

export type SortKey = 'expiry' | 'name';

export const arranged = (consents: readonly Consent[], keyword: string, sort: SortKey): readonly Consent[] =>
  consents
    .filter(({ name }) => holdsWords(name, keyword))
    .sort((one, other) =>
      sort === 'name'
        ? one.name.localeCompare(other.name)
        : (endDay(one) ?? '').localeCompare(endDay(other) ?? ''),
    );

const flowIdentifier = 'HK_IADS_CN_FLOW_CONSENTS';

@Injectable({ providedIn: 'root' })
export class DataSharing extends ApiBase {
  private readonly common = inject(CommonService);

  /** Those that can be linked now. */
  iadsList(banks: readonly Bank[]): readonly Bank[] {
    return banks.filter(({ bankId }) => this.common.getFeatureRuleByKey(`IADS_Enable_${bankId}`));
  }

  /** Whoever shares nothing yet gets no list: he can still link a bank. */
  getIadsConsentList(status: ConsentStatus, banks: readonly Bank[]) {
    const query = { modality: flowIdentifier, ...(status === 'archived' && { status }) };
    return this.call('iadsConsentDashboard/consentList', { query }).pipe(
      map((consents) =>
        listedOrNone('consentId', consents).map(({ bankCode = '', accounts, ...consent }): Consent => ({
          ...consent,
          ...daysIn(consent),
          partyId: bankCode,
          name: nameOf(bankCode, banks),
          accounts: accounts?.map(accountIn),
        })),
      ),
    );
  }

  /** Who may look at his accounts. Asked anew each time: he may have dealt with them elsewhere. */
  getOutgoingAuthorizedPartners(status: ConsentStatus) {
    return this.call('openBanking/authorizedPartners', { query: { status } }).pipe(map(partnersIn));
  }

  /** One of the company's consents ends; others stay. */
  revokeOutgoingAuthorizedPartners(consumerClientId: string, consentId: string) {
    return this.call('openBanking/revokeOutgoingAuthorizedPartners', {
      body: { consumerClientId, consentId },
    });
  }

  /** It has ended only where the bank says since when. */
  revoke({ consentId, partyId: bankCode }: Consent) {
    const body = { bankCode, flowIdentifier };
    return this.call('iadsConsentDashboard/consentRevoke', { uri: [consentId], body }).pipe(
      map((told) => {
        if (told.revokedDate) return told;
        throw refusal({});
      }),
    );
  }

  /** From then on the other bank expects the customer. Nothing is shared before he has agreed there. */
  askBank(bankCode: string, renewed: Consent | undefined) {
    const body = { bankCode, flowIdentifier };
    const request = renewed
      ? this.call('iadsConsentDashboard/consentRenewCreate', { uri: [renewed.consentId], body })
      : this.call('iadsConsentDashboard/consentCreate', { body });
    return request.pipe(
      map(({ redirectUrl }) => ({ redirectUrl: needed(trusted(redirectUrl) || undefined) })),
    );
  }

  /** Nothing: he has been at none. */
  getResult() {
    return this.call('iadsConsentDashboard/consentResult').pipe(
      map(({ bankCode, ...result }): ConsentResult | undefined =>
        bankCode ? { ...result, bankCode } : undefined,
      ),
    );
  }
}

export const nameOf = (bankCode: string, banks: readonly Bank[]): string =>
  banks.find(({ bankId }) => bankId === bankCode)?.bankTitle ?? bankCode;

type Told = EntryOf<Reply<'iadsConsentDashboard/consentList'>>['accounts'];

const accountIn = ({
  productName = '',
  displayAccountNumber = '',
  currencyCode = '',
  balance,
}: EntryOf<Told>) => ({
  productName,
  displayAccountNumber,
  currencyCode,
  balance: readDecimal(balance),
});
