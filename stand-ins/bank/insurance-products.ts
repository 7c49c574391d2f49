/** What customers can talk about with a specialist, by the ids that the app knows. */
export const insuranceNames = {
  INSURANCE: 'Insurance in general',
  VANT: 'Protection Builder',
  NONSTP_HEALTH: 'Care for Parents',
  HEALTHQUOTE: 'Health cover',
  INCOMEGUARD: 'Income guard',
  HEALTHPLAN: 'Health plan',
  HEALTHPROTECTION: 'Health protection',
  BUNDLE: 'Insurance bundle',
  LIFESTYLE: 'Lifestyle cover',
  HOME_CONTENTS: 'Home insurance',
  DEVICES: 'Device cover',
} as const;

export type InsuranceId = keyof typeof insuranceNames;

export const isInsurance = (id: unknown): id is InsuranceId =>
  typeof id === 'string' && Object.hasOwn(insuranceNames, id);
