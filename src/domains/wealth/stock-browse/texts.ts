import { textsIn } from '#lumora/builders';
import type content from './texts/postlogin.en.json';

const own = textsIn<typeof content>('postlogin');

export const browseText = own('stockBrowse');
export const newsText = own('stockNews');
export const infoText = own('stockInfo');
