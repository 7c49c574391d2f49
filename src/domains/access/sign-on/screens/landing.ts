import { AsyncPipe } from '@angular/common';
import { Component, inject } from '@angular/core';
import { map } from 'rxjs';
import { controls } from '#core/controls/controls';
import { AnimationService } from '#core/routing/animation-service';
import { AppUtils } from '#core/market/app-utils';
import { AppStore } from '#core/stores/app-store';
import { type Account, accountsIn, balanceOf, categories } from '#core/stores/customer-profile';
import { SecurityFeatures } from '#domains/access/security/public';
import { Backdrop } from '#domains/access/shared/backdrop';
import { PostLogin } from '../post-login';
import { loadTexts } from '../texts';

const groups = [
  ['Hdr_Accounts', categories.deposits],
  ['Hdr_Cards', categories.cards],
  ['Hdr_Loans', categories.loans],
  ['Hdr_Investments', categories.investments],
] as const;

/** Greets the customer, lists what they have at the bank, and leads on from there. */
@Component({
  selector: 'sign-on-landing',
  imports: [AsyncPipe, Backdrop, controls],
  template: `
    @if (texts$ | async; as texts) {
      <zorv-page>
        <app-backdrop>
          <button type="button" (click)="signOff()">{{ texts.Btn_SignOff }}</button>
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
          <card-section [title]="texts.Hdr_More">
            <button type="button" list-row icon="settings" (click)="open('postlogin/menu/settings100')">
              {{ texts.Btn_Settings }}
            </button>
            <button type="button" list-row icon="help" (click)="open('help')">{{ texts.Btn_Help }}</button>
            @if (hasMoreToSetUp$ | async) {
              <button type="button" list-row icon="shield" (click)="open('auth/FeatureList')">
                {{ texts.Btn_SecurityFeatures }}
              </button>
            }
          </card-section>
        </main>
      </zorv-page>
    }
  `,
  styles: `
    app-backdrop > button {
      display: block;
      min-height: var(--touch);
      margin: 0 0 var(--space-4) auto;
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
  readonly hasMoreToSetUp$ = inject(SecurityFeatures)
    .look()
    .pipe(map(({ open }) => open.length > 0));
  readonly name = this.store.getCustomerProfile()?.welcomeMessage?.userName ?? '';

  /** Read at each drawing: the balances change while the screen waits behind a legacy page. */
  get groups() {
    const profile = this.store.getCustomerProfile();
    return groups.map(([title, category]) => ({ title, accounts: accountsIn(profile, category) }));
  }

  balance(account: Account): string {
    const currency = account.balInfo?.[0]?.balanceCurrency ?? this.utils.getLocalCurrency();
    return this.utils.formatCurrencyHelper(currency, balanceOf(account));
  }

  open(target: string): void {
    this.animation.routingService('forward', '', target);
  }

  signOff(): void {
    this.postLogin.signOff();
  }
}
