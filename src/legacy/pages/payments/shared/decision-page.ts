/** Where customers choose between their payees and their accounts at other banks. */
export const decisionPage = 'kettro-pdmUserDecision';
