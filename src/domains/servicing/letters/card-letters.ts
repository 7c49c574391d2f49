import { inject, Injectable } from '@angular/core';
import { map } from 'rxjs';
import type { EntryOf, Reply } from '#bank/calls';
import type { Day } from '#base/days';
import { type Decimal, readDecimal } from '#base/money';
import { type Having, isSet, listedIfTold } from '#base/told';
import { ApiBase } from '#business/api/api-base';
import type { WhereToLook } from '#core/market/app-utils';
import { Steps } from '#core/step-up/steps';
import type { Plan } from '#core/step-up/submission';
import { accountsIn, categories, type CustomerProfile, knownBy } from '#core/stores/customer-profile';

/** That nothing is owed on the card, or what is. */
export const letterTypes = ['CardClearance', 'CardLiability'] as const;
export type LetterType = (typeof letterTypes)[number];

export interface LetterCard {
  readonly cardNo: string;
  readonly name: string;
  /** Masked. */
  readonly displayNumber: string;
  readonly isClosed?: boolean;
}

/** What the letter is going to say. */
export interface LetterDetail {
  /** By which the bank knows it again. Without it, the card and the kind of letter tell. */
  readonly controlFlowId?: string;
  readonly letterType: LetterType;
  readonly customerName?: string;
  readonly card: LetterCard;
  readonly asOf?: Day;
  /** What is owed, in each of the card's currencies. */
  readonly owed: readonly { readonly currencyCode: string; readonly creditAmount?: Decimal }[];
}

export interface IssuedLetter {
  readonly reference?: string;
  /** In Base64. */
  readonly pdfBinary?: string;
}

/** The bank writes no clearance letter while something is owed on the card. */
export const NOT_CLEARED = 'CARD_NOT_CLEARED';

/** The bank's letters about a card. */
@Injectable({ providedIn: 'root' })
export class CardLetters extends ApiBase {
  private readonly steps = inject(Steps);

  /** Those about which there is such a letter; all of the customer's where the bank doesn't list them. */
  getCards(letterType: LetterType) {
    const profile = this.appStore.getCustomerProfile();
    return this.call('letters/getCards', { query: { letterType } }).pipe(
      map((cards) => {
        const held = accountsIn(profile, categories.cards).map((card) => ({ cardNo: card.cloakedAccountNo }));
        return (listedIfTold('cardNo', cards) ?? held).map((card) => cardIn(card, profile));
      }),
    );
  }

  /** For whoever has passed the step-up "lettersProceed". Of the card, the bank needn't repeat anything. */
  getCardLetterDetails(chosen: LetterCard, letterType: LetterType) {
    const profile = this.appStore.getCustomerProfile();
    const { cardNo } = chosen;
    return this.call('letters/getCardClearanceDetail', { uri: [cardNo], query: { letterType } }).pipe(
      map(({ controlFlowId, customerName, card, asOf, owed }): LetterDetail => ({
        controlFlowId,
        letterType,
        customerName,
        card: cardIn({ ...chosen, ...card, cardNo }, profile),
        asOf,
        owed: (owed ?? []).map(({ currencyCode = '', creditAmount }) => ({
          currencyCode,
          creditAmount: readDecimal(creditAmount),
        })),
      })),
    );
  }

  issue(
    { controlFlowId, card: { cardNo }, letterType }: LetterDetail,
    addressee: string,
    whereToLook: WhereToLook,
  ): Plan<IssuedLetter> {
    const letter = controlFlowId ? { controlFlowId } : { cardNo, letterType };
    return this.steps
      .given({ ...letter, addressee })
      .request((body) => this.call('letters/issue', { body }), { whereToLook });
  }
}

function cardIn(
  { cardNo, isClosed, ...told }: Having<'cardNo', EntryOf<Reply<'letters/getCards'>>>,
  profile: CustomerProfile | undefined,
): LetterCard {
  const { accountName, accountNumber } = knownBy(profile, cardNo);
  const { name = accountName, displayNumber = accountNumber } = told;
  return { cardNo, name, displayNumber, isClosed: isSet(isClosed) };
}

export const nameOf = ({ name, displayNumber }: LetterCard): string => `${name} ${displayNumber}`;

/** A line of the letter. */
export const canAddress = (typed: string): boolean => typed.trim().length > 0 && typed.trim().length <= 60;
