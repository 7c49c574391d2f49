import { textsIn } from '#lumora/builders';
import content from './texts/accountopening.en.json';

const page = textsIn('accountopening', content);

export const startText = page('Start');
export const questionsText = page('Questions');
export const termsText = page('TermsandConditions');
export const addressText = page('TradeLinkResiAddress');
export const confirmedAddressText = page('IamSmartResiAddress');
export const userNameText = page('UserNameReg');
export const resultText = page('Result');
export const helpText = page('ChatContent');
