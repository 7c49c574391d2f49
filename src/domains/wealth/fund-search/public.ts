export { AskAboutFunds } from './parts/ask-about-funds';
export { FundQuestions } from './parts/fund-questions';
export { canCompare, compareOpened } from './road';
export {
  type Dimension,
  dimensions,
  distributionsIn,
  mostCompared,
  periods,
  returnOf,
  sharesOf,
  type SortOrder,
  sortOrders,
  summaryOf,
} from './search';
export { namesOfFilters, namesOfOrders, papersIn } from './texts';
export { default as fundSearchTexts } from './texts/mutual-fund-search.en.json';
