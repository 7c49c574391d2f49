/*
 * Finds out what the customer could borrow on his cards and leads him to the loan page. `onCard`
 * and `largest` both draw on `offers`, which looks at the market's switches, then the profile,
 * then asks the bank. They give an amount ready to show, or undefined where there is none. The two
 * ways of opening send their analytics tag and follow a deeplink.
 */
import { inject, Injectable } from '@angular/core';
import { catchError, defer, distinctUntilChanged, map, type Observable, of, switchMap } from 'rxjs';
import { isMoreThan, isPositive } from '#base/money';
import { LoansApi } from '#business/api/loans-api';
import { ProfileApi } from '#business/api/profile-api';
import { AnalyticsEngine } from '#core/analytics/analytics-engine';
import { AppService } from '#core/app/app-service';
import { AppUtils } from '#core/market/app-utils';
import { AppStore } from '#core/stores/app-store';
import { isSameAccount, type UvroProfile } from '#core/stores/customer-profile';
import { ContentService } from '#core/texts/content-service';

type Loan = UvroProfile['loanEligibilityDetails'][number];

declare module '#core/stores/global-config' {
  interface FunctionsEligible {
    /** Customers borrow on their cards. Only the value true counts. */
    enableUVRO2?: unknown;
    /**
     * Either of the two switches is enough.
     */
    enableUVRO2_M01_2020?: unknown;
  }
}

/** What the bank would lend on the customer's cards, anew whenever his money has moved. Without an amount there is no offer. */
@Injectable({ providedIn: 'root' })
export class Loans {
  private readonly api = inject(LoansApi);
  private readonly profiles = inject(ProfileApi);
  private readonly app = inject(AppService);
  private readonly analytics = inject(AnalyticsEngine);
  private readonly content = inject(ContentService);
  private readonly utils = inject(AppUtils);
  private readonly store = inject(AppStore);

  onCard(cardId: string): Observable<string | undefined> {
    // The profile is looked up at the moment of matching, by which time `offers` has already
    // waited for one.
    const isOnCard = ({ accountId }: Loan) =>
      isSameAccount(this.store.getCustomerProfile(), accountId, cardId);
    // The formatted texts are compared, so a new profile that leads to the same amount causes no
    // new value.
    return this.offers().pipe(
      map((loans) => this.amountOf(loans.find(isOnCard))),
      distinctUntilChanged(),
    );
  }

  /** Among those in one currency. */
  largest(): Observable<string | undefined> {
    // Only a strictly larger loan takes the lead, so the earlier of two equal ones stays: of 500,
    // 800 and 800 it is the second. Without loans the start value remains and gives undefined.
    return this.offers().pipe(
      map((loans) =>
        this.amountOf(
          loans.reduce<Loan | undefined>(
            (most, loan) => (most && !isMoreThan(moneyOf(loan), moneyOf(most)) ? most : loan),
            undefined,
          ),
        ),
      ),
      distinctUntilChanged(),
    );
  }

  /** From what can be borrowed on a card. */
  open(cardId?: string): void {
    this.analytics.triggerSiteCatalyst(
      'ACTION',
      { page_inter: amountTapped(' '), pagename: 'MobileApp|Lumora|{0} Dashboard' },
      amountTapped('  '),
    );
    // `cardId` is undefined when the amount wasn't tied to one card.
    this.app.navigateWithDeeplink('LUMORA_CASHLOAN', { cardId });
  }

  /** From the tile beside the cards, which the analytics know by the title of such loans. */
  openFromTile(): void {
    // A title that can't be loaded becomes an empty one, so the tap is still reported.
    this.content
      .loadAndGetContents('postlogin', 'tandrill', 'Lbl_TandrillTitle')
      .pipe(catchError(() => of('')))
      .subscribe((title = '') => {
        const page_inter = `Tandrill: ${title}:pos1_ghost tile_clicked`;
        const evarPageName = 'MobileApp|Lumora|Cards Dashboard';
        const linkTrackVars = 'contextData.pagename,contextData.evarPageName,contextData.page_inter';
        this.analytics.triggerSiteCatalyst('ACTION', { page_inter, linkTrackVars, evarPageName }, page_inter);
      });
    // Doesn't wait for the title: the customer moves on at once, and the tag follows whenever the
    // text has come.
    this.app.navigateWithDeeplink('LUMORA_CASHLOAN');
  }

  private offers(): Observable<readonly Loan[]> {
    // The switches are read at each subscription and not when the stream is made, so a
    // configuration that arrives in between still counts.
    return defer(() => {
      const { enableUVRO2, enableUVRO2_M01_2020 } = this.store.getGlobalConfig().functionsEligible;
      // Compared with true itself, as the values are of unknown type: 1 or the text `true` offers
      // nothing.
      const isOffered = enableUVRO2 === true || enableUVRO2_M01_2020 === true;
      if (!isOffered) return of([]);
      // Each new profile starts a new question to the bank, and `switchMap` drops the answer to
      // the one before. A reply without details counts as no loans.
      return this.profiles.getCustomerProfile().pipe(
        switchMap(() => this.api.getEligibility()),
        map((profile) =>
          (profile?.loanEligibilityDetails ?? []).filter(
            (loan) => loan.lopSupportedAccountGroup !== 'ORLAVINE' && isPositive(loan.maximumAmount),
          ),
        ),
      );
    });
  }

  /**
   * Passes undefined through, which the callers understand as no offer.
   */
  private amountOf(loan: Loan | undefined): string | undefined {
    return loan && this.utils.formatCurrencyHelper(loan.currencyCode, loan.maximumAmount);
  }
}

/** The bank's reports know the action by two blanks, and the field by one. */
const amountTapped = (blanks: string) =>
  `Tandrill:Available Tandrill from your${blanks}credit card:pos1_ghost tile_clicked`;

/**
 * Gives the loan's fields the names by which `isMoreThan` compares money.
 */
const moneyOf = ({ maximumAmount: amount, currencyCode: currency }: Loan) => ({ amount, currency });
