export { CardInHand } from './card-in-hand';
export type { ManagedCard } from './debit-cards';
export { isCCReportLostReplaceAllowed, isDebitReportLostReplaceAllowed, isReplaceCard } from './eligibility';
