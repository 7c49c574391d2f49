import { textsOf } from '#legacy/toolkit/texts';
import english from './texts.json';

/** Words that all payments have in common. */
export const paymentTexts = textsOf('payments', english);
