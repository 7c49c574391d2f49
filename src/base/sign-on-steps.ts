/** Steps of the sign-on that want something else than a yes to new terms, whatever the bank calls that one. */
const otherSteps = /^(resetPassword|codeEntry|mfa|otpAuthenticate|highRiskTransaction)/;

/** Whether the bank waits for a yes to new terms before it lets the customer in. */
export const isForTerms = (transID: string): boolean => !otherSteps.test(transID);
