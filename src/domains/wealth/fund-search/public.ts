export { FundQuestions } from './parts/fund-questions';
export { canCompare, chosenInvestor, compareOpened } from './road';
