import { textsIn } from '#lumora/builders';
import type content from './texts/postlogin.en.json';

export const coverText = textsIn<typeof content>('postlogin')('healthCover');
