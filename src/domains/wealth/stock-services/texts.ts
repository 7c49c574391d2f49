import { textsIn } from '#lumora/builders';
import careContent from '../shared/texts/vc-status.en.json';
import content from './texts/stockservice.en.json';

const textOf = textsIn('stockservice', content);

export const tradeText = textOf('TradeNow');
export const noAccountText = textOf('Applyforstockaccount');
export const menuText = textOf('wealthSubDetails');
export const { header: menuTitle } = textOf('wealthSubDetails', 'StockTrading');
/** Of the notice for whoever may need special care. */
export const careText = textsIn('vc-status', careContent)('VcValidation');
