/** What orders for bonds show of them, and what their buyers have to read first. */
export { BondPapers, isTerms, kindOf, termsKey } from './bond-papers';
export {
  costsOf,
  couponIn,
  type Fact,
  fact,
  featuresOf,
  overviewOf,
  pricesOf,
  ratingsOf,
  yieldsFor,
  yieldsOf,
} from './facts';
export { BondCalculator } from './parts/calculator';
export { BondFacts } from './parts/bond-facts';
/** The route of a page with a calculator has the guard `calculationRoad.step()`. */
export { calculationRoad, lastTried } from './road';
export { loadTexts as loadBondTexts, loadWords as loadBondWords, type Texts as BondTexts } from './texts';
export { default as bondTexts } from './texts/ebonds.en.json';
export { BondReviews, type Warning, warningsOf } from './warnings';
export { type Words as BondWords, wordsOf } from './words';
