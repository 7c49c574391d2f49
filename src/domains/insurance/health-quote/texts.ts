import { textsIn } from '#lumora/builders';
import content from './texts/postlogin.en.json';
import vantreo from './texts/vantreo.en.json';

export const text = textsIn('postlogin', content)('healthQuote');
export const landingText = textsIn('vantreo', vantreo)('vantreoContent', 'landing');
