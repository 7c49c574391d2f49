import { AsyncPipe } from '@angular/common';
import { Component, DestroyRef, inject } from '@angular/core';
import { ActivatedRoute } from '@angular/router';
import { combineLatest, map } from 'rxjs';
import { CardManageService } from '#business/cards/card-manage-service';
import type { Card } from '#business/cards/records';
import { TransService } from '#business/cards/trans-service';
import { LoggerService } from '#core/analytics/loggers';
import { AppService } from '#core/app/app-service';
import { WayBack } from '#core/app/way-back';
import { controls } from '#core/controls/controls';
import { CommonService } from '#core/market/common-service';
import { Theme } from '#lumora/frame/theme';
import { CardJournal } from './card-journal';
import { drawerBar, type OnTop, statusBar } from './status-bar';
import { loadTexts } from './texts';

/** The transactions of a card on a page of their own. */
@Component({
  selector: 'transactions-page',
  imports: [AsyncPipe, CardJournal, controls],
  template: `
    @if (texts$ | async; as texts) {
      <zorv-page>
        <page-header
          [title]="isRejected ? texts.Hdr_RejectedTransactions : texts.Hdr_Transactions"
          (back)="leave()"
        />
        <main class="page-body">
          @if (isForAnyCard && (others$ | async); as others) {
            @if (others.length) {
              <details #choice class="card">
                <summary list-row icon="card">{{ texts.Btn_OtherCard }}</summary>
                @for (other of others; track other.encodedCardNumber) {
                  <button type="button" list-row (click)="turnTo(other); choice.open = false">
                    {{ other.cardName }}
                    <small>{{ other.cardNumber }}</small>
                  </button>
                }
              </details>
            }
          }
          <card-journal (onTop)="colourStatusBar($event)" (closed)="isLinkedOut && leave()" />
        </main>
      </zorv-page>
    }
  `,
})
export class TransactionsPage {
  private readonly trans = inject(TransService);
  private readonly manage = inject(CardManageService);
  private readonly wayBack = inject(WayBack);
  private readonly common = inject(CommonService);
  private readonly logger = inject(LoggerService);
  private readonly address = inject(ActivatedRoute).snapshot.queryParamMap;
  private readonly theme = inject(Theme);

  protected readonly texts$ = loadTexts('list');
  protected readonly isRejected = this.address.get('view') === 'rejected';
  /** A design-system page has led to one transaction, and gets the customer back when he has seen it. */
  protected readonly isLinkedOut =
    this.address.has('transactionId') && (this.common.isLumoraFlow || this.common.isKrqFlow);

  /** Dashboards lead here from one card, and statements to theirs. Whoever comes without one may look for another. */
  protected readonly isForAnyCard = !this.address.has('cardId');
  protected readonly others$ = combineLatest([this.manage.cards$, this.trans.currentCard$]).pipe(
    map(([cards, shown]) =>
      cards.filter(({ encodedCardNumber }) => shown && encodedCardNumber !== shown.encodedCardNumber),
    ),
  );

  constructor() {
    const app = inject(AppService);
    inject(DestroyRef).onDestroy(() => app.setDefaultStatusBarColor());
  }

  protected colourStatusBar(onTop: OnTop): void {
    const { isBrimlow } = this.theme;
    const isStatement = this.address.has('endDate');
    const look = isStatement && !isBrimlow ? drawerBar(onTop) : statusBar(onTop, isBrimlow);
    this.common.setStatusBarColor(...look);
    if (!isStatement || onTop === 'details') return;
    const mode = onTop === 'search' ? 'search' : 'transaction';
    this.logger.logMsgToServer(`Statements transaction in ${mode} mode.`);
  }

  protected turnTo(card: Card): void {
    this.dropFilter();
    this.trans.setCurrentCard(card, this.manage.cards.indexOf(card));
  }

  protected leave(): void {
    this.dropFilter();
    this.wayBack.leave();
  }

  private dropFilter(): void {
    if (Object.keys(this.trans.getFilterParams()).length > 0) this.trans.setFilterParams({});
  }
}
