/** The banks that money can be sent to. */
import { Refusal } from '../refusal';

export interface Bank {
  readonly name: string;
  readonly code: string;
  /** Two letters. Without one it is in the customer's own country. */
  readonly country?: string;
  readonly currency?: string;
}

export const banks = {
  fernhill: { name: 'Fernhill Bank', code: 'FERNXX21' },
  tidewater: { name: 'Tidewater Savings', code: 'TIDEXX40' },
  market: { name: 'Market Street Bank', code: 'MRKTXX08' },
  nordlys: { name: 'Nordlys Bank', code: 'NORDSE22', country: 'SE', currency: 'EUR' },
  meridian: { name: 'Meridian Trust', code: 'MERIUS33', country: 'US', currency: 'USD' },
  harbour: { name: 'Harbour & Sons', code: 'HARBGB2L', country: 'GB', currency: 'GBP' },
} satisfies Record<string, Bank>;

const most = 5;

/** By parts of the name and of the code. */
export function findBanks(name = '', code = '', isAbroad?: boolean): readonly Bank[] {
  const has = (text: string, part: string) => text.toLowerCase().includes(part.trim().toLowerCase());
  const found: readonly Bank[] = Object.values<Bank>(banks).filter(
    (bank) =>
      has(bank.name, name) &&
      has(bank.code, code) &&
      (isAbroad === undefined || isAbroad === Boolean(bank.country)),
  );
  if (found.length === 0)
    throw new Refusal(
      'REC00_NO_RECORD_FOUND',
      'We have found no such bank. Please check the name and the code.',
    );
  if (found.length > most)
    throw new Refusal(
      'REC00_TOO_MANY_RECORDS',
      'There are too many such banks. Please enter more of the name.',
    );
  return found;
}

export function bankWithCode(code: string): Bank {
  const found = Object.values<Bank>(banks).find((bank) => bank.code === code);
  if (!found) throw new Refusal('NO_SUCH_BANK', 'We know no bank with this code. Please search for it.');
  return found;
}
