/** Values that the providers of several areas have to agree on. */

/** The states of a button. */
export const ENABLED = 'active';
export const DISABLED = 'disabled';

/** The `acqAppFlow` of a new application. */
export const APPADD = 'APPADD';
/** Where an application for a further card stands. */
export const XSELLV2CARDS_PAGE_ID = { DOCUMENT_UPLOAD: 'documentUpload' } as const;

/** As the bank writes them among the characters that a merchant's field allows. */
export const ALPHABETS_SMALL = 'a-z';
export const ALPHABETS_CAPS = 'A-Z';
export const NUMERIC = '0-9';
