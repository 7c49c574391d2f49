/** What the customer does at each address. */
export const steps = {
  /** With the `cardId` if he has come from the settings, and `isAwaited` as there. */
  enable: 'nwallet/nwallet-enrollment-100',
  /** With `isAwaited` where he has come from the middle of something, and goes back once his card has its wallet. */
  settings: 'nwallet/nwallet-settings-100',
  balances: 'nwallet/nwallet-balances-100',
} as const;
