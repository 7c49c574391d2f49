/*
 * Takes the texts of the open banking pages from two JSON files; only the insurer's come from the
 * postlogin file.
 */
import { textsIn } from '#lumora/builders';
import content from './texts/openbanking.en.json';
import postlogin from './texts/postlogin.en.json';

const openBanking = textsIn('openbanking', content);

export const menuText = openBanking('menu');
export const viewText = openBanking('financialView');
export const insurerText = textsIn('postlogin', postlogin)('OpenBank_Lumora_SGX_INSURANCE');
export const partiesText = openBanking('thirdParties');
