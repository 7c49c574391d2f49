/*
 * Ties each choice in the form to the key of its text, and picks the texts that the form borrows
 * from the contact details. Pages use the texts directly, while providers look the keys up when
 * they draw a list or word an answer for the bank. The tables also set the order of what is
 * offered.
 */
import { contactTexts } from '#domains/servicing/contact-details/public';
import { textsIn } from '#lumora/builders';
import type { NoTinReason, Purpose, UsStatus } from './form';
import content from './texts/profilesettings.en.json';

export const text = textsIn('profilesettings', content)('CRS_form_100');

const contactDetails = textsIn('postlogin', contactTexts);

export const addressText = contactDetails('DemographicUpdate', 'names');
export const countryText = contactDetails('DemographicUpdate', 'DemoUpdate_216');

/**
 * Taken from the content itself, so a key that isn't there fails to compile.
 */
type Key = keyof (typeof content)['CRS_form_100'];

// What can be chosen, in the order in which it is offered. The bank gets some of it in the customer's words.

export const purposes = {
  CRS: { title: 'Txt_CRS_Information_Application', sent: 'Txt_CRS_PURPOSE_FORM_CRS' },
  BRO: { title: 'Txt_CRS_BAO_Application', sent: 'Txt_CRS_PURPOSE_FORM_BRO' },
} as const satisfies Record<Purpose, Readonly<Record<'title' | 'sent', Key>>>;

export const usStatuses = {
  PERMANENT_RESIDENT: 'Txt_CRS_TaxDeclaration_Residiental_Title1',
  US_CITIZEN: 'Txt_CRS_TaxDeclaration_Residiental_Title2',
  RESIDENT_ALIEN: 'Txt_CRS_TaxDeclaration_Residiental_Title3',
} as const satisfies Record<UsStatus, Key>;

/**
 * C stands before B on purpose of display: `keysOf` keeps this order.
 */
export const noTinReasons = {
  A: 'Txt_CRS_TaxationDetail_TIN_BTN_NO_Title1',
  C: 'Txt_CRS_TaxationDetail_TIN_BTN_NO_Title2',
  B: 'Txt_CRS_TaxationDetail_TIN_BTN_NO_Title3',
} as const satisfies Record<NoTinReason, Key>;

/** By the place of the residence. */
export const residenceTitles = [
  'Txt_CRS_TaxationDetail_TAX_RESIDENCE1',
  'Txt_CRS_TaxationDetail_TAX_RESIDENCE2',
  'Txt_CRS_TaxationDetail_TAX_RESIDENCE3',
  'Txt_CRS_TaxationDetail_TAX_RESIDENCE4',
  'Txt_CRS_TaxationDetail_TAX_RESIDENCE5',
] as const satisfies readonly Key[];

/**
 * The form stores places in this list, so a new order would give stored reasons other texts.
 */
export const explanations = [
  'Txt_CRS_RE_title1',
  'Txt_CRS_RE_title2',
  'Txt_CRS_RE_title3',
  'Txt_CRS_RE_title4',
] as const satisfies readonly Key[];

/**
 * Keys come in the order written, which holds as long as none looks like a whole number.
 */
export const keysOf = <Choice extends string>(table: Readonly<Record<Choice, unknown>>) =>
  Object.keys(table) as Choice[];
