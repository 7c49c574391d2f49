import type { CustomerProfile } from '#core/stores/customer-profile';
import { type CardFaces, faceOf } from '#domains/cards/shared/card-faces';
import { type CardState, debitCardState } from '#domains/cards/shared/card-state';

/** A card as its pages need it: one of the customer's own, or that of a child. */
export interface ManagedCard {
  /** The bank's id of it, which other records call `cloakedZorvCardNo`. */
  readonly cardId: string;
  /** As its face says. */
  readonly title: string;
  /** Masked. */
  readonly number: string;
  readonly state: CardState;
  /** It pays out cash, and pays in no shop. */
  readonly isAtmCard?: boolean;
  /** Masked number of the account that it draws on. */
  readonly accountNumber?: string;
  /** Whose card it is, where that is a child. */
  readonly childFullName?: string;
}

/** In Hong Kong, customers find only those cards here whose face the market lists. */
export const debitcardList = (
  { activeZorvCardDetails = [] }: CustomerProfile,
  faces: CardFaces,
  country: string,
): readonly ManagedCard[] =>
  activeZorvCardDetails
    .filter(({ cardFace }) => country !== 'HK' || faces.cardfaceArray?.some(({ id }) => id === cardFace))
    .map((card) => ({
      cardId: card.cloakedZorvCardNo,
      title: faceOf(faces, card.cardFace)?.text ?? faces.Txt_CArdsDashboard_CArdName,
      number: `••••${card.lastFourDigitsOfZorvCardNo}`,
      state: debitCardState(card.zorvCardStatusCode),
      isAtmCard: card.cardFace === 'ATM',
      accountNumber: card.accountNo,
    }));
