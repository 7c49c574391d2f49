import { textsIn } from '#lumora/builders';
import type content from './texts/sourceofwealth.en.json';

export const text = textsIn<typeof content>('sourceofwealth')('sourceOfWealth');
