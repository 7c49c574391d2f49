/*
 * Splits the English texts of paying loans by page, so that the pages and the provider take each
 * by its key.
 */
import { textsIn } from '#lumora/builders';
import content from './texts/pay2loan.en.json';

const textsOf = textsIn('pay2loan', content);

export const text = textsOf('PayLoan_160');
export const amountText = textsOf('PayLoan_200');
export const sourcesText = textsOf('PayLoan_210');
export const recurringText = textsOf('PayLoan_220');
export const reviewText = textsOf('PayLoan_600');
export const spokenText = textsOf('PayLoan_Aria');
