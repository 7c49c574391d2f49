import { textsIn } from '#lumora/builders';
import content from './texts/postlogin.en.json';

const inPostlogin = textsIn('postlogin', content);

/** Of the plan, and what several pages say. */
export const text = inPostlogin('timeDeposits');
export const offerText = inPostlogin('timeDepositOffers');
export const reviewText = inPostlogin('timeDepositReview');
export const manageText = inPostlogin('managedTimeDeposits');
