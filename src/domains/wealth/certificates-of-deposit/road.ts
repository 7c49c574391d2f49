import { inject } from '@angular/core';
import { type CanActivateFn, convertToParamMap, type ParamMap, Router } from '@angular/router';
import type { Decimal } from '#base/money';
import type { Scope } from '#base/scope';
import { Road } from '#core/session/road';
import { Submission } from '#core/step-up/submission';
import { asides } from '../bond-buy/public';
import type { Payer } from '../shared/account-row';
import type { FundAccount } from '../shared/fund-records';
import type {
  CertificateKey,
  CertificateOffer,
  ConfirmedCertificateOrder,
  OfferedCertificate,
  ReviewedCertificateOrder,
} from './records';

/** What the customer does at each address. All that is about one certificate has its key. */
export const steps = {
  list: 'certificates-deposit/deposit-list',
  help: 'certificates-deposit/help-page',
  /** With its `securityCode`, and the `accountId` where it lies. */
  holding: 'certificates-deposit/holding-detail',
  certificate: 'certificates-deposit/deposit-detail',
  documents: 'certificates-deposit/review-document',
  order: 'certificates-deposit/trade-using',
  review: 'certificates-deposit/trade-recap',
  result: 'certificates-deposit/trade-confirmation',
} as const;

/** In the order in which the customer reads them. */
export const papers = ['Facts', 'Prospectus', 'Termsheet', 'InvRisk'] as const;
export type Paper = (typeof papers)[number];

interface CertificatePurchase {
  readonly key: CertificateKey;
  /** He has read its documents, and agreed to them. */
  hasAgreed: boolean;
  amount?: Decimal;
  /** Will hold the certificate. */
  account?: FundAccount;
  settlementAccount?: Payer;
  /** What the bank has made of the order last. */
  reviewed?: ReviewedCertificateOrder;
  readonly purchase: Submission<ConfirmedCertificateOrder>;
}

export const keyIn = (address: ParamMap): CertificateKey => ({
  securityCode: address.get('securityCode') ?? '',
  stockMarket: address.get('stockMarket') ?? '',
  currencyCode: address.get('currencyCode') ?? '',
});

/** For the address of what is about this certificate. */
export const keyOf = ({ securityCode, stockMarket, currencyCode }: CertificateKey): CertificateKey => ({
  securityCode,
  stockMarket,
  currencyCode,
});

/** What the list has said of a certificate, if he has come from there. */
export function listedAs({ securityCode }: CertificateKey): OfferedCertificate | undefined {
  const { listed } = certificateRoad.state;
  return listed?.securityCode === securityCode ? listed : undefined;
}

/** The id of his offer, unless it is for another certificate. */
export function offerFor({ securityCode }: CertificateKey): string | undefined {
  const { offer } = certificateRoad.state;
  return offer?.ecdOffer && offer.ecdOffer !== securityCode ? undefined : offer?.offerId;
}

const newOrder = (scope: Scope, address = convertToParamMap({})): CertificatePurchase => ({
  key: keyIn(address),
  hasAgreed: false,
  purchase: new Submission(scope),
});

interface Visit {
  /** He looks at his own certificates, and not at those on offer. */
  isAtHoldings: boolean;
  /** The one with which he has come. */
  offer?: CertificateOffer;
  /** As the address of his first screen names it. */
  offerId?: string;
  /** It has ended, and he knows. */
  missedOfferId?: string;
  /** The bank has said so before he has ordered anything. */
  needsCare?: boolean;
  /** The certificate that he has opened last, as the list has it. */
  listed?: OfferedCertificate;
  /** What he has opened, by the certificate's code. */
  readonly opened: Map<string, Set<Paper>>;
  order: CertificatePurchase;
}

export const certificateRoad = new Road(
  (scope): Visit => ({ isAtHoldings: false, opened: new Map(), order: newOrder(scope) }),
  steps.list,
  // He opens an account there.
  [...asides, '/ebonds/'],
);

/** An order begins with each certificate, and after each purchase. */
export const begin: CanActivateFn = ({ queryParamMap }) => {
  const { state, scope } = certificateRoad;
  const securityCode = queryParamMap.get('securityCode');
  if (!securityCode) return inject(Router).parseUrl(steps.list);
  if (state.order.purchase.isSpent || state.order.key.securityCode !== securityCode)
    state.order = newOrder(scope, queryParamMap);
  return true;
};

/** The guard of a step that leads to an earlier one when it is opened without what it needs. */
export const needs =
  (isReady: (order: CertificatePurchase) => boolean, otherwise: string): CanActivateFn =>
  ({ queryParams }) =>
    isReady(certificateRoad.state.order) || inject(Router).createUrlTree([otherwise], { queryParams });
