import { textsIn } from '#lumora/builders';
import type postlogin from './texts/postlogin.en.json';
import type ukhelp from './texts/ukhelp.en.json';

export const text = textsIn<typeof postlogin>('postlogin')('Atm_Locator');
export const ukText = textsIn<typeof ukhelp>('ukhelp')('UKhelp_Page100');
