export { FundLists } from './fund-lists';
export { type ShareClasses, withClasses } from './share-classes';
export { listText, rankedText } from './texts';
export { FundVisit, toFund } from './visit';
