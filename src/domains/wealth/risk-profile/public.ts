export { ageWarning, formatArrToStr, gap, selectedIn } from './answers';
export { AnswerChoices } from './parts/answer-choices';
export { InvestorNotice } from './parts/investor-notice';
export { RiskRating } from './parts/rating';
export { answersIn, evaluationIn, lacksNeeds, questionIn, type QuestionTexts } from './readers';
export type { Evaluation, ProfilingAnswer, ProfilingQuestion } from './records';
