import { lookUp } from '#base/words';
import type { Card } from '#business/cards/records';

export type CardState = 'BLOCK' | 'INACTIVE' | 'REISSUE' | 'LOCK' | 'ACTIVE';

declare module '#core/stores/global-config' {
  interface FunctionsEligible {
    /** Customers report a lost card, and have it replaced. */
    enableReportReplaceFlow?: unknown;
    enableReportReplaceFlow_M6_2020?: unknown;
    /** Only false takes it from them. */
    lockAndUnlock?: boolean;
    atmPin?: boolean;
  }
}

interface Rules {
  readonly enableReportReplaceFlow?: unknown;
  readonly enableReportReplaceFlow_M6_2020?: unknown;
  readonly lockAndUnlock?: boolean;
}

export const offersReplacement = (rules: Rules): boolean =>
  Boolean(rules.enableReportReplaceFlow) || rules.enableReportReplaceFlow_M6_2020 === true;

const reissued = ['LSR-ACT', 'RPLC-ACT', 'RPLC-INACT'];
const locked = ['LOCK', 'LSR-UNLCK', 'RPLC-UNLCK'];

/**
 * What the customer is told of his card. What the bank calls by another code is in use. So is the card in place of a lost
 * one, once he has its plastic, though the bank still marks that loss: he can lock it, and lose it, too.
 */
export function setCardStatus(
  {
    cardStatus,
    lostStolenReplacedFlag,
    plasticActivatedFlag,
  }: Pick<Card, 'cardStatus' | 'lostStolenReplacedFlag' | 'plasticActivatedFlag'>,
  rules: Rules,
): CardState {
  const isLost = lostStolenReplacedFlag === false && plasticActivatedFlag !== true;
  if (isLost && offersReplacement(rules)) return 'BLOCK';
  if (cardStatus === 'NOC') return 'INACTIVE';
  if (reissued.includes(cardStatus)) return 'REISSUE';
  if (locked.includes(cardStatus)) return rules.lockAndUnlock === false ? 'INACTIVE' : 'LOCK';
  return 'ACTIVE';
}

/** A debit card may also be in a state of which the app knows nothing: it does no more than can be done with any card. */
export type DebitCardState = CardState | 'UNKNOWN';

/** The bank has codes of their own for debit cards. */
const debitCardStates = {
  ACT: 'ACTIVE',
  TLCK: 'LOCK',
  DCT: 'INACTIVE',
  PBA: 'INACTIVE',
  LSR: 'BLOCK',
} as const;

/** By the code that the profile has for it. */
export const debitCardState = (zorvCardStatusCode?: string): DebitCardState =>
  lookUp(debitCardStates, zorvCardStatusCode, 'UNKNOWN');

/** Where the profile doesn't say whether a debit card is in use, the bank judges what the customer wants with it. */
export const mayBeInUse = ({ state }: { readonly state: DebitCardState }): boolean =>
  state === 'ACTIVE' || state === 'UNKNOWN';
