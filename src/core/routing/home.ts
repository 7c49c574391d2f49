/** Where a customer is at home, whichever dashboard his market has. */
export const home = 'postlogin/dashboard/dashboard_101';

/** All dashboards of the container are below this address. */
export const dashboards = '/postlogin/dashboard/';

/** The app begins here, for a visitor and for a customer: the history behind it holds only what he has left. */
export const isFirstScreen = (path: string): boolean => path === '' || path.startsWith(dashboards);
