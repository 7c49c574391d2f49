import { textsIn } from '#lumora/builders';
import type content from './texts/twreport.en.json';

const report = textsIn<typeof content>('twreport');

export const text = report('Loststolen_Page100');
export const unavailableText = report('Loststolen_page300');
