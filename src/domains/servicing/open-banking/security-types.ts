/** Securities that customers hold elsewhere, by the names and codes under which open banking reports them. */
const equities = {
  'A/B/C shares': 18,
  'Ordinary Shares': 25,
  'Unit Trusts (including REITs/Trusts)': 29,
  'Stapled Security': 27,
  'Local ETF': 20,
  Funds: 31,
} as const;

/** The first code is 0, which is not the same as none. */
const bonds = { 'Corporate Debt': 0, Tbill: 8, Tbond: 9 } as const;

const others = {
  Rights: 26,
  'Preference Share': 30,
  'Structured Warrants': 17,
  'DRS (Depository Receipts)': 19,
  'Plain warrants': 32,
} as const;

export const OpenBankingConstants = {
  OPENBANKING_SECURITY_TYPES: { ...equities, ...bonds, ...others },
  OPENBANKING_EQUITIES_LIST: Object.values(equities),
  OPENBANKING_BONDS_LIST: Object.values(bonds),
  OPENBANKING_OTHERS_LIST: Object.values(others),
} as const;

/** In the order in which they show. */
export const securityGroups = ['EQUITIES', 'BONDS', 'OTHERS'] as const;

const codesIn: Readonly<Record<(typeof securityGroups)[number], readonly number[]>> = {
  EQUITIES: OpenBankingConstants.OPENBANKING_EQUITIES_LIST,
  BONDS: OpenBankingConstants.OPENBANKING_BONDS_LIST,
  OTHERS: OpenBankingConstants.OPENBANKING_OTHERS_LIST,
};

/** Nothing for an account, and for a code that nobody knows. */
export const groupOf = (securityType?: number) =>
  securityGroups.find((group) => codesIn[group].some((code) => code === securityType));
