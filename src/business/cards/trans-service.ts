import { inject, Injectable } from '@angular/core';
import { BehaviorSubject, type Observable } from 'rxjs';
import type { Decimal } from '#base/money';
import { perSession } from '#base/session';
import { AppStore } from '#core/stores/app-store';
import type { Card, CardTransaction } from './records';
import type { TransactionFilter } from './txn-journal-service';

declare module '#core/stores/values' {
  interface CustomerValues {
    currentSelectedCardIndex: number;
    /** Of the card at whose shops points pay by themselves, while the customer looks after that. */
    selectedEnrollmentCardId: string;
    /** Those shops. */
    payWithPointsMerchantDetails: readonly RecurringMerchant[];
  }
}

/** A shop at which the points of a card pay by themselves. */
export interface RecurringMerchant {
  readonly merchantName: string;
  /** The most that they pay there. */
  readonly pwpEnrolledAmount: Decimal;
}

/** A tapped row. Whoever leads to one transaction from elsewhere may know its reference only. */
export type ClickedRow = CardTransaction | Pick<CardTransaction, 'transactionReferenceId'>;

/** What the card screens agree on: one card, one filter, one transaction. */
@Injectable({ providedIn: 'root' })
export class TransService {
  private readonly store = inject(AppStore);
  private readonly shown = perSession(() => ({
    card: new BehaviorSubject<Card | undefined>(undefined),
    filter: new BehaviorSubject<TransactionFilter>({}),
    row: new BehaviorSubject<ClickedRow | undefined>(undefined),
  }));

  /** The card on which every action of the dashboard acts. It comes anew when the customer switches its currency. */
  get currentCard$(): Observable<Card | undefined> {
    return this.shown().card;
  }

  getCurrentCard(): Card | undefined {
    return this.shown().card.value;
  }

  setCurrentCard(card: Card | undefined, index: number): void {
    if (card?.encodedCardNumber !== this.store.getCustStore('selectedCardId')) {
      // What was begun for one card is not carried out on another.
      this.store.addCustStore('selectedEnrollmentCardId');
      this.store.addCustStore('payWithPointsMerchantDetails');
    }
    this.store.addCustStore('currentSelectedCardIndex', index);
    this.store.addCustStore('selectedCardId', card?.encodedCardNumber);
    this.shown().card.next(card);
  }

  get filter$(): Observable<TransactionFilter> {
    return this.shown().filter;
  }

  getFilterParams(): TransactionFilter {
    return this.shown().filter.value;
  }

  setFilterParams(filter: TransactionFilter): void {
    this.shown().filter.next(filter);
  }

  /** The last one stands for a sheet that opens only after the tap. */
  get clickRowData$(): Observable<ClickedRow | undefined> {
    return this.shown().row;
  }

  setClickRowData(row: ClickedRow | undefined): void {
    this.shown().row.next(row);
  }
}
