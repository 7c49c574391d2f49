import { id, text } from '../fields';

/** A field that the bank wants filled in by who can't sign on. Its id names it in the form that goes back. */
export const askedField = { fieldId: id, label: text };
