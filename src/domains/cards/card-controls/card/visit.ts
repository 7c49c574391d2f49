import { inject, Injectable } from '@angular/core';
import { catchError, map, type Observable, of } from 'rxjs';
import { CardManageService } from '#business/cards/card-manage-service';
import type { CardPrint } from '#business/cards/card-print-service';
import type { Card } from '#business/cards/records';
import { CommonService } from '#core/market/common-service';
import { Submission } from '#core/step-up/submission';
import { AppStore } from '#core/stores/app-store';
import { CardInHand } from '#domains/cards/manage-cards/public';
import { type DebitCardState, setCardStatus } from '#domains/cards/shared/card-state';
import { PageRoad } from '#lumora/providers/page-road';

declare module '#core/market/rule-service' {
  interface FeatureRules {
    /** Customers see the whole number of a debit card. */
    isFlashDcEnabled: boolean;
  }
}

export interface ShownCard {
  readonly cardId: string;
  readonly title: string;
  /** Masked. */
  readonly number: string;
  readonly state: DebitCardState;
  readonly isAtmCard?: boolean;
  readonly settledBy?: string;
  readonly creditCard?: Card;
}

interface Visit {
  readonly activation: Submission<object>;
  readonly cardId?: unknown;
  /** As it was when the page opened. */
  readonly creditCard?: Card;
  readonly isInWallet?: true;
  /** The customer has been led on to where the card may change. */
  readonly isAway?: boolean;
  /** Only while its sheet shows, and never that of another card. */
  readonly print?: Partial<CardPrint>;
  /** Encrypted, and missing while it can't be right. */
  readonly typedCvv?: string;
  readonly cvvError?: string;
}

/** It can be used, or could once it is unlocked. */
export const isUsable = ({ state }: ShownCard): boolean => state === 'ACTIVE' || state === 'LOCK';

/** The card, debit or credit, whose page is open. */
@Injectable({ providedIn: 'root' })
export class CardVisit extends PageRoad<Visit> {
  private readonly inHand = inject(CardInHand);
  private readonly creditCards = inject(CardManageService);
  private readonly common = inject(CommonService);
  private readonly appStore = inject(AppStore);

  constructor() {
    super((scope) => ({ activation: new Submission(scope) }));
  }

  get shown(): ShownCard {
    const { creditCard } = this.state;
    if (!creditCard) return this.inHand.card;
    return this.asShown(this.creditCards.getCardDetailByCardId(creditCard.encodedCardNumber) ?? creditCard);
  }

  /** As the bank has it now. */
  follow<View>(view: (card: ShownCard) => View): Observable<View | undefined> {
    if (!this.state.creditCard) return this.inHand.live(view);
    return this.creditCards.cards$.pipe(map(() => view(this.shown)));
  }

  is(test: (card: ShownCard) => boolean): Observable<boolean> {
    return this.follow(test).pipe(map(Boolean));
  }

  /** Once it is in use. A card that pays in no shop needs no number. */
  showsNumber({ creditCard, isAtmCard }: ShownCard): boolean {
    return creditCard !== undefined || (this.common.getFeatureRuleByKey('isFlashDcEnabled') && !isAtmCard);
  }

  private asShown(creditCard: Card): ShownCard {
    const { encodedCardNumber: cardId, cardName: title, cardNumber: number } = creditCard;
    const { functionsEligible } = this.appStore.getGlobalConfig();
    return { cardId, title, number, state: setCardStatus(creditCard, functionsEligible), creditCard };
  }
}

/** The customer doesn't wait for it, and needn't know that it has failed. */
export const quietly = (work: Observable<unknown>): Observable<void> =>
  work.pipe(
    map(() => undefined),
    catchError(() => of(undefined)),
  );
