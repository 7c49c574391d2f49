/*
 * Picks two groups out of the postlogin texts, typed by the English JSON.
 */
import { textsIn } from '#lumora/builders';
import type content from './texts/postlogin.en.json';

export const text = textsIn<typeof content>('postlogin')('blikSettings');
export const errorText = textsIn<typeof content>('postlogin')('blikSettingsError_900');
