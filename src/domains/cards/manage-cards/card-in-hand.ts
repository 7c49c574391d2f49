import { inject, Injectable } from '@angular/core';
import { combineLatest, map, type Observable, take } from 'rxjs';
import { ProfileApi } from '#business/api/profile-api';
import { CommonService } from '#core/market/common-service';
import { ContentService } from '#core/texts/content-service';
import type { CardFaces } from '#domains/cards/shared/card-faces';
import { Flow } from '#lumora/providers/flow';
import { debitcardList, type ManagedCard } from './debit-cards';

/**
 * The card that the pages before the customer are about. The entry of a card's first page takes it in hand, by
 * the `cardId` of its link. It goes with his stay on these pages, so that none can act on a card of an earlier visit.
 */
@Injectable({ providedIn: 'root' })
export class CardInHand {
  private readonly profiles = inject(ProfileApi);
  private readonly content = inject(ContentService);
  private readonly common = inject(CommonService);
  private readonly visit = new Flow((): { readonly card?: ManagedCard } => ({}));

  /** All debit cards of the customer's own, anew after every change. */
  ownCards(): Observable<readonly ManagedCard[]> {
    const faces = this.content.loadAndGetContents<CardFaces>('postlogin', 'flashDcDigitalCard');
    return combineLatest([this.profiles.getCustomerProfile(), faces]).pipe(
      map(([profile, known]) => debitcardList(profile, known, this.common.countryCode)),
    );
  }

  /** False: the customer has no such card. */
  takeOwn(cardId: unknown): Observable<boolean> {
    return this.ownCards().pipe(
      take(1),
      map((cards) => {
        const card = cards.find((one) => one.cardId === cardId);
        if (card) this.take(card);
        return card !== undefined;
      }),
    );
  }

  /** For a card that is not among these, such as a child's. */
  take(card: ManagedCard): void {
    this.visit.set({ card });
  }

  /** Fails rather than go on without one. */
  get card(): ManagedCard {
    return this.visit.need('card');
  }

  /**
   * Says at once what the bank has made of the card in hand, by the profile's code: the profile as the bank has it takes
   * a while, and may not come.
   */
  showStatus(zorvCardStatusCode: string): void {
    const { cardId } = this.card;
    this.profiles
      .getCustomerProfile()
      .pipe(take(1))
      .subscribe(({ activeZorvCardDetails = [] }) =>
        this.profiles.syncAllCustomerProfile({
          activeZorvCardDetails: activeZorvCardDetails.map((card) =>
            card.cloakedZorvCardNo === cardId ? { ...card, zorvCardStatusCode } : card,
          ),
        }),
      );
  }

  /** As the bank has it now: it may have been locked, or linked to another account. Nothing once it is out of hand. */
  live<View>(view: (card: ManagedCard) => View): Observable<View | undefined> {
    return combineLatest([this.visit.live(({ card }) => card), this.ownCards()]).pipe(
      map(([card, own]) => own.find(({ cardId }) => cardId === card?.cardId) ?? card),
      map((card) => card && view(card)),
    );
  }
}
