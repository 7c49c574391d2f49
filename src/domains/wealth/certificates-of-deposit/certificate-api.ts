import { inject, Injectable } from '@angular/core';
import { EMPTY, expand, map, type Observable, reduce } from 'rxjs';
import { ApiBase } from '#business/api/api-base';
import { MessagesApi } from '#business/api/messages-api';
import { readBy, rsData } from '#core/calls/reply';
import type { WhereToLook } from '#core/market/app-utils';
import { Lasts } from '#core/session/lasts';
import { Steps } from '#core/step-up/steps';
import type { Plan } from '#core/step-up/submission';
import type {
  CertificateHolding,
  CertificateOffer,
  CertificateRecord,
  CertificateWish,
  PlacedCertificateOrder,
  ReviewedCertificateOrder,
} from './records';

const group = 'ecd';

interface Page<Item> {
  readonly investmentDetails: readonly Item[];
  readonly nextStartIndex?: string;
}

/** The bank's certificates of deposit. Who buys them, and from where he pays, `EbondsApiService` knows. */
@Injectable({ providedIn: 'root' })
export class CertificateDepositApiService extends ApiBase {
  private readonly messages = inject(MessagesApi);
  private readonly steps = inject(Steps);
  @Lasts('session') private hasNotified = false;

  /** Those that can be ordered, the highest yield first. */
  getIpoList(): Observable<readonly CertificateRecord[]> {
    return this.all('getIpoList', []);
  }

  getCredIPO(securityCode: string): Observable<CertificateRecord> {
    return this.request<{ readonly investmentDetails: CertificateRecord }>(group, 'getCredIPO', {
      securityCode,
    }).pipe(map((reply) => rsData(reply).investmentDetails));
  }

  /** What the customer has ordered for this account, and doesn't hold yet. */
  getInproccessOrderList(accountId: string): Observable<readonly PlacedCertificateOrder[]> {
    return this.all('getInproccessOrderList', [accountId]);
  }

  getExsitHoldingList(accountId: string): Observable<readonly CertificateHolding[]> {
    return this.all('getExsitHoldingList', [accountId]);
  }

  /** Nothing where the offer has ended, or was for somebody else. */
  getOfferDetail(offerId: string): Observable<CertificateOffer | undefined> {
    return this.request<{ readonly offerDetail?: CertificateOffer }>(group, 'getOfferDetail', {
      offerId,
    }).pipe(map((reply) => rsData(reply).offerDetail));
  }

  customerSpecialCategoryCheck(): Observable<boolean> {
    return this.request<{ readonly customerSpecialCategoryFlag: boolean }>(
      group,
      'customerSpecialCategoryCheck',
      {},
    ).pipe(map((reply) => rsData(reply).customerSpecialCategoryFlag));
  }

  /** The bank writes to whoever looks at certificates what he risks with them, once in a visit. */
  notifyAlert(): void {
    if (this.hasNotified) return;
    this.hasNotified = true;
    this.messages
      .notifyAlert({ messageCode: 'CERTIFICATE_RISKS', notes: [] })
      .subscribe({ error: () => undefined });
  }

  /** Changes nothing yet. */
  preprocess(wish: CertificateWish): Observable<ReviewedCertificateOrder> {
    return this.request<ReviewedCertificateOrder>(group, 'ecdTradePreprocess', wish).pipe(map(rsData));
  }

  /** @param topUpDeclared he will pay in what his account lacks. */
  confirmation(
    { controlFlowId, ...reviewed }: ReviewedCertificateOrder,
    topUpDeclared: boolean,
    whereToLook: WhereToLook,
  ): Plan<PlacedCertificateOrder> {
    return this.steps
      .given({ controlFlowId, topUpDeclared })
      .stepUp('ecd')
      .request(
        (order) =>
          this.request<Partial<PlacedCertificateOrder>>(group, 'ecdTradeConfirmation', order).pipe(
            readBy((placed): PlacedCertificateOrder => ({ ...reviewed, orderStatus: 'PLACED', ...placed })),
          ),
        { whereToLook },
      );
  }

  private all<Item>(operation: string, uriParam: readonly string[]): Observable<readonly Item[]> {
    const ask = (nextStartIndex?: string) =>
      this.request<Page<Item>>(group, operation, {}, { uriParam, queryParam: { nextStartIndex } }).pipe(
        map(rsData),
      );
    return ask().pipe(
      expand(({ nextStartIndex }) => (nextStartIndex ? ask(nextStartIndex) : EMPTY)),
      reduce((found: readonly Item[], { investmentDetails }) => [...found, ...investmentDetails], []),
    );
  }
}
