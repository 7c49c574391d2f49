/*
 * Hands out the texts of both flows, one export for each section of a single English content file.
 * A section is picked by its key, so these keys must match those in the file.
 */
import { textsIn } from '#lumora/builders';
import content from './texts/postlogin.en.json';

/**
 * Binds the content once, so that the lines below need to name only their section.
 */
const inPostlogin = textsIn('postlogin', content);

export const manageText = inPostlogin('manageCertificates');
export const factSheetText = inPostlogin('ManageCOD_Page100');
export const noticeText = inPostlogin('ManageCOD_Page200');
export const withdrawalText = inPostlogin('ManageCOD_Page300');
export const withdrawnText = inPostlogin('ManageCOD_Page500');

export const bookText = inPostlogin('bookCertificate');
export const planText = inPostlogin('Certificatedeposit_Page100');
export const amountText = inPostlogin('Certificatedeposit_Page200');
export const reviewText = inPostlogin('Certificatedeposit_Page300');
export const bookedText = inPostlogin('Certificatedeposit_Page400');
export const freshFundText = inPostlogin('Certificatedeposit_Page700');
