/** What orders for bonds show of them, and what their buyers have to read first. */
export { BondPapers, termsKey } from './bond-papers';
export { type Fact, fact, yieldsOf } from './facts';
export { BondFacts } from './parts/bond-facts';
export { BondReviews } from './warnings';
