/** Which papers belong to which account. They are texts of the content files, whose names these are. */

export type AccountType = 'Solvane' | 'Velgrave' | 'Pellander' | 'ZorvKRQ';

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

export const rewardsPaper = (type: AccountType, isOwn: boolean) =>
  isOwn ? (`${type}cashRewards` as const) : 'cashRewards';

export const programmePaper = (type: AccountType, isOwn: boolean) =>
  isOwn ? (`${type}programTNCs` as const) : 'programTNCs';
