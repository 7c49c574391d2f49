import { inject } from '@angular/core';
import { map, type Observable, take } from 'rxjs';
import { CardManageService } from '#business/cards/card-manage-service';
import { TransService } from '#business/cards/trans-service';
import { LumoraPages } from '#core/app/lumora-pages';
import { accountsIn, categories } from '#core/stores/customer-profile';
import { KtHelperService } from '#core/to-legacy/kt-helper-service';
import { CardInHand, type DebitCardState, setCardStatus } from '#domains/cards/manage-cards/public';
import type { Tap } from '#lumora/providers/calls';
import { LumoraProviderBase } from '#lumora/providers/provider-base';
import { HelpChat } from './help-chat';
import { cardClick, cardsView, triageClick } from './page-tags';
import { actionsText, faqText, linksText, menuText, text } from './page-texts';
import {
  type ActionKey,
  cardTasks,
  getTriagePageDynamicConfig,
  inRows,
  isQuestion,
  optionsOf,
  tileOf,
  webPages,
} from './quick-actions';

declare module '#core/market/rule-service' {
  interface FeatureRules {
    /** In the order in which customers find them. */
    helpQuickActions: readonly ActionKey[];
    /** The phone shows the cash machines on a screen of its own. */
    isNativeATMLocatorSupported: boolean;
    /** A card's PIN has design-system pages. */
    enableKTRefreshMenu: boolean;
    /** So have cash machines and exchange rates, and points have a dashboard. Else there is what was before them. */
    enable_ktref_atm_locator: boolean;
    enable_ktref_fxrates: boolean;
    isRewardsBannerEnabledFlag: boolean;
  }
}

declare module '#core/stores/values' {
  interface CustomerValues {
    /** From where the customer has come to the cash machines. */
    ATMLocatorEntry: 'MASS_CHAT';
  }
}

interface HelpCard {
  readonly cardId: string;
  readonly title: string;
  /** Masked. */
  readonly number: string;
  readonly state: DebitCardState;
}

interface Visit {
  /** The tile that the customer has tapped. */
  readonly selectedTriage?: ActionKey;
  /** What he has come for: the tile itself, or one of its options. */
  readonly task?: ActionKey;
  readonly cards: readonly HelpCard[];
  readonly cardId?: string;
}

/** Quick actions lead to the feature that does what the customer has come for. */
export class HelpandsupportFdm extends LumoraProviderBase {
  private readonly pages = inject(LumoraPages);
  private readonly legacy = inject(KtHelperService);
  private readonly manage = inject(CardManageService);
  private readonly trans = inject(TransService);
  private readonly inHand = inject(CardInHand);
  private readonly chat = inject(HelpChat);
  private readonly links = this.texts(linksText);
  private readonly titles: Readonly<Partial<Record<string, string>>> = this.texts(actionsText);
  private readonly faq = this.texts(faqText);
  private readonly landing = this.texts(text);
  private readonly menu = this.texts(menuText);
  private readonly visit = this.pageRoad((): Visit => ({ cards: [] }));

  /** Where the market has no quick actions, the questions are all of the menu, which has a title of its own then. */
  getHelpHeaderText = () =>
    this.hasQuickActions() ? this.landing.Hdr_PostLoginHelpDesc : this.menu.Txt_PostLoginFAQDesc1;

  // Quick actions

  hasQuickActions = () => Boolean(this.rule('helpQuickActions'));
  firstOptions = () => this.getOptions().optionsArray1;
  furtherOptions = () => this.getOptions().optionsArray2;

  private getOptions() {
    const keys = this.rule('helpQuickActions') || [];
    return inRows(
      keys.map((key) => ({
        payload: key,
        iconName: tileOf(key)?.iconName,
        label: this.titleOf(key),
        disable: !tileOf(key) || !this.isOpenTo(key),
      })),
    );
  }

  private titleOf(key: ActionKey): string {
    return this.titles[key] ?? this.topicOf(key)?.label ?? this.landing.Lbl_SearchFAQ;
  }

  /** The questions that an action is about. */
  private topicOf(key: ActionKey) {
    const wanted = tileOf(key)?.FAQGroupId;
    const topics = this.faq.GroupList.flatMap(({ SubGroupList }) => SubGroupList);
    return topics.find(({ SubGrpId }) => SubGrpId === wanted);
  }

  private isOpenTo(key: ActionKey): boolean {
    const kind = getTriagePageDynamicConfig(key, this.commonService.customerType);
    if (kind === 'Options') return this.optionsFor(key).length > 0;
    if (kind === 'CardListing') return this.hasCards(cardTasks[key]?.kind);
    if (key === 'DEBITCARDACTIVATION') return this.hasCards('debit');
    if (key === 'TCLI' || key === 'REWARDS') return this.hasCards('credit');
    if (key !== 'RESETPIN') return true;
    const hasPin = this.hasCards('credit') || this.hasCards('debit');
    return hasPin && (this.rule('enableKTRefreshMenu') || this.legacy.hasLegacyPages);
  }

  private hasCards(kind: 'credit' | 'debit' | undefined): boolean {
    const cards =
      kind === 'credit' ? accountsIn(this.profile, categories.cards) : this.profile?.activeZorvCardDetails;
    return Boolean(cards?.length);
  }

  private optionsFor(key: ActionKey): readonly ActionKey[] {
    return (optionsOf[key] ?? []).filter((option) => this.isOpenTo(option));
  }

  chooseTriage({ payload: selectedTriage }: Tap<ActionKey>) {
    this.visit.set({ selectedTriage });
    return this.chooseOption({ payload: selectedTriage });
  }

  chooseOption({ payload: task }: Tap<ActionKey>) {
    this.visit.set({ task });
    return getTriagePageDynamicConfig(task, this.commonService.customerType);
  }

  hasTriage = () => this.visit.has('selectedTriage');
  getTriagingOptionHeader = () => this.titleOf(this.visit.need('selectedTriage'));

  options = () =>
    this.optionsFor(this.visit.need('selectedTriage')).map((key) => ({
      title: this.titleOf(key),
      payload: key,
    }));

  /** To the questions on what he has tapped. */
  setSelectedSubGroupIdFromTriage = () =>
    ({ key: 'questions', args: { groupId: tileOf(this.visit.need('selectedTriage'))?.FAQGroupId } }) as const;

  /** For what needs no card. Features of the design system are opened here, all else by the page. */
  openTriageDeeplink() {
    const key = this.visit.need('task');
    if (isQuestion(key)) return this.topicOf(key) ? 'topic' : 'FAQ';
    switch (key) {
      case 'ATM':
        if (this.rule('isNativeATMLocatorSupported')) return 'Native_ATM';
        this.appStore.addCustStore('ATMLocatorEntry', 'MASS_CHAT');
        return this.isRefreshed('enable_ktref_atm_locator') ? this.leadOn('KTRefresh_ATM') : key;
      case 'fxRates':
        if (this.rule('enable_ktref_fxrates')) return this.leadOn('KTRefresh_fxRates');
        return this.openLink('Rates_link');
      case 'REWARDS':
        return this.isRefreshed('isRewardsBannerEnabledFlag')
          ? this.leadOn('REWARDS_CURRENCYDASHBOARD')
          : key;
      case 'INVESTMENTS':
        return key;
      case 'INSURANCE':
        return this.leadOn('LUMORA_INSURANCE');
      case 'RESETPIN':
        return this.rule('enableKTRefreshMenu') ? this.leadOn('managecards') : key;
      case 'DEBITCARDACTIVATION':
        return this.leadOn('LUMORA_CARDACTIVATION');
      case 'TCLI':
        return this.legacy.hasLegacyPages ? key : this.leadOn('LUMORA_TEMPORARYLIMIT');
      default:
        return this.openLinkForTriage(key);
    }
  }

  /** What was before stands in the legacy pages. */
  private isRefreshed(rule: 'enable_ktref_atm_locator' | 'isRewardsBannerEnabledFlag'): boolean {
    return this.rule(rule) || !this.legacy.hasLegacyPages;
  }

  private openLinkForTriage(key: ActionKey): undefined {
    const link = webPages[key];
    return link && this.openLink(link);
  }

  private openLink(link: keyof typeof this.links): undefined {
    this.commonService.openInBrowser(this.links[link]);
  }

  private leadOn(link: string, params?: object): undefined {
    this.pages.leadOn(link, { ...params });
  }

  // Cards

  cardsHeader = () => this.titleOf(this.visit.need('task'));

  /** Those that the customer's task is for. */
  findCards() {
    const { task } = this.visit.state;
    const wanted = task && cardTasks[task];
    if (!wanted) return 'none';
    const cards: Observable<readonly HelpCard[]> =
      wanted.kind === 'credit' ? this.creditCards() : this.inHand.ownCards();
    return this.withLoader(cards.pipe(take(1))).pipe(
      map((all) => {
        this.visit.set({ cards: all.filter(({ state }) => wanted.states?.includes(state) ?? true) });
        return 'found' as const;
      }),
    );
  }

  private creditCards() {
    const { functionsEligible } = this.appStore.getGlobalConfig();
    return this.manage.apiCardListing().pipe(
      map(({ cardDetails }) =>
        cardDetails.map((card) => ({
          cardId: card.encodedCardNumber,
          title: card.cardName,
          number: card.cardNumber,
          state: setCardStatus(card, functionsEligible),
        })),
      ),
    );
  }

  cardRows = () =>
    this.visit.state.cards.map(({ cardId, title, number }) => ({ title, note: number, payload: cardId }));

  /** Whoever has looked for a card in vain can ask somebody. */
  canAskInstead = () => this.visit.state.cards.length === 0 && this.chat.isOffered;

  chooseCard({ payload: cardId }: Tap<string>) {
    const { leadsTo } = cardTasks[this.visit.need('task')] ?? {};
    this.visit.set({ cardId });
    switch (leadsTo) {
      case 'lock':
        return this.leadOn('LUMORA_CARDLOCK', { cardId });
      case 'decrease':
        return this.leadOn('LUMORA_MANAGE_CREDIT_LIMIT', { cardId });
      case 'raise':
        if (this.rule('lvqPCLI')) return this.leadOn('LUMORA_CREDITLIMIT', { cardId });
        this.appStore.addCustStore('pcliCardId', cardId);
        return leadsTo;
      case 'dashboard':
      case 'transactions':
        this.lookAt(cardId);
        return leadsTo;
      default:
        return leadsTo;
    }
  }

  /** The screens of credit cards are about the one that is the current. */
  private lookAt(cardId: string): void {
    const card = this.manage.getCardDetailByCardId(cardId);
    this.trans.setCurrentCard(card, card ? this.manage.cards.indexOf(card) : -1);
  }

  /** As the card's settings know it. */
  chosenCard = () => ({ cardListcloakedNo: this.visit.need('cardId') });

  // Analytics

  triageOptionClickSiteCatalyst = (key: ActionKey) => triageClick(this.titleOf(key));
  getCardListPageSiteCatalyst = () => cardsView(this.cardsHeader());

  cardListClickSiteCatalyst = (cardId: string) => {
    const card = this.visit.state.cards.find((one) => one.cardId === cardId);
    return card && cardClick(this.cardsHeader(), card.title);
  };
}
