export { AskAboutFunds } from './parts/ask-about-funds';
export { FundQuestions } from './parts/fund-questions';
export { canCompare, chosenInvestor, compareOpened } from './road';
