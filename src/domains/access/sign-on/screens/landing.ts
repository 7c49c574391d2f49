/*
 * Lists the customer's accounts by kind, with rows for messages and further ways below. The page
 * waits for both its texts and the answer about further accounts, while the accounts come from the
 * stored profile at each drawing. A tap leads to the page for accounts paid later, to the group's
 * own link or to a legacy page, and `hasPage` disables rows that have nowhere to go. Having cards
 * decides whether the customer sees a way back and a plain title or a greeting by name.
 */
import { AsyncPipe } from '@angular/common';
import { Component, inject } from '@angular/core';
import { combineLatest } from 'rxjs';
import { whyUnused } from '#base/account-states';
import { balanceText } from '#business/account-row';
import { FeatureLinks } from '#business/feature-links';
import { LumoraPages } from '#core/app/lumora-pages';
import { controls } from '#core/controls/controls';
import { AnimationService } from '#core/routing/animation-service';
import { AppUtils } from '#core/market/app-utils';
import { home } from '#core/routing/home';
import { AppStore } from '#core/stores/app-store';
import {
  type Account,
  accountsIn,
  canHaveMore,
  categories,
  isPaidLater,
} from '#core/stores/customer-profile';
import { KtHelperService } from '#core/to-legacy/kt-helper-service';
import { messages } from '#domains/servicing/notifications/public';
import { Backdrop } from '#domains/access/shared/backdrop';
import { FurtherWays } from '../parts/further-ways';
import { PostLogin } from '../post-login';
import { loadTexts } from '../later-texts';

interface Group {
  /**
   * Serves as the key of the heading's text, as the loop's tracking key and as the mark by which
   * the template finds the group that may get the row for a further account.
   */
  readonly title: 'Hdr_Accounts' | 'Hdr_Cards' | 'Hdr_Loans' | 'Hdr_Investments';
  readonly category: string;
  /** The link of the page that shows one of them. The others only have a legacy one. */
  readonly link?: string;
}

/**
 * The order here is the order on screen. The template leaves out a group without accounts.
 */
const groups: readonly Group[] = [
  { title: 'Hdr_Accounts', category: categories.deposits, link: 'LUMORA_DEPOSIT' },
  { title: 'Hdr_Cards', category: categories.cards },
  { title: 'Hdr_Loans', category: categories.loans },
  { title: 'Hdr_Investments', category: categories.investments, link: 'LUMORA_INVESTMENTS' },
];

/**
 * Both the check in `shown$` and `openFurtherAccount` use this link, so the row is offered for the
 * very page it opens.
 */
const furtherAccount = 'LUMORA_FURTHERACCOUNT';

/** Lists all that the customer has at the bank. For who has no card it is the first screen. */
@Component({
  selector: 'sign-on-landing',
  imports: [AsyncPipe, Backdrop, controls, FurtherWays],
  template: `
    @if (shown$ | async; as shown) {
      @let texts = shown.texts;
      <zorv-page>
        <app-backdrop>
          <div>
            @if (hasDashboard) {
              <back-button (click)="goBack()" />
            }
            <button type="button" (click)="signOff()">{{ texts.Btn_SignOff }}</button>
          </div>
          @if (hasDashboard) {
            <h1>{{ texts.Hdr_All }}</h1>
          } @else {
            <p>{{ texts.Txt_Hello }}</p>
            <h1>{{ name }}</h1>
          }
        </app-backdrop>
        <main class="page-body">
          @for (group of groups; track group.title) {
            @if (group.accounts.length) {
              <card-section [title]="texts[group.title]">
                @for (account of group.accounts; track account.cloakedAccountNo) {
                  <button
                    type="button"
                    list-row
                    [disabled]="!hasPage(account, group)"
                    (click)="open(account, group)"
                  >
                    {{ account.accountName }}
                    <small>{{ account.accountNumber }}</small>
                    @if (noteOn(account); as note) {
                      <small>{{ texts[note] }}</small>
                    }
                    <strong end>{{ balance(account) }}</strong>
                  </button>
                }
                @if (group.title === 'Hdr_Accounts' && canOpenAccount && shown.hasFurtherAccounts) {
                  <button type="button" list-row (click)="openFurtherAccount()">
                    {{ texts.Btn_FurtherAccount }}
                  </button>
                }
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
  private readonly pages = inject(LumoraPages);
  private readonly features = inject(FeatureLinks);
  private readonly legacy = inject(KtHelperService);

  /** All at once: what came later would push the rows below it from under a finger. */
  readonly shown$ = combineLatest({
    texts: loadTexts('landing'),
    hasFurtherAccounts: this.features.isOffered(furtherAccount).catch(() => false),
  });
  /**
   * Read once, unlike the groups. If the profile, its welcome message or the name is absent, the
   * heading stays empty.
   */
  readonly name = this.store.getCustomerProfile()?.welcomeMessage?.userName ?? '';

  /**
   * Not enough by itself: the row also needs `hasFurtherAccounts`, where a failed check counts as
   * false, and at least one deposit account, since it stands inside that group's section.
   */
  readonly canOpenAccount = canHaveMore(this.store.getCustomerProfile());

  /** Who has cards comes from there, where he was greeted. */
  readonly hasDashboard = accountsIn(this.store.getCustomerProfile(), categories.cards).length > 0;

  /** Read at each drawing: the balances change while the screen waits behind a legacy page. */
  get groups() {
    const profile = this.store.getCustomerProfile();
    // The copies are new at each reading; tracking by title lets Angular keep the elements it has
    // already drawn.
    return groups.map((group) => ({ ...group, accounts: accountsIn(profile, group.category) }));
  }

  /** Some accounts have no details to show. */
  hasPage(account: Account, { link }: Group): boolean {
    const hasOwn = link !== undefined || isPaidLater(account);
    // An inline message disables the row whatever else holds. Otherwise a loan that isn't paid
    // later, whose group has no link, can be opened only where there are legacy pages.
    return !account.isInlineMessageDisplay && (hasOwn || this.legacy.hasLegacyPages);
  }

  /** Why he can't use it, or can't look at it. */
  noteOn = (account: Account) =>
    account.isInlineMessageDisplay ? ('Txt_NoDetails' as const) : whyUnused(account);

  /**
   * Keep these branches in step with `hasPage`. The last one doesn't ask whether legacy pages
   * exist; it relies on the row being disabled where they don't.
   */
  open(account: Account, { link }: Group): void {
    const { cloakedAccountNo: accountId } = account;
    // Tested before the link, so an account paid later goes to its own page even from a group that
    // has one. That page takes the number as `cloakedAccountNo`, the others as `accountId`.
    if (isPaidLater(account)) this.pages.navigateWithDeeplink('LUMORA_BNPL', { cloakedAccountNo: accountId });
    else if (link) this.pages.navigateWithDeeplink(link, { accountId });
    else this.legacy.navigateToKT('ADA', { accountId }, true);
  }

  openFurtherAccount(): void {
    this.pages.navigateWithDeeplink(furtherAccount);
  }

  balance(account: Account): string {
    return balanceText(account, this.utils);
  }

  openMessages(): void {
    this.animation.routingService('forward', '', messages);
  }

  /**
   * Offered only to customers with cards, since the template draws the button under
   * `hasDashboard`.
   */
  goBack(): void {
    this.animation.routingService('backward', '', home);
  }

  /**
   * Doesn't change the page itself: `PostLogin` sends out a notification, and the host of the app
   * acts on it.
   */
  signOff(): void {
    this.postLogin.signOff();
  }
}
