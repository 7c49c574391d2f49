/*
 * Gathers the offers for the card in front and carries out what follows when the customer takes
 * one up. `on` joins six sources into one list that grows as answers come; a source without an
 * offer gives undefined and is left out. Most sources look at the market's rules first, and those
 * that call the bank here turn a failure into no offer. `open` leads to the page behind an offer,
 * while a consent goes through `agree`.
 */
import { BankService } from '#core/calls/bank-service';
import { inject, Injectable } from '@angular/core';
import { catchError, combineLatest, defer, map, type Observable, of, startWith, switchMap } from 'rxjs';
import { isCreditLine } from '#base/account-states';
import { foremost, listedOrNone } from '#base/told';
import { liveAccounts } from '#business/accounts-in-use';
import type { Card } from '#business/cards/records';
import { AnalyticsEngine } from '#core/analytics/analytics-engine';
import { LoggerService } from '#core/analytics/loggers';
import { AppService } from '#core/app/app-service';

import { AppUtils } from '#core/market/app-utils';
import { CommonService } from '#core/market/common-service';
import { KtHelperService } from '#core/to-legacy/kt-helper-service';
import { Steps } from '#core/step-up/steps';
import type { Plan } from '#core/step-up/submission';
import { AppStore } from '#core/stores/app-store';
import { accountsIn, categories } from '#core/stores/customer-profile';
import { PayByCardEntry } from '#domains/payments/pay-by-card/public';
import { paysBillsByCard } from '#domains/payments/pay-menu/public';
import { type BundleBanner, BundleBanners } from '#domains/rewards/card-bundles/public';
import { cardDashboard } from './entry';
import { Loans } from './loans';
import { bannerTags, dashboardTags } from './tags';

declare module '#core/stores/global-config' {
  interface FunctionsEligible {
    /**
     * Without it the bank isn't asked for consents.
     */
    enableMC2020?: boolean;
    /** A credit line is offered: in legacy pages, or for an amount that the bank has named. */
    orlavineEligible?: boolean;
    /**
     * Needed for the `pcl` offer, along with an amount and no credit line yet.
     */
    isPCLEnabled?: boolean;
    /** Offers slide, even a single one. */
    isSwipeEnable?: boolean;
  }
}

declare module '#core/market/rule-service' {
  interface FeatureRules {
    /** A card with a loan shows the largest that there is, whichever card that is for. */
    enableCIP: boolean;
  }
}

declare module '#core/stores/values' {
  interface CustomerValues {
    /** By which offer the customer came to pay bills by card. */
    tollwayOfferId: string;
  }
}

/**
 * Both ids come with the bank's offer, and `agree` hands them back.
 */
export interface Consent {
  readonly accountId: string;
  readonly consentId: string;
}

/**
 * A `uvro` without `cardId` carries an amount that isn't bound to the card in front. `kind` tells
 * the offers apart, and `open` takes only four of them.
 */
export type Offer =
  | { readonly kind: 'MC'; readonly consent: Consent }
  | { readonly kind: 'uvro'; readonly amount: string; readonly cardId?: string }
  | BundleBanner
  | { readonly kind: 'ace' }
  | { readonly kind: 'orlavine' }
  | { readonly kind: 'pcl'; readonly amount: string };

/** What the bank offers on the card in front. An offer that can't be told is none. */
@Injectable({ providedIn: 'root' })
export class Offers {
  private readonly app = inject(AppService);
  private readonly bank = inject(BankService);
  private readonly loans = inject(Loans);
  private readonly steps = inject(Steps);
  private readonly store = inject(AppStore);
  private readonly common = inject(CommonService);
  private readonly utils = inject(AppUtils);
  private readonly legacy = inject(KtHelperService);
  private readonly payByCard = inject(PayByCardEntry);
  private readonly bundles = inject(BundleBanners);
  private readonly analytics = inject(AnalyticsEngine);
  private readonly logger = inject(LoggerService).prettyLogger('Offers');

  /** Each comes as soon as it is known, and keeps its place. */
  on(card: Card): Observable<readonly Offer[]> {
    const { encodedCardNumber: cardId } = card;
    // The order here is the order in which the offers are given out, however late an answer comes.
    const sources = [
      this.uvro(cardId),
      this.enableMc2020(cardId),
      this.bundles.on(cardId),
      this.getACEEligibilityData(),
      this.orlavine(),
      this.pcl(),
    ];
    // `combineLatest` stays silent until every source has spoken, so each starts with undefined;
    // without that the slowest would hold up all. If `ace` answers first the list is just that,
    // and a later `uvro` goes in front of it.
    return combineLatest(sources.map((source) => source.pipe(startWith(undefined)))).pipe(
      map((offers) => offers.filter((offer) => offer !== undefined)),
    );
  }

  /**
   * Gives a plan for the step-up to carry out. The call takes its body from that plan and not from
   * the arguments here.
   */
  agree({ accountId, consentId }: Consent, whereToLook: string): Plan {
    // What he has agreed to, the bank asks for no more.
    return this.steps
      .given({ accountId, consentId })
      .request((body) => this.bank.call('customerConsents/acceptConsentOffer', { body }), {
        whereToLook: { text: whereToLook },
      });
  }

  /**
   * The type keeps out consents and bundle banners, which have no page here. The last branch is
   * therefore `orlavine` alone; a new kind added to the type would fall into it as well.
   */
  open(offer: Extract<Offer, { readonly kind: 'uvro' | 'ace' | 'orlavine' | 'pcl' }>): void {
    if (offer.kind === 'uvro') this.loans.open(offer.cardId);
    else if (offer.kind === 'ace') this.payByCard.open(`/${cardDashboard}`);
    else if (offer.kind === 'pcl') this.app.navigateWithDeeplink('LUMORA_CREDITLINE');
    else {
      // Told before the legacy page takes over.
      this.tell('click');
      this.app.openLegacyPage('ORLAVINE');
    }
  }

  /**
   * Read anew at each use, so no old configuration is kept.
   */
  private get rules() {
    return this.store.getGlobalConfig().functionsEligible;
  }

  private get hasCreditLine(): boolean {
    const profile = this.store.getCustomerProfile();
    // The bank may list it among the cards.
    return [categories.loans, categories.cards]
      .flatMap((category) => accountsIn(profile, category))
      .some(isCreditLine);
  }

  private uvro(cardId: string): Observable<Offer | undefined> {
    // With this rule the card's own loan only decides whether there is an offer. Say the card has
    // 500 and the largest loan is 2000: the offer names 2000 and no card. Without the rule it
    // names 500 and this card. A card without a loan has no offer either way.
    const showsLargest = this.common.getFeatureRuleByKey('enableCIP');
    return this.loans.onCard(cardId).pipe(
      switchMap((amount) => (amount && showsLargest ? this.loans.largest() : of(amount))),
      map((amount) =>
        amount ? { kind: 'uvro', amount, cardId: showsLargest ? undefined : cardId } : undefined,
      ),
    );
  }

  private enableMc2020(cardId: string): Observable<Offer | undefined> {
    // Decided when `on` is called, and without the rule no request goes out.
    if (!this.rules.enableMC2020) return of(undefined);
    return this.bank.call('customerConsents/retrieveConsentOffer', { query: { cardId } }).pipe(
      map((reply): Offer | undefined => {
        // The reply is sifted by `consentId` and then by `accountId`, since `agree` needs both.
        // One consent is picked from the rest; where there is none, there is no offer.
        const asked = listedOrNone('consentId', reply.RetrieveConsentOfferDetailsResponse?.consent);
        const consent = foremost(listedOrNone('accountId', asked));
        return consent && { kind: 'MC', consent };
      }),
      catchError((error: unknown) => {
        // An error passed on would end the joined stream in `on`, and the other offers with it.
        this.logger.error('MC2020 Consent Offer API Call Failed', error);
        return of(undefined);
      }),
    );
  }

  private getACEEligibilityData(): Observable<Offer | undefined> {
    if (!paysBillsByCard(this.rules)) return of(undefined);
    return this.bank.call('payments/aceCopsOffers').pipe(
      map(({ offerId }): Offer | undefined => {
        // Written for each answer, before it is known whether there is an offer, so that an id
        // from an earlier answer isn't left standing. A failed call doesn't get here and leaves
        // the stored value alone.
        this.store.addCustStore('tollwayOfferId', offerId);
        return offerId ? { kind: 'ace' } : undefined;
      }),
      catchError(() => of(undefined)),
    );
  }

  private orlavine(): Observable<Offer | undefined> {
    // The conditions can change while the app runs, so they are checked at each subscription.
    return defer(() => {
      // All have to hold. The last compares with null itself: whatever is stored under that key,
      // even false, ends the offer.
      const isOffered =
        this.rules.orlavineEligible &&
        this.legacy.hasLegacyPages &&
        !this.hasCreditLine &&
        // Its money goes there.
        liveAccounts(this.store.getCustomerProfile()).length > 0 &&
        this.store.getLocalStorageCache('calledOrlavineApi') === null;
      return of(isOffered ? ({ kind: 'orlavine' } as const) : undefined);
    });
  }

  /** How much the bank has told the customer that he could have. */
  pcl(): Observable<Extract<Offer, { readonly kind: 'pcl' }> | undefined> {
    return defer(() => {
      // Where the bank has left no details, the empty object stands in, the amount is undefined
      // and there is no offer.
      const { currencyCode, maximumAmount } = this.store.getCustStore('pclEligibilityDetails') ?? {};
      const isOffered = this.rules.isPCLEnabled && maximumAmount && !this.hasCreditLine;
      if (!isOffered) return of(undefined);
      return of({
        kind: 'pcl',
        amount: this.utils.formatCurrencyHelper(currencyCode, maximumAmount),
      } as const);
    });
  }

  /**
   * The page name is set after the tag is spread, so it replaces one that the tag may bring.
   * `interaction` picks label and tag together, which keeps the two matched.
   */
  tell(interaction: keyof typeof bannerTags): void {
    const { label, tag } = bannerTags[interaction];
    this.analytics.triggerSiteCatalyst(
      'ACTION',
      { ...tag, evarPageName: dashboardTags.orlavine['pageName'] },
      label,
    );
  }
}
