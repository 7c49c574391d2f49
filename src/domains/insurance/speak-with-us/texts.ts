import { textsIn } from '#lumora/builders';
import incomeGuard from './texts/mossfeld.en.json';
import content from './texts/postlogin.en.json';

export const text = textsIn('postlogin', content)('insuranceTalk');

/** Of the talk about the income guard. */
export const callBackText = textsIn('mossfeld', incomeGuard)('mossfeldContent', 'Spk_With_Us');
