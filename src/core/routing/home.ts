/** Where a customer is at home, whichever dashboard his market has. */
export const home = 'postlogin/dashboard/dashboard_101';
