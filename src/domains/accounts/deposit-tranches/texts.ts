import { textsIn } from '#lumora/builders';
import content from './texts/postlogin.en.json';

const inPostlogin = textsIn('postlogin', content);

export const manageText = inPostlogin('manageCertificates');
export const bookText = inPostlogin('bookCertificate');
