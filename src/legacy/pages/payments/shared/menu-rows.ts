/** Payments and payees stand side by side: their rows of the menu, from which the bar at the top is made. */
export const menuRows = { setUp: 'PNT_MakePaymentTransfer', payees: 'PNT_ManagePayees' } as const;
