/*
 * Reads one content file and hands out three of its sections.
 */
import { textsIn } from '#lumora/builders';
import content from './texts/stockservice.en.json';

const own = textsIn('stockservice', content);

export const browseText = own('EBrk_Browse');
export const newsText = own('MarketNews');
export const infoText = own('InfoCenter');
