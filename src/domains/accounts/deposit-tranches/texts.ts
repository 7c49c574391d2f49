import { textsIn } from '#lumora/builders';
import type content from './texts/postlogin.en.json';

const inPostlogin = textsIn<typeof content>('postlogin');

export const manageText = inPostlogin('manageCertificates');
export const bookText = inPostlogin('bookCertificate');
