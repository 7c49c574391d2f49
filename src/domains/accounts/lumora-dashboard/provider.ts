/*
 * Turns the customer profile into what the dashboard shows: yes-or-no answers, rows for each
 * product category, and shortcuts. These views run through `ofProfile`, so they share one source
 * and are worked out again whenever it emits a profile. Rows and shortcuts carry a payload, which
 * comes back with the tap. The handlers for those taps don't navigate: they answer with an
 * outcome, some with arguments.
 */
import { inject } from '@angular/core';
import { map, type Observable } from 'rxjs';
import { mainBalance } from '#base/account-balances';
import { accountKind, isDormant, whyUnused } from '#base/account-states';
import { accountRow } from '#business/account-row';
import { ProfileApi } from '#business/api/profile-api';
import { HandOver } from '#core/app/hand-over';
import { MarketLinks } from '#core/market/market-links';
import { NotificationService } from '#core/step-up/notification-service';
import { lumoraNotificationCodes as codes } from '#core/step-up/notifications';
import {
  type Account,
  accountsIn,
  canHaveMore,
  categories,
  type CustomerProfile,
  isPaidLater,
} from '#core/stores/customer-profile';
import { KtHelperService } from '#core/to-legacy/kt-helper-service';
import type { Tap } from '#lumora/providers/calls';
import { LumoraProviderBase } from '#lumora/providers/provider-base';
import { walletsLast } from '../shared/wallets-last';
import { type Shortcut, shortcutsFor, toOwnPages } from './shortcuts';
import { text } from './texts';

interface Chosen {
  readonly accountId: string;
}

interface Listing {
  readonly hasPage?: (account: Account) => boolean;
  /** That of the profile, unless it is another. */
  readonly order?: (one: Account, other: Account) => number;
}

const accountsOf = (profile: CustomerProfile) =>
  Object.values(categories).flatMap((category) => accountsIn(profile, category));

/** The first account is opened elsewhere. */
const canHaveAnother = (profile: CustomerProfile): boolean =>
  canHaveMore(profile) && accountsIn(profile, categories.deposits).length > 0;

/** A loan that has been paid back leaves nothing to do. */
function heldAs(account: Account): string | undefined {
  // An amount of '0.00' becomes 0, so the loan yields `undefined`, which matches no product type
  // in `shortcutsFor`. An amount that can't be read as a number becomes NaN, and the loan still
  // counts as held.
  const kind = accountKind(account);
  return kind === 'LOAN' && Number(mainBalance(account).amount) === 0 ? undefined : kind;
}

export class LumoraDashboardFdm extends LumoraProviderBase {
  private readonly profileApi = inject(ProfileApi);
  private readonly ktHelper = inject(KtHelperService);
  private readonly handOver = inject(HandOver);
  private readonly bus = inject(NotificationService);
  private readonly market = inject(MarketLinks);
  private readonly text = this.texts(text);

  /** Where the phone has a dashboard of its own, whoever heads for this one gets there. */
  arrive() {
    // Only this branch names an outcome. After the handover there is nothing left to show here,
    // hence `undefined`.
    if (!this.commonService.isCoreDashboardEnabled) return 'shown';
    this.handOver.backNative();
    return undefined;
  }

  customerName = () => this.ofProfile(({ welcomeMessage }) => welcomeMessage?.userName ?? '');
  /**
   * Looks through all categories, so a customer who has nothing but a loan doesn't count as new.
   */
  hasNothingYet = () => this.ofProfile((profile) => accountsOf(profile).length === 0);

  hasDormantAccount = () =>
    this.ofProfile((profile) =>
      accountsOf(profile).some(({ productAccountStatusCode }) => isDormant(productAccountStatusCode)),
    );
  /** Tags further on name the page on which the road began. */
  reactivate = () => ({ key: 'accounts', args: { entryPoint: 'Dashboard' } }) as const;

  /** A debit card that pays in foreign currencies from his own accounts. */
  hasWallet = () =>
    this.ofProfile((profile) =>
      accountsIn(profile, categories.deposits).some(({ isGWAccount }) => isGWAccount === true),
    );
  /**
   * Both fields are compared as text, not as booleans. A customer without any `gwenrollstatus`
   * counts as not enrolled.
   */
  canHaveWallet = () =>
    this.ofProfile(
      ({ gweligiblestatus, gwenrollstatus }) => gweligiblestatus === 'true' && gwenrollstatus !== 'Y',
    );

  hasDebitCard = () => this.ofProfile(({ activeZorvCardDetails = [] }) => activeZorvCardDetails.length > 0);
  /**
   * Never true together with `canOpenFurtherAccount`: both need `canHaveAnother`, and
   * `takesApplications` decides between them.
   */
  canOpenAccount = () => this.ofProfile((profile) => this.takesApplications && canHaveAnother(profile));
  canOpenFurtherAccount = () =>
    this.ofProfile((profile) => !this.takesApplications && canHaveAnother(profile));

  deposits = () =>
    this.rowsOf(categories.deposits, this.text.Hdr_Accounts, { order: walletsLast(this.lumoraRules) });
  investments = () => this.rowsOf(categories.investments, this.text.Hdr_Investments);
  cards = () => this.rowsOf(categories.cards, this.text.Hdr_Cards);
  loans = () =>
    this.rowsOf(categories.loans, this.text.Hdr_Loans, {
      // Loans that are paid later have a way of their own in `openLoan`. The others can be tapped
      // only where there are legacy pages.
      hasPage: (loan) => isPaidLater(loan) || this.ktHelper.hasLegacyPages,
    });

  /** What can be done with the products that the customer has. */
  shortcuts = () =>
    this.ofProfile((profile) => {
      const held = new Set(accountsOf(profile).map(heldAs));
      // A shortcut has to pass two filters: first products and market links, then whether its page
      // exists here. Someone with just a CREDIT_CARD and no legacy pages keeps `instalments`,
      // `marketplace` and `coupons`, but loses `cardPin` and `travelNotice`.
      return shortcutsFor(held, this.market)
        .filter(({ to }) => toOwnPages.includes(to) || this.ktHelper.hasLegacyPages)
        .map(({ to, label, iconName }) => ({ label: this.text[label], iconName, payload: to }));
    });

  /**
   * The `to` of the shortcut is itself the outcome, so its names must be known wherever outcomes
   * are mapped to pages.
   */
  follow = ({ payload }: Tap<Shortcut['to']>) => payload;

  choose = ({ payload }: Tap<Chosen>) => ({ key: 'chosen', args: { ...payload } }) as const;
  chosen = (payload: Chosen) => payload;

  openLoan({ payload: { accountId } }: Tap<Chosen>) {
    const loans = accountsIn(this.profile, categories.loans);
    const loan = loans.find(({ cloakedAccountNo }) => cloakedAccountNo === accountId);
    // A loan that is no longer in the profile goes to 'ledger' as well.
    return loan && isPaidLater(loan)
      ? ({ key: 'payLater', args: { cloakedAccountNo: accountId } } as const)
      : 'ledger';
  }

  signOff(): void {
    // `code` has to follow the spread, or one inside `codes.LUMORA` would replace it.
    this.bus.notify({ ...codes.LUMORA, code: codes.LOGOFF, message: null });
  }

  private get takesApplications(): boolean {
    // Compared strictly, so a rule that isn't set counts as no.
    return this.rule('isAccountApplicationEnabled') === true;
  }

  /** Anew after every change. */
  private ofProfile<View>(view: (profile: CustomerProfile) => View): Observable<View> {
    return this.profileApi.getCustomerProfile().pipe(map(view));
  }

  /**
   * Without options every account has a page, and a comparator that gives 0 keeps the order of the
   * profile, as sorting is stable. `toSorted` works on a copy and leaves the profile's list alone.
   * The title goes to whichever row is first after sorting, so an empty category shows no title.
   */
  private rowsOf(category: string, title: string, { hasPage = () => true, order = () => 0 }: Listing = {}) {
    return this.ofProfile((profile) =>
      accountsIn(profile, category)
        .toSorted(order)
        .map((account, index) => ({
          ...accountRow(account, this.appUtils),
          ...this.stateOf(account, hasPage(account)),
          sectionTitle: index === 0 ? title : undefined,
          payload: { accountId: account.cloakedAccountNo },
        })),
    );
  }

  /** Some accounts have no details to show, and say so. */
  private stateOf(account: Account, hasPage: boolean) {
    const { isInlineMessageDisplay } = account;
    const why = whyUnused(account);
    // An inline message blocks the tap even where the account has a page. `rowsOf` spreads these
    // fields after those of `accountRow`, so these win where both set the same one.
    const allowClick = hasPage && !isInlineMessageDisplay;
    return {
      valueTag: why && this.text[why],
      descValue: isInlineMessageDisplay ? this.text.Txt_NoDetails : undefined,
      actionIconVariation: allowClick ? 'next' : 'disabled',
      allowClick,
    };
  }
}
