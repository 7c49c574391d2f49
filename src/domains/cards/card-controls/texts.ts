/*
 * Picks groups of texts out of three JSON files when the module loads, so that pages and providers
 * import a ready group. Two of the files go by the name 'postlogin', and a group is looked up in
 * the file it was paired with.
 */
import { textsIn } from '#lumora/builders';
import digitalCard from '../shared/texts/postlogin.en.json';
import content from './texts/cardcontrols.en.json';
import postlogin from './texts/postlogin.en.json';

const controls = textsIn('cardcontrols', content);
const texts = textsIn('postlogin', postlogin);

export const cardText = texts('flashDigitalCard');
export const lockText = controls('Lock');
export const overseasText = texts('CardOverseasActivation_A200');
export const overseasDoneText = texts('CardOverseasActivation_A700');
export const overseasPinText = texts('CardOverseasActivation_B200');
export const tokensText = controls('Tokens');
export const merchantsText = controls('Merchants');
export const digitalCardText = textsIn('postlogin', digitalCard)('flashDcDigitalCard');
