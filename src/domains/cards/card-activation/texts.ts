/*
 * Binds the wording in the JSON to the name 'postlogin' and picks from it by page and, where a
 * second name is given, by a part of that page. CardActivationFdm reads several of these through
 * its texts().
 */
import { textsIn } from '#lumora/builders';
import content from './texts/postlogin.en.json';

const texts = textsIn('postlogin', content);

export const text = texts('Card_Activation');
export const cardText = texts('Card_Activation', 'CardActvn_Page300');
/** The bank's name for this page has a no-break space. */
export const unknownCardText = texts('Card_Activation', 'CardActvn_page\u00a0400');
export const privacyText = texts('Card_Activation', 'CardActvn_Page500');
export const successText = texts('Card_Activation', 'CardActvnLocal_Page200');
export const errorText = texts('Card_Activation', 'CardActvnLocal_Page300');
export const debitCardText = texts('Card_Activation', 'CardActvnLocal_Page400');
export const atmCardHeaderText = texts('Card_Activation', 'CardActvnLocal_Page500');
/**
 * Taken from another page than the rest: CardActivationFdm words the bank's refusal of a PIN with
 * it.
 */
export const pinText = texts('PinReset', 'ResetPin_400');
export const atmCardText = texts('Atm_Card_Activation');
