/*
 * Decides which links the settings of a credit card offer, and follows the one that is tapped.
 * stateOf judges the card; for() joins that state with the market's rules and the card's own data
 * into a yes or no for each link, and open() leads on by deep link, legacy page or another
 * domain's entry. The link for points rests on a list that is filled while somebody is subscribed
 * to initialiseRecurringPWP. One instance serves the whole app, so that list is shared.
 */
import { inject, Injectable } from '@angular/core';
import { Router } from '@angular/router';
import Big from 'big.js';
import { EMPTY, type Observable, startWith, switchMap, tap } from 'rxjs';
import { isDormant } from '#base/account-states';
import { session } from '#base/session';
import { RewardsApi } from '#business/api/rewards-api';
import { CardManageService } from '#business/cards/card-manage-service';
import type { Card } from '#business/cards/records';
import { TxnJournalService } from '#business/cards/txn-journal-service';
import { AnalyticsEngine, type Tag } from '#core/analytics/analytics-engine';
import { AppService } from '#core/app/app-service';
import { WayBack } from '#core/app/way-back';
import { CommonService } from '#core/market/common-service';
import { MarketLinks } from '#core/market/market-links';
import { AnimationService } from '#core/routing/animation-service';
import { during } from '#core/session/during';
import { Lasts } from '#core/session/lasts';
import { AppStore } from '#core/stores/app-store';
import { KtHelperService } from '#core/to-legacy/kt-helper-service';
import { LimitIncreaseEntry } from '#domains/cards/credit-limit/public';
import { LostAndReplaceService } from '#domains/cards/lost-and-replace/public';
import { type CardState, offersReplacement, setCardStatus } from '#domains/cards/shared/card-state';
import { payWithPoints, paysByItself, withCard } from '#domains/rewards/pay-with-points/public';
import { tags } from './tags';
import type { Texts } from './texts';

/** In the order in which customers find them. */
const cardLinks = [
  'cardDetails',
  'statements',
  'supplementaryCard',
  'replaceCard',
  'increaseLimit',
  'decreaseLimit',
  'permanentIncrease',
  'temporaryIncrease',
  'notPresentLimit',
  'recurringPoints',
  'refund',
] as const;

export type CardLink = (typeof cardLinks)[number];

/**
 * stateOf is where ASLEEP comes from; the shared card states don't have it.
 */
export type SettingsState = CardState | 'ASLEEP';

/**
 * Stands in where the market has no list. Points and replacement are offered without being listed,
 * so leaving them out here doesn't hide them.
 */
const usualLinks: readonly CardLink[] = [
  'supplementaryCard',
  'increaseLimit',
  'decreaseLimit',
  'temporaryIncrease',
];

declare module '#core/market/rule-service' {
  interface FeatureRules {
    /** Where a card's settings lead, if not to the usual. Replacement and points have rules of their own. */
    cardSettingsLinks: readonly CardLink[];
    /** Some cards have no supplementary ones. */
    commonRule_enableSupplementaryOVCard: boolean;
    /** Customers report a lost card, and have it replaced. */
    commonRule_enableReportReplaceFlow: boolean;
  }
}

/** What is still on its way in is not paid back yet, though the balance has it. Where the bank doesn't tell, it may be. */
const mayBeOverpaid = ({ sides: [side] }: Card) =>
  side === undefined || new Big(side.availableCredit).gt(side.creditLimit);

/** Where a card's settings lead, and for which card. */
@Injectable({ providedIn: 'root' })
export class CardLinks {
  private readonly store = inject(AppStore);
  private readonly common = inject(CommonService);
  private readonly market = inject(MarketLinks);
  private readonly app = inject(AppService);
  private readonly manage = inject(CardManageService);
  private readonly lost = inject(LostAndReplaceService);
  private readonly rewards = inject(RewardsApi);
  private readonly journal = inject(TxnJournalService);
  private readonly legacy = inject(KtHelperService);
  private readonly animation = inject(AnimationService);
  private readonly wayBack = inject(WayBack);
  private readonly analytics = inject(AnalyticsEngine);
  private readonly router = inject(Router);
  private readonly increase = inject(LimitIncreaseEntry);
  /** The cards that earn points. */
  @Lasts('session') private earning?: readonly string[] = undefined;

  /**
   * Either is enough: what the customer is eligible for, or the rule of the market.
   */
  private get enableReportReplaceFlow(): boolean {
    return (
      offersReplacement(this.features) ||
      this.common.getFeatureRuleByKey('commonRule_enableReportReplaceFlow')
    );
  }

  /**
   * The flow has to be switched on, and this very card has to be supported by it.
   */
  canReportLost(card: Card): boolean {
    return this.enableReportReplaceFlow && this.lost.reportLostAndReplaceSupported(card);
  }

  /** Only the bank knows which cards earn points. It says so of those in use, so every change asks anew. */
  initialiseRecurringPWP(): Observable<unknown> {
    // EMPTY completes without a value, so the list stays unset and no card is offered the link for
    // points.
    if (!paysByItself(this.features)) return EMPTY;
    // startWith asks once right away, before anything has changed. switchMap drops an answer that
    // is still on its way when the next change comes, so that an older list can't replace a newer
    // one.
    return this.journal.changes.pipe(
      startWith(undefined),
      switchMap(() => this.rewards.getRewardsAccountsData()),
      tap((data) => {
        // Without data the list becomes undefined, which earnsPoints takes for "earns none".
        this.earning = data?.rewardAccounts.map(({ cardId }) => cardId);
      }),
    );
  }

  /** Elsewhere a card that sleeps counts as in use. Here the bank would refuse whatever is changed on it. */
  stateOf(card: Card): SettingsState {
    const state = setCardStatus(card, this.features);
    // Only ACTIVE gives way to ASLEEP: a dormant card that is locked, blocked or still to be
    // activated keeps that state.
    return state === 'ACTIVE' && isDormant(card.cardStatus) ? 'ASLEEP' : state;
  }

  /**
   * Judges every link and then filters the fixed order of cardLinks, so the order within a
   * market's rule changes nothing. With the usual list, an ACTIVE card with indicator P and a
   * raise gets increaseLimit, but neither decreaseLimit nor temporaryIncrease.
   */
  for(card: Card): readonly CardLink[] {
    // An empty list is truthy and stands: it offers none of the links that have to be listed,
    // instead of falling back to the usual.
    const listed = this.common.getFeatureRuleByKey('cardSettingsLinks') || usualLinks;
    const state = this.stateOf(card);
    // ASLEEP and BLOCK belong to neither group. Such a card can still offer statements and
    // replacement, but nothing that needs a card in use.
    const isInUse = state === 'ACTIVE' || state === 'LOCK';
    const isOnItsWay = state === 'INACTIVE' || state === 'REISSUE';
    const isHolders = isInUse && card.primarySupplementaryIndicator === 'P';
    // Asks for three things at once: a card in use, the indicator P, and a place in the list.
    // Statements, replacement and points have conditions of their own and go without it.
    const has = (link: CardLink) => isHolders && listed.includes(link);
    // The Record type asks for an entry for each link, so a new name in cardLinks doesn't compile
    // until its condition is written here.
    const isOffered: Readonly<Record<CardLink, boolean>> = {
      cardDetails: has('cardDetails'),
      statements: listed.includes('statements') && !isOnItsWay,
      supplementaryCard:
        has('supplementaryCard') &&
        state === 'ACTIVE' &&
        this.market.has('LUMORA_ADDONCARD') &&
        !this.hideSupplemetaryOV(card),
      replaceCard: this.enableReportReplaceFlow && !isOnItsWay,
      increaseLimit: has('increaseLimit'),
      decreaseLimit: has('decreaseLimit') && !card.raise,
      permanentIncrease: has('permanentIncrease'),
      temporaryIncrease: has('temporaryIncrease') && !card.raise,
      notPresentLimit: has('notPresentLimit'),
      recurringPoints: isInUse && paysByItself(this.features) && this.earnsPoints(card),
      refund: has('refund') && mayBeOverpaid(card),
    };
    return cardLinks.filter((link) => isOffered[link]);
  }

  /**
   * Each case returns, which keeps it from running on into the next.
   */
  open(link: CardLink, card: Card, texts: Texts): void {
    const cardId = card.encodedCardNumber;
    switch (link) {
      case 'cardDetails':
        return this.app.navigateWithDeeplink('LUMORA_CARDPAGE', { cardId });
      case 'statements':
        return this.app.navigateWithDeeplink('LUMORA_CARDSTATEMENTS', { cardId, statementLvqV2Enable: true });
      case 'replaceCard':
        return this.handOver(card, 'postlogin/managecard/replacecard_100');
      case 'supplementaryCard':
        return this.app.navigateWithDeeplink('LUMORA_ADDONCARD', { cardId });
      case 'increaseLimit':
        // The tap is reported first, before the customer is led away.
        this.tellOfLimit(card, tags.LumoraPCLIEntrypointClickedInR47CardSetting);
        return this.increase.open(cardId);
      case 'decreaseLimit':
        this.tellOfLimit(card, tags.LumoraPCLDEntrypointClickedInR47CardSetting);
        return this.app.navigateWithDeeplink('LUMORA_MANAGE_CREDIT_LIMIT', { cardId });
      case 'permanentIncrease':
        return this.raiseForGood(cardId, texts.Txt_CLIBKPermanentCreditLimitIncreaseMyInfoNativeTitle);
      case 'temporaryIncrease':
        // Where there are legacy pages, theirs is used and the deep link is not reached.
        if (this.legacy.hasLegacyPages) return this.app.openLegacyPage('TCLI', { cardId });
        return this.app.navigateWithDeeplink('LUMORA_TEMPORARYLIMIT', { cardId });
      case 'notPresentLimit':
        return this.app.navigateWithDeeplink('LUMORA_CARDNOTPRESENT', { cardId });
      case 'recurringPoints':
        return this.wayBack.leadOn(withCard(payWithPoints.recurring, cardId));
      case 'refund':
        return this.app.navigateWithDeeplink('LUMORA_CASHREFUND', { cardId });
    }
  }

  openReportLost(card: Card): void {
    this.handOver(card, 'postlogin/managecard/reportlost_200');
  }

  openReactivation(): void {
    this.app.navigateWithDeeplink('LUMORA_ACCOUNTREACTIVATION');
  }

  /** Where the government can tell what the customer earns, he is asked first. Who doesn't want that tells it himself. */
  private raiseForGood(cardId: string, title: string): void {
    const { increase } = this;
    // The question is skipped where the increase has its own pages or can't ask.
    if (increase.hasPages || !increase.canAskMyInfo) return increase.open(cardId);
    // The increase opens when an answer is emitted; if the stream ends without one, nothing opens.
    // It is bound to the session and not to a screen, because this service outlives the screens.
    increase
      .goPcliMyInfo(title)
      .pipe(during(session.scope))
      .subscribe(() => increase.open(cardId));
  }

  /** The card is chosen there already, and the way back leads to its settings. */
  private handOver({ encodedCardNumber, cardName }: Card, route: string): void {
    // These fields and the store entry have to be set before the last line starts the navigation.
    this.manage.preSelectedCardToReplace_Cloaked = [encodedCardNumber];
    this.manage.backAdditionalParams = { cardListcloakedNo: encodedCardNumber, cardTitle: cardName };
    // Read while the address is still that of the screen the customer comes from; after the
    // routing it would be another.
    this.store.addCustStore('CBROriginUrl', this.router.url);
    this.animation.routingService('upward', '', route);
  }

  private tellOfLimit({ cardName }: Card, entry: Tag): void {
    // The name is given by a function so that it goes in as it is. In a plain replacement string,
    // a "$&" or "$$" within a card's name would be read as a pattern.
    const evarPageName = String(entry['evarPageName']).replace('<Card name>', () => cardName);
    // The two keys differ in the case of one letter and hold different values: the filled name
    // without and with the country code. The spread makes a copy, so the shared tag keeps its
    // placeholder for the next card.
    const tag = { ...entry, evarPageName, eVarPageName: this.common.withCountryCode(evarPageName) };
    this.analytics.setDefaultValue(tag);
    this.analytics.triggerSiteCatalyst('ACTION', tag, String(entry['page_inter']));
  }

  /**
   * Though its name says "enable", the rule hides the link here, and only for a card that matches
   * both logo and organization. A match in one of them is not enough.
   */
  private hideSupplemetaryOV({ logo, organization }: Card): boolean {
    const isRestricted = this.common.getFeatureRuleByKey('commonRule_enableSupplementaryOVCard');
    return isRestricted && logo === '670' && organization === '784';
  }

  /**
   * Comparing with true turns the undefined of a list that hasn't come yet into false, so the link
   * stays away until the bank has answered.
   */
  private earnsPoints({ encodedCardNumber }: Card): boolean {
    return this.earning?.includes(encodedCardNumber) === true;
  }

  /**
   * A getter and not a field: the configuration is read at each use, not once when this service is
   * created.
   */
  private get features() {
    return this.store.getGlobalConfig().functionsEligible;
  }
}
