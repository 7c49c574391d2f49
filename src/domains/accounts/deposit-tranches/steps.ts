/*
 * Holds the providers and start pages by name, so that page files can share them.
 */
import { open, provider } from '#lumora/builders';

export const booking = provider('CertificateOfDeposit');
export const managed = provider('ManagedCertificates');

export const list = open('lvq-pg-managecod-list');
export const options = open('lvq-pg-certificatedeposit-options');
