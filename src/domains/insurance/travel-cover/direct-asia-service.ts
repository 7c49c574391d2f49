import { inject, Injectable } from '@angular/core';
import { EMPTY, expand, map, type Observable, reduce, switchMap } from 'rxjs';
import type { Decimal } from '#base/money';
import { BridgeService } from '#core/bridge/bridge-service';
import { AppController } from '#core/calls/app-controller';
import { rsData, type ServiceReply } from '#core/calls/reply';
import { Steps } from '#core/step-up/steps';
import type { Plan } from '#core/step-up/submission';
import { type Answer, orHindrance } from './hindrance';
import type { PaymentMethod } from './payment';
import type { IssuedPolicy, Offer, PlanId, PlansAndCover, Premium, SourceAccount } from './records';
import type { Traveller } from './travellers';
import type { Trip } from './trip';

interface EligibilityPage {
  readonly sourceAccounts: readonly SourceAccount[];
  /** Missing or empty on the last page. */
  readonly nextStartIndex?: string;
}

/** A plan for a trip, with all that makes its price. */
export interface Cover {
  readonly trip: Trip;
  readonly planId: PlanId;
  readonly optionalCovers: readonly string[];
  readonly promotionCode: string;
}

interface Order extends Cover {
  readonly isTravelling: boolean;
  readonly travellers: readonly Traveller[];
  readonly premiumAmount: Decimal;
  readonly paymentMethod: PaymentMethod;
  readonly sourceAccountId: string;
}

const group = 'travelCover';

const tripOf = ({ destination, ...trip }: Trip) => ({ ...trip, destinationId: destination?.id });

/** The bank's side of the travel cover that a partner insures. */
@Injectable({ providedIn: 'root' })
export class DirectAsiaService {
  private readonly bank = inject(AppController);
  private readonly phone = inject(BridgeService);
  private readonly steps = inject(Steps);

  getOffer(): Observable<Answer<Offer>> {
    return orHindrance(this.ask<Offer>('offer'));
  }

  getPlansAndCover(trip: Trip): Observable<PlansAndCover> {
    return this.ask<PlansAndCover>('plansAndCover', { trip: tripOf(trip) });
  }

  calculatePremium({ trip, ...cover }: Cover): Observable<Premium> {
    return this.ask<Premium>('calculatePremium', { ...cover, trip: tripOf(trip) });
  }

  /** All that can pay so much: the pages are asked for one after another. */
  getSourceAccounts(premiumAmount: Decimal): Observable<Answer<readonly SourceAccount[]>> {
    return orHindrance(
      this.getInsuranceSourceAccountEligibility(premiumAmount).pipe(
        expand(({ nextStartIndex }) =>
          nextStartIndex ? this.getInsuranceSourceAccountEligibility(premiumAmount, nextStartIndex) : EMPTY,
        ),
        reduce((all: readonly SourceAccount[], { sourceAccounts }) => [...all, ...sourceAccounts], []),
      ),
    );
  }

  private getInsuranceSourceAccountEligibility(
    premiumAmount: Decimal,
    nextStartIndex?: string,
  ): Observable<EligibilityPage> {
    return this.ask('sourceAccountEligibility', { premiumAmount }, { nextStartIndex });
  }

  purchase({ trip, travellers, ...order }: Order, whereToLook: string): Plan<IssuedPolicy> {
    const request = {
      ...order,
      trip: tripOf(trip),
      travellers: travellers.map(({ firstName, lastName, idNumber, dob, gender, ...one }) => ({
        firstName: firstName.trim(),
        lastName: lastName.trim(),
        idNumber: idNumber.toUpperCase(),
        dob,
        gender,
        residentStatusId: one.residentStatus?.id,
        relationshipTypeId: one.relationship?.relationshipTypeId,
      })),
    };
    return this.steps
      .given(request)
      .ask((sent) => this.bank.post<ServiceReply<{ readonly controlFlowId: string }>>(group, 'review', sent))
      .stepUp('travelCover')
      .request(
        ({ controlFlowId }) =>
          this.bank.post<ServiceReply<IssuedPolicy>>(group, 'issuePolicy', { controlFlowId }),
        { whereToLook: { text: whereToLook } },
      );
  }

  /** Shows the certificate of insurance on the phone. */
  showCertificate(policyNumber: string, pdfHeaderLabel: string): Observable<unknown> {
    return this.ask<{ readonly pdfBinary: string }>('certificate', { policyNumber }).pipe(
      switchMap(({ pdfBinary }) =>
        this.phone.r47GetpdfStatment(pdfBinary, { pdfHeaderLabel, pdfFileName: `${policyNumber}.pdf` }),
      ),
    );
  }

  private ask<Data>(
    operation: string,
    body = {},
    queryParam: Readonly<Record<string, string | undefined>> = {},
  ): Observable<Data> {
    return this.bank.post<ServiceReply<Data>>(group, operation, body, { queryParam }).pipe(map(rsData));
  }
}
