/** What orders for bonds show of them, and what their buyers have to read first. */
export { BondPapers, termsKey } from './bond-papers';
export { costsOf, type Fact, fact, yieldsOf } from './facts';
export { BondFacts } from './parts/bond-facts';
export { chat, lastTried } from './road';
export { loadTexts as loadBondTexts, type Texts as BondTexts } from './texts';
export { BondReviews } from './warnings';
