/*
 * Hands out three sections of the post-login texts, all bound to one English content file.
 */
import { textsIn } from '#lumora/builders';
import content from './texts/postlogin.en.json';

const texts = textsIn('postlogin', content);
export const text = texts('redemptionCatalogue');
export const offerText = texts('RewardsRedeemOffer_100');
export const errorText = texts('rewardsCommon_Error');
