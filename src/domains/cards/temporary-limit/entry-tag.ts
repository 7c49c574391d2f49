const action = 'Temporary Credit Limit Increase|Link|Middle';

/** Pages are counted to the customer's dashboard. */
const above = (dashboardName: string, accountName: string) =>
  `MobileApp|Lumora|${dashboardName}:${accountName}|`;

/** What he can still spend shows, and with it the ways to a higher limit. */
export function drawerShown(dashboardName: string, accountName: string) {
  const site_section3 = above(dashboardName, accountName);
  const pageName = `${site_section3}Available Credit`;
  return { pageName, pagename: pageName, site_section3, product_name: accountName };
}

/** He has found the way in. */
export function entryClick(
  dashboardName: string,
  accountName: string,
  place: 'Available Credit' | 'Manage Card',
) {
  const evarPageName = above(dashboardName, accountName) + place;
  return {
    action,
    overwriteData: { evarPageName, eVarPageName: evarPageName, site_name: 'Credit Card', page_inter: action },
  };
}
