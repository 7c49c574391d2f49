/** By the legacy pages' keys. Each is for customers who have a product of its type. */
export const shortcuts = [
  { link: 'OTD', label: 'Btn_TimeDeposit', iconName: 'c-savings', productType: 'CHECKING' },
  { link: 'INVSTMNT_DEPOSIT', label: 'Btn_Invest', iconName: 'c-trend-up', productType: 'INVESTMENT' },
  { link: 'EPP', label: 'Btn_Instalments', iconName: 'c-calendar', productType: 'CREDIT_CARD' },
  { link: 'UVRO', label: 'Btn_CardLoan', iconName: 'c-cash', productType: 'CREDIT_CARD' },
  { link: 'TCLI', label: 'Btn_CreditLimit', iconName: 'c-percent', productType: 'CREDIT_CARD' },
  { link: 'ResetAtmPin', label: 'Btn_CardPin', iconName: 'c-key', productType: 'CREDIT_CARD' },
  { link: 'CRDA', label: 'Btn_ActivateCard', iconName: 'c-card', productType: 'CREDIT_CARD' },
  { link: 'TRAVELNOTICE', label: 'Btn_Travel', iconName: 'c-travel', productType: 'CREDIT_CARD' },
  { link: 'ORLAVINE', label: 'Btn_CreditLine', iconName: 'c-loan', productType: 'CREDIT_LINE' },
] as const;

export type Shortcut = (typeof shortcuts)[number];
