import { textsIn } from '#lumora/builders';
import content from './texts/email-documents.en.json';

/** Of documents that the bank sends by e-mail. */
export const mailText = textsIn('email-documents', content)('emailDocuments');
