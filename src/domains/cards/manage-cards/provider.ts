import { inject } from '@angular/core';
import { catchError, map, type Observable, of } from 'rxjs';
import { joined } from '#base/text';
import { isDormant } from '#base/account-states';
import { accountRow } from '#business/account-row';
import { ProfileApi } from '#business/api/profile-api';
import { FeatureLinks } from '#business/feature-links';
import { LumoraPages } from '#core/app/lumora-pages';
import { DomainRegistry } from '#core/domains/registry';
import { accountsIn, categories, type CustomerProfile } from '#core/stores/customer-profile';
import type { CardDetails } from '#domains/cards/shared/card-details';
import { setCardStatus } from '#domains/cards/shared/card-state';
import { click, cta, withCountryCode } from '#lumora/builders';
import type { Entry, Tap } from '#lumora/providers/calls';
import { LumoraProviderBase } from '#lumora/providers/provider-base';
import { CardInHand } from './card-in-hand';
import { CardListingApi } from './card-listing-api';
import { entriesFor } from './card-menu';
import { CardRoads } from './card-roads';
import { stateWord } from './card-states';
import type { ManagedCard } from './debit-cards';
import { accountsText, cardsText, stateText } from './texts';

declare module '#core/market/rule-service' {
  interface FeatureRules {
    isKTRefreshDisplayL1DebitCardFunctions: boolean;
    isKTRefreshDisplayListAccount: boolean;
    enable_ktref_reportLost_L1: boolean;
    enable_ktref_replacecard_L1: boolean;
    /** Whoever comes from the profile's search to lock a card gets there with one tap on it. */
    isPNSRevampEnabled: boolean;
    isTempCardLockUnlockFromPNSEnabled: boolean;
  }
}

declare module '#core/stores/global-config' {
  interface FunctionsEligible {
    /** Nothing is said of credit cards that the bank can't list. */
    cardManagement?: { readonly enableSignon?: boolean };
  }
}

interface Visit {
  /** The entry of the profile's search through which the customer has come. */
  readonly menuNamePnS?: unknown;
  /** Missing: the bank could not tell. */
  readonly listing?: readonly CardDetails[];
  /** The customer has no cards to manage. */
  readonly isAccountOnly?: true;
  /** To whose settings the customer goes. */
  readonly creditCardId?: string;
  /** He has gone to where a new or a sleeping card can be taken into use. */
  readonly isWakingCard?: boolean;
}

type Chosen = Pick<ManagedCard, 'cardId' | 'title' | 'state'>;

const cardsPage = 'MobileApp|Lumora|Manage Cards and Accounts|Cards';

const cardsClick = (label: string) =>
  click(withCountryCode(cardsPage), `Manage Cards and Accounts:${label}`, {
    action: withCountryCode(cardsPage),
  });

const isNew = ({ state }: Chosen): boolean => state === 'INACTIVE' || state === 'REISSUE';

/** Customers of this type manage their debit cards elsewhere. */
const withoutDebitCards = '002';

/** The road on which sleeping accounts are used again. It is offered once a feature brings this link. */
const reactivation = 'LUMORA_ACCOUNTREACTIVATION';

const debitCardReport = 'LUMORA_REPORTLOST';

/** All cards and accounts of a customer, each with the way to what he can do with it. */
export class ManageCardsFdm extends LumoraProviderBase {
  private readonly listing = inject(CardListingApi);
  private readonly profileApi = inject(ProfileApi);
  private readonly inHand = inject(CardInHand);
  private readonly roads = inject(CardRoads);
  private readonly registry = inject(DomainRegistry);
  private readonly pages = inject(LumoraPages);
  private readonly features = inject(FeatureLinks);
  private readonly text = this.texts(cardsText);
  private readonly accountsText = this.texts(accountsText);
  private readonly stateText = this.texts(stateText);
  private readonly visit = this.pageRoad((): Visit => ({}));

  getManageCardAccountFromNative({ params: { pnsMenuId } }: Entry) {
    this.visit.begin({ menuNamePnS: pnsMenuId });
    return this.askForCards();
  }

  /** Where the bank can't list them, the profile says whether there are any. */
  askForCards() {
    return this.load(this.listing.apiCardListing(), {
      ok: ({ cardDetails: listing }) => {
        this.visit.set({ listing });
        return this.startFor(listing.some(({ subCardType }) => subCardType !== 'DEBIT'));
      },
      failed: () => this.startFor(accountsIn(this.profile, categories.cards).length > 0),
    });
  }

  /** For whoever comes back from there. */
  renewCards(): Observable<void> {
    const { isWakingCard } = this.visit.state;
    if (!isWakingCard) return of(undefined);
    this.visit.set({ isWakingCard: false });
    return this.listing.apiCardListing().pipe(
      map(({ cardDetails: listing }) => this.visit.set({ listing })),
      // What was listed before still does.
      catchError(() => of(undefined)),
    );
  }

  /** The way back into the search is used up. */
  backButtonClickedToNativePage(): void {
    this.appStore.addCustStore('isNavFromPNS', false);
  }

  isAccountOnly = () => this.visit.has('isAccountOnly');
  /** Where the market doesn't want the customer to hear of it, what the bank could list stands alone. */
  getManageCardStatus = () => {
    const isSilent = this.lumoraRules.functionsEligible?.cardManagement?.enableSignon === true;
    return this.visit.live(({ listing }) => !listing && !isSilent);
  };
  hasNoCards = () => this.visit.live(({ listing }) => listing?.length === 0);

  creditCardRows = () =>
    this.cardsOf('CREDIT', this.text.Txt_Profile_settings_Credit_cards, ({ cardNumber }) => cardNumber);

  supplementaryCardRows = () =>
    this.cardsOf(
      'SUPPLEMENTARY',
      this.text.Txt_Profile_settings_supplementary_card,
      ({ cardNumber, cardMember }) => joined(' ', cardNumber, cardMember),
    );

  debitCardRows = () =>
    this.inHand.debitcardList().pipe(
      map((cards) => {
        const isShown =
          this.rule('isKTRefreshDisplayL1DebitCardFunctions') && this.profile?.custType !== withoutDebitCards;
        return (isShown ? cards : []).map((card, index) => ({
          sectionTitle: index === 0 ? this.text.Txt_Profile_settings_Debit_cards : undefined,
          title: card.title,
          note: card.number,
          valueTag: stateWord(card.state, this.stateText),
          imageIcon: 'c-card',
          payload: card,
        }));
      }),
    );

  /** A new card introduces itself on its own page, and is activated there. */
  chooseCreditCard({ payload: card }: Tap<Chosen>) {
    const { cardId } = card;
    this.visit.set({ creditCardId: cardId, isWakingCard: isNew(card) });
    return isNew(card) ? ({ key: 'isNew', args: { cardId } } as const) : 'settings';
  }

  creditCard = () => ({ cardListcloakedNo: this.visit.state.creditCardId });

  reportLost = () => this.chooseCards('LUMORA_LOSTCARDS_CHOICE');
  replace = () => this.chooseCards('LUMORA_NEWCARDS_CHOICE');

  /** Where the market lets the customer, he can at least block it and order it anew. */
  chooseSupplementaryCard({ payload: { cardId } }: Tap<Chosen>) {
    return this.rule('enableReportLostLvq') ? ({ key: 'plastic', args: { cardId } } as const) : 'notice';
  }

  /**
   * Leads to the card's menu, or straight to its lock for whoever has come for that, unless he can both lock and unlock
   * it. An ATM card that is new is activated first.
   */
  async checkCardOption({ payload: card }: Tap<ManagedCard>) {
    const { cardId, isAtmCard, state } = card;
    const isForLock =
      entriesFor(card, this.lumoraRules.manageDebitCard).filter(({ link }) => link === 'LUMORA_CARDLOCK')
        .length === 1 &&
      this.rule('isPNSRevampEnabled') &&
      this.rule('isTempCardLockUnlockFromPNSEnabled') &&
      this.visit.state.menuNamePnS === 'tempCardLockUnlock';
    const isForActivation = isAtmCard && state === 'INACTIVE';
    const road = isForLock ? 'LUMORA_CARDLOCK' : isForActivation ? 'LUMORA_CARDACTIVATION' : undefined;
    if (road && (await this.roads.offered()).has(road)) return this.roads.open(road, cardId);
    return { key: 'go', args: { cardId } } as const;
  }

  getFlashSiteCatalyst = ({ title }: Chosen) =>
    cta(cardsPage, [`Cards:${title}`, 'Link', 'Middle'], { site_name: 'Banking', action: cardsPage });

  /** Settings have a tag of another form than pages of the design system. */
  getCardSitecatalystManage(card: Chosen) {
    const name = `Cards:${card.title}`;
    if (isNew(card)) return cardsClick(name);
    const page_inter = `${name}|Link|Middle`;
    return cta(cardsPage, ['Cards', 'Link', 'Middle'], {
      site_name: 'Banking',
      page_inter,
      action: page_inter,
    });
  }

  getReportLostSuppCardActionSiteCat = ({ title }: Chosen) => cardsClick(`Supplementary Cards:${title}`);

  /** Where the phone has it, each card's own page leads there. */
  canGiveCard = () =>
    this.visit.live(
      ({ listing = [] }) =>
        (this.rule('cardsCatalogueForSTOenabled') || this.rule('cardsBenefitForSTOenabled')) &&
        listing.some(({ subCardType }) => subCardType === 'CREDIT'),
    );

  giveCard(): void {
    this.pages.leadOn('LUMORA_ADDONCARD');
  }

  hasAccounts = () => this.ofProfile((profile) => accountsIn(profile, categories.deposits).length > 0);
  hasNoAccounts = () => this.hasAccounts().pipe(map((hasAccounts) => !hasAccounts));
  canReportLost = () => this.rule('enable_ktref_reportLost_L1');
  canReplace = () => this.rule('enable_ktref_replacecard_L1');
  hasLostReplacement = async () =>
    this.canReportLost() || this.canReplace() || (await this.canReportLostDebitCard());

  /** Where the market has no way here to report cards of any kind. */
  canReportLostDebitCard = async () =>
    !this.canReportLost() &&
    Boolean(this.profile?.activeZorvCardDetails?.length) &&
    (await this.features.isOffered(debitCardReport));

  reportLostDebitCard = (): Promise<void> => this.features.open(debitCardReport);

  accountRows = () =>
    this.ofProfile((profile) => {
      if (!this.rule('isKTRefreshDisplayListAccount')) return [];
      return accountsIn(profile, categories.deposits).map((account, index) => {
        const isSilent = Boolean(account.isInlineMessageDisplay);
        return {
          ...accountRow(account, this.appUtils),
          sectionTitle: index === 0 ? this.accountsText.Txt_Profile_settings_account_management : undefined,
          valueTag: isDormant(account.productAccountStatusCode) ? this.accountsText.Lbl_Inactive : undefined,
          descValue: isSilent ? this.accountsText.Txt_NoDetails : undefined,
          actionIconVariation: isSilent ? 'disabled' : 'next',
          allowClick: !isSilent,
          payload: account.cloakedAccountNo,
        };
      });
    });

  chooseAccount = ({ payload: accountId }: Tap<string>) => ({ key: 'chosen', args: { accountId } }) as const;

  canReactivate = () => this.registry.has('links', reactivation);

  openReactivation(): void {
    this.visit.set({ isWakingCard: true });
    this.pages.leadOn(reactivation);
  }

  /** In the pages of this generation, where the market has them there. */
  private chooseCards(link: string): 'screens' | undefined {
    if (!this.rule('enableReportLostLvq')) return 'screens';
    this.pages.leadOn(link);
    return undefined;
  }

  private startFor(hasCreditCards: boolean) {
    const hasCards = hasCreditCards || Boolean(this.profile?.activeZorvCardDetails?.length);
    if (hasCards || this.commonService.customerType === 'CARDONLY') return 'cards';
    this.visit.set({ isAccountOnly: true });
    return 'LUMORA_KTREFRESH_ACC';
  }

  private cardsOf(
    type: CardDetails['subCardType'],
    sectionTitle: string,
    noteOf: (card: CardDetails) => string,
  ) {
    const { functionsEligible } = this.appStore.getGlobalConfig();
    return this.visit.live(({ listing = [] }) =>
      listing
        .filter(({ subCardType }) => subCardType === type)
        .map((card, index) => {
          const state = setCardStatus(card, functionsEligible);
          const title = card.cardName || sectionTitle;
          return {
            sectionTitle: index === 0 ? sectionTitle : undefined,
            title,
            note: noteOf(card),
            valueTag: isDormant(card.cardStatus)
              ? this.accountsText.Lbl_Inactive
              : stateWord(state, this.stateText),
            imageIcon: 'c-card',
            payload: { cardId: card.cardId, title, state },
          };
        }),
    );
  }

  /** Anew after every change. */
  private ofProfile<View>(view: (profile: CustomerProfile) => View): Observable<View> {
    return this.profileApi.getCustomerProfile().pipe(map(view));
  }
}
