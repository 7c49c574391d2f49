/** Securities that customers hold elsewhere, by the names and codes under which open banking reports them. */
const securityTypes = {
  EQUITIES: {
    'A/B/C shares': 18,
    'Ordinary Shares': 25,
    'Unit Trusts (including REITs/Trusts)': 29,
    'Stapled Security': 27,
    'Local ETF': 20,
    Funds: 31,
  },
  /** The first code is 0, which is not the same as none. */
  BONDS: { 'Corporate Debt': 0, Tbill: 8, Tbond: 9 },
  OTHERS: {
    Rights: 26,
    'Preference Share': 30,
    'Structured Warrants': 17,
    'DRS (Depository Receipts)': 19,
    'Plain warrants': 32,
  },
} as const;

/** In the order in which they show. */
export const securityGroups = ['EQUITIES', 'BONDS', 'OTHERS'] as const;

/** Nothing for an account, and for a code that nobody knows. */
export const groupOf = (securityType?: number) =>
  securityGroups.find((group) => Object.values<unknown>(securityTypes[group]).includes(securityType));
