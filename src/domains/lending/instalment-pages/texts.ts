/*
 * Picks the texts for these pages by section, from the domain's own JSON and from the texts that
 * card instalments share.
 */
import { instalmentTexts } from '#domains/lending/card-instalments/public';
import { textsIn } from '#lumora/builders';
import content from './texts/postlogin.en.json';

const postlogin = textsIn('postlogin', content);
export const text = postlogin('eppBooking');
export const keyFactsText = postlogin('uvro-bookinga-keyfactstTC-605');
export const dashboardText = postlogin('payLaterDashboard');
export const promotionText = postlogin('lvq-pg-paylater-110');

/** As the screens for instalments have them. */
const instalments = textsIn('instalments', instalmentTexts);
/**
 * Two keys lead to a nested section, 'transDetails' within 'Review'; the exports below take a
 * whole section each.
 */
export const figureText = instalments('Review', 'transDetails');
export const interestText = instalments('Plans');
export const offerText = instalments('Result');
