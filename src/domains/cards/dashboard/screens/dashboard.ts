import { AsyncPipe } from '@angular/common';
import { Component, inject } from '@angular/core';
import { takeUntilDestroyed } from '@angular/core/rxjs-interop';
import { CardManageService } from '#business/cards/card-manage-service';
import type { Card } from '#business/cards/records';
import { TransService } from '#business/cards/trans-service';
import { controls } from '#core/controls/controls';
import { AppUtils } from '#core/market/app-utils';
import { AnimationService } from '#core/routing/animation-service';
import { AppStore } from '#core/stores/app-store';
import { FurtherWays, PostLogin } from '#domains/access/sign-on/public';
import { loadStatementsWidget } from '#domains/cards/statements/public';
import { loadTransactionsWidget } from '#domains/cards/transactions/public';
import { CardCarousel } from '../parts/card-carousel';
import { LazyPart } from '../parts/lazy-part';
import { showView } from '../show-view';
import { loadTexts } from '../texts';

/** The customer's cards, and all that there is to see and to do with the one in front. */
@Component({
  selector: 'card-dashboard',
  imports: [AsyncPipe, CardCarousel, controls, FurtherWays, LazyPart],
  template: `
    @if (texts$ | async; as texts) {
      <zorv-page>
        <header>
          <button type="button" (click)="signOff()">{{ texts.Btn_SignOff }}</button>
          <p>{{ texts.Txt_Hello }}</p>
          <h1>{{ name }}</h1>
          <card-carousel [cards]="cardsData" [index]="selectedCard" (indexChange)="choose($event)" />
        </header>
        <main class="page-body">
          <lazy-part [load]="loadStatements" />
          <lazy-part [load]="loadTransactions" />
          <further-ways>
            <button type="button" list-row (click)="openAccounts()">{{ texts.Btn_Accounts }}</button>
          </further-ways>
        </main>
      </zorv-page>
    }
  `,
  styles: `
    header > button {
      display: block;
      min-height: var(--touch);
      margin: var(--space-4) var(--space-5) var(--space-4) auto;
      padding: 0 var(--space-4);
      border: 1px solid currentcolor;
      border-radius: var(--touch);
      background: none;
      cursor: pointer;
    }

    header > :is(p, h1) {
      padding: 0 var(--space-5);
    }

    header {
      background: linear-gradient(160deg, var(--brand), var(--action));
      color: var(--on-action);
    }
  `,
})
export class Dashboard {
  private readonly manage = inject(CardManageService);
  private readonly trans = inject(TransService);
  private readonly store = inject(AppStore);
  private readonly animation = inject(AnimationService);
  private readonly postLogin = inject(PostLogin);
  private readonly utils = inject(AppUtils);

  readonly texts$ = loadTexts('dashboard');
  readonly loadStatements = loadStatementsWidget;
  readonly loadTransactions = loadTransactionsWidget;
  readonly name = this.store.getCustomerProfile()?.welcomeMessage?.userName ?? '';
  cardsData = this.manage.cards;
  selectedCard = 0;

  constructor() {
    showView();
    this.manage
      .apiCardListing()
      .pipe(takeUntilDestroyed())
      .subscribe({
        next: ({ cardDetails }) => this.show(cardDetails),
        error: (error: object) => this.utils.notifyError(error),
      });
  }

  choose(index: number): void {
    this.selectedCard = index;
    this.trans.setCurrentCard(this.cardsData[index], index);
  }

  openAccounts(): void {
    this.animation.routingService('forward', '', 'postlogin/dashboard/accounts');
  }

  signOff(): void {
    this.postLogin.signOff();
  }

  /** The card that was in front stays there. */
  private show(cards: readonly Card[]): void {
    const inFront = this.store.getCustStore('selectedCardId');
    this.cardsData = cards;
    this.choose(
      Math.max(
        0,
        cards.findIndex(({ encodedCardNumber }) => encodedCardNumber === inFront),
      ),
    );
  }
}
