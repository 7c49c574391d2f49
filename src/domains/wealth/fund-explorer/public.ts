export { FundLists } from './fund-lists';
export { listText } from './texts';
export { FundVisit, toFund } from './visit';
