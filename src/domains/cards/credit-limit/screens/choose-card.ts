/*
 * Lists the cards whose limit can be raised and starts an application for the one that is tapped.
 * Opening the page clears what the service kept of an earlier application. The list is read from
 * the profile on each render, and choose passes the card on through the store, where the
 * application screen picks it up.
 */
import { AsyncPipe } from '@angular/common';
import { Component, inject } from '@angular/core';
import { fillIn } from '#base/text';
import { AnalyticsEngine } from '#core/analytics/analytics-engine';
import { WayBack } from '#core/app/way-back';
import { controls } from '#core/controls/controls';
import { AppUtils } from '#core/market/app-utils';
import { AnimationService } from '#core/routing/animation-service';
import { home } from '#core/routing/home';
import { AppStore } from '#core/stores/app-store';
import type { Account } from '#core/stores/customer-profile';
import { accountsToRaise } from '../accounts';
import { LvqPCLIService } from '../lvq-pcli-service';
import { tellPage } from '../tags';
import { loadTexts } from '../texts';

/** For a customer who comes from no card in particular. */
@Component({
  selector: 'choose-card',
  imports: [AsyncPipe, controls],
  template: `
    @if (texts$ | async; as texts) {
      <zorv-page>
        <page-header [title]="texts.Hdr_CLIBkChooseCard" (back)="wayBack.leave(home)" />
        <main class="page-body">
          @if (accounts.length) {
            <p>{{ texts.Txt_CLIBkChooseCard }}</p>
            <div class="card">
              @for (account of accounts; track account.cloakedAccountNo) {
                <button type="button" list-row (click)="choose(account)">
                  {{ account.accountName }} {{ account.accountNumber }}
                  <small>{{ limitOf(account, texts.Txt_CLIBkPresentLimit) }}</small>
                </button>
              }
            </div>
          } @else {
            <p>{{ texts.Txt_CLIBkNoCard }}</p>
          }
        </main>
      </zorv-page>
    }
  `,
})
export class ChooseCard {
  private readonly store = inject(AppStore);
  private readonly utils = inject(AppUtils);
  private readonly animation = inject(AnimationService);
  readonly wayBack = inject(WayBack);
  /**
   * Made a member so that the template can pass it to wayBack.leave.
   */
  readonly home = home;
  readonly texts$ = loadTexts('lvq-pcli-100');

  /**
   * The clearing happens here, on arrival, so it covers each way of getting to this page and not
   * just the back button.
   */
  constructor() {
    // Whoever comes back from an application has left it.
    inject(LvqPCLIService).clearServiceData();
    tellPage(inject(AnalyticsEngine), 'Choose Card');
  }

  /** As the profile has them now: an application that was granted has changed a limit. */
  get accounts(): readonly Account[] {
    // Calculated anew on each read. The template tracks rows by cloakedAccountNo, so they are kept
    // even if the profile brings new account objects.
    return accountsToRaise(this.store.getCustomerProfile());
  }

  /**
   * Uses the account's own currency, as the cards in the list may differ in it.
   */
  limitOf({ currency, CreditLineAmount }: Account, text: string): string {
    return fillIn(text, { amount: this.utils.formatCurrencyHelper(currency, CreditLineAmount) });
  }

  choose({ cloakedAccountNo }: Account): void {
    // Must come before the routing: Apply reads pcliCardId once, while it is being created, and
    // would otherwise begin with an earlier card or with none. The store is used because the route
    // itself doesn't name the card.
    this.store.addCustStore('pcliCardId', cloakedAccountNo);
    this.animation.routingService('forward', '', 'lvq-pcli/pcli-200');
  }
}
