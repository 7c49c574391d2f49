import { isSet, isYes, listedOrNone } from '#base/told';
import { BankService } from '#core/calls/bank-service';
import { inject, Injectable } from '@angular/core';
import { catchError, filter, forkJoin, map, type Observable, of, switchMap, tap } from 'rxjs';
import type { BodyOf, Reply } from '#bank/calls';
import { readDecimal } from '#base/money';
import { CardManageService } from '#business/cards/card-manage-service';
import type { Card } from '#business/cards/records';
import { needed } from '#core/calls/reply';
import { AppUtils } from '#core/market/app-utils';
import { CommonService } from '#core/market/common-service';
import { StepUp } from '#core/step-up/step-up';
import { Steps } from '#core/step-up/steps';
import type { Plan } from '#core/step-up/submission';
import { AppStore } from '#core/stores/app-store';
import { accountsIn, categories, type CustomerProfile } from '#core/stores/customer-profile';
import { cardDetailsIn } from '#domains/cards/shared/card-details';
import { loadCardFaces } from '#domains/cards/shared/card-faces';
import { debitCardState } from '#domains/cards/shared/card-state';
import { addressIn } from '#domains/servicing/contact-details/public';
import {
  type CardEntry,
  isDoneBy,
  isLogoRestricted,
  migrates,
  poplateCardListing,
  type Purpose,
  withFaces,
} from './cards';
import type { CardResults, Delivery, Migration } from './records';

/** The bank's side of cards that are lost, stolen or damaged: credit cards and debit cards alike. */
@Injectable({ providedIn: 'root' })
export class LostAndReplaceService {
  private readonly bank = inject(BankService);
  private readonly common = inject(CommonService);
  private readonly utils = inject(AppUtils);
  private readonly faces$ = loadCardFaces();
  private readonly store = inject(AppStore);
  private readonly stepUp = inject(StepUp);
  private readonly manage = inject(CardManageService);
  private readonly steps = inject(Steps);

  /**
   * All cards as the bank has them now, with those that others have on the customer's accounts where he is asked about
   * these, too. Those that can't be chosen say why. Where the bank doesn't list them, he can still block those of his
   * profile.
   */
  cardsFor(purpose: Purpose, withSupplementary = false): Observable<readonly CardEntry[]> {
    const restrictions = { ...this.restrictions, needsWord: withSupplementary };
    const profile = this.store.getCustomerProfile();
    return forkJoin([this.getCardListing({ withSupplementary }), this.faces$]).pipe(
      map(([{ cardDetails }, faces]) => {
        const known = purpose === 'report' && !withSupplementary ? knownCards(profile) : [];
        const listed = cardDetails ?? (known.length > 0 ? known : undefined);
        const cards = cardDetailsIn(needed(listed), profile);
        return withFaces(poplateCardListing(cards, purpose, restrictions), faces, profile);
      }),
    );
  }

  /** Some credit cards can't be blocked here. */
  reportLostAndReplaceSupported({ logo = '' }: Pick<Card, 'logo'>): boolean {
    return !isLogoRestricted(logo, this.restrictions);
  }

  private get restrictions() {
    return {
      logos: this.store.getGlobalConfig().getLogosToRestrictBlockFunct(),
      isForTransitOnly: this.common.getFeatureRuleByKey('commonRule_enableOctopusCardReportLost'),
    };
  }

  /**
   * Blocks the cards for good. Where they move to another network, the customer is asked for which of them he agrees:
   * `askConsent` gives those, or nothing when he turns away. In some markets, cards that expire with the move stay as
   * they are: the bank has no word on these.
   */
  block(
    cards: readonly CardEntry[],
    askConsent: () => Observable<readonly string[]>,
    whereToLook: string,
  ): Plan<CardResults> {
    return this.steps
      .given()
      .ask(() => this.getCardListing())
      .consult(({ cardMigrationEligibilityIndicator: isEligible, migrationIndicator: isDue }) =>
        (isSet(isEligible) && isSet(isDue)
          ? askConsent().pipe(filter(({ length }) => length > 0))
          : this.nonExpiring(cards)
        ).pipe(map((agreed) => ({ agreed }))),
      )
      .request(
        ({ agreed }) => this.reportLostReplace(agreed, { replacementIndicator: 'BLOCK', cardIds: agreed }),
        { whereToLook: { text: whereToLook } },
      );
  }

  /** The ids of those that can be blocked. */
  private nonExpiring(cards: readonly CardEntry[]): Observable<readonly string[]> {
    const isAsked = this.common.getFeatureRuleByKey('commonRule_enableReportLostCardExpiryVisaToMC');
    return (isAsked ? this.getMigrations() : of([])).pipe(
      map((migrations) =>
        cards.filter((card) => !migrates(card, migrations)).map(({ cardCloakNumber }) => cardCloakNumber),
      ),
    );
  }

  /**
   * Where the new cards go, and what they cost, for whoever proves himself. Nothing when he doesn't. The dashboard has
   * seen to it before it leads here.
   */
  replacementAddressFee(cardIds: readonly string[]): Observable<Delivery> {
    const proof = this.manage.isReplacementProved
      ? of(true)
      : this.stepUp.begin({ group: 'authentication', screen: 'ReplaceCard400' });
    this.manage.isReplacementProved = false;
    return proof.pipe(
      filter(Boolean),
      switchMap(() => this.bank.call('manageCard/replacementAddressFee', { body: { cardIds } })),
      map((reply) => deliveryIn(reply, cardIds, this.utils.getLocalCurrency())),
      tap(({ cards }) => {
        if (cards.length === 0) throw new Error('The bank can send none of these cards');
      }),
    );
  }

  /** Nothing is known of any card where the market has no such move, or the bank can't tell. */
  isCardVISAMigrationEnabled(): Observable<readonly Migration[]> {
    return this.common.getFeatureRuleByKey('commonRule_enableReportLostVisaMigration')
      ? this.getMigrations()
      : of([]);
  }

  private getMigrations(): Observable<readonly Migration[]> {
    return this.bank.call('manageCard/visaMigration').pipe(
      map((reply) => listedOrNone('primaryCardNumber', reply)),
      catchError(() => of([])),
    );
  }

  /** Orders what the customer has seen: these cards, to this address, for this fee. */
  replace({ controlFlowId, cards }: Delivery, whereToLook: string): Plan<CardResults> {
    const cardIds = cards.map(({ cardId }) => cardId);
    const order = controlFlowId ? { controlFlowId } : { cardIds };
    return this.steps
      .given()
      .request(() => this.reportLostReplace(cardIds, { replacementIndicator: 'REPLACE', ...order }), {
        whereToLook: { text: whereToLook },
      });
  }

  private getCardListing(asked: { readonly withSupplementary?: boolean } = {}) {
    return this.bank.call('manageCard/cardListing', { body: asked });
  }

  /** Where the bank says nothing of single cards, its yes holds for all. */
  private reportLostReplace(
    cardIds: readonly string[],
    body: BodyOf<'manageCard/reportLostReplace'>,
  ): Observable<CardResults> {
    if (cardIds.length === 0) return of({ results: [] });
    const allDone = cardIds.map((cardId) => ({ cardId, resultCode: 'SUCCESS' }));
    return this.bank.call('manageCard/reportLostReplace', { body }).pipe(
      map(({ results = [] }) => {
        const named = listedOrNone('cardId', results);
        if (named.length > 0) return { results: named };
        // Where a card wasn't helped, and the bank doesn't say which, nobody knows of any.
        return { results: needed(Array.from(results).every(isDoneBy) ? allDone : undefined) };
      }),
    );
  }
}

/** Those that may be in use. */
const knownCards = (profile: CustomerProfile | undefined): readonly { readonly cardId: string }[] => [
  ...listedOrNone('cloakedZorvCardNo', profile?.activeZorvCardDetails)
    .filter(({ zorvCardStatusCode }) => debitCardState(zorvCardStatusCode) !== 'BLOCK')
    .map(({ cloakedZorvCardNo: cardId }) => ({ cardId })),
  ...accountsIn(profile, categories.cards)
    .filter(({ blockAccountStatus }) => !blockAccountStatus)
    .map(({ cloakedAccountNo: cardId }) => ({ cardId })),
];

function deliveryIn(
  {
    controlFlowId,
    currencyCode,
    totalDeliveryCost,
    deliveryPeriod = '',
    cards,
  }: Reply<'manageCard/replacementAddressFee'>,
  asked: readonly string[],
  localCurrency: string,
): Delivery {
  // Nobody orders what may cost anything.
  const total = needed(readDecimal(totalDeliveryCost));
  // A fee without a word on single cards is for all that were asked about.
  const sent = listedOrNone('cardId', cards ?? asked.map((cardId) => ({ cardId })));
  return {
    controlFlowId,
    currencyCode: currencyCode ?? localCurrency,
    totalDeliveryCost: total,
    deliveryPeriod,
    cards: sent.map(({ cardId, fee, address = {}, overseas }) => ({
      cardId,
      fee: readDecimal(fee) ?? (sent.length === 1 ? total : undefined),
      address: addressIn(address),
      overseas: isYes(overseas),
    })),
  };
}
