/** What the customer does at each address. */
export const steps = {
  enable: 'nwallet/nwallet-enrollment-100',
  settings: 'nwallet/nwallet-settings-100',
  balances: 'nwallet/nwallet-balances-100',
} as const;
