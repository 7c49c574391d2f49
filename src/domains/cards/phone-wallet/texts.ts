/*
 * Binds texts of the "postlogin" content to the names under which wallet screens use them.
 */
import { textsIn } from '#lumora/builders';
import content from './texts/postlogin.en.json';

const wallet = textsIn('postlogin', content);

export const cardsText = wallet('applewallet_200');
export const speedBumpText = wallet('applewallet_speedbump');
export const addedText = wallet('Apple_Pay', 'ApplePay_Page100');
