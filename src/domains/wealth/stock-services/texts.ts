import { textsIn } from '#lumora/builders';
import type careContent from '../shared/texts/vc-status.en.json';
import type content from './texts/stock-services.en.json';

const textOf = textsIn<typeof content>('stock-services');

export const menuText = textOf('menu');
export const tradeText = textOf('trade');
export const consentText = textOf('consent');
export const confirmText = textOf('confirm');
/** Of the notice for whoever may need special care. */
export const careText = textsIn<typeof careContent>('vc-status')('VcValidation');
