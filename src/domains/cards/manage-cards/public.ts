export { type DebitCardState, setCardStatus } from '#domains/cards/shared/card-state';
export { CardInHand } from './card-in-hand';
export { CardRoads } from './card-roads';
export { stateWord } from './card-states';
export { type ManagedCard, numberOf } from './debit-cards';
export { isCCReportLostReplaceAllowed, isDebitReportLostReplaceAllowed, isReplaceCard } from './eligibility';
export { pinClick } from './tags';
export { stateText } from './texts';
