/** What the analytics hear of the pages on paying by FPS. */
import type { SiteCatalystData } from '#core/domains/meta-event';
import { dataLayer } from '#lumora/builders';

const scheme = 'post-login:lumora:payments:fps';
const home = `hk:${scheme}`;
const pageCategory = 'post-login transaction page';

const alertEvent = (eventAction: string, eventLabel: string): SiteCatalystData => ({
  overwriteData: {
    pageName: `${home}:alert`,
    pageCategory,
    eventCategory: 'interaction',
    eventAction,
    eventLabel,
    language: '{{language}}',
  },
});

export const scamAlert = alertEvent('popup', 'scameter alert');

/** The button by which the customer answers a warning of a payee. Only a no is told with the alert's name. */
export const setFPSSuspiciousPayeeSpeedbumpEventSC = (label: string, cancelled = false) =>
  alertEvent('click', cancelled ? `scameter alert:${label}` : label);
/** The button by which the customer answers a warning of a large amount. Any answer is told with the alert's name. */
export const setFPSPaymentsEventSC = (label: string) => alertEvent('click', `fps alert:${label}`);

/** The payee can't be reached by FPS, or not at this bank. */
const errorPages: readonly string[] = [
  'MerchantFPSNotRegistered',
  'beneBankNotAvailableOnFast',
  'FPSNotAvailable',
];

export const isUnreachable = (errorCode = ''): boolean => errorPages.includes(errorCode);

export const pageFor = (errorCode?: string): string => (isUnreachable(errorCode) ? `${home}:error` : scheme);
export const [confirmationPage, pendingPage] = [`${home}:confirmation`, `${home}:transaction pending`];

/** Why the bank has refused a payment. */
export interface FpsError {
  readonly errorCode: string;
  readonly errorMessage: string;
}

interface Happened {
  readonly proxyType?: string;
  readonly transaction?: Readonly<Record<string, string>>;
  readonly error?: FpsError;
}

export const keslFPSPaymentsSiteCatalyst = (
  pageName: string,
  customerType: string | undefined,
  { proxyType, transaction, error }: Happened,
): SiteCatalystData =>
  dataLayer(
    pageName,
    { pageCategory, user: { customerType, loginStatus: 'customer' } },
    {
      transaction: {
        transactionID: '',
        transactionType: proxyType ? `fps:${proxyType}` : 'fps',
        transactionFrequency: '',
        transactionCurrency: '',
        transactionPurpose: '',
        ...transaction,
      },
      error: { errorMessage: '', errorCode: '', ...error, errorType: error ? 'error' : '' },
    },
  );
