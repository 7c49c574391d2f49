import { inject } from '@angular/core';
import { from, map, type Observable, switchMap } from 'rxjs';
import { accountRow } from '#business/account-row';
import { ProfileApi } from '#business/api/profile-api';
import { CardManageService } from '#business/cards/card-manage-service';
import { LumoraPages } from '#core/app/lumora-pages';
import type { ServiceReply } from '#core/calls/reply';
import { DomainRegistry } from '#core/domains/registry';
import { type Account, accountsIn, categories, type CustomerProfile } from '#core/stores/customer-profile';
import { KtHelperService } from '#core/to-legacy/kt-helper-service';
import type { CardDetails } from '#domains/cards/shared/card-details';
import { faceTexts } from '#domains/cards/shared/texts';
import { type CardState, setCardStatus } from '#domains/cards/shared/card-state';
import type { Entry, Tap } from '#lumora/providers/calls';
import { LumoraProviderBase } from '#lumora/providers/provider-base';
import { CardInHand } from './card-in-hand';
import { allLinks, type CardLink, entriesFor, type LinkedEntry, linkOf, type MenuEntry } from './card-menu';
import { debitcardList, type ManagedCard } from './debit-cards';
import { isDebitReportLostReplaceAllowed, isReplaceCard } from './eligibility';
import { accountsText, atmCardText, cardsText, debitCardText, stateText } from './texts';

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

interface Visit {
  /** The entry of the profile's search through which the customer has come. */
  readonly menuNamePnS?: unknown;
  /** All cards but the debit cards of the profile. Missing: the bank could not tell. */
  readonly listing?: readonly CardDetails[];
}

/** Customers of this type manage their debit cards elsewhere. */
const withoutDebitCards = '002';

/** All cards and accounts of a customer, and what he can do with each. */
export class ManageCardsFdm extends LumoraProviderBase {
  private readonly profileApi = inject(ProfileApi);
  private readonly inHand = inject(CardInHand);
  private readonly registry = inject(DomainRegistry);
  private readonly pages = inject(LumoraPages);
  private readonly cardManage = inject(CardManageService);
  private readonly ktHelper = inject(KtHelperService);
  private readonly text = this.texts(cardsText);
  private readonly accountsText = this.texts(accountsText);
  private readonly debitCardText = this.texts(debitCardText);
  private readonly atmCardText = this.texts(atmCardText);
  private readonly stateText = this.texts(stateText);
  private readonly faces = this.texts(faceTexts);
  private readonly visit = this.flow((): Visit => ({}));

  getManageCardAccountFromNative({ params: { pnsMenuId } }: Entry) {
    this.visit.begin({ menuNamePnS: pnsMenuId });
    return this.askForCards();
  }

  /** Where the bank can't list them, the profile says whether there are any. */
  askForCards() {
    const body = { withSupplementary: true };
    type Reply = ServiceReply<{ readonly cardDetails: readonly CardDetails[] }>;
    return this.load(this.lumoraController.post<Reply>('manageCard', 'cardListing', body), {
      ok: ({ cardDetails: listing }) => {
        this.visit.set({ listing });
        return this.startFor(listing.some(({ subCardType }) => subCardType !== 'DEBIT'));
      },
      failed: () => this.startFor(accountsIn(this.profile, categories.cards).length > 0),
    });
  }

  private startFor(hasCreditCards: boolean) {
    const hasCards = hasCreditCards || Boolean(this.profile?.activeZorvCardDetails?.length);
    return hasCards || this.commonService.customerType === 'CARDONLY' ? 'cards' : 'LUMORA_KTREFRESH_ACC';
  }

  /** The way back into the search is used up. */
  backButtonClickedToNativePage(): void {
    this.appStore.addCustStore('isNavFromPNS', false);
  }

  isListingMissing = () => this.visit.live(({ listing }) => !listing);

  creditCardRows = () =>
    this.cardsOf('CREDIT', this.text.Txt_Profile_settings_Credit_cards, ({ cardNumber }) => cardNumber);

  supplementaryCardRows = () =>
    this.cardsOf(
      'SUPPLEMENTARY',
      this.text.Txt_Profile_settings_supplementary_card,
      ({ cardNumber, cardMember }) => `${cardNumber} ${cardMember}`,
    );

  creditCard = ({ cardId }: Pick<CardDetails, 'cardId'>) => ({ cardListcloakedNo: cardId });

  debitCardRows = () =>
    this.ofProfile((profile) => {
      const isShown =
        this.rule('isKTRefreshDisplayL1DebitCardFunctions') && profile.custType !== withoutDebitCards;
      if (!isShown) return [];
      return debitcardList(profile, this.faces, this.commonService.countryCode).map((card, index) => ({
        sectionTitle: index === 0 ? this.text.Txt_Profile_settings_Debit_cards : undefined,
        title: card.title,
        note: card.number,
        valueTag: this.stateOf(card.state),
        imageIcon: 'c-card',
        payload: card,
      }));
    });

  hasNoCards = () =>
    this.ofProfile(
      (profile) =>
        !profile.activeZorvCardDetails?.length && accountsIn(profile, categories.cards).length === 0,
    );

  canReportLost = () => this.rule('enable_ktref_reportLost_L1') === true;
  canReplace = () => this.rule('enable_ktref_replacecard_L1') === true;
  hasLostReplacement = () => this.canReportLost() || this.canReplace();

  accountRows = () =>
    this.ofProfile((profile) => {
      if (!this.rule('isKTRefreshDisplayListAccount')) return [];
      return accountsIn(profile, categories.deposits).map((account, index) => ({
        ...accountRow(account, this.appUtils),
        ...this.wayTo(account),
        sectionTitle: index === 0 ? this.accountsText.Txt_Profile_settings_account_management : undefined,
        payload: account.cloakedAccountNo,
      }));
    });

  chooseAccount = ({ payload: accountId }: Tap<string>) => ({ key: 'chosen', args: { accountId } }) as const;

  private wayTo({ isInlineMessageDisplay }: Account) {
    return {
      descValue: isInlineMessageDisplay ? this.accountsText.Txt_NoDetails : undefined,
      actionIconVariation: isInlineMessageDisplay ? 'disabled' : 'next',
      allowClick: !isInlineMessageDisplay,
    };
  }

  /** Leads to the card's menu, or straight to its lock for whoever has come for that. */
  async checkCardOption({ payload: card }: Tap<ManagedCard>) {
    this.inHand.take(card);
    const isForLock =
      this.rule('isPNSRevampEnabled') &&
      this.rule('isTempCardLockUnlockFromPNSEnabled') &&
      this.visit.state.menuNamePnS === 'tempCardLockUnlock';
    if (!isForLock || !(await this.offeredLinks()).has('LUMORA_CARDLOCK')) return 'go' as const;
    this.openLink('LUMORA_CARDLOCK');
    return undefined;
  }

  hasCardInHand = () => this.inHand.hasCard();

  manageCardsAccountsHeader = () =>
    this.inHand.card.isAtmCard
      ? this.atmCardText.Hdr_Profile_settings_Manage_Atm_card
      : this.debitCardText.Hdr_Profile_settings_Manage_debit_card;

  cardInHand = () =>
    this.inHand.live(({ title, number, state }) => ({
      title,
      descValue: number,
      valueTag: this.stateOf(state),
    }));

  linkedAccount = () =>
    this.inHand.live(({ accountNumber }) => {
      const account = accountsIn(this.profile, categories.deposits).find(
        (one) => one.accountNumber === accountNumber,
      );
      const value = account && `${account.accountName} ${accountNumber}`;
      return value ? [{ title: this.debitCardText.Lbl_DrawsOn, value }] : [];
    });

  cardMenu = () =>
    from(this.offeredLinks()).pipe(
      switchMap((links) =>
        this.inHand.live((card) =>
          entriesFor(card)
            .filter(({ name }) => this.isOffered(name, card, links))
            .map(({ name, icon }) => ({
              title: this.debitCardText[`Lbl_${name}`],
              imageIcon: icon,
              payload: name,
            })),
        ),
      ),
    );

  /** Roads of other features begin by their links, the others by a step of the page. */
  async follow({ payload: entry }: Tap<MenuEntry>) {
    const { cardId } = this.inHand.card;
    const link = linkOf(entry);
    if (link && (await this.offeredLinks()).has(link)) {
      this.openLink(link);
      return undefined;
    }
    if (entry === 'reportLost' || entry === 'replace')
      this.cardManage.preSelectedCardToReplace_Cloaked = [cardId];
    return { key: entry as Exclude<MenuEntry, Exclude<LinkedEntry, 'activate'>>, args: { cardId } };
  }

  cardToServe = () => ({ cardId: this.inHand.card.cardId });

  private isOffered(entry: MenuEntry, { cardId }: ManagedCard, links: ReadonlySet<CardLink>): boolean {
    const details = this.visit.state.listing?.find((one) => one.cardId === cardId);
    const link = linkOf(entry);
    switch (entry) {
      case 'reportLost':
        return details !== undefined && isDebitReportLostReplaceAllowed(details);
      case 'replace':
        return details !== undefined && isReplaceCard(details);
      case 'pin':
        return this.ktHelper.hasLegacyPages;
      case 'activate':
        return links.has('LUMORA_CARDACTIVATION') || this.ktHelper.hasLegacyPages;
      default:
        return !link || links.has(link);
    }
  }

  /** Those that some feature brings, unless the market does without it. */
  private async offeredLinks(): Promise<ReadonlySet<CardLink>> {
    const rules = this.rule('debitCardMenu') || {};
    const isThere = await Promise.all(allLinks.map((link) => this.registry.has('links', link)));
    return new Set(allLinks.filter((link, index) => isThere[index] && rules[link] !== false));
  }

  private openLink(link: CardLink): void {
    this.pages.navigateWithDeeplink(link, this.cardToServe());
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
          const lostStolenReplacedFlag = String(card.lostStolenReplacedFlag);
          return {
            sectionTitle: index === 0 ? sectionTitle : undefined,
            title: card.cardName,
            note: noteOf(card),
            valueTag: this.stateOf(setCardStatus({ ...card, lostStolenReplacedFlag }, functionsEligible)),
            imageIcon: 'c-card',
            payload: { cardId: card.cardId },
          };
        }),
    );
  }

  /** Nothing for a card that is in use. */
  private stateOf(state: CardState): string | undefined {
    const {
      Txt_Profile_settings_Manage_lock_card_hint: locked,
      Txt_ToActivate,
      Txt_Blocked,
    } = this.stateText;
    const words = { LOCK: locked, INACTIVE: Txt_ToActivate, REISSUE: Txt_ToActivate, BLOCK: Txt_Blocked };
    return state === 'ACTIVE' ? undefined : words[state];
  }

  /** Anew after every change. */
  private ofProfile<View>(view: (profile: CustomerProfile) => View): Observable<View> {
    return this.profileApi.getCustomerProfile().pipe(map(view));
  }
}
