/*
 * Binds each section of the text files to a constant for pages and provider. Personal details take
 * theirs from the prelogin file, the rest from postlogin.
 */
import { textsIn } from '#lumora/builders';
import postlogin from './texts/postlogin.en.json';
import prelogin from './texts/prelogin.en.json';

export const personalText = textsIn('prelogin', prelogin)('PersonalInfo');

const texts = textsIn('postlogin', postlogin);
export const offerText = texts('AppOffer');
export const summaryText = texts('Demopage');
export const addressText = texts('Homeaddress');
export const wealthText = texts('SowPage');
export const formText = texts('ApplicationForms');
export const resultText = texts('Confirmation');
