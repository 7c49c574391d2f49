/*
 * Offers the sign-on's parts to the rest of the program and builds text sections from two content
 * files, both under the name `signon`.
 */
import { textsIn } from '#lumora/builders';
import content from './texts/signon.en.json';
import { content as later } from './later-texts';

export { BiometricEntry } from './biometric-entry';
export { FurtherWays } from './parts/further-ways';
export { dropNotice, type Notice, noticeIn } from './notice';
export { PostLogin } from './post-login';

const page = textsIn('signon', content);

export const biometricsText = page('biometrics');
export const signOnText = page('signOn');
export const termsText = textsIn('signon', later)('terms');
