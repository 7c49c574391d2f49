/*
 * Takes two groups of wording from the bundled post-login content.
 */
import { textsIn } from '#lumora/builders';
import content from './texts/postlogin.en.json';

const texts = textsIn('postlogin', content);
export const text = texts('couponPocket');
export const detailsText = texts('RewardsRedeemOffer_100');
