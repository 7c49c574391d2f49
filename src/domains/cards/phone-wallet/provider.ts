import { inject } from '@angular/core';
import { catchError, EMPTY, map, type Observable, of, switchMap } from 'rxjs';
import { PhoneWallet } from '#business/cards/phone-wallet';
import { CallFailure } from '#core/calls/failure';
import { CardInHand, type ManagedCard } from '#domains/cards/manage-cards/public';
import { mayBeInUse } from '#domains/cards/shared/card-state';
import type { BoxTap, Entry, Tap } from '#lumora/providers/calls';
import { LumoraProviderBase } from '#lumora/providers/provider-base';
import { consentView, refused } from '#lumora/providers/views';
import { cardsText, speedBumpText } from './texts';
import {
  hasSomethingToShow,
  isOneOfSeveral,
  lastFourDigitsOf,
  WalletCardService,
  type WalletCards,
} from './wallet-cards';

declare module '#core/market/rule-service' {
  interface FeatureRules {
    /** Whoever comes from a debit card reads first what the wallet learns about him. */
    isFlashdcSpeedbumpEnabled: boolean;
    /** Whoever has only one card is not asked to read it when he comes by another way. */
    isApplePayAdaSpeedbumpDisabled: boolean;
    /** The customer has to agree to it, which he can once he has opened the terms. */
    isApplePayDCConsumerConsentRequired: boolean;
  }
}

interface Visit {
  /** The last digits of the card that the customer has come for. */
  readonly cardNumber?: unknown;
  readonly cards?: WalletCards;
  readonly card?: ManagedCard;
  readonly hasOpenedTerms?: true;
  readonly hasAgreed?: boolean;
  readonly isAdded?: true;
}

/** Debit cards on their way into the phone's wallet. */
export class AppleWalletFdm extends LumoraProviderBase {
  private readonly inHand = inject(CardInHand);
  private readonly wallet = inject(PhoneWallet);
  private readonly walletCards = inject(WalletCardService);
  private readonly text = this.texts(cardsText);
  private readonly speedBumpText = this.texts(speedBumpText);
  private readonly visit = this.pageRoad((): Visit => ({}));

  hasCard = () => this.visit.has('card');
  isAdded = () => this.visit.has('isAdded');
  hasCardsToAdd = () => this.visit.live(({ cards }) => cards !== undefined && cards.displayCards.length > 0);

  /** From the card's own page. */
  checkForSpeedBumpDc({ params: { cardId } }: Entry) {
    this.visit.begin();
    return this.inHand.takeOwn(cardId).pipe(
      switchMap((isTaken): Observable<'gone' | 'alreadyAdded' | 'showSpeedBumpDc' | 'dcAddToApplePay'> => {
        if (!isTaken || !mayBeInUse(this.inHand.card)) return of('gone');
        const { card } = this.inHand;
        const cardNumber = lastFourDigitsOf(card);
        this.visit.set({ card, cardNumber });
        return this.wallet.has(cardNumber).pipe(
          map((isThere) => {
            if (isThere) return 'alreadyAdded';
            const isWarned = this.rule('isFlashdcSpeedbumpEnabled') || this.needsConsent();
            return isWarned ? 'showSpeedBumpDc' : 'dcAddToApplePay';
          }),
        );
      }),
    );
  }

  /**
   * From elsewhere: a card may be chosen already, such as the one that was just activated. Whoever tries again still
   * means the same.
   */
  setCardIdFromKT({ params }: Entry) {
    const { cardNumber = this.visit.state.cardNumber } = params;
    this.visit.begin({ cardNumber });
    return this.withLoader(this.walletCards.getEligibleCards()).pipe(
      map((cards) => {
        const { displayCards } = cards;
        // Whoever means a card that is in the wallet already has not chosen another one.
        const isChosen = (card: ManagedCard) =>
          cardNumber === undefined ? displayCards.length === 1 : lastFourDigitsOf(card) === cardNumber;
        this.visit.set({ cards, card: displayCards.find(isChosen) });
        return hasSomethingToShow(cards) ? '200page' : '900page';
      }),
    );
  }

  cardOptions = () =>
    this.visit.live(({ cards, card }) =>
      cards?.displayCards.map((one) => ({
        title: one.title,
        note: one.number,
        isChosen: one === card,
        payload: one,
      })),
    );

  /** Who has agreed has done so for one card. */
  choose({ payload: card }: Tap<ManagedCard>): void {
    this.visit.set({ card, hasOpenedTerms: undefined, hasAgreed: undefined });
  }

  otherCards = () =>
    this.visit.live(({ cards }) => [
      ...(cards?.alreadyAddedCards ?? []).map((card) => this.rowFor(card, this.text.Lbl_Added)),
      ...(cards?.inActiveCards ?? []).map((card) => this.rowFor(card, this.text.Lbl_Inactive)),
    ]);

  applePaySpeedbump() {
    const isSkipped =
      this.rule('isApplePayAdaSpeedbumpDisabled') &&
      !this.needsConsent() &&
      !isOneOfSeveral(this.visit.need('cards'));
    return isSkipped ? 'applepayspeedbumpRemoved' : 'applePaySpeedbump';
  }

  summary() {
    const { title, number } = this.visit.need('card');
    return [{ title: this.text.Lbl_Card, value: `${title} ${number}` }];
  }

  getApplePDFUrlAction(): void {
    this.visit.set({ hasOpenedTerms: true });
    const { Lbl_Terms: docTitle, Lnk_Terms: docUrl, ...page } = this.speedBumpText;
    this.openPdf({ docTitle, docUrl }, page);
  }

  needsConsent = () => this.rule('isApplePayDCConsumerConsentRequired');

  consent = () =>
    this.visit.live(({ hasOpenedTerms = false, hasAgreed = false }) =>
      consentView(this.speedBumpText.Txt_Consent, hasAgreed, { disabled: !hasOpenedTerms }),
    );

  agree({ payload: { checked: hasAgreed } }: BoxTap): void {
    this.visit.set({ hasAgreed });
  }

  canAdd = () => this.visit.live(({ hasAgreed = false }) => hasAgreed || !this.needsConsent());

  /** Leads nowhere when the customer closes the step-up, or refuses on the phone's own sheet. */
  getAddToWalletDC() {
    const card = this.visit.need('card');
    const shown = { cardName: card.title, lastFourDigits: lastFourDigitsOf(card) };
    return this.wallet
      .add(shown, 'AddApplePayADADC', (wait) => this.withLoader(wait))
      .pipe(
        switchMap((isAdded) => (isAdded ? this.noteAdded() : EMPTY)),
        catchError((why: unknown) => {
          const failure = why instanceof CallFailure ? why : new CallFailure(200, '', why);
          return of(refused(failure, this.text, this.text.Txt_Failed));
        }),
      );
  }

  /** There may be others to add. */
  private noteAdded() {
    return this.walletCards.getEligibleCards().pipe(
      catchError(() => of(undefined)),
      map((cards) => {
        this.visit.set({ cards, cardNumber: undefined, isAdded: true });
        return 'added' as const;
      }),
    );
  }

  private rowFor = ({ title, number }: ManagedCard, value: string) => ({ title, note: number, value });
}
