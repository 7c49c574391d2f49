import { inject } from '@angular/core';
import { catchError, combineLatest, defer, filter, map, type Observable, of, switchMap } from 'rxjs';
import { CardManageService } from '#business/cards/card-manage-service';
import { PhoneWallet } from '#business/cards/phone-wallet';
import { LumoraPages } from '#core/app/lumora-pages';
import { BridgeService } from '#core/bridge/bridge-service';
import { isSameAccount } from '#core/stores/customer-profile';
import { KtHelperService } from '#core/to-legacy/kt-helper-service';
import { CardActions } from '#domains/cards/card-actions/public';
import { LimitIncreaseEntry } from '#domains/cards/credit-limit/public';
import { CardInHand, pinClick, stateText, stateWord } from '#domains/cards/manage-cards/public';
import { offersReplacement } from '#domains/cards/shared/card-state';
import { entryClick } from '#domains/cards/temporary-limit/public';
import type { Entry } from '#lumora/providers/calls';
import { LumoraProviderBase } from '#lumora/providers/provider-base';
import { refused } from '#lumora/providers/views';
import { cardType, creditCardView, lockClick, moreShopsClick, walletClick } from '../tags';
import { cardText } from '../texts';
import { CardAgreements } from './card-agreements';
import { CardVisit, isUsable, quietly, type ShownCard } from './visit';

declare module '#core/market/rule-service' {
  interface FeatureRules {
    /** Somebody else gets a card from the catalogue, or else by what the customer's own card gives. Or on the phone. */
    cardsCatalogueForSTOenabled: boolean;
    cardsBenefitForSTOenabled: boolean;
    /** Reports count who adds a credit card to the phone's wallet. */
    addNewApplePayCCSiteCatalystParam: boolean;
    /** Customers lock debit cards abroad. */
    'ktrefresh-cardactivation-overseas': { readonly showOverseasToggle?: boolean };
  }
}

declare module '#core/stores/global-config' {
  interface LumoraRules {
    /** A credit card's page leads to a higher limit. */
    readonly cli?: { readonly flashEnable?: boolean };
  }
}

/** It was reported lost, and has no more than a new number. */
const awaitsPlastic = ({ state }: ShownCard): boolean => state === 'BLOCK';

/** One card, debit or credit: what it says, and what the customer has agreed to. */
export class FlashFdm extends LumoraProviderBase {
  private readonly inHand = inject(CardInHand);
  private readonly agreements = inject(CardAgreements);
  private readonly creditCards = inject(CardManageService);
  private readonly pages = inject(LumoraPages);
  private readonly bridge = inject(BridgeService);
  private readonly increase = inject(LimitIncreaseEntry);
  private readonly actions = inject(CardActions);
  private readonly wallet = inject(PhoneWallet);
  private readonly legacy = inject(KtHelperService);
  private readonly text = this.texts(cardText);
  private readonly stateText = this.texts(stateText);
  private readonly visit = inject(CardVisit);

  /** Also for whoever tries again: the link has named the card only once. */
  getCardDetails({ params }: Entry): Observable<'open' | 'gone'> {
    const { cardId = this.visit.state.cardId } = params;
    this.visit.begin({ cardId });
    return this.inHand.takeOwn(cardId).pipe(
      switchMap((isDebitCard) => {
        if (isDebitCard) return of('open' as const);
        return this.withLoader(this.creditCards.apiCardListing()).pipe(
          map(({ cardDetails }) =>
            cardDetails.find((card) => isSameAccount(this.profile, card.encodedCardNumber, cardId)),
          ),
          map((creditCard) => {
            if (!creditCard) return 'gone';
            this.visit.set({ creditCard });
            return 'open';
          }),
        );
      }),
    );
  }

  /** For whoever comes back to the card of which he was about to report or order something. */
  dataRefreshFromR47(): Observable<void> {
    const { isAway } = this.visit.state;
    this.visit.set({ isAway: false });
    return isAway ? quietly(this.creditCards.apiCardListing()) : of(undefined);
  }

  header(): string {
    const { creditCard, isAtmCard } = this.visit.shown;
    if (creditCard) return this.text.Hdr_Card;
    return isAtmCard
      ? this.text.Txt_cardsDashboard_manage_ATM_card
      : this.text.Txt_cardsDashboard_manage_debit_card;
  }

  card = () =>
    this.visit.follow(({ title, number, state }) => ({
      title,
      descValue: number,
      valueTag: stateWord(state, this.stateText),
    }));

  canLock = () =>
    this.visit.is(({ state, creditCard }) => (state === 'ACTIVE' || state === 'UNKNOWN') && !creditCard);
  canUnlock = () =>
    this.visit.is(
      ({ state, creditCard, settledBy }) =>
        (state === 'LOCK' || state === 'UNKNOWN') && !creditCard && !settledBy,
    );
  canLockOverseas = () =>
    this.visit.is(
      ({ state, creditCard }) =>
        state === 'ACTIVE' &&
        !creditCard &&
        (this.rule('ktrefresh-cardactivation-overseas') || undefined)?.showOverseasToggle === true,
    );

  paysInShops = () => this.visit.is(({ state, isAtmCard }) => state === 'ACTIVE' && !isAtmCard);

  /** That of a debit card stands in its menu. */
  canChoosePin = () =>
    this.visit.is(
      ({ state, creditCard }) =>
        state === 'ACTIVE' &&
        creditCard !== undefined &&
        this.legacy.hasLegacyPages &&
        this.actions.showAtmPinForLogo(creditCard),
    );

  cardWithPin = () => ({ cardId: this.visit.shown.cardId });

  /** A debit card has its own here. */
  hasSettings = () => this.visit.is((card) => card.creditCard !== undefined && isUsable(card));

  goToSettings(): 'settings' {
    this.visit.set({ isAway: true });
    return 'settings';
  }

  getR47LinkoutParamsForFlash600() {
    const { cardId, title: cardTitle } = this.visit.shown;
    return { cardListcloakedNo: cardId, cardTitle, cardId };
  }

  hasAgreement = () => this.visit.is(({ creditCard }) => creditCard !== undefined);

  /** Only who has the card itself can ask for a higher limit, and for good only whom the bank lets ask. */
  initCliWidget = () =>
    combineLatest([this.visit.is((card) => this.canAskForMore(card)), this.isPCLIEnabled]).pipe(
      map((conditions) => conditions.every(Boolean)),
    );
  canRaiseForAWhile = () => this.visit.is((card) => this.canAskForMore(card) && !card.creditCard?.raise);

  raiseLimit() {
    const { cardId } = this.visit.shown;
    if (this.increase.hasPages) return { key: 'pages', args: { cardId } } as const;
    this.appStore.addCustStore('pcliCardId', cardId);
    return 'screen';
  }

  cardToServe = () => ({ key: 'card', args: { cardId: this.visit.shown.cardId } }) as const;

  /** With what analytics are told of it on the next page. */
  cardOnFile() {
    const { cardId, title: cardName, creditCard } = this.visit.shown;
    return { key: 'card', args: { cardId, cardName, cardType: cardType(creditCard) } } as const;
  }

  // A credit card in the phone's wallet

  /** Where the phone has no wallet, nothing is offered. */
  canAddToWallet = () =>
    combineLatest([
      this.visit.is(({ state, creditCard }) => state === 'ACTIVE' && creditCard !== undefined),
      this.visit.has('isInWallet'),
    ]).pipe(
      switchMap(([isInUse, isInWallet]) =>
        isInUse && !isInWallet
          ? this.wallet.has(this.lastDigits).pipe(map((isThere) => !isThere))
          : of(false),
      ),
      catchError(() => of(false)),
    );

  /** Nothing when the customer closes the step-up, or refuses on the phone's own sheet. */
  addToWallet(): Observable<'added'> {
    const card = { cardName: this.visit.shown.title, lastFourDigits: this.lastDigits };
    return this.wallet
      .add(card, 'AddApplePay', (wait) => this.withLoader(wait))
      .pipe(
        filter(Boolean),
        map(() => {
          this.visit.set({ isInWallet: true });
          this.toast(this.text.Txt_InWallet, { variation: 'positive' });
          return 'added';
        }),
      );
  }

  private get lastDigits(): string {
    return this.visit.shown.number.slice(-4);
  }

  // A card for somebody else

  canGiveCard = () =>
    this.visit.is(
      ({ state, creditCard }) => state === 'ACTIVE' && creditCard?.primarySupplementaryIndicator === 'P',
    );

  linkOutSupplementaryNative() {
    const { cardId } = this.visit.shown;
    if (this.rule('cardsCatalogueForSTOenabled')) return 'SupplementaryCardsHK';
    if (this.rule('cardsBenefitForSTOenabled'))
      return { key: 'SupplementaryCardsSG', args: { cardId } } as const;
    return 'phone';
  }

  cardForPhone = () => ({ page: 'SMC', cardNo: this.visit.shown.number });

  // A credit card that is lost, and another in its place

  canReportLost = () => this.isReplaceable(isUsable);
  canReplace = () => this.isReplaceable(isUsable);
  isIssuePlasticEnable = () => this.isReplaceable(awaitsPlastic);

  goToReportLostLvqStolen = () => this.handOver('LUMORA_LOSTCARDS', 'screen');
  goToReplaceCard = () => this.handOver('LUMORA_NEWCARDS', 'ReplaceCardR47');

  getCardStatusForR47ReplaceCard = () => ({ preSelectedCards: [this.visit.shown.cardId] });

  private isReplaceable(test: (card: ShownCard) => boolean) {
    const { functionsEligible } = this.appStore.getGlobalConfig();
    return this.visit.is(
      (card) => card.creditCard !== undefined && offersReplacement(functionsEligible) && test(card),
    );
  }

  /** The market says in which generation the road opens. The card is chosen there already. */
  private handOver<Key extends string>(link: string, toScreen: Key): Key | undefined {
    this.visit.set({ isAway: true });
    if (!this.rule('enableReportLostLvq')) return toScreen;
    this.pages.leadOn(link, { cardIds: [this.visit.shown.cardId] });
    return undefined;
  }

  // The agreement on a credit card

  openIndCredAgreement() {
    return this.load(this.agreements.getIndCredAgreementBase64PDF(this.visit.shown.cardId), {
      ok: (pdfBinary) => {
        const { Txt_IndividualCreditAgreementPDFHeader: pdfHeaderLabel } = this.text;
        const pdfFileName = this.text.Txt_CreditAgreement_PDF_Filename;
        this.bridge
          .r47GetPDFObservable(pdfBinary, { pdfHeaderLabel, pdfFileName, isLumora: 'YES' })
          .subscribe({ error: () => this.toast(this.text.Hdr_NoAgreement) });
        return 'shown';
      },
      failed: (why) => refused(why, this.text),
    });
  }

  // What analytics hear

  /** Of a debit card, its menu tells. */
  getManageCardsCreditCardSiteCatalyst = () =>
    this.visit.state.creditCard ? creditCardView(this.visit.shown) : undefined;
  addToM4MSitecatalystViewMore = () => moreShopsClick(this.visit.shown);
  getSitecatalystForApplePayCC = () =>
    this.rule('addNewApplePayCCSiteCatalystParam') ? walletClick(this.visit.shown) : undefined;
  getFlashATMPinResetSiteCatalyst = () => pinClick(this.visit.shown);
  getSitecatalystActionForDcLockUnlockIcon = () => this.inHand.live(lockClick);

  siteCatalystTCLIEntrypointClickedInFlash = () =>
    entryClick(this.commonService.dashboardName, this.visit.shown.title, 'Manage Card');

  private canAskForMore({ state, creditCard }: ShownCard): boolean {
    const isOffered = this.lumoraRules.cli?.flashEnable === true;
    return isOffered && state === 'ACTIVE' && creditCard?.primarySupplementaryIndicator === 'P';
  }

  /** Asked only where the answer counts. What can't be looked up is not offered. */
  private readonly isPCLIEnabled = defer(() =>
    this.lumoraRules.cli?.flashEnable && this.visit.state.creditCard
      ? this.increase.isPCLIEnabled().pipe(catchError(() => of(false)))
      : of(false),
  );
}
