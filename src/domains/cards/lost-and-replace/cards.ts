/** The rules for choosing cards, telling what holds for them, and saying what has become of each. */
import { behindMask } from '#base/text';
import { unlessTold } from '#base/told';
import type { CustomerProfile } from '#core/stores/customer-profile';
import { type CardFaces, faceOf } from '#domains/cards/shared/card-faces';
import type { CardDetails, CardResults, Migration } from './records';

declare module '#core/market/rule-service' {
  interface FeatureRules {
    /** Cards that expire with a move to another network can't be blocked here. */
    commonRule_enableReportLostCardExpiryVisaToMC: boolean;
    /** Some cards pay for transit, too: the customer is told what becomes of that. */
    commonRule_enableOctopusCardReportLost: boolean;
    /** Replacements may come from another network. */
    commonRule_enableReportLostVisaMigration: boolean;
  }
}

/** What the customer does with his cards. */
export type Purpose = 'report' | 'replace';

/** Why a card can't be chosen: a key of the texts. */
type Hindrance = 'isBlocked' | 'isOnItsWay' | 'isRestricted';

export interface CardEntry {
  readonly cardCloakNumber: string;
  readonly cardTitle: string;
  /** Its last four digits. */
  readonly cardNO: string;
  readonly cardImageName: string;
  readonly isDebitCard: boolean;
  /** The customer has reported it lost. */
  readonly isBlocked: boolean;
  /** Nothing: it can be chosen. */
  readonly hindrance?: Hindrance;
  /** All that the bank says of it. */
  readonly details: CardDetails;
}

/** "Platinum Card •••• 0093". */
export const nameOf = ({ cardTitle, cardNO }: CardEntry): string => `${cardTitle} ${behindMask(cardNO)}`;

/** The most cards that can be chosen at once. */
export const SelectedCardLimit = 5;

interface Restrictions {
  /** Logo codes of cards that can't be blocked here. */
  readonly logos: readonly string[];
  /** Then that holds for transit cards only. */
  readonly isForTransitOnly: boolean;
  /** A card of which the bank doesn't say what can be done with it can't be helped here. */
  readonly needsWord?: boolean;
}

const restrictedTransitLogo = '988';

export const isLogoRestricted = (code: string, { logos, isForTransitOnly }: Restrictions): boolean =>
  logos.includes(code) && (!isForTransitOnly || code === restrictedTransitLogo);

/** The card has a new number since it was lost, and its plastic has not been ordered yet. */
export const awaitsPlastic = ({ lostStolenReplacedFlag, plasticActivatedFlag }: CardDetails): boolean =>
  lostStolenReplacedFlag === false && !plasticActivatedFlag;

/** In use in place of a lost one, which the bank still marks. A credit card can be reported then, a debit card by a call. */
const needsCall = ({ subCardType, lostStolenReplacedFlag }: CardDetails): boolean =>
  subCardType === 'DEBIT' && lostStolenReplacedFlag === false;

/** What stands in a card's way. The first that fits is told. */
const hindrances: Readonly<
  Record<
    Purpose,
    readonly (readonly [Hindrance, (card: CardDetails, restrictions: Restrictions) => boolean])[]
  >
> = {
  report: [
    ['isBlocked', awaitsPlastic],
    ['isRestricted', needsCall],
    [
      'isRestricted',
      ({ cardImageName }, restrictions) => isLogoRestricted(cardImageName.slice(-3), restrictions),
    ],
    ['isRestricted', cannotBeHelped],
  ],
  replace: [
    [
      'isOnItsWay',
      ({ localCardActivationIndicator, lostStolenReplacedFlag }) =>
        localCardActivationIndicator === 'INACTIVE' && lostStolenReplacedFlag !== false,
    ],
    ['isRestricted', cannotBeHelped],
  ],
};

function cannotBeHelped({ cardFunctionsAllowed }: CardDetails, { needsWord = false }: Restrictions): boolean {
  if (!cardFunctionsAllowed) return needsWord;
  return !cardFunctionsAllowed.some(({ cardFunction }) => cardFunction === 'REPORT_LOST_STOLEN');
}

export const poplateCardListing = (
  cards: readonly CardDetails[],
  purpose: Purpose,
  restrictions: Restrictions,
): readonly CardEntry[] =>
  cards.map((card) => ({
    cardCloakNumber: card.cardId,
    cardTitle: card.cardName,
    cardNO: card.cardNumber.slice(-4),
    cardImageName: card.cardImageName,
    isDebitCard: card.subCardType === 'DEBIT',
    isBlocked: awaitsPlastic(card),
    hindrance: hindrances[purpose].find(([, holds]) => holds(card, restrictions))?.[0],
    details: card,
  }));

/** Debit cards have the names and images of their faces. */
export const withFaces = (
  cards: readonly CardEntry[],
  faces: CardFaces,
  { activeZorvCardDetails = [] }: Pick<CustomerProfile, 'activeZorvCardDetails'> = {},
): readonly CardEntry[] =>
  cards.map((card) => {
    const own = activeZorvCardDetails.find(
      ({ cloakedZorvCardNo }) => cloakedZorvCardNo === card.cardCloakNumber,
    );
    if (!own) return card;
    const face = faceOf(faces, own.cardFace);
    return face
      ? { ...card, cardTitle: face.text, cardImageName: face.id }
      : { ...card, cardTitle: card.cardTitle || faces.Txt_CArdsDashboard_CArdName };
  });

/** Logo codes of cards that pay for transit, too. */
const Octopus_CARD_LOGOS: readonly (string | undefined)[] = ['987', restrictedTransitLogo];

export const isTransitCard = ({ cardImageName }: CardEntry): boolean =>
  Octopus_CARD_LOGOS.includes(cardImageName.split('_')[1]);

/** Whether the bank says that this card's replacement comes from another network. */
export const migrates = ({ cardNO }: CardEntry, migrations: readonly Migration[]): boolean =>
  migrations.some(
    ({ primaryCardNumber, migrationIndicator }) =>
      primaryCardNumber.slice(-4) === cardNO && migrationIndicator === 'ELIGIBLE',
  );

interface NotDone {
  readonly card: CardEntry;
  /** The bank's code; nothing for a card that was not sent, or of which the bank says nothing. */
  readonly code?: string;
}

interface DoneCard extends CardEntry {
  /** Of the card in its place, unless that has the same. */
  readonly newNumber?: string;
}

export interface SortedCards {
  readonly done: readonly DoneCard[];
  readonly notDone: readonly NotDone[];
}

type Result = CardResults['results'][number];

/** One that the bank names without a code is done by its yes. */
export const isDoneBy = ({ resultCode }: Pick<Result, 'resultCode'>): boolean =>
  unlessTold(resultCode, 'SUCCESS') === 'SUCCESS';

/** Every card is done by the bank's word, or not done. */
export function sortOut(cards: readonly CardEntry[], { results }: CardResults): SortedCards {
  const words = cards.map((card) => ({
    card,
    result: results.find(({ cardId }) => cardId === card.cardCloakNumber),
  }));
  const isDone = ({ result }: (typeof words)[number]) => result !== undefined && isDoneBy(result);
  return {
    done: words.filter(isDone).map(({ card, result }) => {
      const newNumber = result?.newCard?.displayCardNumber;
      return newNumber?.slice(-4) === card.cardNO ? card : { ...card, newNumber };
    }),
    notDone: words
      .filter((word) => !isDone(word))
      .map(({ card, result }) => ({ card, code: result?.resultCode })),
  };
}
