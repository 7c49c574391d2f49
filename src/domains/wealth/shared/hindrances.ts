/** Where an investor can put right what keeps the bank from taking his order: his risk profile, or what he knows. */
export type Hindrance = 'profile' | 'knowledge';

const hindrances: Readonly<Record<string, Hindrance>> = {
  NO_RISK_PROFILE: 'profile',
  TOO_RISKY: 'profile',
  NO_KNOWLEDGE: 'knowledge',
};

/** By the code of the bank's refusal. Nothing where he can do nothing about it there. */
export const hindranceOf = (customCode: string): Hindrance | undefined => hindrances[customCode];
