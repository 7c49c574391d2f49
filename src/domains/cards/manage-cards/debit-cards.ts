import { behindMask } from '#base/text';
import type { Child } from '#business/api/family-api';
import type { CustomerProfile } from '#core/stores/customer-profile';
import { type CardFaces, faceOf } from '#domains/cards/shared/card-faces';
import { type DebitCardState, debitCardState } from '#domains/cards/shared/card-state';

/** A card as its pages need it: one of the customer's own, or that of a child. */
export interface ManagedCard {
  /** The bank's id of it, which other records call `cloakedZorvCardNo`. */
  readonly cardId: string;
  /** As its face says. */
  readonly title: string;
  /** Masked. */
  readonly number: string;
  readonly state: DebitCardState;
  readonly cardFace?: string;
  /** It pays out cash, and pays in no shop. */
  readonly isAtmCard?: boolean;
  /** Masked number of the account that it draws on. */
  readonly accountNumber?: string;
  /** Whose card it is, where that is a child. */
  readonly childFullName?: string;
  /** Who alone can change what the card can do, where that is not the customer. */
  readonly settledBy?: 'parent' | 'child';
}

/** The number, and of a child's card also whose it is. */
export const numberOf = ({ number, childFullName }: ManagedCard): string =>
  [number, childFullName].filter(Boolean).join(' · ');

const titleOf = (faces: CardFaces, cardFace?: string) =>
  faceOf(faces, cardFace)?.text ?? faces.Txt_CArdsDashboard_CArdName;

/** Those of the customer's own. */
export const debitCardsIn = (
  { activeZorvCardDetails = [] }: CustomerProfile,
  faces: CardFaces,
): readonly ManagedCard[] =>
  activeZorvCardDetails.map((card) => ({
    cardId: card.cloakedZorvCardNo,
    title: titleOf(faces, card.cardFace),
    number: behindMask(card.lastFourDigitsOfZorvCardNo ?? ''),
    state: debitCardState(card.zorvCardStatusCode),
    cardFace: card.cardFace,
    isAtmCard: card.cardFace === 'ATM',
    accountNumber: card.accountNo,
  }));

/** In Hong Kong, the list of all cards has none whose face the market doesn't list. */
export const isListed = ({ cardFace }: ManagedCard, { cardfaceArray }: CardFaces, country: string): boolean =>
  country !== 'HK' || cardFace === undefined || cardfaceArray?.some(({ id }) => id === cardFace) === true;

/** The cards of the customer's children. */
export const childCards = (children: readonly Child[], faces: CardFaces): readonly ManagedCard[] =>
  children.flatMap(({ childFullName, parentChildToggleFlag, childDebitCard: card }) =>
    card
      ? {
          cardId: card.childDebitCardId,
          title: titleOf(faces, card.cardFace),
          number: card.childDisplayDebitCardNumber,
          state: debitCardState(card.zorvCardStatusCode),
          childFullName,
          ...(parentChildToggleFlag === false && { settledBy: 'child' }),
        }
      : [],
  );
