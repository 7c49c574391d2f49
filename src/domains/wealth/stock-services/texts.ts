import { textsIn } from '#lumora/builders';
import careContent from '../shared/texts/vc-status.en.json';
import content from './texts/stock-services.en.json';

const textOf = textsIn('stock-services', content);

export const menuText = textOf('menu');
export const tradeText = textOf('trade');
export const consentText = textOf('consent');
export const confirmText = textOf('confirm');
/** Of the notice for whoever may need special care. */
export const careText = textsIn('vc-status', careContent)('VcValidation');
