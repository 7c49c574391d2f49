import { textsIn } from '#lumora/builders';
import content from './texts/qjvorlavine.en.json';

const application = textsIn('qjvorlavine', content);

export const formText = application('addOnCardForm');
export const proofText = application('addOnCardProofs');
export const consentText = application('Accordion');
export const consentWithoutPartnerText = application('Accordion_no_partner_consent');
