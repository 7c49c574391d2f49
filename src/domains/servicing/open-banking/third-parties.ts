import { inject, Injectable } from '@angular/core';
import { catchError, EMPTY, map, mergeMap, type Observable } from 'rxjs';
import type { EntryOf, Reply } from '#bank/calls';
import type { Day } from '#base/days';
import { type Decimal, readDecimal } from '#base/money';
import { foremost, type Having, listedIfTold, numberIn } from '#base/told';
import { ApiBase } from '#business/api/api-base';
import { BridgeService } from '#core/bridge/bridge-service';
import { PHONE } from '#core/device/phone';
import { CommonService } from '#core/market/common-service';
import { Steps } from '#core/step-up/steps';
import type { Plan } from '#core/step-up/submission';
import {
  type AuthorizedPartner,
  partnersIn,
  type PartyType,
  partyTypes,
} from '../shared/authorized-partners';

declare module '#core/market/rule-service' {
  interface FeatureRules {
    /** The page on which the customer says who may exchange his data. */
    openBankingUrl: string;
    /** Whoever comes by link to link a new bank is first told where he is going. */
    isOpenbankingSpeedbumpEnabled: boolean;
  }
}

/** An account that the customer has elsewhere, or securities. */
interface Product {
  readonly productName: string;
  readonly displayAccountNumber: string;
  /** Missing where `respCode` says why. */
  readonly balance?: Decimal;
  readonly respCode?: string;
  /** The code of what kind of securities they are. An account has none. */
  readonly securityType?: number;
}

export interface Policy {
  readonly productName: string;
  readonly planType: string;
  readonly policy: {
    readonly productClass: string;
    readonly policyNumber: string;
    readonly sumAssured?: Decimal;
    readonly premium?: Decimal;
  };
}

/** What a customer has there. An insurer has policies, all others have products. */
export interface LinkedParty {
  readonly consumerClientId: string;
  readonly consumerName: string;
  readonly partyType: PartyType;
  readonly currencyCode: string;
  readonly products: readonly Product[];
  readonly policies: readonly Policy[];
}

export interface FinancialView {
  readonly updatedOn?: Day;
  /** Nothing where the bank doesn't list them. */
  readonly parties?: readonly LinkedParty[];
}

/** Who has several consents loses them together. He has had access since the first. */
export const eachOnce = <Partner extends Pick<AuthorizedPartner, 'consumerClientId' | 'consentDate'>>(
  partners: readonly Partner[],
): readonly Partner[] =>
  partners.filter((partner) => {
    const own = partners.filter(({ consumerClientId }) => consumerClientId === partner.consumerClientId);
    return foremost(own.sort((one, other) => one.consentDate.localeCompare(other.consentDate))) === partner;
  });

export type Purpose = 'UPDATE' | 'LINK';

@Injectable({ providedIn: 'root' })
export class ThirdParties extends ApiBase {
  private readonly phone = inject(BridgeService);
  private readonly hasPhone = inject(PHONE) !== undefined;
  private readonly common = inject(CommonService);
  private readonly steps = inject(Steps);

  getFinancialView() {
    return this.call('openBanking/financialView').pipe(
      map(({ updatedOn, parties }): FinancialView => ({
        updatedOn,
        parties: listedIfTold('consumerClientId', parties)?.map(partyIn),
      })),
    );
  }

  /** Those with a yes in force. */
  apiGetBankDetail() {
    return this.call('openBanking/authorizedPartners', { query: { status: 'active' } }).pipe(map(partnersIn));
  }

  /** The company may no longer look at his accounts. */
  apiRevokeThirdPartyeConsent(consumerClientId: string) {
    return this.call('openBanking/RevokeCustomerAgreementConsentAuthorizedPartner', {
      body: { consumerClientId },
    });
  }

  /** Only the phone can show the exchange's page, and tell how the visit there has ended. */
  get canProceed(): boolean {
    return this.hasPhone && Boolean(this.address);
  }

  /** The customer agrees at the exchange, and the bank fetches what he has agreed to. */
  proceed(purpose: Purpose, title: string, whereToLook: string): Plan<object> {
    return this.steps
      .given()
      .consult(() => this.agree(purpose, title))
      .request((body) => this.call('openBanking/collect', { body }), {
        whereToLook: { text: whereToLook },
      });
  }

  /** Nothing: he has left without a yes. */
  private agree(purpose: Purpose, title: string): Observable<{ readonly code: string }> {
    return this.phone.openPCLIwebView({ url: `${this.address}?purpose=${purpose}`, title }).pipe(
      map(({ url }) => url && new URL(url, document.baseURI).searchParams.get('code')),
      mergeMap((code) => (code ? [{ code }] : [])),
      catchError(() => EMPTY),
    );
  }

  private get address(): string {
    return this.common.getFeatureRuleByKey('openBankingUrl') || '';
  }
}

type Told = EntryOf<Reply<'openBanking/financialView'>['parties']>;

const partyIn = ({
  consumerClientId,
  consumerName = consumerClientId,
  partyType,
  currencyCode = '',
  products = [],
  policies = [],
}: Having<'consumerClientId', Told>): LinkedParty => ({
  consumerClientId,
  consumerName,
  partyType: partyTypes.find((one) => one === partyType) ?? 'OTHER',
  currencyCode,
  products: products.map(({ productName = '', displayAccountNumber = '', respCode, ...product }) => ({
    productName,
    displayAccountNumber,
    respCode,
    balance: readDecimal(product.balance),
    securityType: numberIn(product.securityType),
  })),
  policies: policies.map(({ productName = '', planType = '', policy = {} }) => ({
    productName,
    planType,
    policy: {
      productClass: policy.productClass ?? '',
      policyNumber: policy.policyNumber ?? '',
      sumAssured: readDecimal(policy.sumAssured),
      premium: readDecimal(policy.premium),
    },
  })),
});
