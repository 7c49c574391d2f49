/** What orders for bonds show of them, and what their buyers have to read first. */
export { BondPapers, isTerms, termsKey } from './bond-papers';
export { costsOf, type Fact, fact, overviewOf, ratingsOf, yieldsOf } from './facts';
export { BondCalculator } from './parts/calculator';
export { BondFacts } from './parts/bond-facts';
/** The route of a page with a calculator has the guard `calculationRoad.step()`. */
export { calculationRoad, lastTried } from './road';
export { loadTexts as loadBondTexts, type Texts as BondTexts } from './texts';
export { default as bondTexts } from './texts/bond-detail.en.json';
export { BondReviews, type Warning, warningsOf } from './warnings';
