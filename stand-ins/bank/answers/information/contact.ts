/*
 * Shows the bank's telephone numbers and runs the form for written messages. The same field list
 * serves to draw the form and to read what comes back, so the two cannot drift apart. Customers
 * see what they wrote before, while visitors give a name and an address or number and solve a
 * captcha. Each flow takes one message.
 */
import { randomInt } from 'node:crypto';
import { today } from '#base/days';
import type { DescribedField } from '#base/described-field';
import { settings } from '#base/settings';
import type { Answers, FormCall, Visitor } from '#stand-ins/bank/answer';
import type { Customer } from '#stand-ins/bank/books/customers';
import { checkCaptcha, drawCaptcha } from '#stand-ins/bank/captcha';
import { takeDescribed, textField } from '#stand-ins/bank/described';
import { publicPage } from '#stand-ins/bank/http';
import { Refusal } from '#stand-ins/bank/refusal';
import { remember } from '#stand-ins/bank/sessions';

const { customerService, textTelephone } = settings.links;

const telephones = [
  { label: 'Lost and stolen cards', hours: 'Day and night', number: customerService },
  { label: 'Text telephone', hours: 'Day and night', number: textTelephone },
];

const subjects = [
  { key: 'ACCOUNT', value: 'My accounts' },
  { key: 'CARD', value: 'My cards' },
  { key: 'PRODUCT', value: 'What you offer' },
  { key: 'COMPLAINT', value: 'A complaint' },
] as const;

const name = textField('NAME', 'Your name', { MaxLength: '60' });
const email: DescribedField = {
  fieldKey: 'EMAIL',
  fieldLabel: 'E-mail address',
  fieldDispType: 'EMAIL',
  isOptional: false,
};
const phone = textField('PHONE', 'Telephone number', {
  ValidChars: '+0-9',
  MinLength: '6',
  MaxLength: '16',
});

/** How it reaches its customers the bank knows. */
const fieldsFor = (customer: Visitor): readonly DescribedField[] => [
  {
    fieldKey: 'SUBJECT',
    fieldLabel: 'What is it about?',
    fieldDispType: 'DROPDOWN',
    values: subjects,
  },
  { ...textField('MESSAGE', 'Your message', { MaxLength: '1000' }), fieldDispType: 'LONG_TEXT' },
  ...(customer ? [] : [name]),
  {
    fieldKey: 'CONTACTBY',
    fieldLabel: 'How shall we answer?',
    fieldDispType: 'TOGGLE',
    options: [
      { key: 'EMAIL', value: 'By e-mail', fieldList: customer ? [] : [email] },
      { key: 'PHONE', value: 'By telephone', fieldList: customer ? [] : [phone] },
    ],
  },
];

interface Letter {
  readonly subject: string;
  readonly day: string;
  readonly referenceNo: string;
}

/**
 * Belongs to the customer and so outlasts a single flow, unlike the mark below, which belongs to
 * one flow.
 */
const writtenBy = remember((_customer: Customer): Letter[] => []);
const sentIn = remember((_flow: object) => ({ isSent: false }));

/**
 * Kept out of fieldsFor, since take checks the answer by checkCaptcha and not with the described
 * fields. Each call draws a new picture.
 */
const captchaIn = (call: FormCall<Visitor>): DescribedField => ({
  fieldKey: 'CAPTCHA',
  fieldLabel: '',
  fieldValue: drawCaptcha(call).captchaImage,
  validation: [{ key: 'REQUIRED', value: 'true' }],
});

const showForm = (call: FormCall<Visitor>) => ({
  fieldType: [...fieldsFor(call.customer), ...(call.customer ? [] : [captchaIn(call)])],
  ...(call.customer && { written: writtenBy(call.customer) }),
});

/**
 * The checks run before anything is stored: first whether the flow is used up, then the fields,
 * then the captcha for visitors.
 */
function take(call: FormCall<Visitor>) {
  const { customer, fields, flow } = call;
  const state = sentIn(flow);
  if (state.isSent) throw new Refusal('SENT_ALREADY', 'We have got this message already.');
  const { SUBJECT } = takeDescribed(fieldsFor(customer), fields);
  if (!customer) checkCaptcha(call, 'captchaInput');
  // Keeps the subject's label, the day and a reference, but not the message itself. The upper
  // bound of randomInt is exclusive, so the number has six digits, from W100000 to W999999.
  const letter = {
    subject: subjects.find(({ key }) => key === SUBJECT)?.value ?? '',
    day: today(),
    referenceNo: `W${randomInt(100_000, 1_000_000)}`,
  };
  // Puts the newest letter first. A visitor's letter is not kept; only its reference goes back.
  if (customer) writtenBy(customer).unshift(letter);
  // Set last, so that a refusal further up leaves the flow open for another try.
  state.isSent = true;
  return { referenceNo: letter.referenceNo };
}

/** The telephone numbers of the bank, and what people write to it. */
export const contact: Answers = {
  ways: [{ group: 'Help', label: 'Contact us', key: 'contactus', isLegacy: true, shows: 'Contact Us' }],
  // Elsewhere a partner takes the messages, on a page of its own.
  markets: {
    RU: {
      legacy: { kanaInAppStatus: 'true' },
      globalConfig: { coToggleConst: { echat: 'kanaform' } },
    },
  },
  documents: {
    '/public/chat': publicPage('Write to us', 'Our team answers within two working days.'),
  },
  visitors: {
    forms: {
      'contactus/ktro_common_noForm': { '': () => ({ telephones }) },
      'kanaform/ktro_common_noForm': { '': showForm, newCaptcha: drawCaptcha, send: take },
    },
    pages: {
      contactus: { action: 'QVJ/contact/flow.action' },
      kanaform: { action: 'QVJ/kana/flow.action', formName: 'kanaForm' },
    },
  },
};
