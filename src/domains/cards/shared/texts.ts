/*
 * Gives the texts of the card faces, typed by a JSON file that is imported for its type alone.
 */
import { textsIn } from '#lumora/builders';
import type content from './texts/postlogin.en.json';

export const faceTexts = textsIn<typeof content>('postlogin')('flashDcDigitalCard');
