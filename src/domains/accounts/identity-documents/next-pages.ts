import { open, replace } from '#lumora/builders';

export const start = open('lvq-pg-identity-card');

/** Where each document is sent. No way leads back to one that the bank has. */
export const nextPages = {
  eVisaUpload: replace('lvq-pg-identity-evisa'),
  addressUpload: replace('lvq-pg-identity-address'),
  signatureUpload: replace('lvq-pg-identity-signature'),
  assetUpload: replace('lvq-pg-identity-wealth'),
  almostDone: replace('lvq-pg-identity-almost-done'),
};

export const afterSending = { ...nextPages, HKID: start, refused: open('lvq-pg-identity-failed') };
