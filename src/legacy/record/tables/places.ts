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
  getLocatorTypeInfo:
    '{atm=ATM, branch=Branch, velgrave=Velgrave<sup>&reg;</sup> Branch, paymentlocations=Payment Location}',
};

const nearbyOfferTexts = {
  LBO_Settings_PageHdr: 'Nearby offers',
  LBO_EnrolledLocDisabled_PopupTxt:
    'Your phone does not tell this app where you are. Please turn on its location services to hear of offers near you.',
  LBO_TurnedOffPopupTxt:
    'Your phone shows no notifications of this app. Please turn them on to hear of offers near you.',
  LBO_PopupOKBtn: 'OK',
};

interface MarketValues {
  readonly LBOContents?: Partial<typeof nearbyOfferTexts>;
  /** By category, whether customers hear of its offers before they choose for themselves. */
  readonly LBOCategoryRules?: Readonly<Record<string, { readonly selection: string }>>;
}

/** The market's own wording wins text by text. */
export const nearbyOffers = ({ LBOContents, LBOCategoryRules = {} }: MarketValues) => ({
  getLBOContents: { ...nearbyOfferTexts, ...LBOContents },
  getLBOCategoryRules: LBOCategoryRules,
});
