import { textsIn } from '#lumora/builders';
import content from './texts/signon.en.json';

const page = textsIn('signon', content);

export const text = page('Login');
export const security = page('Security_Setting');
export const links = page('Redirect_Urls');
export const codeText = page('Code_Entry');
export const questionsText = page('Questions');
