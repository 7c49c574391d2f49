import { inject, Injectable } from '@angular/core';
import { catchError, combineLatest, map, type Observable, of, switchMap, take } from 'rxjs';
import { type Child, FamilyApi } from '#business/api/family-api';
import { ProfileApi } from '#business/api/profile-api';
import { CommonService } from '#core/market/common-service';
import { type CustomerProfile, isChild, isParent } from '#core/stores/customer-profile';
import { loadCardFaces } from '#domains/cards/shared/card-faces';
import { debitCardState } from '#domains/cards/shared/card-state';
import { PageRoad } from '#lumora/providers/page-road';
import { childCards, debitCardsIn, isListed, type ManagedCard } from './debit-cards';

/**
 * The card that the pages before the customer are about. The entry of a card's first page takes it in hand, by
 * the `cardId` of its link. It goes with his stay on these pages, so that none can act on a card of an earlier visit.
 */
@Injectable({ providedIn: 'root' })
export class CardInHand {
  private readonly profiles = inject(ProfileApi);
  private readonly family = inject(FamilyApi);
  private readonly faces$ = loadCardFaces();
  private readonly common = inject(CommonService);
  private readonly visit = new PageRoad((): { readonly card?: ManagedCard } => ({}));

  /** All debit cards of the customer's own, anew after every change. */
  ownCards(): Observable<readonly ManagedCard[]> {
    return combineLatest([this.profiles.getCustomerProfile(), this.faces$]).pipe(
      map(([profile, faces]) => {
        const cards = debitCardsIn(profile, faces);
        return this.isUnderControl(profile)
          ? cards.map((card): ManagedCard => ({ ...card, settledBy: 'parent' }))
          : cards;
      }),
    );
  }

  /** Those that stand in the list of all his cards. The others he can lock and activate, too, where a way leads to them. */
  debitcardList(): Observable<readonly ManagedCard[]> {
    return combineLatest([this.ownCards(), this.faces$]).pipe(
      map(([cards, faces]) => cards.filter((card) => isListed(card, faces, this.common.countryCode))),
    );
  }

  /** False: the customer has no such card. */
  takeOwn(cardId: unknown): Observable<boolean> {
    return this.takeFrom(this.ownCards(), cardId);
  }

  /** Also the card of a child, which a parent manages as his own. */
  takeOwnOrChilds(cardId: unknown): Observable<boolean> {
    return this.latestProfile().pipe(
      switchMap((profile) =>
        this.takeOwn(cardId).pipe(
          switchMap((isTaken) =>
            isTaken || !isParent(profile) ? of(isTaken) : this.takeFrom(this.childrensCards(), cardId),
          ),
        ),
      ),
    );
  }

  /** For whoever knows the child already. False: it has no card. */
  takeCardOf(child: Child): Observable<boolean> {
    return this.takeFrom(this.cardsOf([child]), child.childDebitCard?.childDebitCardId);
  }

  /** For whoever knows the card already. */
  take(card: ManagedCard): void {
    this.visit.set({ card });
  }

  get isTaken(): boolean {
    return this.visit.state.card !== undefined;
  }

  /** It is a child's, whose parent the customer is. */
  get isChilds(): boolean {
    return this.visit.state.card?.childFullName !== undefined;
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
    if (this.isChilds) this.take({ ...this.card, state: debitCardState(zorvCardStatusCode) });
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

  /** A parent may have changed by now who settles a child's card. That the bank doesn't say keeps nobody from locking it. */
  private latestProfile(): Observable<CustomerProfile> {
    return this.profiles.getCustomerProfile().pipe(
      take(1),
      switchMap((known) =>
        isChild(known) ? this.profiles.updateCustomer().pipe(catchError(() => of(known))) : of(known),
      ),
    );
  }

  private takeFrom(all: Observable<readonly ManagedCard[]>, cardId: unknown): Observable<boolean> {
    return all.pipe(
      take(1),
      map((cards) => {
        const card = cards.find((one) => one.cardId === cardId);
        if (card) this.take(card);
        return card !== undefined;
      }),
    );
  }

  private childrensCards(): Observable<readonly ManagedCard[]> {
    return this.family.getChildList().pipe(switchMap(({ childDetails }) => this.cardsOf(childDetails)));
  }

  private cardsOf(children: readonly Child[]): Observable<readonly ManagedCard[]> {
    return this.faces$.pipe(map((faces) => childCards(children, faces)));
  }

  private isUnderControl(profile: CustomerProfile): boolean {
    const isOffered = this.common.getFeatureRuleByKey('isMinorParentalControlEnabled') === true;
    return isOffered && isChild(profile) && profile.parentChildToggleFlag === true;
  }
}
