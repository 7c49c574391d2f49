const action = 'Temporary Credit Limit Increase|Link|Middle';

/** The customer has found the way in. Pages are counted to his dashboard. */
export function entryClick(
  dashboardName: string,
  accountName: string,
  place: 'Available Credit' | 'Manage Card',
) {
  const evarPageName = `MobileApp|Lumora|${dashboardName}:${accountName}|${place}`;
  return {
    action,
    overwriteData: { evarPageName, eVarPageName: evarPageName, site_name: 'Credit Card', page_inter: action },
  };
}
