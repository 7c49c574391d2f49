import { assessmentAddress } from './special-assessments';

/** Where a new risk profile leads whoever has yet to say what he needs his money for. He comes back from there. */
export const needsAddress = '/lumora?layoutId=lvq-pg-factfind';

/**
 * Where investors put right what keeps the bank from taking their orders, or ask it something: the roads from which
 * they go there wait for them.
 */
export const investorAsides: readonly string[] = [
  assessmentAddress,
  '/lumora?layoutId=lvq-pg-transfer-destinations',
  '/lumora?layoutId=lvq-pg-professional',
  '/risk-profile',
  '/kne/',
  '/help',
];
