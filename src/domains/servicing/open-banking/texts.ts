import { textsIn } from '#lumora/builders';
import content from './texts/openbanking.en.json';

const openBanking = textsIn('openbanking', content);

export const menuText = openBanking('menu');
export const viewText = openBanking('financialView');
export const insurerText = openBanking('insurer');
export const partiesText = openBanking('thirdParties');
