/** Steps of the sign-on that want something else than a yes to new terms, whatever the bank calls that one. */
const otherSteps = /^(resetPassword|codeEntry|mfa|otpAuthenticate|highRiskTransaction)/;

/** Whether the bank waits for a yes to new terms before it lets the customer in. */
export const isForTerms = (transID: string): boolean => !otherSteps.test(transID);

/** Whether it waits for a one-time code. Its form flows have several pages for that. */
export const isForCode = (transID = ''): boolean =>
  /^(codeEntry|mfaenterOTP|mfa3Method|mfachooseMethod|mfasecurityCheckpoint|otpAuthenticate)/i.test(transID);
