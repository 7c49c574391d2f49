/** Why the bank takes an order for a bond from nobody, or not from this customer. */

/** What the customer can do about it. */
type Remedy = 'taxForm' | 'professional' | 'profile' | 'knowledge' | 'transfer' | 'ask';

interface Stop {
  /** What the bank's analytics call it. */
  readonly error: string;
  readonly remedy?: Remedy;
}

/** The declaration on who may see what he owns is missing, has expired, or says no. */
const visibility: Stop = { error: 'ZJQV Error', remedy: 'ask' };

const late: Stop = { error: 'Past trading cut-off time' };

/** By the bank's codes. Their words stand in the texts. */
export const stops = {
  '1181': late,
  '1182': late,
  '1510': late,
  '1513': late,
  '1514': late,
  '7081': { error: 'NoValidW8BenDocumentErrorLoad', remedy: 'taxForm' },
  BLACKOUT: { error: 'BlackoutPeriodErrorLoad' },
  NO_PRICE: { error: 'NoPriceError' },
  '4136': visibility,
  '4205': visibility,
  '4207': visibility,
  '4105': { error: 'ProductNotForClientSegmentError', remedy: 'professional' },
  '4064': { error: 'OverallPortfolioRiskError', remedy: 'profile' },
  TENURE: { error: 'InvestmentTimeHorizonError', remedy: 'profile' },
  NO_RISK_PROFILE: { error: 'OverallPortfolioRiskError', remedy: 'profile' },
  NO_KNOWLEDGE: { error: 'ShowCustomerSegmentError', remedy: 'knowledge' },
  '4113': { error: 'ShowCustomerSegmentError', remedy: 'ask' },
  INSUFFICIENT_FUNDS: { error: 'Insufficient funds', remedy: 'transfer' },
} as const satisfies Readonly<Record<string, Stop>>;

export type StopCode = keyof typeof stops;

export const isStop = (code: string): code is StopCode => Object.hasOwn(stops, code);
export const remedyOf = (code: StopCode): Remedy | undefined => (stops[code] as Stop).remedy;
