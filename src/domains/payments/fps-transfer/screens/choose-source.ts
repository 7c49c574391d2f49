/*
 * Lists the accounts that came with the transfer details and puts the tapped one into the shared
 * state. Both ways out lead back to the page before, but only a tap on an account changes
 * anything.
 */
import { AsyncPipe } from '@angular/common';
import { Component, inject } from '@angular/core';
import { controls } from '#core/controls/controls';
import { AppUtils } from '#core/market/app-utils';
import { AnimationService } from '#core/routing/animation-service';
import { TransferPage } from '../parts/transfer-page';
import { fpsTransferRoad } from '../road';
import { loadTexts } from '../texts';
import type { SourceAccount } from '../transfers';

/** Which account pays. */
@Component({
  selector: 'choose-source',
  imports: [AsyncPipe, controls, TransferPage],
  template: `
    @if (texts$ | async; as texts) {
      <transfer-page [title]="texts.Hdr_Source" (back)="goBack()">
        <main class="page-body">
          <div class="card">
            @for (account of accounts; track account.accountId) {
              <button
                type="button"
                list-row
                [attr.aria-current]="account.accountId === state.source?.accountId || null"
                (click)="choose(account)"
              >
                {{ account.accountName }} {{ account.accountNumber }}
                <small
                  >{{ texts.Lbl_Available }}
                  {{ utils.formatCurrencyHelper(account.currencyCode, account.availableBalance) }}</small
                >
              </button>
            }
          </div>
        </main>
      </transfer-page>
    }
  `,
})
export class ChooseSource {
  private readonly animation = inject(AnimationService);
  readonly utils = inject(AppUtils);
  readonly texts$ = loadTexts('FPS_SourceAccount');
  readonly state = fpsTransferRoad.state;
  /**
   * Read once, when the page is created. Without details the list is empty and only the way back
   * is left.
   */
  readonly accounts = this.state.details?.sourceAccounts ?? [];

  /**
   * The account is stored before going back, so that the page for the amount finds it there. No
   * amount has to be converted, as that page empties it on the way here.
   */
  choose(account: SourceAccount): void {
    this.state.source = account;
    this.goBack();
  }

  goBack(): void {
    this.animation.routingService('backward', '', '');
  }
}
