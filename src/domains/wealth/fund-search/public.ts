export { FundQuestions } from './parts/fund-questions';
