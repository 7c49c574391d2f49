/*
 * Types the chat messages' texts by the shape of the English content.
 */
import { textsIn } from '#lumora/builders';
import type content from './texts/postlogin.en.json';

export const text = textsIn<typeof content>('postlogin')('chatMessages');
