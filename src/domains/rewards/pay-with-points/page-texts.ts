/*
 * Picks the words for the pages from three text files. Where two sections are named, the words
 * come from the general one and the page's own.
 */
import { textsIn } from '#lumora/builders';
import shared from '../shared/texts/rewards.en.json';
import content from './texts/paywithpoints.en.json';
import offer from './texts/postlogin.en.json';

const page = textsIn('paywithpoints', content);
export const travelText = page('PayWithPoints', 'PayWithPoints_200');
export const paidText = page('PayWithPoints', 'PayWithPoints_700');
export const offerText = textsIn('postlogin', offer)('PayWithPoints', 'PayWithPoints_NboPWPContent');
export const earnedText = textsIn('rewards', shared)('earned');
