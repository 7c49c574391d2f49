import { textsIn } from '#lumora/builders';
import content from './texts/resetpassword.en.json';

const page = textsIn('resetpassword', content);

export const text = page('Card_Details');
export const successText = page('Reset_Success');
