/** What customers can want to be protected from, in the codes in which the bank keeps it. */
import type { Customer } from './customers';

export const insuranceNeeds = {
  LIFE: "My family's future",
  ILLNESS: 'Serious illness',
  HOSPITAL: 'Hospital bills',
  ACCIDENT: 'Accidents',
  INCOME: 'Loss of income',
  HOME: 'My home',
  TRAVEL: 'My trips',
  RETIREMENT: 'My retirement',
  EDUCATION: "My children's education",
} as const;

export type InsuranceNeed = keyof typeof insuranceNeeds;

export const maritalStatuses = {
  SINGLE: 'Single',
  MARRIED: 'Married',
  DIVORCED: 'Divorced',
  WIDOWED: 'Widowed',
} as const;

/** How long he wants to be protected. */
export const benefitPeriods = {
  TEN: 'Up to 10 years',
  TWENTY: 'Up to 20 years',
  WORK: 'Until I retire',
  LIFE: 'All my life',
} as const;

/** How long he wants to pay for it. */
export const paymentPeriods = {
  ONCE: 'All at once',
  FIVE: 'Up to 5 years',
  TEN: 'Up to 10 years',
  ALWAYS: 'As long as I am protected',
} as const;

/** Of whoever does not wish to say it. */
export const notDisclosed = 'DNWD';

export const needsOf = ({ needs }: Customer): readonly string[] =>
  needs?.codes.split(',').filter(Boolean) ?? [];
