import { AsyncPipe } from '@angular/common';
import { Component, inject } from '@angular/core';
import { controls } from '#core/controls/controls';
import { AnimationService } from '#core/routing/animation-service';
import { AppUtils } from '#core/market/app-utils';
import { AppStore } from '#core/stores/app-store';
import { type Account, accountsIn, balanceOf, categories } from '#core/stores/customer-profile';
import { messages } from '#domains/servicing/notifications/public';
import { Backdrop } from '#domains/access/shared/backdrop';
import { FurtherWays } from '../parts/further-ways';
import { PostLogin } from '../post-login';
import { loadTexts } from '../texts';

const groups = [
  ['Hdr_Accounts', categories.deposits],
  ['Hdr_Cards', categories.cards],
  ['Hdr_Loans', categories.loans],
  ['Hdr_Investments', categories.investments],
] as const;

/** Lists all that the customer has at the bank. For who has no card it is the first screen. */
@Component({
  selector: 'sign-on-landing',
  imports: [AsyncPipe, Backdrop, controls, FurtherWays],
  template: `
    @if (texts$ | async; as texts) {
      <zorv-page>
        <app-backdrop>
          <div>
            @if (hasDashboard) {
              <back-button [label]="texts.Lbl_Back" (click)="goBack()" />
            }
            <button type="button" (click)="signOff()">{{ texts.Btn_SignOff }}</button>
          </div>
          <p>{{ texts.Txt_Hello }}</p>
          <h1>{{ name }}</h1>
        </app-backdrop>
        <main class="page-body">
          @for (group of groups; track group.title) {
            @if (group.accounts.length) {
              <card-section [title]="texts[group.title]">
                <ul>
                  @for (account of group.accounts; track account.cloakedAccountNo) {
                    <li list-row>
                      {{ account.accountName }}
                      <small>{{ account.accountNumber }}</small>
                      <strong end>{{ balance(account) }}</strong>
                    </li>
                  }
                </ul>
              </card-section>
            }
          }
          <further-ways>
            <button type="button" list-row icon="push" (click)="openMessages()">
              {{ texts.Btn_Messages }}
            </button>
          </further-ways>
        </main>
      </zorv-page>
    }
  `,
  styles: `
    div {
      display: flex;
      margin-bottom: var(--space-4);
    }

    div > button {
      min-height: var(--touch);
      margin-left: auto;
      padding: 0 var(--space-4);
      border: 1px solid currentcolor;
      border-radius: var(--touch);
      background: none;
      cursor: pointer;
    }

    h1 {
      font-size: var(--text-xxl);
    }

    strong {
      white-space: nowrap;
      font-variant-numeric: tabular-nums;
    }
  `,
})
export class Landing {
  private readonly postLogin = inject(PostLogin);
  private readonly animation = inject(AnimationService);
  private readonly utils = inject(AppUtils);
  private readonly store = inject(AppStore);

  readonly texts$ = loadTexts('landing');
  readonly name = this.store.getCustomerProfile()?.welcomeMessage?.userName ?? '';

  /** Who has cards comes from there. */
  readonly hasDashboard = accountsIn(this.store.getCustomerProfile(), categories.cards).length > 0;

  /** Read at each drawing: the balances change while the screen waits behind a legacy page. */
  get groups() {
    const profile = this.store.getCustomerProfile();
    return groups.map(([title, category]) => ({ title, accounts: accountsIn(profile, category) }));
  }

  balance(account: Account): string {
    const currency = account.balInfo?.[0]?.balanceCurrency ?? this.utils.getLocalCurrency();
    return this.utils.formatCurrencyHelper(currency, balanceOf(account));
  }

  openMessages(): void {
    this.animation.routingService('forward', '', messages);
  }

  goBack(): void {
    this.animation.routingService('backward', '', 'postlogin/dashboard/dashboard_101');
  }

  signOff(): void {
    this.postLogin.signOff();
  }
}
