import { textsIn } from '#lumora/builders';
import type content from './texts/iads.en.json';

const iads = textsIn<typeof content>('iads');

export const text = iads('iadsConsentStatus');
export const linkText = iads('linkBank');
