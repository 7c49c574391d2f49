/*
 * Picks text objects out of one JSON file, each by two keys. The first two come from myFamily, the
 * other five from ParentalConsent_Settings; upgrade-pages.ts shows upgradeText and upgradedText.
 */
import { textsIn } from '#lumora/builders';
import content from './texts/postlogin.en.json';

const page = textsIn('postlogin', content);

export const childrenText = page('myFamily', 'MyFamily_100');
export const functionsText = page('myFamily', 'Account_Opening_400');
export const controlText = page('ParentalConsent_Settings', 'ParentalFunctionsSettings_200');
export const formsText = page('ParentalConsent_Settings', 'ParentalFunctionsSettings_300');
export const upgradeText = page('ParentalConsent_Settings', 'ParentalControlSettings_200');
export const statusText = page('ParentalConsent_Settings', 'ParentalControlSettings_205');
export const upgradedText = page('ParentalConsent_Settings', 'ParentalControlSettings_210');
