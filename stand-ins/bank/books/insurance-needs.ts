/** What customers can want to be protected from, in the codes in which the bank keeps it. */
import type { Customer } from './customers';

export const insuranceNeeds = {
  LIFE: 'My family, should I die',
  ILLNESS: 'A serious illness',
  HOSPITAL: 'Hospital bills',
  ACCIDENT: 'Accidents',
  INCOME: 'Months without an income',
  HOME: 'Damage to my home',
  TRAVEL: 'Trouble on a trip',
  RETIREMENT: 'Too little when I retire',
  EDUCATION: 'What school will cost my children',
} as const;

export type InsuranceNeed = keyof typeof insuranceNeeds;

export const maritalStatuses = {
  SINGLE: 'Single',
  MARRIED: 'Married',
  DIVORCED: 'Divorced',
  WIDOWED: 'Widowed',
} as const;

/** Of whoever does not wish to say it. */
export const notDisclosed = 'DNWD';

export const needsOf = ({ needs }: Customer): readonly string[] =>
  needs?.codes.split(',').filter(Boolean) ?? [];
