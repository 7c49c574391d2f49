import { textsIn } from '#lumora/builders';
import content from './texts/postlogin.en.json';

const own = textsIn('postlogin', content);

export const browseText = own('stockBrowse');
export const newsText = own('stockNews');
export const infoText = own('stockInfo');
