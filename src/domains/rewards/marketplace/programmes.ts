/** Programmes in which the customer can earn more, by the kind of card that they are for, if it takes one. Each is offered once a feature brings its link. */
export const programmes = [
  { link: 'LUMORA_SPENDANDENJOY', icon: 'c-gift', card: 'credit' },
  { link: 'LUMORA_WELCOMEGIFT', icon: 'c-celebration', card: 'credit' },
  { link: 'LUMORA_PELVANTO', icon: 'c-card', card: 'credit' },
  { link: 'DEBITREWARDS', icon: 'c-rewards', card: 'debit' },
  { link: 'LUMORA_DEBITCASHBACK', icon: 'c-coins', card: 'debit' },
  { link: 'LUMORA_MASTERCARDREBATE', icon: 'c-percent', card: 'debit' },
  { link: 'LUMORA_REFERAFRIEND', icon: 'c-people', card: 'none' },
] as const;

export type Programme = (typeof programmes)[number];
