import { textsIn } from '#lumora/builders';
import type postlogin from './texts/postlogin.en.json';

export const text = textsIn<typeof postlogin>('postlogin')('Atm_Locator');
