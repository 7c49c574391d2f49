/** The route of a screen that can't do without knowing who invests has the guard `needsInvestor`, behind `signedOn`. */
export { isFromTopPicks, needsInvestor } from './road';
/** The day's notices on bonds show until he has read them. */
export { hasReadNotices } from './notices';
export { answerOf, questionOf, questionsIn } from './questions';
export { default as bondQuestionTexts } from './texts/ebonds.en.json';
