import { textsIn } from '#lumora/builders';
import content from './texts/postlogin.en.json';

/** The words of the container's screens serve the design-system pages, too. */
export const text = textsIn('postlogin', content)('TransactionManagerContent');
