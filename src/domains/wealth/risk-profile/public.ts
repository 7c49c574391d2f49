export { ageWarning, formatArrToStr, gap, selectedIn } from './answers';
export { AnswerChoices } from './parts/answer-choices';
export { InvestorNotice } from './parts/investor-notice';
export { RiskRating } from './parts/rating';
export type { PreprocessReply, ProfilingAnswer, ProfilingQuestion } from './records';
export { RiskProfileService } from './risk-profile-service';
