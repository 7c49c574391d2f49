import { textsIn } from '#lumora/builders';
import content from '../texts/contact-details.en.json';

const pageTexts = textsIn('contact-details', content);

export const namesText = pageTexts('names');
export const profileText = pageTexts('DemoUpdate100');
export const editText = pageTexts('DemoUpdate200');
export const statesText = pageTexts('DemoUpdate205');
export const searchText = pageTexts('DemoUpdate206');
export const countriesText = pageTexts('DemoUpdate216');
export const provincesText = pageTexts('ProvinceTW');
export const emailText = pageTexts('EmailVerification230');
export const reviewText = pageTexts('DemoUpdateReview');
export const resultText = pageTexts('DemoUpdate700');
export const failureText = pageTexts('DemoUpdate900');
