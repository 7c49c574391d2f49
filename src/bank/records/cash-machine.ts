import { number, text } from '../fields';

/** A machine that pays out cash to whoever scans its code. */
export const cashMachine = {
  atmName: text,
  acquirerTerminalId: text,
  availableNotes: [
    {
      /** By its number: "344" is the Hong Kong dollar. */
      currencyCode: text,
      currencyValue: number,
      maxNotesDispense: number,
    },
  ],
};
