/** This bank, and those that money can be sent to. */
import type { Market } from '../markets';
import { Refusal } from '../refusal';

export interface Bank {
  readonly name: string;
  readonly code: string;
  /** By which its accounts in this country are known, too. */
  readonly branch?: string;
  /** Two letters. Without one it is in the customer's own country. */
  readonly country?: string;
  readonly currency?: string;
}

export const ownBank = { name: 'Quenlo', code: 'QNLO', branch: '100200' } satisfies Bank;

export const banks = {
  fernhill: { name: 'Fernhill Bank', code: 'FERNXX21', branch: '204410' },
  tidewater: { name: 'Tidewater Savings', code: 'TIDEXX40', branch: '402170' },
  market: { name: 'Market Street Bank', code: 'MRKTXX08', branch: '508300' },
  harbourSavings: { name: 'Harbour Savings Bank', code: 'HASBXX55', branch: '318005' },
  nordlys: { name: 'Nordlys Bank', code: 'NORDSE22', country: 'SE', currency: 'EUR' },
  meridian: { name: 'Meridian Trust', code: 'MERIUS33', country: 'US', currency: 'USD' },
  harbour: { name: 'Harbour & Sons', code: 'HARBGB2L', country: 'GB', currency: 'GBP' },
} satisfies Record<string, Bank>;

export const localBanks = Object.values<Bank>(banks).filter(({ country }) => !country);

/** This bank is among them. */
export const bankOfBranch = (code?: string): Bank | undefined =>
  [ownBank, ...localBanks].find(({ branch }) => branch === code);

/** At a time, in the market's own money. */
export const mostFromOtherBanks = ({ priceLevel }: Pick<Market, 'priceLevel'>): number =>
  100_000 * priceLevel;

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

export function bankWithCode(code: unknown, among: readonly Bank[] = Object.values(banks)): Bank {
  const found = among.find((bank) => bank.code === code);
  if (!found) throw new Refusal('NO_SUCH_BANK', 'We know no bank with this code. Please search for it.');
  return found;
}
