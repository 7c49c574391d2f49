const ledgerAlerts = [
  12572, 138, 10401, 55, 10403, 10295, 11229, 43, 41, 11291, 12132, 10261, 12573, 60, 12574, 12575, 12576,
  10257, 49, 10259, 11215, 44, 47, 11231, 11163, 11217, 10987, 10289, 12241, 54,
];

const targets: Readonly<Record<string, string>> = {
  ...Object.fromEntries(ledgerAlerts.map((type) => [type, 'accledger'])),
  '42': 'payment',
  '45': 'accdetails',
  '46': 'accdetails',
};

export const push = {
  /** The page that an alert opens, by its type. */
  getPushDeepDropValues: targets,
  /** What the phone shows with an alert. */
  getpushDeepDropParam: {
    pushGoLbl: 'Go',
    pushMakePaymentLbl: 'Make Payment',
    pushMakeTransferLbl: 'Make a Transfer',
    pushAccessAccLbl: 'Access Account',
    pushDismissLbl: 'Dismiss',
    pushCloseLbl: 'Close',
    alertTypeMap: {
      '41': 'Amount Debited',
      '42': 'ATM Withdrawal',
      '43': 'Online P&amp;amp;T',
      '44': 'Card Transaction',
      '45': '95% Credit Limit',
      '46': 'Account Overdrawn',
      '47': 'Mini Statement',
      '49': 'Amount Debited',
      '10259': 'Amount Credited',
      '10261': 'Overdrawn Alert x',
    },
  },
  psn_tnc_content: '',
};
