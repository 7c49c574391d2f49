/**
 * Customers look around among bonds for one of their relationships. A screen that can do without it asks
 * `chosenInvestor()`; the route of one that can't has the guard `needsInvestor`, behind `signedOn`.
 */
export { chosenAmong, chosenInvestor, forgetInvestor, isFromTopPicks, needsInvestor } from './road';
/** The day's notices on bonds show until he has read them. */
export { hasReadNotices } from './notices';
export { answerOf, questionOf, questionsIn } from './questions';
export { default as bondQuestionTexts } from './texts/ebonds.en.json';
