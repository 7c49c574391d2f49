const currency = 'RUB';

/** An account or a card as the profile lists it. Services know it by its cloaked number. */
const holding = (accountName: string, lastDigits: string, balance: number) => ({
  UUID: `holding-${lastDigits}`,
  accountName,
  accountNumber: `••••${lastDigits}`,
  cloakedAccountNo: `cloaked-${lastDigits}`,
  encAccountNo: `encrypted-${lastDigits}`,
  balInfo: [{ balanceValue: balance.toFixed(2), balanceCurrency: currency }],
});

const accounts = [
  holding('Everyday Account', '4021', 84_250.75),
  holding('Savings Account', '7718', 312_400),
];
const cards = [holding('Platinum Card', '0093', 18_430.2), holding('Cashback Card', '5566', 2_975)];

/** The demo customer. */
export const customer = {
  userId: 'demo',
  password: 'Quenlo2026',
  /** The user id that finds the customer signed on at another device. */
  userIdInUse: 'demo-in-use',
  accounts,
  cards,
  profile: {
    activeUserId: 'demo',
    customerID: 'C-100-2026',
    customerSegment: 'GOLD',
    relationshipPricingGroup: 'GOLD',
    businessPrimaryCurrency: currency,
    accountSummary: { brandingType: 'GOLD' },
    welcomeMessage: { customerFirstName: 'Robin', customerLastName: 'Sample', userName: 'Robin Sample' },
    accountClusters: [
      { catagoryCode: '1', objAccountInfoTab: accounts },
      { catagoryCode: '4', objAccountInfoTab: cards },
    ],
    activeZorvCardDetails: cards.map((card) => ({
      cloakedZorvCardNo: card.cloakedAccountNo,
      accountNo: card.accountNumber,
    })),
  },
} as const;
