import { inject, Injectable } from '@angular/core';
import { BehaviorSubject, catchError, EMPTY, filter, map, type Observable, of, switchMap, tap } from 'rxjs';
import { isSame } from '#base/same';
import { perSession } from '#base/session';
import { BankService } from '#core/calls/bank-service';
import { listed } from '#core/calls/reply';
import { Lasts } from '#core/session/lasts';
import { AppStore } from '#core/stores/app-store';
import { isSameAccount } from '#core/stores/customer-profile';
import { cardIn } from './readers';
import type { Card } from './records';
import { TransService } from './trans-service';
import { TxnJournalService } from './txn-journal-service';

/** The customer's credit cards. */
@Injectable({ providedIn: 'root' })
export class CardManageService {
  private readonly bank = inject(BankService);
  private readonly trans = inject(TransService);
  private readonly store = inject(AppStore);
  private readonly listed = perSession(() => new BehaviorSubject<readonly Card[]>([]));

  /** The cards with which a replacement begins, and what the dashboard is told when it is over. */
  @Lasts('session') preSelectedCardToReplace_Cloaked?: readonly string[] = undefined;
  @Lasts('session') backAdditionalParams?: Readonly<Record<'cardListcloakedNo' | 'cardTitle', string>> =
    undefined;

  /** The customer has proved himself for it on the way there. It holds for one question to the bank. */
  @Lasts('session') isReplacementProved = false;

  constructor() {
    // Where money has moved, balances have changed.
    inject(TxnJournalService)
      .changes.pipe(
        filter(() => this.cards.length > 0),
        switchMap(() => this.apiCardListing().pipe(catchError(() => EMPTY))),
      )
      .subscribe();
  }

  /** As the bank has them now. Who shows them by `cards$` shows these, too. */
  apiCardListing(): Observable<{ readonly cardDetails: readonly Card[] }> {
    const profile = this.store.getCustomerProfile();
    return this.bank.call('cards/cardListing').pipe(
      map((reply) => listed('encodedCardNumber', reply.cardDetails).map((card) => cardIn(card, profile))),
      tap((cards) => {
        this.listed().next(cards);
        this.renewCurrent();
      }),
      map((cardDetails) => ({ cardDetails })),
    );
  }

  /** The customer goes on looking at his card, in the currency that he has chosen. */
  private renewCurrent(): void {
    const current = this.trans.getCurrentCard();
    const index = this.cards.findIndex(({ encodedCardNumber: id }) => id === current?.encodedCardNumber);
    const fresh = this.cards[index];
    if (!current || !fresh) return;
    const card = { ...fresh, alternateCurrencyDisplayed: current.alternateCurrencyDisplayed };
    if (!isSame(card, current)) this.trans.setCurrentCard(card, index);
  }

  /**
   * For screens that may be opened without the dashboard: the card that has this among its ids, or nothing; without an
   * id the one that the customer looks at, or his first. It is the current one from then on.
   */
  chooseCard(cardId?: string): Observable<Card | undefined> {
    const current = this.trans.getCurrentCard();
    if (current && (!cardId || this.isNamed(current, cardId))) return of(current);
    return this.apiCardListing().pipe(
      map(({ cardDetails }) => (cardId ? this.getCardDetailByCardId(cardId) : cardDetails[0])),
      tap((card) => card && this.trans.setCurrentCard(card, this.cards.indexOf(card))),
    );
  }

  /** As they were when last asked for. */
  get cards(): readonly Card[] {
    return this.listed().value;
  }

  get cards$(): Observable<readonly Card[]> {
    return this.listed();
  }

  getCardDetailByCardId(cardId: string): Card | undefined {
    return this.cards.find((card) => this.isNamed(card, cardId));
  }

  private isNamed({ encodedCardNumber }: Card, cardId: string): boolean {
    return isSameAccount(this.store.getCustomerProfile(), encodedCardNumber, cardId);
  }
}
