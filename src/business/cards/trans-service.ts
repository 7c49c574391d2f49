import { inject, Injectable } from '@angular/core';
import { BehaviorSubject, type Observable } from 'rxjs';
import { perSession } from '#base/session';
import { AppStore } from '#core/stores/app-store';
import type { Card, CardTransaction } from './records';
import type { TransactionFilter } from './txn-journal-service';

/** A tapped row. Whoever leads to one transaction from elsewhere may know its reference only. */
type ClickedRow = CardTransaction | Pick<CardTransaction, 'transactionReferenceId'>;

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

  setCurrentCard(card: Card | undefined): void {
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
