import { Injectable } from '@angular/core';
import { Submission } from '#core/step-up/submission';
import { PageRoad } from '#lumora/providers/page-road';
import type { AddedCurrency, Enrolment, WalletAccount, WalletCard } from '../shared/wallet-api';

interface Visit {
  readonly cards?: readonly WalletCard[];
  /** The one that the pages are about. */
  readonly cardId?: string;
  readonly isReminded: boolean;
  /** How many of his cards had one when he began something for which another needs it. */
  readonly walletsBefore?: number;
  /** One change: after it, the first page begins anew. */
  readonly change: Submission;
  /** Of several accounts in a currency, the ids of those from which the card is to pay. */
  readonly picked: readonly string[];
  readonly enrolment?: Enrolment;
  readonly isEnded?: true;
  /** He has just turned auto top-up on. */
  readonly isToppedUp?: true;
  /** The account that he looks at, or wants the card to pay from. */
  readonly account?: WalletAccount;
  /** The currency that the card is to get. */
  readonly currency?: string;
  readonly added?: AddedCurrency;
  /** He has gone to trade, and may come back with another account or balance. */
  readonly isAway?: boolean;
  /** What a unit of each currency costs in that of the card. */
  readonly rates: ReadonlyMap<string, string>;
}

/** What the pages on a card's wallet share. */
@Injectable({ providedIn: 'root' })
export class WalletVisit extends PageRoad<Visit> {
  constructor() {
    super((scope) => ({ isReminded: false, change: new Submission(scope), picked: [], rates: new Map() }));
  }

  get card(): WalletCard {
    const { cards = [], cardId } = this.state;
    const card = cards.find((one) => one.cardId === cardId);
    if (!card) throw new Error('There is no card on these pages');
    return card;
  }

  /** Follows the card. A page on its way out may outlast it. */
  ofCard<View, None>(view: (card: WalletCard) => View, none: None) {
    return this.live(({ cardId }) => (cardId === undefined ? none : view(this.card)));
  }
}
