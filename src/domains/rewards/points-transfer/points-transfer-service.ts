import { inject, Injectable } from '@angular/core';
import { map, type Observable } from 'rxjs';
import type { Decimal } from '#base/money';
import { RewardsApi } from '#business/api/rewards-api';
import { AppController } from '#core/calls/app-controller';
import { rsData, type ServiceReply } from '#core/calls/reply';
import { Steps } from '#core/step-up/steps';
import type { Plan } from '#core/step-up/submission';
import type { RewardCard } from '../shared/reward-cards';
import { type Partner, withNumbers } from './partners';

export interface Offer {
  readonly partners: readonly Partner[];
  /** For each transfer. The card is charged with it. */
  readonly membershipFee: Decimal;
}

interface TransferOrder {
  readonly cardId: string;
  readonly affinityPartnerId: string;
  readonly membershipCardNumber: string;
  readonly saveToFavoriteInfo: boolean;
  /** What the card gives, and what the partner makes of it. */
  readonly points: number;
  readonly partnerPoints: number;
  readonly membershipFee: Decimal;
}

export interface Receipt {
  readonly transactionReferenceId?: string;
  /** What is left on the card. */
  readonly availablePointBalance_number?: number;
}

/** The bank's side of points that go to airlines and hotels. */
@Injectable({ providedIn: 'root' })
export class PointsTransferService {
  private readonly bank = inject(AppController);
  private readonly rewards = inject(RewardsApi);
  private readonly steps = inject(Steps);

  getPartners(card: RewardCard): Observable<Offer> {
    return this.bank
      .post<ServiceReply<Offer>>('rewardsRedeem', 'pointsTransferPartners', { cardId: card.cardId })
      .pipe(
        map(rsData),
        map((offer) => ({ ...offer, partners: withNumbers(offer.partners, card) })),
      );
  }

  apiRewardsPointsTransferAdd(order: TransferOrder, whereToLook: string): Plan<Receipt> {
    return this.steps
      .given(order)
      .stepUp('PointsTransferRedemption', { group: 'pointsTransfer' })
      .request(
        (transfer) =>
          this.bank
            .post<ServiceReply<Receipt>>('rewardsRedeem', 'RewardsPointsTransferAdd', transfer)
            .pipe(this.rewards.spendsPoints()),
        { whereToLook: { text: whereToLook } },
      );
  }
}
