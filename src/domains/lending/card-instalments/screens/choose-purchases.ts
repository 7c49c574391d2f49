/*
 * Lets the customer pick purchases of one card for a plan, or go over to converting a statement.
 * load() settles the card first, then asks for its convertible purchases and, where the market
 * allows, its statement; the template waits for both. A choice comes from the selection part as a
 * finished Conversion, which starts the road afresh and leads to the plans. On the way back, the
 * purchases in the road's state are marked again.
 */
import { AsyncPipe } from '@angular/common';
import { Component, inject } from '@angular/core';
import { ActivatedRoute } from '@angular/router';
import { catchError, forkJoin, map, type Observable, of, switchMap } from 'rxjs';
import type { Card, CardTransaction } from '#business/cards/records';
import { CardManageService } from '#business/cards/card-manage-service';
import { OtherCards } from '#business/cards/other-cards';
import { WayBack } from '#core/app/way-back';
import { controls } from '#core/controls/controls';
import { Loading } from '#core/controls/loading';
import { AnimationService } from '#core/routing/animation-service';
import { home } from '#core/routing/home';
import { AppStore } from '#core/stores/app-store';
import { EppBookingService } from '../epp-booking-service';
import { InstalmentEntries } from '../instalment-entries';
import { TransactionSelection } from '../parts/transaction-selection';
import type { Conversion } from '../plans';
import { convert, instalmentRoad, steps } from '../road';
import { instalmentRules } from '../rules';
import { InstalmentTags } from '../tags';
import { loadTexts } from '../texts';

/**
 * What load() hands the template. Without a card both lists are empty, and a notice stands in
 * place of the selection.
 */
interface Offer {
  readonly card?: Card;
  readonly eppTxnList: readonly CardTransaction[];
  readonly pendingTxnList: readonly CardTransaction[];
  readonly hasStatement?: boolean;
}

/** The customer chooses what of his purchases he wants to pay in instalments. */
@Component({
  selector: 'choose-purchases',
  imports: [AsyncPipe, controls, OtherCards, TransactionSelection],
  template: `
    @if (texts$ | async; as texts) {
      <zorv-page>
        <page-header [title]="texts.Hdr_Selection" (back)="goBack()" />
        <main class="page-body">
          @if (!namedCard) {
            <other-cards [label]="texts.Btn_OtherCard" (turned)="purchases.again()" />
          }
          @if (purchases.value; as offer) {
            @if (offer.hasStatement) {
              <div class="card">
                <button type="button" list-row icon="document" (click)="convertStatement()">
                  {{ texts.Lnk_Statement }}
                  <small>{{ texts.Txt_StatementDesc }}</small>
                </button>
              </div>
            }
            @if (!offer.card) {
              <notice-box [text]="namedCard ? texts.Txt_OtherCard : texts.Txt_NoCard" />
            } @else {
              <epp-booking2-125
                [cardId]="offer.card.encodedCardNumber"
                [cardName]="offer.card.cardName + ' ' + offer.card.cardNumber"
                [eppTxnList]="offer.eppTxnList"
                [pendingTxnList]="offer.pendingTxnList"
                [selectedTxns]="selectedTxns"
                (chosen)="choosePlan($event)"
              />
            }
          } @else {
            <loading-state [of]="purchases" [failure]="texts.Err_Load" />
          }
        </main>
      </zorv-page>
    }
  `,
  styles: `
    /* What leads on stands at the lower edge. */
    main {
      display: flex;
      flex: 1;
      flex-direction: column;
    }
  `,
})
export class ChoosePurchases {
  private readonly cards = inject(CardManageService);
  private readonly bookings = inject(EppBookingService);
  private readonly store = inject(AppStore);
  private readonly animation = inject(AnimationService);
  private readonly entries = inject(InstalmentEntries);
  private readonly wayBack = inject(WayBack);
  private readonly rules = instalmentRules();
  /** Who leads here may name a card. */
  protected readonly namedCard = inject(ActivatedRoute).snapshot.queryParamMap.get('cardId');
  protected readonly texts$ = loadTexts('Selection');
  protected readonly purchases = new Loading(() => this.load());
  /** Those that he has chosen before, on the way back from the plans. */
  protected readonly selectedTxns: readonly string[];

  constructor() {
    // Has to come before the conversion is read: the purchases of a spent booking would otherwise
    // be marked for the next plan.
    if (instalmentRoad.state.booking.isSpent) instalmentRoad.end();
    // The default covers a first visit. A statement conversion carries no purchases, so nothing is
    // marked then either.
    const { transactions = [] } = instalmentRoad.state.conversion ?? {};
    this.selectedTxns = transactions.map(({ transactionReferenceId }) => transactionReferenceId);
    inject(InstalmentTags).opened('Select Transactions', false);
  }

  protected choosePlan(conversion: Conversion): void {
    // Ends the road before it sets the conversion, so a plan chosen earlier for other purchases
    // doesn't survive a changed choice.
    convert(conversion);
    this.animation.routingService('forward', '', steps.choosePlan);
  }

  protected convertStatement(): void {
    // Names the shown card, so that the next screen looks for the statement of the same one.
    const queryParams = { cardId: this.purchases.value?.card?.encodedCardNumber };
    this.animation.routingService('forward', '', steps.convertStatement, { queryParams });
  }

  protected goBack(): void {
    if (this.store.getCustStore('isEppFromApp')) this.entries.goBack();
    else this.wayBack.leave(home);
  }

  private load(): Observable<Offer> {
    return this.cards.chooseCard(this.namedCard ?? undefined).pipe(
      switchMap((card) => {
        // Ends here without asking for purchases or a statement, and CURRENT_CARD_ID keeps its
        // value.
        if (!card) return of<Offer>({ eppTxnList: [], pendingTxnList: [] });
        const cardId = card.encodedCardNumber;
        // takeUp() in the road reads this id when it makes a conversion of purchases handed over
        // in the store.
        this.store.addCustStore('CURRENT_CARD_ID', cardId);
        // A failed statement request only hides the way to the statement, as its error turns into
        // undefined here. The purchases have no such catch, so their failure fails the whole load.
        const statement = this.rules.convertsStatements
          ? this.bookings.getConvertibleStatement(cardId).pipe(catchError(() => of(undefined)))
          : of(undefined);
        // forkJoin needs a value from each source, so of(undefined) fills the statement's place
        // where the market converts none. An empty stream there would end the load without an
        // offer.
        return forkJoin([this.bookings.getConvertibleTransactions(cardId), statement]).pipe(
          map(([transactions, latest]): Offer => ({ card, ...transactions, hasStatement: Boolean(latest) })),
        );
      }),
    );
  }
}
