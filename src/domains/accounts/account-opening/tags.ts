/** What the analytics are told of these pages. */
import type { Guard } from '#business/questions';
import { click, pageView, siteOf } from '#lumora/builders';

interface Applied {
  readonly segCode: string;
  readonly productType: 'casa' | 'bundle';
}

const flowStep: Readonly<Record<string, string>> = {
  PersonalDetails: 'step1',
  WorkInformation: 'step2',
  Regulatory: 'step3',
  CrsDetails: 'step4',
  UserNameReg: 'step5',
};
const premiumUserName = 'step7';

/** The premium account with its card comes after three pages about the card. */
const withPremiumCard: Readonly<Record<string, string>> = {
  PersonalDetails: 'step4',
  WorkInformation: 'step5',
  Regulatory: 'step6',
  CrsDetails: 'step9',
  UserNameReg: 'step10',
};

const nameOf = (pageName: string, segCode: string) =>
  `MobileApp|Lumora|${segCode === 'VZQ_VELGRAVE' ? 'VZQ ' : ''}Account Opening|${pageName}`;

/** Some pages have none. */
export function viewOf(pageName: string, { segCode, productType }: Applied) {
  const isPremium = segCode === 'VELGRAVE';
  const isPremiumBundle = isPremium && productType === 'bundle';
  const name = nameOf(pageName, segCode);
  if (pageName === 'Tradelink') return isPremiumBundle ? pageView(name) : null;
  const usual = isPremium && pageName === 'UserNameReg' ? premiumUserName : flowStep[pageName];
  const step = isPremiumBundle ? withPremiumCard[pageName] : usual;
  if (!step) return null;
  const stepField = pageName === 'PersonalDetails' ? 'application_step' : 'flow_step_num';
  return pageView(name, { ...siteOf(name), [stepField]: step });
}

type Sheet = Pick<Guard, 'title' | 'accept' | 'decline'>;

const bankingServices = 'Txt_acq_regulatory_bankingServices';

/** The analytics know this sheet by names of their own, whatever it says. */
const servicesSheet = ({ segCode }: Applied): Sheet =>
  segCode === 'VZQ_VELGRAVE'
    ? { title: 'Consent Overlay', accept: 'Yes', decline: 'No, back to last page' }
    : { title: 'Full banking services options', accept: 'Yes opt out', decline: 'Cancel' };

/** `fieldId` is the question whose answer has opened the sheet. */
export function sheetClick(
  button: 'accept' | 'decline',
  { guard, fieldId }: { readonly guard: Sheet; readonly fieldId?: string },
  applied: Applied,
) {
  const sheet = fieldId === bankingServices ? servicesSheet(applied) : guard;
  return click(nameOf(sheet.title, applied.segCode), sheet[button]);
}
