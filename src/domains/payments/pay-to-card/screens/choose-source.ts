import { AsyncPipe } from '@angular/common';
import { Component, inject } from '@angular/core';
import { controls } from '#core/controls/controls';
import { AppUtils } from '#core/market/app-utils';
import { AnimationService } from '#core/routing/animation-service';
import type { SourceAccount } from '../accounts';
import { CardPaymentApiService } from '../card-payment-api-service';
import { payToCardRoad } from '../road';
import { loadTexts } from '../texts';

/** Which account pays. */
@Component({
  selector: 'choose-source',
  imports: [AsyncPipe, controls],
  template: `
    @if (texts$ | async; as texts) {
      <zorv-page>
        <page-header [title]="texts.Txt_PayToCardSrcAccSelHeader" />
        <main class="page-body">
          <div class="card">
            @for (account of srcAccountList; track account.accountId) {
              <button type="button" list-row (click)="goSelected(account)">
                {{ account.accountNickName }} {{ account.displayAccountNumber }}
                <small>{{
                  account.isDrawee
                    ? account.bankDetails?.bankName
                    : texts.Lbl_AvailableBalance + ' ' + available(account)
                }}</small>
              </button>
            }
          </div>
        </main>
      </zorv-page>
    }
  `,
})
export class ChooseSource {
  private readonly animation = inject(AnimationService);
  private readonly utils = inject(AppUtils);
  private readonly card = payToCardRoad.state.card;

  readonly texts$ = loadTexts('payCard200');
  readonly srcAccountList = this.card ? inject(CardPaymentApiService).sourcesFor(this.card) : [];

  available({ currencyCode, availableBalance }: SourceAccount): string {
    return this.utils.formatCurrencyHelper(currencyCode, availableBalance);
  }

  goSelected(account: SourceAccount): void {
    payToCardRoad.state.source = account;
    this.animation.routingService('backward', '', '');
  }
}
