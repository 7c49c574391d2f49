import { textsIn } from '#lumora/builders';
import content from './texts/family.en.json';

const family = textsIn('family', content);

export const childrenText = family('MyFamily_100');
export const functionsText = family('Account_Opening_400');
export const controlText = family('ParentalFunctionsSettings_200');
export const formsText = family('ParentalFunctionsSettings_300');
export const upgradeText = family('ParentalControlSettings_200');
export const statusText = family('ParentalControlSettings_205');
export const upgradedText = family('ParentalControlSettings_210');
