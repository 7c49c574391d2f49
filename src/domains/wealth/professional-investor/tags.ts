/** What the bank's analytics hear of professional investors. */
import type { SiteCatalystData } from '#core/domains/meta-event';
import { dataLayer, milestone, pageView, withCountryCode } from '#lumora/builders';

/** The questionnaire from which the customer has come. */
export type Flow = 'irp' | 'kne';

/** Two blanks: the reports know it like this. */
const flowNames: Readonly<Record<Flow, string>> = {
  irp: 'Investment Risk Profile',
  kne: 'Knowledge  Assessment Profile',
};

const pages = {
  declare: { mobile: 'Get Accredited Professional Investor Overlay', desktop: 'status update' },
  documents: { mobile: 'Investor', desktop: 'document upload' },
  sent: { mobile: 'App Submitted', desktop: 'status update:success' },
} as const;

type Page = keyof typeof pages;

export function mobileView(page: Page, flow: Flow): SiteCatalystData {
  const flow_name = flowNames[flow];
  const name = withCountryCode(`MobileApp|Lumora|Investments|${flow_name}|${pages[page].mobile}`);
  return page === 'sent'
    ? milestone(name, ['service', 'complete', flow_name], { flow_name })
    : pageView(name, { flow_name });
}

/** The Emirates have the names of the desktop site. */
export const emiratesView = (
  page: Page,
  user: { readonly customerType?: string; readonly cCSID?: string },
): SiteCatalystData =>
  dataLayer(
    `ae:post-login:lumora:professional investor:${pages[page].desktop}`,
    {
      pageCategory: 'post-login service page',
      user: { ...user, loginStatus: 'customer', audienceManagerID: '', adobeID: '', authState: '' },
    },
    {
      selfService: {
        serviceName: 'investment services',
        subServiceName: 'investment services:professional investor',
        serviceType: 'investment',
        selfServCompDetail: '',
      },
    },
  );
