import { textsIn } from '#lumora/builders';
import careContent from '../shared/texts/vc-status.en.json';
import content from './texts/stockservice.en.json';

export const tradeText = textsIn('stockservice', content)('TradeNow');
/** Of the notice for whoever may need special care. */
export const careText = textsIn('vc-status', careContent)('VcValidation');
