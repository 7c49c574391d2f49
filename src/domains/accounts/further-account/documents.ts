/** Which papers belong to which account. They are texts of the content files, whose names these are. */
import type { Heard } from '#base/words';

const accountTypes = ['Solvane', 'Velgrave', 'Pellander', 'ZorvKRQ'] as const;
export type AccountType = (typeof accountTypes)[number];

const products = { TRACB: 'wealth', S$EDU: 'benvora', QUILB: 'quillon', HYSAC: 'highYieldSave' } as const;

type Papers = (typeof products)[keyof typeof products];

const papersOf = (productCode: string): Papers | undefined =>
  Object.hasOwn(products, productCode) ? products[productCode as keyof typeof products] : undefined;

/** `isOwn`: the market has a paper for each product, and for each relationship. */
export function interestPaper(productCode: string, isOwn: boolean) {
  if (!isOwn) return 'internetRatesPDF';
  const papers = papersOf(productCode);
  return papers && (`${papers}InterestRatesPDF` as const);
}

export function termsPaper(productCode: string) {
  const papers = papersOf(productCode);
  return papers && (`${papers}TermsConditions` as const);
}

/** A relationship that the app doesn't know has the general papers. */
const knownType = (type: Heard<AccountType>) => accountTypes.find((one) => one === type);

export function rewardsPaper(type: Heard<AccountType>, isOwn: boolean) {
  const known = knownType(type);
  return isOwn && known ? (`${known}cashRewards` as const) : 'cashRewards';
}

export function programmePaper(type: Heard<AccountType>, isOwn: boolean) {
  const known = knownType(type);
  return isOwn && known ? (`${known}programTNCs` as const) : 'programTNCs';
}
