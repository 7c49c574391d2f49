/*
 * Gives the locator its texts, from the Atm_Locator part of the postlogin content.
 */
import { textsIn } from '#lumora/builders';
import postlogin from './texts/postlogin.en.json';

export const text = textsIn('postlogin', postlogin)('Atm_Locator');
