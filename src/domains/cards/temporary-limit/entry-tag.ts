import type { CustomerType } from '#core/market/customer-type';

const action = 'Temporary Credit Limit Increase|Link|Middle';

/** The customer has found the way in. Pages are counted to the dashboard, which differs by type of customer. */
export function entryClick(
  customerType: CustomerType = 'QJV',
  accountName: string,
  place: 'Available Credit' | 'Manage Card',
) {
  const evarPageName = `MobileApp|Lumora|${customerType} Dashboard:${accountName}|${place}`;
  return {
    action,
    overwriteData: { evarPageName, eVarPageName: evarPageName, site_name: 'Credit Card', page_inter: action },
  };
}
