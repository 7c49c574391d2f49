/** Where the marketplace leads to. Each is offered from the day on which a feature brings its link. */

/** Ways to use what the chosen card has earned. */
export const pointsUses = [
  { code: 'CD_REDEMPTION_CATALOGUE', link: 'LUMORA_REDEMPTIONCATALOGUE', icon: 'c-voucher' },
  { code: 'CD_PAY_WITH_POINTS', link: 'PAYWITHPOINT', icon: 'c-shopping' },
  { code: 'CD_ALWAYS_PAY_WITH_POINT', link: 'LUMORA_REWARDS_APWP', icon: 'c-refresh' },
  { code: 'CD_CONVERT_TO_CASH', link: 'CONVERTTOCASH', icon: 'c-cash' },
  { code: 'CD_POINT_TRANSFER', link: 'POINTSTRANSFER', icon: 'c-transfer' },
  { code: 'CD_TRAVEL_WITH_POINTS', link: 'TRAVELWITHPOINT', icon: 'c-travel' },
] as const;

/** Programmes in which he can earn more, by the kind of card that they are for. */
export const programmes = [
  { link: 'LUMORA_SPENDANDENJOY', icon: 'c-gift', card: 'credit' },
  { link: 'LUMORA_WELCOMEGIFT', icon: 'c-celebration', card: 'credit' },
  { link: 'LUMORA_PELVANTO', icon: 'c-card', card: 'credit' },
  { link: 'DEBITREWARDS', icon: 'c-rewards', card: 'debit' },
  { link: 'LUMORA_DEBITCASHBACK', icon: 'c-coins', card: 'debit' },
  { link: 'LUMORA_MASTERCARDREBATE', icon: 'c-percent', card: 'debit' },
] as const;

export type PointsUse = (typeof pointsUses)[number];
export type Programme = (typeof programmes)[number];
