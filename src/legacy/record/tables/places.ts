/** Offers near the customer, and the search for branches and cash machines. */
export const places = {
  getLBORules: () => ({
    isLBORequired: 'true',
    enableLBOAfterPermission: 'true',
    backgroundFetchDurationInDays: '1',
    dailyNotificationCount: '20',
    weeklyNotificationCount: '140',
    sameOfferElapseDaysCount: '7',
    defaultGeoFenceRadius: '500',
    isFenceLoiteringRequired: 'true',
    fenecMinimumLoiterTime: '2',
    isBackgroundFetchEnabled: 'true',
  }),
  getLBOContents: () => ({
    LBO_EnrolledLocDisabled_PopupTxt: '',
    LBO_PopupOKBtn: '',
    LBO_TurnedOffPopupTxt: '',
    LBO_Settings_PageHdr: '',
  }),
  /** Empty: the offer pages put the customer's own choices into it. */
  getLBOCategoryRules: (): Record<string, { selection?: unknown }> => ({}),

  getLocatorTypeInfo:
    '{atm=ATM, branch=Branch, velgrave=Velgrave<sup>&reg;</sup> Branch, paymentlocations=Payment Location}',
};
