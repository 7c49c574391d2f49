/**
 * What page tags leave open, and what pages have told fills in. "{otpType}" stands for a word of `words.ts`; a
 * text of which a word is missing counts for nothing.
 */

/** The page's name, by a value of the tag. Where several are complete, the last one counts. */
export const names: readonly (readonly [key: string, value: string, name: string])[] = [
  ['challengeType', '<<Challenge Type>>', '{section}{otpType}|{3}'],
  ['self_serv_type_detail', 'Payment & Transfer:<<Payment/Transfer Type>>', '{section}{transactionType}|{3}'],
  ['accountCategory', '<<acct. Category>>', '{section}{accountCategory}|{3}'],
  ['accountCategory', '<<acc category>>', '{accountName}'],
  ['pushType', '<<push type>>', '{section}{alertName}'],
  ['pntType_key', '<<PnT Type>>', '{section}{transactionType}|{3}|{4}|{5}'],
  ['uvro_InsOpt_TnCscreen', '<<Name>>', '{section}{2}|{3} {uvroInsOptpageheader}'],
  ['obp_help_screen', '<<OBP Help Screen Name>>', '{section}{obpHelpScreenName}'],
  ['obp_error_message', '<<OBP Error Message>>', '{section}{obpErrorMessage}'],
  ['contactUsComponent', '<<contactUsComponent>>', '{section}{2}|{contactUsComponent}'],
  ['prodSubcategory', '<<prodSubcategory>>', '{section}{prodCategory}'],
];

/** Errors that customers were shown, by a value of the tag. */
export const customerErrors: typeof names = [
  ['MFACust_error', '<<CUST_ERROR_MFAERROR>>', '{MFAcustError}'],
  ['eStatement_cust_error', '<<CUST_ERROR_eStatementCC>>', '{eStatementcustError}'],
  ['eStatement_cust_error', '<<CUST_ERROR_eStatementBanking>>', '{eStatementcustError}'],
  ['cust_error', '<<CUST_ERROR_ACCSEARCH>>', '{AccSearchCUST_ERROR}'],
  [
    'suppressMultiChannelCustError',
    '<<CUST_ERROR_SUPPRESS_MULTIPLE_LOGIN>>',
    '{SuppressMultiChannelCUST_ERROR}',
  ],
];

type Texts = Readonly<Record<string, string>>;

/** By the tag's `self_serv_type`. One that isn't listed is complete as it is. */
export const serviceTypes: Texts = {
  Transaction: 'Transaction:{transactionType}',
  'Payment & Transfer:<<Payment/Transfer Type>>': 'Payment & Transfer:{transactionType}',
  'Account Services:Set Up Push Notification << Alert Type>> Alert:Enrollment':
    'Account Services:Set Up Push Notification {pushType} Alert:Enrollment',
};

/** By the tag's `self_serv_type_detail`. One that isn't listed is not sent. */
export const serviceDetails: Texts = {
  'Set Up Push Notification Alert:<< Alert type >>': 'Set Up Push Notification Alert:{pushType}',
  'Payment & Transfer:<<Payment/Transfer Type>>': 'Payment & Transfer:{transactionType}',
  'Travel Notice:<<Open Ended>>': 'Travel Notice:Open Ended',
  'Online Bill Payment:<<Merchant Name>>': 'Online Bill Payment:{obpMerchantName}',
  'Online Bill Payment:': 'Online Bill Payment:',
};

/** The phone wants these ahead of everything else. */
export const leadingDetails: Texts = {
  '<<Between My Account/Local Transfer/ Utility Bill Pay>>|<<Account Number/Card Number/Mobile/ITT/Housing/others/>>':
    '{paymentTemplate}',
  '<<GIBDD/Taxes>>|<<Check Fine/Check Taxes/Pay By Ordinance>>': '{govPaymentType}|{gosusCheckMode}',
  'Payment & Transfer:<<PnT type>>': 'Payment & Transfer: {adhocPayeePntType}',
  'Activate Cards:<<# of cards>>': 'Activate Cards: {crdaNumberOfCards}',
};

/** What the locator looks for, by the tag's `loc_search_type`. */
export const searchTypes: Texts = {
  'map:<atm or branch>': 'map:{locationType}',
  'list:<atm or branch>': 'list:{locationType}',
};
