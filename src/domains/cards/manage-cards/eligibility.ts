import type { CardDetails } from '#domains/cards/shared/card-details';

const isInactive = ({ localCardActivationIndicator }: CardDetails) =>
  localCardActivationIndicator === 'INACTIVE';
const isNew = ({ cardIssueReason }: CardDetails) => cardIssueReason === 'NEWLY_ONBOARDED_CARD';
/** Reported lost, with none in its place. Where the bank says nothing, it wasn't. */
const isLost = ({ lostStolenReplacedFlag }: CardDetails) => lostStolenReplacedFlag === false;
const isServed = ({ cardFunctionsAllowed = [] }: CardDetails) =>
  cardFunctionsAllowed.some(({ cardFunction }) => cardFunction === 'REPORT_LOST_STOLEN');

/** A card that has not been activated yet is on its way: another one takes its place only once it was lost. */
export function isReplaceCard(card: CardDetails): boolean {
  const isOnItsWay = isInactive(card) && !isLost(card);
  if (card.subCardType === 'CREDIT' && isOnItsWay && !isNew(card)) return false;
  if (card.subCardType === 'DEBIT' && isOnItsWay) return false;
  return isServed(card);
}

/** Once its plastic is activated, a debit card is reported among all other cards. */
export const isDebitReportLostReplaceAllowed = (card: CardDetails): boolean =>
  isServed(card) &&
  !isLost(card) &&
  (isInactive(card) ? isNew(card) : card.plasticActivatedFlag === false && !isNew(card));

export const isCCReportLostReplaceAllowed = (card: CardDetails): boolean =>
  card.subCardType === 'CREDIT' &&
  isServed(card) &&
  (isInactive(card) ? isNew(card) && !isLost(card) : card.plasticActivatedFlag === true);
