import { textsIn } from '#lumora/builders';
import content from './texts/cfcaenrollment.en.json';

const certificate = textsIn('cfcaenrollment', content);

export const introText = certificate('Enroll_esignature_page100');
export const enabledText = certificate('Enroll_esignature_page300');
export const manageText = certificate('Manage_esignature_Page100');
export const disabledText = certificate('Disable_esignature_page200');
export const disableText = certificate('Disable_esignature_page300');
export const scanText = certificate('QRScan_esignature_Page100');
export const commonText = certificate('CFCA_Enrollment_EsignCommonContent');
export const reinstalledText = certificate('Error_esignature_Page100');
export const bankErrorText = certificate('Error_esignature_Page200');
