import { inject } from '@angular/core';
import {
  catchError,
  combineLatest,
  defer,
  filter,
  from,
  map,
  type Observable,
  of,
  switchMap,
  take,
} from 'rxjs';
import { daysBetween, readDay, today } from '#base/days';
import { fillIn } from '#base/text';
import { isSet } from '#base/told';
import { CardManageService } from '#business/cards/card-manage-service';
import { type CardPrint, CardPrintService } from '#business/cards/card-print-service';
import { PhoneWallet } from '#business/cards/phone-wallet';
import type { Card } from '#business/cards/records';
import { LumoraPages } from '#core/app/lumora-pages';
import { BridgeService } from '#core/bridge/bridge-service';
import { E2EThinService } from '#core/device/e2e-thin-service';
import { Lasts } from '#core/session/lasts';
import { Submission } from '#core/step-up/submission';
import { isSameAccount } from '#core/stores/customer-profile';
import { KtHelperService } from '#core/to-legacy/kt-helper-service';
import { CardActions } from '#domains/cards/card-actions/public';
import { LimitIncreaseEntry } from '#domains/cards/credit-limit/public';
import { CardInHand, CardRoads, pinClick, stateText, stateWord } from '#domains/cards/manage-cards/public';
import { type DebitCardState, offersReplacement, setCardStatus } from '#domains/cards/shared/card-state';
import { DebitCardChecks } from '#domains/cards/shared/debit-card-checks';
import { entryClick } from '#domains/cards/temporary-limit/public';
import type { Entry, Tap } from '#lumora/providers/calls';
import { LumoraProviderBase } from '#lumora/providers/provider-base';
import { refused, secretView } from '#lumora/providers/views';
import {
  activationClick,
  cardType,
  creditCardView,
  lockClick,
  moreShopsClick,
  newCardClick,
  newCardView,
  numberClick,
  privacyClick,
  termsClick,
  walletClick,
} from '../tags';
import { cardText, digitalCardText } from '../texts';
import { CardAgreements } from './card-agreements';

declare module '#core/market/rule-service' {
  interface FeatureRules {
    /** Customers see the whole number of a debit card. */
    isFlashDcEnabled: boolean;
    /** They no longer see its security code once they have had the card for some time. */
    isFlashDcHideCVVEnabled: boolean;
    /** Who wants to see it again learns for which of his cards. */
    PhysicalDCActivationWithoutDigital: boolean;
    /** Somebody else gets a card from the catalogue, or else by what the customer's own card gives. Or on the phone. */
    cardsCatalogueForSTOenabled: boolean;
    cardsBenefitForSTOenabled: boolean;
    /** Reports count who adds a credit card to the phone's wallet. */
    addNewApplePayCCSiteCatalystParam: boolean;
    /** They lock debit cards abroad. */
    'ktrefresh-cardactivation-overseas': { readonly showOverseasToggle?: boolean };
  }
}

declare module '#core/stores/global-config' {
  interface LumoraRules {
    /** A credit card's page leads to a higher limit. */
    readonly cli?: { readonly flashEnable?: boolean };
  }
}

interface OpenCard {
  readonly cardId: string;
  readonly title: string;
  /** Masked. */
  readonly number: string;
  readonly state: DebitCardState;
  readonly isAtmCard?: boolean;
  readonly settledBy?: string;
  readonly creditCard?: Card;
}

interface Visit {
  readonly activation: Submission<object>;
  readonly cardId?: unknown;
  /** As it was when the page opened. */
  readonly creditCard?: Card;
  readonly isInWallet?: true;
  /** The customer has been led on to where the card may change. */
  readonly isAway?: boolean;
  /** Only while its sheet shows, and never that of another card. */
  readonly print?: Partial<CardPrint>;
  /** Encrypted, and missing while it can't be right. */
  readonly typedCvv?: string;
  readonly cvvError?: string;
}

const cvvLength = 3;

const isUsable = ({ state }: OpenCard): boolean => state === 'ACTIVE' || state === 'LOCK';

/** It was reported lost, and has no more than a new number. */
const awaitsPlastic = ({ state }: OpenCard): boolean => state === 'BLOCK';

/** One card, debit or credit: what it says, and what the customer has agreed to. */
export class FlashFdm extends LumoraProviderBase {
  private readonly inHand = inject(CardInHand);
  private readonly roads = inject(CardRoads);
  private readonly prints = inject(CardPrintService);
  private readonly checks = inject(DebitCardChecks);
  private readonly agreements = inject(CardAgreements);
  private readonly creditCards = inject(CardManageService);
  private readonly pages = inject(LumoraPages);
  private readonly bridge = inject(BridgeService);
  private readonly increase = inject(LimitIncreaseEntry);
  private readonly actions = inject(CardActions);
  private readonly wallet = inject(PhoneWallet);
  private readonly legacy = inject(KtHelperService);
  private readonly secrets = inject(E2EThinService);
  private readonly text = this.texts(cardText);
  private readonly digitalCard = this.texts(digitalCardText);
  private readonly stateText = this.texts(stateText);
  private readonly visit = this.flow((scope): Visit => ({ activation: new Submission(scope) }));
  /** Debit cards whose security code the customer sees again, as he has them in his hands. */
  @Lasts('session') private activated?: readonly string[] = undefined;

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
    const { creditCard, isAtmCard } = this.shown;
    if (creditCard) return this.text.Hdr_Card;
    return isAtmCard
      ? this.text.Txt_cardsDashboard_manage_ATM_card
      : this.text.Txt_cardsDashboard_manage_debit_card;
  }

  card = () =>
    this.live(({ title, number, state }) => ({
      title,
      descValue: number,
      valueTag: stateWord(state, this.stateText),
    }));

  canActivate = () =>
    from(this.roads.offered()).pipe(
      switchMap((links) =>
        this.is(({ state, creditCard }) =>
          creditCard
            ? state === 'INACTIVE' || state === 'REISSUE'
            : state === 'INACTIVE' && links.has('LUMORA_CARDACTIVATION'),
        ),
      ),
    );
  canLock = () =>
    this.is(({ state, creditCard }) => (state === 'ACTIVE' || state === 'UNKNOWN') && !creditCard);
  canUnlock = () =>
    this.is(
      ({ state, creditCard, settledBy }) =>
        (state === 'LOCK' || state === 'UNKNOWN') && !creditCard && !settledBy,
    );
  canLockOverseas = () =>
    this.is(
      ({ state, creditCard }) =>
        state === 'ACTIVE' &&
        !creditCard &&
        (this.rule('ktrefresh-cardactivation-overseas') || undefined)?.showOverseasToggle === true,
    );

  paysInShops = () => this.is(({ state, isAtmCard }) => state === 'ACTIVE' && !isAtmCard);

  /** That of a debit card stands in its menu. */
  canChoosePin = () =>
    this.is(
      ({ state, creditCard }) =>
        state === 'ACTIVE' &&
        creditCard !== undefined &&
        this.legacy.hasLegacyPages &&
        this.actions.showAtmPinForLogo(creditCard),
    );

  cardWithPin = () => ({ cardId: this.shown.cardId });

  /** A debit card has its own here. */
  hasSettings = () => this.is((card) => card.creditCard !== undefined && isUsable(card));

  goToSettings(): 'settings' {
    this.visit.set({ isAway: true });
    return 'settings';
  }

  getR47LinkoutParamsForFlash600() {
    const { cardId, title: cardTitle } = this.shown;
    return { cardListcloakedNo: cardId, cardTitle, cardId };
  }

  hasAgreement = () => this.is(({ creditCard }) => creditCard !== undefined);

  hasNumber = () => this.is((card) => isUsable(card) && this.showsNumber(card));

  /** Only who has the card itself can ask for a higher limit, and for good only whom the bank lets ask. */
  initCliWidget = () =>
    combineLatest([this.is((card) => this.canAskForMore(card)), this.isPCLIEnabled]).pipe(
      map((conditions) => conditions.every(Boolean)),
    );
  canRaiseForAWhile = () => this.is((card) => this.canAskForMore(card) && !card.creditCard?.raise);

  raiseLimit() {
    const { cardId } = this.shown;
    if (this.increase.hasPages) return { key: 'pages', args: { cardId } } as const;
    this.appStore.addCustStore('pcliCardId', cardId);
    return 'screen';
  }

  cardToServe = () => ({ key: 'card', args: { cardId: this.shown.cardId } }) as const;

  /** With what analytics are told of it on the next page. */
  cardOnFile() {
    const { cardId, title: cardName, creditCard } = this.shown;
    return { key: 'card', args: { cardId, cardName, cardType: cardType(creditCard) } } as const;
  }

  // A credit card in the phone's wallet

  /** Where the phone has no wallet, nothing is offered. */
  canAddToWallet = () =>
    combineLatest([
      this.is(({ state, creditCard }) => state === 'ACTIVE' && creditCard !== undefined),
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
    const card = { cardName: this.shown.title, lastFourDigits: this.lastDigits };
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
    return this.shown.number.slice(-4);
  }

  // A card for somebody else

  canGiveCard = () =>
    this.is(
      ({ state, creditCard }) => state === 'ACTIVE' && creditCard?.primarySupplementaryIndicator === 'P',
    );

  linkOutSupplementaryNative() {
    const { cardId } = this.shown;
    if (this.rule('cardsCatalogueForSTOenabled')) return 'SupplementaryCardsHK';
    if (this.rule('cardsBenefitForSTOenabled'))
      return { key: 'SupplementaryCardsSG', args: { cardId } } as const;
    return 'phone';
  }

  cardForPhone = () => ({ page: 'SMC', cardNo: this.shown.number });

  // A credit card that is lost, and another in its place

  canReportLost = () => this.isReplaceable(isUsable);
  canReplace = () => this.isReplaceable(isUsable);
  isIssuePlasticEnable = () => this.isReplaceable(awaitsPlastic);

  goToReportLostLvqStolen = () => this.handOver('LUMORA_LOSTCARDS', 'screen');
  goToReplaceCard = () => this.handOver('LUMORA_NEWCARDS', 'ReplaceCardR47');

  getCardStatusForR47ReplaceCard = () => ({ preSelectedCards: [this.shown.cardId] });

  private isReplaceable(test: (card: OpenCard) => boolean) {
    const { functionsEligible } = this.appStore.getGlobalConfig();
    return this.is(
      (card) => card.creditCard !== undefined && offersReplacement(functionsEligible) && test(card),
    );
  }

  /** The market says in which generation the road opens. The card is chosen there already. */
  private handOver<Key extends string>(link: string, toScreen: Key): Key | undefined {
    this.visit.set({ isAway: true });
    if (!this.rule('enableReportLostLvq')) return toScreen;
    this.pages.leadOn(link, { cardIds: [this.shown.cardId] });
    return undefined;
  }

  // The whole number

  /** A closed step-up shows nothing. */
  performMultipleInterdictionFlashdc(): Observable<'shown'> {
    return this.stepUp('flashDigitalCard').pipe(
      filter(Boolean),
      switchMap(() => this.withLoader(this.printOf(this.shown.cardId))),
      map(({ accountnoplain, securityCode }) => {
        this.visit.set({ print: { accountnoplain, ...(!this.hidesCode && { securityCode }) } });
        return 'shown';
      }),
    );
  }

  private printOf(cardId: string): Observable<CardPrint> {
    return this.isDesktop ? this.prints.getAccountNumber(cardId) : this.prints.getCardPrint(cardId);
  }

  isNumberShown = () => this.visit.has('print');

  fullNumber = () =>
    this.visit.live(
      ({ print }) =>
        print && [
          { title: this.text.Lbl_CardNumber, value: print.accountnoplain },
          { title: this.text.Lbl_SecurityCode, value: print.securityCode ?? this.text.Txt_CodeOnCard },
        ],
    );

  dropNumber(): void {
    this.visit.set({ print: undefined });
  }

  // The security code of a card that the customer has had for some time

  /** Where the bank keeps it back by itself, nothing that the customer types brings it. */
  checkForceDcUpgrade = () =>
    this.visit.live(({ print }) => print !== undefined && this.hidesCode && !this.isDesktop);

  canActivateCode = () => this.inHand.isTaken && this.hidesCode;

  codeQuestion = () => {
    const isNamed = this.rule('PhysicalDCActivationWithoutDigital') === true;
    return fillIn(this.text.Txt_Code, { card: isNamed ? this.shown.title : this.text.Txt_YourCard });
  };

  codeField = () =>
    this.visit.live(({ cvvError: error }) =>
      secretView({ hint: this.text.Txt_CodeHint, error, isNumeric: true, isWiped: error !== undefined }),
    );

  hasCode = () => this.visit.has('typedCvv');

  validateCvv({ payload: cvv }: Tap<string>): void {
    const typedCvv = cvv.length === cvvLength ? this.secrets.encryptCVV2(cvv) : undefined;
    this.visit.set({ typedCvv, cvvError: undefined });
  }

  leaveCode(): void {
    this.visit.set({ typedCvv: undefined, cvvError: undefined });
  }

  ConfirmationCvv() {
    const { cardId } = this.shown;
    const cvv = this.visit.need('typedCvv');
    this.visit.set({ typedCvv: undefined });
    return this.load(this.checks.getVerifyCvvJwsCall(cardId, cvv), {
      ok: () => {
        this.activated = [...(this.activated ?? []), cardId];
        this.toast(this.text.Txt_CodeShows, { variation: 'positive' });
        return 'activate';
      },
      failed: (why) => {
        this.visit.set({ cvvError: refused(why, this.text, this.text.Err_Code).args?.reason });
        return 'wrong';
      },
    });
  }

  // A new card

  /** A new card introduces itself once. */
  isFlashDcAutoDrawer() {
    return this.canActivate().pipe(
      take(1),
      filter((canActivate) => canActivate && this.showsNumber(this.shown)),
      switchMap(() =>
        this.load(this.bankService.call('cards/firstSight', { body: { cardId: this.shown.cardId } }), {
          ok: ({ value }) => (isSet(value) ? 'FlashdcAutodrawer' : undefined),
          failed: () => undefined,
        }),
      ),
    );
  }

  /** Only now: the customer may have left before its sheet could open. */
  updateDigitallySeenCard = () =>
    quietly(this.bankService.call('cards/seen', { body: { cardId: this.shown.cardId } }));

  isDebitCard = () => this.is(({ creditCard }) => !creditCard);

  openTerms(): void {
    this.openPdf({ docTitle: this.text.Lbl_Terms, docUrl: this.text.Lnk_Terms });
  }

  openPrivacyTerms(): void {
    this.openPdf({ docTitle: this.text.Lbl_Privacy, docUrl: this.text.Lnk_Privacy });
  }

  /** A credit card is activated on a sheet, a debit card on a road of its own. */
  activate(): 'creditCard' | undefined {
    const { creditCard, cardId } = this.shown;
    return creditCard ? 'creditCard' : this.roads.open('LUMORA_CARDACTIVATION', cardId);
  }

  activationQuestion = () => [{ title: this.shown.title, value: this.shown.number }];

  activateCreditCard() {
    const card = this.visit.need('creditCard');
    const plan = this.steps
      .given({ cardId: card.encodedCardNumber })
      .stepUp('CardActivation100')
      .request((body) => this.bankService.call('cards/activate', { body }), { whereToLook: 'accounts' });
    return this.send(plan, {
      once: this.visit.state.activation,
      ok: () => 'activated',
      failed: (why) => refused(why, this.text),
    });
  }

  /** It is in use now, as all pages are to say. */
  showActivated = (): Observable<void> => {
    this.toast(this.text.Txt_Activated, { variation: 'positive' });
    return quietly(this.creditCards.apiCardListing());
  };

  // The agreement on a credit card

  openIndCredAgreement() {
    return this.load(this.agreements.getIndCredAgreementBase64PDF(this.shown.cardId), {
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
    this.visit.state.creditCard ? creditCardView(this.shown) : undefined;
  getSitecatalystActionForShowButton = () => numberClick(this.shown);
  addToM4MSitecatalystViewMore = () => moreShopsClick(this.shown);
  getSitecatalystForApplePayCC = () =>
    this.rule('addNewApplePayCCSiteCatalystParam') ? walletClick(this.shown) : undefined;
  getFlashATMPinResetSiteCatalyst = () => pinClick(this.shown);
  getSitecatalystActionForDcLockUnlockIcon = () => this.inHand.live(lockClick);
  getSitecatalystActionForAutoDrawer = () => newCardView(this.commonService.dashboardName, this.shown);
  getSitecatalystActionForDigitalButton = () => newCardClick(this.commonService.dashboardName, this.shown);
  getSitecatalystActionForTcClick = () => termsClick(this.commonService.dashboardName, this.shown);
  getSitecatalystActionForDCPrivacyClick = () => privacyClick(this.commonService.dashboardName);
  getSitecatalystActionForActivateButton = () =>
    activationClick(this.commonService.dashboardName, 'Activate');
  getSitecatalystActionForSkipButton = () =>
    activationClick(this.commonService.dashboardName, 'Skip for now');

  siteCatalystTCLIEntrypointClickedInFlash = () =>
    entryClick(this.commonService.dashboardName, this.shown.title, 'Manage Card');

  private canAskForMore({ state, creditCard }: OpenCard): boolean {
    const isOffered = this.lumoraRules.cli?.flashEnable === true;
    return isOffered && state === 'ACTIVE' && creditCard?.primarySupplementaryIndicator === 'P';
  }

  /** Asked only where the answer counts. What can't be looked up is not offered. */
  private readonly isPCLIEnabled = defer(() =>
    this.lumoraRules.cli?.flashEnable && this.visit.state.creditCard
      ? this.increase.isPCLIEnabled().pipe(catchError(() => of(false)))
      : of(false),
  );

  private get shown(): OpenCard {
    const { creditCard } = this.visit.state;
    if (!creditCard) return this.inHand.card;
    return this.openCard(this.creditCards.getCardDetailByCardId(creditCard.encodedCardNumber) ?? creditCard);
  }

  /** Whoever has had the plastic for so long reads the code there. */
  private get hidesCode(): boolean {
    const { cardId, creditCard } = this.shown;
    const card = this.profile?.activeZorvCardDetails?.find((one) => one.cloakedZorvCardNo === cardId);
    if (creditCard || !card?.zorvCardLastIssueDate || !this.rule('isFlashDcHideCVVEnabled')) return false;
    if (this.activated?.includes(cardId)) return false;
    const issued = readDay(card.zorvCardLastIssueDate);
    const isOld =
      !issued || daysBetween(issued, today()) >= Number(this.digitalCard.Configuration_DcHideCVV_MinDays);
    return card.plasticActivationIndicator === 'Y' && isOld;
  }

  /** Once it is in use. A card that pays in no shop needs no number. */
  private showsNumber({ creditCard, isAtmCard }: OpenCard): boolean {
    return creditCard !== undefined || (this.rule('isFlashDcEnabled') === true && !isAtmCard);
  }

  private live<View>(view: (card: OpenCard) => View): Observable<View | undefined> {
    if (!this.visit.state.creditCard) return this.inHand.live(view);
    return this.creditCards.cards$.pipe(map(() => view(this.shown)));
  }

  private is(test: (card: OpenCard) => boolean): Observable<boolean> {
    return this.live(test).pipe(map(Boolean));
  }

  private openCard(creditCard: Card): OpenCard {
    const { encodedCardNumber: cardId, cardName: title, cardNumber: number } = creditCard;
    const { functionsEligible } = this.appStore.getGlobalConfig();
    return { cardId, title, number, state: setCardStatus(creditCard, functionsEligible), creditCard };
  }
}

/** The customer doesn't wait for it, and needn't know that it has failed. */
const quietly = (work: Observable<unknown>): Observable<void> =>
  work.pipe(
    map(() => undefined),
    catchError(() => of(undefined)),
  );
