import { inject } from '@angular/core';
import { filter, from, map, type Observable, of, switchMap, take } from 'rxjs';
import { CardsApi } from '#business/api/cards-api';
import { CardManageService } from '#business/cards/card-manage-service';
import { type CardPrint, CardPrintService } from '#business/cards/card-print-service';
import type { Card } from '#business/cards/records';
import { BridgeService } from '#core/bridge/bridge-service';
import type { ServiceReply } from '#core/calls/reply';
import { KtHelperService } from '#core/to-legacy/kt-helper-service';
import { CardInHand, CardRoads } from '#domains/cards/manage-cards/public';
import { type CardState, setCardStatus } from '#domains/cards/shared/card-state';
import { click, cta, withCountryCode } from '#lumora/builders';
import type { Entry } from '#lumora/providers/calls';
import { LumoraProviderBase } from '#lumora/providers/provider-base';
import { refused } from '#lumora/providers/views';
import { cardText } from '../texts';

declare module '#core/market/rule-service' {
  interface FeatureRules {
    /** Customers see the whole number of a debit card. */
    isFlashDcEnabled: boolean;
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
  readonly state: CardState;
  readonly isAtmCard?: boolean;
  readonly creditCard?: Card;
}

interface Visit {
  readonly cardId?: unknown;
  readonly creditCard?: OpenCard;
  /** Only while its sheet shows, and never that of another card. */
  readonly print?: CardPrint;
}

/** One card, debit or credit: what it says, and what the customer has agreed to. */
export class FlashFdm extends LumoraProviderBase {
  private readonly inHand = inject(CardInHand);
  private readonly roads = inject(CardRoads);
  private readonly prints = inject(CardPrintService);
  private readonly cards = inject(CardsApi);
  private readonly creditCards = inject(CardManageService);
  private readonly bridge = inject(BridgeService);
  private readonly ktHelper = inject(KtHelperService);
  private readonly text = this.texts(cardText);
  private readonly visit = this.flow((): Visit => ({}));

  /** Also for whoever tries again: the link has named the card only once. */
  getCardDetails({ params }: Entry): Observable<'open' | 'gone'> {
    const { cardId = this.visit.state.cardId } = params;
    this.visit.begin({ cardId });
    return this.inHand.takeOwn(cardId).pipe(
      switchMap((isDebitCard) => {
        if (isDebitCard) return of('open' as const);
        return this.withLoader(this.creditCards.apiCardListing()).pipe(
          map(({ cardDetails }) => cardDetails.find(({ encodedCardNumber }) => encodedCardNumber === cardId)),
          map((card) => {
            if (!card) return 'gone';
            this.visit.set({ creditCard: this.openCard(card) });
            return 'open';
          }),
        );
      }),
    );
  }

  card = () => this.live(({ title, number }) => ({ title, descValue: number }));

  canActivate = () =>
    from(this.activation()).pipe(
      switchMap((road) =>
        this.is(({ state, creditCard }) => Boolean(road) && state === 'INACTIVE' && !creditCard),
      ),
    );
  canLock = () => this.is(({ state, creditCard }) => state === 'ACTIVE' && !creditCard);
  canUnlock = () => this.is(({ state, creditCard }) => state === 'LOCK' && !creditCard);
  canLockOverseas = () =>
    this.is(
      ({ state, creditCard }) =>
        state === 'ACTIVE' &&
        !creditCard &&
        (this.rule('ktrefresh-cardactivation-overseas') || undefined)?.showOverseasToggle === true,
    );

  paysInShops = () => this.is(({ state, isAtmCard }) => state === 'ACTIVE' && !isAtmCard);

  hasAgreement = () => this.is(({ creditCard }) => creditCard !== undefined);

  hasNumber = () =>
    this.is((card) => (card.state === 'ACTIVE' || card.state === 'LOCK') && this.showsNumber(card));

  /** Only who has the card itself can ask for a higher limit. */
  initCliWidget = () =>
    this.is(
      ({ state, creditCard }) =>
        this.lumoraRules.cli?.flashEnable === true &&
        state === 'ACTIVE' &&
        creditCard?.primarySupplementaryIndicator === 'P',
    );

  raiseLimit(): void {
    this.appStore.addCustStore('pcliCardId', this.visit.need('creditCard').cardId);
  }

  cardToServe = () => ({ key: 'card', args: { cardId: this.shown.cardId } }) as const;

  // The whole number

  /** A closed step-up shows nothing. */
  performMultipleInterdictionFlashdc(): Observable<'shown'> {
    return this.stepUp('flashDigitalCard').pipe(
      filter(Boolean),
      switchMap(() => this.withLoader(this.prints.getCardPrint(this.shown.cardId))),
      map((print) => {
        this.visit.set({ print });
        return 'shown';
      }),
    );
  }

  isNumberShown = () => this.visit.has('print');

  fullNumber = () =>
    this.visit.live(
      ({ print }) =>
        print && [
          { title: this.text.Lbl_CardNumber, value: print.accountnoplain },
          { title: this.text.Lbl_SecurityCode, value: print.securityCode },
        ],
    );

  dropNumber(): void {
    this.visit.set({ print: undefined });
  }

  // A new card

  /** A new card introduces itself once. The bank notes that the customer has seen it. */
  isFlashDcAutoDrawer() {
    return this.canActivate().pipe(
      take(1),
      filter((canActivate) => canActivate && this.showsNumber(this.inHand.card)),
      switchMap(() =>
        this.load(
          this.lumoraController.post<ServiceReply<{ readonly value: boolean }>>('cards', 'firstSight', {
            cardId: this.inHand.card.cardId,
          }),
          { ok: ({ value }) => (value ? 'FlashdcAutodrawer' : undefined), failed: () => undefined },
        ),
      ),
    );
  }

  async activate() {
    const road = await this.activation();
    return road === 'link' ? this.roads.open('LUMORA_CARDACTIVATION', this.inHand.card.cardId) : road;
  }

  private async activation(): Promise<'link' | 'legacy' | undefined> {
    if ((await this.roads.offered()).has('LUMORA_CARDACTIVATION')) return 'link';
    return this.ktHelper.hasLegacyPages ? 'legacy' : undefined;
  }

  // The agreement on a credit card

  openIndCredAgreement() {
    return this.load(this.cards.getIndCredAgreementBase64PDF(this.visit.need('creditCard').cardId), {
      ok: ({ pdfBinary }) => {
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

  getSitecatalystActionForShowButton() {
    const { title, creditCard } = this.shown;
    const services = `MobileApp|Lumora|Cards|${title}|Services`;
    const action = creditCard ? services : withCountryCode(services);
    const site_name = creditCard ? 'Credit Card' : 'Debit Card';
    return cta(action, ['Show', 'Link', 'Middle'], { site_name, cta_clicks: 'Click', action });
  }

  getSitecatalystActionForDcLockUnlockIcon = () =>
    this.inHand.live(({ state, isAtmCard }) =>
      click(
        withCountryCode('MobileApp|Lumora|Profile & Settings|Manage Cards & Accounts|Card Settings'),
        `${state === 'LOCK' ? 'Unlock' : 'Lock'} ${isAtmCard ? 'ATM' : 'Debit'} Card`,
      ),
    );

  private get shown(): OpenCard {
    return this.visit.state.creditCard ?? this.inHand.card;
  }

  /** Once it is in use. A card that pays in no shop needs no number. */
  private showsNumber({ creditCard, isAtmCard }: OpenCard): boolean {
    return creditCard !== undefined || (this.rule('isFlashDcEnabled') === true && !isAtmCard);
  }

  private live<View>(view: (card: OpenCard) => View): Observable<View | undefined> {
    const { creditCard } = this.visit.state;
    return creditCard ? of(view(creditCard)) : this.inHand.live(view);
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
