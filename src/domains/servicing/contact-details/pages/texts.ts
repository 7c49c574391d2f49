/*
 * Turns the English post-login texts into one lookup and exports a group of them for each screen
 * or list, all from 'DemographicUpdate'. Providers import a group by its name here and read single
 * texts from it, so the group keys are spelled out in one place.
 */
import { textsIn } from '#lumora/builders';
import content from '../texts/postlogin.en.json';

const page = textsIn('postlogin', content);

export const namesText = page('DemographicUpdate', 'names');
export const profileText = page('DemographicUpdate', 'DemoUpdate_100');
export const editText = page('DemographicUpdate', 'DemoUpdate_200');
export const statesText = page('DemographicUpdate', 'DemoUpdate_205');
export const searchText = page('DemographicUpdate', 'DemoUpdate_206');
export const territoriesText = page('DemographicUpdate', 'DemoUpdate_210');
export const countriesText = page('DemographicUpdate', 'DemoUpdate_216');
export const provincesText = page('DemographicUpdate', 'ProvinceTW');
export const emailText = page('DemographicUpdate', 'DemoUpdate_230');
export const reviewText = page('DemographicUpdate', 'DemoUpdateReview');
export const resultText = page('DemographicUpdate', 'DemoUpdate_700');
export const failureText = page('DemographicUpdate', 'DemoUpdate_900');
