/*
 * Draws the page after sign-on: a greeting with the customer's name, then a card for each group of
 * accounts that has any. Name and groups are worked out once, from the customer profile in the
 * store, while the component is constructed; the template only formats balances as it draws.
 * Nothing shows until the texts have loaded. Settings and sign-off are handed to the animation
 * service and to PostLogin.
 */
import { AsyncPipe } from '@angular/common';
import { Component, inject } from '@angular/core';
import { AnimationService } from '#core/platform/animation-service';
import { AppUtils } from '#core/platform/app-utils';
import { ContentService } from '#core/platform/content-service';
import { AppStore } from '#core/stores/app-store';
import { type Account, accountsIn, balanceOf, categories } from '#core/stores/customer-profile';
import { Backdrop } from '../parts/backdrop';
import { PostLogin } from '../post-login';
import type content from '../texts/signon.en.json';

/** Greets the customer and lists what they have at the bank. */
@Component({
  selector: 'sign-on-landing',
  imports: [AsyncPipe, Backdrop],
  template: `
    @if (texts$ | async; as texts) {
      <app-backdrop>
        <nav>
          <button type="button" (click)="openSettings()">{{ texts.Btn_Settings }}</button>
          <button type="button" (click)="signOff()">{{ texts.Btn_SignOff }}</button>
        </nav>
        <p>{{ texts.Txt_Hello }}</p>
        <h1>{{ name }}</h1>
      </app-backdrop>
      <main class="page-body">
        @for (group of groups; track group.title) {
          @if (group.accounts.length) {
            <section class="card">
              <h2>{{ texts[group.title] }}</h2>
              <ul>
                @for (account of group.accounts; track account.cloakedAccountNo) {
                  <li>
                    <span>
                      {{ account.accountName }}
                      <small>{{ account.accountNumber }}</small>
                    </span>
                    <strong>{{ balance(account) }}</strong>
                  </li>
                }
              </ul>
            </section>
          }
        }
      </main>
    }
  `,
  styles: `
    nav {
      display: flex;
      justify-content: flex-end;
      gap: var(--space-2);
      margin-bottom: var(--space-4);
    }

    button {
      min-height: var(--touch);
      padding: 0 var(--space-4);
      border: 1px solid currentcolor;
      border-radius: var(--touch);
      background: none;
      cursor: pointer;
    }

    h1 {
      font-size: var(--text-xxl);
    }

    h2 {
      font-size: var(--text-m);
    }

    li {
      display: flex;
      align-items: baseline;
      justify-content: space-between;
      gap: var(--space-4);
      padding: var(--space-4) 0;
      border-bottom: var(--hairline) solid var(--line);
    }

    li:last-child {
      padding-bottom: 0;
      border: 0;
    }

    small {
      display: block;
      color: var(--ink-soft);
      font-size: var(--text-s);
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
  /**
   * Read once, so a profile put in the store later does not reach this page. It must stand above
   * name and groups, because field initializers run from top to bottom and both use it.
   */
  private readonly profile = inject(AppStore).getCustomerProfile();

  readonly texts$ = inject(ContentService).loadAndGetContents<(typeof content)['landing']>(
    'signon',
    'landing',
  );
  /**
   * Without a profile, a welcome message or a user name the heading stays empty.
   */
  readonly name = this.profile?.welcomeMessage?.userName ?? '';
  /**
   * The constant assertion keeps the titles as literal types, so that the template can use them as
   * keys of the texts. A group without accounts stays in this list, and the template leaves out
   * its card.
   */
  readonly groups = [
    { title: 'Hdr_Accounts', accounts: accountsIn(this.profile, categories.deposits) },
    { title: 'Hdr_Cards', accounts: accountsIn(this.profile, categories.cards) },
  ] as const;

  /**
   * The currency is that of the first balance entry, while the amount comes from balanceOf. If the
   * first entry says USD, the amount is formatted as USD; with balInfo missing or empty, the local
   * currency stands in. Only null and undefined fall back, so an empty currency would be passed on
   * as it is.
   */
  balance(account: Account): string {
    const currency = account.balInfo?.[0]?.balanceCurrency ?? this.utils.getLocalCurrency();
    return this.utils.formatCurrencyHelper(currency, balanceOf(account));
  }

  openSettings(): void {
    this.animation.routingService('forward', '', 'postlogin/menu/settings100');
  }

  signOff(): void {
    this.postLogin.signOff();
  }
}
