/*
 * Cuts the add-on card's texts out of one content file. The two consent texts are separate parts
 * of the same section, and the provider chooses between them.
 */
import { textsIn } from '#lumora/builders';
import content from './texts/qjvorlavine.en.json';

const application = textsIn('qjvorlavine', content);

export const formText = application('addOnCardForm');
export const formsText = application('addOnCardForms');
export const proofText = application('addOnCardProofs');
export const benefitsText = application('QjvOrlavine', 'Qjvaosorlavine');
export const consentText = application('QjvOrlavine', 'Accordion');
export const consentWithoutPartnerText = application('QjvOrlavine', 'Accordion_no_partner_consent');
