/** The words that paying companies by card shares with the bank. */
export const TOLLWAY_CONST = {
  /** Which kind of company is paid. */
  AXS_KEY: 'AXS_MERCHANT',
  EPSCO: 'EPSCO',
  /** By which it knows whose payment it is. */
  EPSCO_FIELD: {
    MERCHANT_SUB_CATEGORY: 'Merchant sub category',
    BILL_TYPE_DESCRIPTION: 'Bill Type description',
    BILL_PAYEE_ACCOUNT_NUMBER: 'Bill Payee Account number',
    REMARKS: 'Remarks',
    BILL_TYPE_CODE: 'Bill Type Code',
    PAYEE_NAME: 'Payee name',
  },
  /** Its code and its description, as one. */
  BILL_TYPE: 'Bill Type',
} as const;
