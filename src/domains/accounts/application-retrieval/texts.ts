import { textsIn } from '#lumora/builders';
import type content from './texts/applicationretrieval.en.json';

export const text = textsIn<typeof content>('applicationretrieval')('ApplicationRetrieval');
