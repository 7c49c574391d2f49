import { textsIn } from '#lumora/builders';
import type content from './texts/resetpassword.en.json';

const page = textsIn<typeof content>('resetpassword');

export const text = page('Card_Details');
export const successText = page('Reset_Success');
