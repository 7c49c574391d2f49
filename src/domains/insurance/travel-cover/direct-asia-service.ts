/*
 * Turns the steps of buying travel cover into calls to the bank and reads the replies into
 * records. The offer and the source accounts can answer with a hindrance, while the other calls
 * leave a failure to whoever subscribes. Pricing and purchase both build on `coverOf`, so the
 * cover goes out in the same shape each time. A purchase runs in a fixed order: the review brings
 * a `controlFlowId`, the step-up follows, and the policy is issued by that id.
 */
import { BankService } from '#core/calls/bank-service';
import { inject, Injectable } from '@angular/core';
import { map, type Observable, switchMap } from 'rxjs';
import type { Decimal } from '#base/money';
import { RewardsApi } from '#business/api/rewards-api';
import { BridgeService } from '#core/bridge/bridge-service';
import { allPages } from '#core/calls/pages';
import { listed, needed } from '#core/calls/reply';
import { Steps } from '#core/step-up/steps';
import type { Plan } from '#core/step-up/submission';
import { AppStore } from '#core/stores/app-store';
import { type Answer, orHindrance } from './hindrance';
import { getPaymentOptions, type PaymentMethod } from './payment';
import { offerIn, plansIn, premiumIn, sourceIn } from './readers';
import type { IssuedPolicy, Offer, PlanId, PlansAndCover, Premium, SourceAccount } from './records';
import type { Traveller } from './travellers';
import type { Trip } from './trip';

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
  /**
   * Taken as given: `purchase` sends it on without asking for the price again, so it has to belong
   * to the same trip, plan and options.
   */
  readonly premiumAmount: Decimal;
  readonly paymentMethod: PaymentMethod;
  readonly sourceAccountId: string;
}

/**
 * Puts the id in place of the whole destination: `{ destination: { id: 'X', value: 'Y' }, startsOn
 * }` becomes `{ startsOn, destinationId: 'X' }`. Without a destination the id is undefined.
 */
const tripOf = ({ destination, ...trip }: Trip) => ({ ...trip, destinationId: destination?.id });

/**
 * Wraps each id of a chosen option in an object: `['a', 'b']` goes out as `[{ coverId: 'a' }, {
 * coverId: 'b' }]`, and no options as an empty list.
 */
const coverOf = ({ trip, planId, optionalCovers, promotionCode }: Cover) => ({
  trip: tripOf(trip),
  planId,
  selectedOptionalCover: optionalCovers.map((coverId) => ({ coverId })),
  promotionCode,
});

/** The bank's side of the travel cover that a partner insures. */
@Injectable({ providedIn: 'root' })
export class DirectAsiaService {
  private readonly bank = inject(BankService);
  private readonly phone = inject(BridgeService);
  private readonly rewards = inject(RewardsApi);
  private readonly steps = inject(Steps);
  private readonly store = inject(AppStore);

  getOffer(): Observable<Answer<Offer>> {
    const profile = this.store.getCustomerProfile();
    return orHindrance(this.bank.call('travelCover/offer').pipe(map((told) => offerIn(told, profile))));
  }

  getPlansAndCover(trip: Trip): Observable<PlansAndCover> {
    return this.bank.call('travelCover/plansAndCover', { body: { trip: tripOf(trip) } }).pipe(map(plansIn));
  }

  calculatePremium(cover: Cover): Observable<Premium> {
    return this.bank.call('travelCover/calculatePremium', { body: coverOf(cover) }).pipe(map(premiumIn));
  }

  /** All that can pay so much: the pages are asked for one after another. */
  getSourceAccounts(premiumAmount: Decimal): Observable<Answer<readonly SourceAccount[]>> {
    // Read once when the method is called, so the accounts of all pages are read against the same
    // profile.
    const profile = this.store.getCustomerProfile();
    // The pages are flattened into one list before any account is read. The check on payment
    // options stands after `orHindrance`, so it sees both outcomes: an empty list is truthy and is
    // still checked, while a hindrance from the bank has no `found` and passes unchanged.
    return orHindrance(
      allPages((start) => this.getInsuranceSourceAccountEligibility(premiumAmount, start)).pipe(
        map((pages) => pages.flatMap((page) => listed('sourceAccountId', page.sourceAccounts))),
        map((sources) => sources.map((source) => sourceIn(source, profile))),
      ),
    ).pipe(
      // Without a word from the bank it is the same: nothing here can pay.
      map((answer): Answer<readonly SourceAccount[]> =>
        answer.found && getPaymentOptions(answer.found).length === 0
          ? { hindrance: 'accountsWithInsufficientFunds' }
          : answer,
      ),
    );
  }

  /**
   * One page of accounts. `allPages` supplies the start index, and the amount goes along each
   * time, so every page is asked about the same premium.
   */
  private getInsuranceSourceAccountEligibility(premiumAmount: Decimal, nextStartIndex?: string) {
    return this.bank.call('travelCover/sourceAccountEligibility', {
      body: { premiumAmount },
      query: { nextStartIndex },
    });
  }

  purchase(order: Order, whereToLook: string): Plan<IssuedPolicy> {
    const { isTravelling, premiumAmount, paymentMethod, sourceAccountId } = order;
    // Reshapes the order for the bank: names lose the spaces around them, and an id number such as
    // `a12b` goes out as `A12B`. Status and relationship shrink to their ids, which are undefined
    // where nothing was chosen.
    const request = {
      ...coverOf(order),
      isTravelling,
      premiumAmount,
      paymentMethod,
      sourceAccountId,
      travellers: order.travellers.map(({ residentStatus, relationship, ...one }) => ({
        firstName: one.firstName.trim(),
        lastName: one.lastName.trim(),
        residentStatus: { id: residentStatus?.id },
        idNumber: one.idNumber.toUpperCase(),
        dob: { requestFormat: one.dob },
        gender: { value: one.gender },
        relationship: { relationshipTypeId: relationship?.relationshipTypeId },
      })),
    };
    // The whole request goes to the review alone. What follows knows it by `controlFlowId`, so a
    // changed order needs a new review before it can be issued.
    return this.steps
      .given(request)
      .ask((body) =>
        this.bank
          .call('travelCover/review', { body })
          .pipe(map(({ controlFlowId }) => ({ controlFlowId: needed(controlFlowId) }))),
      )
      .stepUp('travelCover')
      .request(
        ({ controlFlowId }) => {
          // Nothing of the order is sent again here. When points pay, `sourceAccountId` also goes
          // to the rewards through `spendsPoints`; with any other method the call is left as it
          // is.
          const answer = this.bank.call('travelCover/issuePolicy', { body: { controlFlowId } });
          return paymentMethod === 'point' ? answer.pipe(this.rewards.spendsPoints(sourceAccountId)) : answer;
        },
        { whereToLook: { text: whereToLook } },
      );
  }

  /** Shows the certificate of insurance on the phone. */
  showCertificate(policyNumber: string, pdfHeaderLabel: string): Observable<unknown> {
    // The phone is asked only after the bank's reply has arrived. The policy number also names the
    // file: `P123` gives `P123.pdf`.
    return this.bank.call('travelCover/certificate', { body: { policyNumber } }).pipe(
      switchMap(({ pdfBinary }) =>
        this.phone.r47GetpdfStatment(needed(pdfBinary), {
          pdfHeaderLabel,
          pdfFileName: `${policyNumber}.pdf`,
        }),
      ),
    );
  }
}
