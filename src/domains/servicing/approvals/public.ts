/** Where the customer approves or declines what his adviser has prepared. The phone's key is "TRANSACTIONCORNER". */
export const approvalCorner = 'transaction-corner';
