/*
 * Lets the customer change the account that pays for the card in payToCardRoad.state. The accounts
 * come from the payment service for that card, and the one named in the address is ticked. A tap
 * writes the account into the shared state and leads back; cancelling only opens the sheet that
 * asks about leaving.
 */
import { AsyncPipe } from '@angular/common';
import { Component, inject } from '@angular/core';
import { ActivatedRoute } from '@angular/router';
import { accountLabel } from '#base/text';
import { controls } from '#core/controls/controls';
import { AppUtils } from '#core/market/app-utils';
import { AnimationService } from '#core/routing/animation-service';
import { Payment700 } from '../../shared/leave-payment';
import { availableIn, type SourceAccount } from '../accounts';
import { CardPaymentApiService } from '../card-payment-api-service';
import { payToCardRoad, sourceInAddress } from '../road';
import { loadTexts } from '../texts';

/** Which account pays. */
@Component({
  selector: 'choose-source',
  imports: [AsyncPipe, controls, Payment700],
  template: `
    @if (texts$ | async; as texts) {
      <zorv-page>
        <page-header [title]="texts.Txt_PayToCardSrcAccSelHeader" />
        <main class="page-body">
          <div class="card">
            @for (account of srcAccountList; track account.accountId) {
              @let isCurrent = account.accountId === current;
              <button
                type="button"
                list-row
                [attr.aria-current]="isCurrent || null"
                (click)="goSelected(account)"
              >
                {{ accountLabel(account) }}
                <small>{{
                  account.isDrawee ? account.bankName : texts.Lbl_AvailableBalance + ' ' + available(account)
                }}</small>
                @if (isCurrent) {
                  <line-icon end name="tick" />
                }
              </button>
            }
          </div>
        </main>
        <div class="page-actions">
          <button type="button" class="button button-quiet" (click)="isLeaving = true">
            {{ texts.Lbl_Cancel }}
          </button>
        </div>
        <leave-payment [sheetStatus]="isLeaving" (navigateEmitter)="isLeaving = false" />
      </zorv-page>
    }
  `,
})
export class ChooseSource {
  private readonly animation = inject(AnimationService);
  private readonly utils = inject(AppUtils);
  /**
   * Has to stand above srcAccountList, which is worked out from it.
   */
  private readonly card = payToCardRoad.state.card;

  readonly texts$ = loadTexts('PayToCard_200');
  readonly accountLabel = accountLabel;
  /** Pays as things stand. */
  readonly current = inject(ActivatedRoute).snapshot.queryParamMap.get(sourceInAddress);
  /**
   * Empty without a card, so the screen then shows no account to choose. The service may be
   * injected within the condition because a field is still filled in the injection context.
   */
  readonly srcAccountList = this.card ? inject(CardPaymentApiService).sourcesFor(this.card) : [];
  /**
   * Opened by the cancel button and closed again by the event of the sheet.
   */
  isLeaving = false;

  /**
   * Asked only for accounts that aren't drawee ones: for those the template shows the name of the
   * bank in place of a balance.
   */
  available(account: SourceAccount): string {
    return this.utils.formatCurrencyHelper(account.currencyCode, availableIn(account));
  }

  /**
   * The state has to be written first, so that the screen he returns to can find the new source.
   * Amount, date and note stay as they are.
   */
  goSelected(account: SourceAccount): void {
    payToCardRoad.state.source = account;
    this.animation.routingService('backward', '', '');
  }
}
