import { open, provider } from '#lumora/builders';

export const opening = provider('SecuritiesAccountOpening');
export const markets = provider('SecuritiesMarkets');
export const investor = provider('SecuritiesInvestor');
export const review = provider('SecuritiesReview');
export const result = provider('SecuritiesResult');

/** Of the opening of an account, and of the way to more markets. */
export const start = open('LVQ_STOCKSERVICES_AOP');
export const add = open('lvq-pg-secacc-add');
export const documents = open('LVQ_W8BEN_PENDING_APPLICATION');
