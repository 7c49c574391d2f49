/*
 * Opens the health plan's texts and sorts them for two uses. `text` is the whole content, for the
 * provider and the introduction; `words` renames single entries to the keys that the shared pages
 * take.
 */
import { textsIn } from '#lumora/builders';
import { adviceText } from '../shared/texts';
import content from './texts/insurance.en.json';

export type Texts = (typeof content)['insuranceContent'];

const texts = textsIn('insurance', content);

export const text = texts('insuranceContent');

const benefits = texts('insuranceContent', 'benefitexlution');
const plan = texts('insuranceContent', 'change_plan');
const review = texts('insuranceContent', 'review');
const terms = texts('insuranceContent', 'tc');
const chat = texts('insuranceContent', 'chat_with_us');

/**
 * Several of these, such as plan.button and review.proceedreview, also label the clicks in the
 * tags, so button and tag change together.
 */
export const words = {
  getStarted: texts('insuranceContent', 'landing').getstartText,
  benefits: benefits.benefitexlutionTitle,
  benefitsRead: benefits.benefitexlutionText,
  toDeclaration: texts('insuranceContent', 'entry_quiz').btnsub,
  plan: plan.title,
  summary: plan.product_summary,
  toPayment: plan.button,
  toReview: review.proceedreview,
  review: review.title,
  toTerms: review.button,
  terms: terms.title,
  submit: terms.btnsub,
  advice: adviceText.title,
  chat: chat.title,
  ask: chat.submit,
};
