/** People who don't bank here yet, and the accounts that they apply for. They come back with a reference. */
import { addDays, type Day, today } from '#base/days';
import type { Call, Visitor } from '../answer';
import { Refusal } from '../refusal';
import { remember } from '../sessions';

export interface ReceivedDocument {
  /** Which paper it is: "HKID", "ADDRESS_PROOF", "SIGNATURE", or one that proves income or assets. */
  readonly documentIdType: string;
  readonly name: string;
  readonly content: string;
}

export interface Prospect {
  /** Also the reference that he is given. */
  readonly applicationId: string;
  /** Of the last time that it was opened: an older one is good for nothing. */
  controlFlowId: string;
  readonly startedOn: Day;
  /** An account alone, or with a credit card. */
  productType: 'casa' | 'bundle';
  /** Of the customer that he is going to be, such as "SOLVANE" or "VELGRAVE". */
  segCode: string;
  status: 'DRAFT' | 'SUBMITTED' | 'AT_BRANCH' | 'CANCELLED';
  /** What he has answered, by page and field. Never his password. */
  answers: Readonly<Record<string, Readonly<Record<string, unknown>>>>;
  /** By which he finds the application again without its reference. */
  contact: { readonly mobile: string; readonly email: string };
  readonly documents: ReceivedDocument[];
  /** Where he shows his papers, if his phone can't. */
  appointment?: { readonly branchName: string; readonly day: Day; readonly time: string };
}

/** What proves that somebody earns or owns enough for a card: one paper of each list. */
export const wealthPapers = {
  income: { values: ['SALARY_SLIP', 'TAX_NOTICE', 'EMPLOYMENT_LETTER'] },
  asset: {
    values: ['PENSION_STATEMENT', 'BANK_STATEMENT'],
    optionalValues: ['INVESTMENT_STATEMENT', 'PROPERTY_DEED', 'ASSET_DECLARATION'],
  },
};

/** Nobody expects him any more once its day is over. */
export const appointmentOf = ({ appointment }: Prospect) =>
  appointment && appointment.day >= today() ? appointment : undefined;

type Caller = Pick<Call<Visitor>, 'customers'>;

const prospectOf = (begun: Pick<Prospect, 'applicationId'> & Partial<Prospect>): Prospect => ({
  controlFlowId: crypto.randomUUID(),
  startedOn: today(),
  productType: 'casa',
  segCode: 'SOLVANE',
  status: 'DRAFT',
  answers: {},
  contact: { mobile: '', email: '' },
  documents: [],
  ...begun,
});

/** He has answered all questions on the desktop site, which has just handed him over to the phone. */
export const handedOver = { applicationId: 'QN258101', controlFlowId: 'desktop-258101' } as const;

/** He has shown all his papers, too, and is about to choose a user name. */
export const papersShown = { applicationId: 'QN258113', controlFlowId: 'documents-received' } as const;

const kit = { mobile: '51550164', email: 'kit.wong@example.com' };
const wing = { mobile: '61234567', email: 'wing.lam@example.com' };
const ming = { mobile: '51550171', email: 'ming.lau@example.com' };
const wai = { mobile: '51550190', email: 'wai.chan@example.com' };

const account = { segCode: 'SOLVANE', productType: 'CASA' };
const accountWithCard = { ...account, productType: 'PCCD', cardName: 'Cashback Card' };

/** Who he is, by the ends of the questions' names. */
type Person = Readonly<
  Record<'givenName' | 'surname' | 'hkid' | 'dateOfBirth' | 'flat' | 'street' | 'district', string>
>;

/** The first answers about himself: by them he finds his application again. */
const reachedBy = ({ mobile, email }: Prospect['contact']) => ({
  Txt_acq_personalInfo_email: email,
  Txt_acq_personalInfo_mobile: `+852 ${mobile}`,
});

/** Of all pages: he was born in Hong Kong, and pays his taxes there. */
const answersOf = (
  contact: Prospect['contact'],
  { givenName, surname, hkid, dateOfBirth, flat, street, district }: Person,
  [status, income, sourceOfWealth]: readonly [string, string, string],
): Prospect['answers'] => ({
  PersonalDetails: {
    ...reachedBy(contact),
    Txt_acq_personalInfo_givenName: givenName,
    Txt_acq_personalInfo_surname: surname,
    Txt_acq_personalInfo_hkid: hkid,
    Txt_acq_personalInfo_dateOfBirth: dateOfBirth,
    Txt_acq_personalInfo_birthCountry: 'HK',
    Txt_acq_address_flat: flat,
    Txt_acq_address_street: street,
    Txt_acq_address_district: district,
  },
  WorkInformation: {
    Txt_acq_workInfo_status: status,
    Txt_acq_workInfo_income: income,
    Txt_acq_workInfo_sourceOfWealth: sourceOfWealth,
    Txt_acq_workInfo_addSOW: 'N',
  },
  Regulatory: {
    Txt_acq_regulatory_purpose: ['SAVING'],
    Txt_acq_regulatory_bankingServices: 'FULL',
    Txt_acq_regulatory_publicOffice: 'N',
    Txt_acq_taxInfo_country: 'HK',
    Txt_acq_taxInfo_hasNumber: 'Y',
    Txt_acq_taxInfo_taxNumber: hkid,
    Txt_acq_taxInfo_another: 'N',
  },
  CrsDetails: { Txt_acq_crs_usPerson: 'N', Txt_acq_crs_complete: 'Y' },
  Terms: { agreed: 'Y' },
});

const answersOfKit = answersOf(
  kit,
  {
    givenName: 'Kit',
    surname: 'Wong',
    hkid: 'C135790(1)',
    dateOfBirth: '1958-05-17',
    flat: 'Flat 3A',
    street: '19 Ferry Street',
    district: 'Sai Ying Pun',
  },
  ['RETIRED', '30000', 'SAVINGS'],
);

const answersOfWing = answersOf(
  wing,
  {
    givenName: 'Wing',
    surname: 'Lam',
    hkid: 'K246813(5)',
    dateOfBirth: '1994-09-21',
    flat: 'Flat 12B',
    street: '88 Lantern Street',
    district: 'Kennedy Town',
  },
  ['STUDENT', '10000', 'FAMILY'],
);

const papersOfWing = ['HKID', 'ADDRESS_PROOF', 'SIGNATURE', 'BANK_STATEMENT', 'INVESTMENT_STATEMENT'];

/** Who came before the bank's start. */
const earlier = (): Prospect[] => [
  prospectOf({
    ...handedOver,
    contact: kit,
    answers: { Product: account, ...answersOfKit },
  }),
  prospectOf({
    ...papersShown,
    productType: 'bundle',
    contact: wing,
    answers: { Product: accountWithCard, ...answersOfWing },
    documents: papersOfWing.map((documentIdType) => ({
      documentIdType,
      name: `${documentIdType}.jpg`,
      content: '',
    })),
  }),
  prospectOf({
    applicationId: 'QN258447',
    startedOn: addDays(today(), -9),
    contact: ming,
    answers: { Product: account, PersonalDetails: reachedBy(ming) },
  }),
  prospectOf({
    applicationId: 'QN259820',
    startedOn: addDays(today(), -2),
    productType: 'bundle',
    contact: ming,
    answers: { Product: accountWithCard, PersonalDetails: reachedBy(ming) },
  }),
  prospectOf({
    applicationId: 'QN257702',
    startedOn: addDays(today(), -12),
    contact: wai,
    status: 'SUBMITTED',
  }),
];

/** Of one bank: its customers are the same list for as long as it runs. */
const known = remember((_: object) => earlier());

export const prospects = ({ customers }: Caller): readonly Prospect[] => known(customers);

/** With whatever else he brings. */
export function beginProspect(
  call: Caller,
  begun: Pick<Prospect, 'productType' | 'segCode'> & Partial<Prospect>,
): Prospect {
  const applicationId = `QN${String(known(call.customers).length * 1373 + 260412)}`;
  const prospect = prospectOf({ applicationId, ...begun });
  known(call.customers).push(prospect);
  return prospect;
}

/** Both ids have to be right: nobody is signed on here, so they alone show that it is his. */
const find = (call: Caller, applicationId: unknown, controlFlowId: unknown) =>
  prospects(call).find((one) => one.applicationId === applicationId && one.controlFlowId === controlFlowId);

export function prospectWith(call: Caller, applicationId: unknown, controlFlowId: unknown): Prospect {
  const prospect = find(call, applicationId, controlFlowId);
  if (!prospect || prospect.status === 'CANCELLED')
    throw new Refusal(
      'NO_OPEN_APPLICATION',
      'This application has been opened elsewhere since. Please look for it by its reference.',
    );
  return prospect;
}

/** One that can still be changed. */
export function openProspect(call: Caller, applicationId: unknown, controlFlowId: unknown): Prospect {
  const prospect = prospectWith(call, applicationId, controlFlowId);
  if (prospect.status === 'SUBMITTED')
    throw new Refusal('NO_OPEN_APPLICATION', 'This application has been sent already.');
  return prospect;
}

/** Nothing is kept of what he has told and shown. Where the answer was lost, he may ask for it again. */
export function cancelProspect(call: Caller, applicationId: unknown, controlFlowId: unknown): void {
  if (find(call, applicationId, controlFlowId)?.status === 'CANCELLED') return;
  const prospect = openProspect(call, applicationId, controlFlowId);
  prospect.documents.length = 0;
  Object.assign(prospect, { status: 'CANCELLED', answers: {}, contact: { mobile: '', email: '' } });
}
