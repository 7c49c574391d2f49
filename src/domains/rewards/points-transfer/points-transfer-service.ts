/*
 * Fetches the partners to which a card's points can go, and prepares the order that transfers
 * them. The bank's entries are loosely filled, so partnerIn() turns each into a complete Partner
 * or drops it, and the code after it needs no checks for missing fields. The order becomes a plan
 * with a step-up before the request.
 */
import { type Having, numberIn } from '#base/told';
import { BankService } from '#core/calls/bank-service';
import { inject, Injectable } from '@angular/core';
import { map, type Observable } from 'rxjs';
import type { EntryOf, Reply } from '#bank/calls';
import { type Decimal, isPositive, readDecimal } from '#base/money';
import { RewardsApi } from '#business/api/rewards-api';
import { listed } from '#core/calls/reply';
import { Steps } from '#core/step-up/steps';
import type { Plan } from '#core/step-up/submission';
import { mostFor } from '../shared/exchange';
import type { RewardCard } from '../shared/reward-cards';
import { type Partner, withNumbers } from './partners';

export interface Offer {
  readonly partners: readonly Partner[];
  /** For each transfer. The card is charged with it. */
  readonly membershipFee?: Decimal;
}

/**
 * The order is given to the steps as a whole, and the request's body comes from there.
 */
interface TransferOrder {
  readonly cardId: string;
  readonly affinityPartnerId: string;
  readonly membershipCardNumber: string;
  readonly saveToFavoriteInfo: boolean;
  /** What the card gives. */
  readonly selectedPointsMilesToTransfer: number;
}

export type Receipt = Reply<'rewardsRedeem/RewardsPointsTransferAdd'>;

/** The bank's side of points that go to airlines and hotels. */
@Injectable({ providedIn: 'root' })
export class PointsTransferService {
  private readonly bank = inject(BankService);
  private readonly rewards = inject(RewardsApi);
  private readonly steps = inject(Steps);

  /**
   * Entries without an affinityPartnerId go first, because partnerIn() relies on it. Then the
   * numbers kept on the card are added, matched by that same id.
   */
  getPartners(card: RewardCard): Observable<Offer> {
    return this.bank.call('rewardsRedeem/pointsTransferPartners', { body: { cardId: card.cardId } }).pipe(
      map(({ partners, membershipFee }): Offer => ({
        partners: withNumbers(listed(partnerIn, listed('affinityPartnerId', partners)), card),
        membershipFee: readDecimal(membershipFee),
      })),
    );
  }

  /**
   * Returns a plan; the bank is called only inside the function handed to request(). The reply
   * passes through spendsPoints() with the card's id, so that the rewards side learns whose points
   * were spent.
   */
  apiRewardsPointsTransferAdd(order: TransferOrder, whereToLook: string): Plan<Receipt> {
    return this.steps
      .given(order)
      .stepUp('PointsTransferRedemption', { group: 'pointsTransfer', hearsOfLoss: true })
      .request(
        (body) =>
          this.bank
            .call('rewardsRedeem/RewardsPointsTransferAdd', { body })
            .pipe(this.rewards.spendsPoints(order.cardId)),
        { whereToLook: { text: whereToLook } },
      );
  }
}

/**
 * One partner as the bank tells it: the id is certain, and the other fields may be missing.
 */
type Told = Having<'affinityPartnerId', EntryOf<Reply<'rewardsRedeem/pointsTransferPartners'>['partners']>>;

/** Nobody has a number without characters. */
const atLeastOne = (count: number | undefined): number => (count !== undefined && count > 1 ? count : 1);

/** Nobody can transfer anything where the rate is missing, or nothing. */
function partnerIn({ affinityPartnerId, image = {}, ...told }: Told): readonly Partner[] {
  const programConversionRate = readDecimal(told.programConversionRate);
  // An empty list drops the partner from the offer, whether its rate is missing or zero.
  if (!isPositive(programConversionRate)) return [];
  // The name of the programme falls back to the partner's name, and to the id where that is empty:
  // with neither told, "LKS" gives an empty partnerName and the programName "LKS". The partner's
  // name must be read first, as the second default uses it.
  const { partnerName = '', programName = partnerName || affinityPartnerId } = told;
  return [
    {
      affinityPartnerId,
      // All but hotels stand among the airlines.
      category: told.category?.toLowerCase() === 'hotel' ? 'hotel' : 'airline',
      partnerName,
      programName,
      image,
      programConversionRate,
      // Nobody transfers less than a point.
      minimumPartnerPoints: Math.max(
        atLeastOne(numberIn(told.minimumPartnerPoints)),
        mostFor(1, programConversionRate),
      ),
      minLength_membership: atLeastOne(numberIn(told.minLength_membership)),
      maxLength_membership: numberIn(told.maxLength_membership) ?? Infinity,
    },
  ];
}
