import {
  block,
  call,
  choice,
  close,
  confirmSheet,
  enter,
  errorSheet,
  formPage,
  menuPage,
  onlyIf,
  open,
  paragraph,
  pickerSheet,
  provider,
  replace,
  resultPage,
  section,
  tell,
  toNativeWith,
} from '#lumora/builders';
import { consentText as text } from './texts';

const consents = provider('Me2meConsent');
const start = open('lvq-pg-me2me-consent-100');
const midway = onlyIf(consents.isBegun, start);
const toSettings = toNativeWith('paymentManagement', '2');
const after = {
  changed: start,
  refused: replace('lvq-pg-me2me-consent-failed'),
  unknown: start,
};

export const list = menuPage({
  title: text.Hdr_Consents,
  entry: call(consents.checkFCY, {
    DL_ME2ME_CONSENT_PAGE100: enter,
    DL_ME2ME_CONSENT_INELIGIBLE: open('lvq-pg-me2me-consent-ineligible'),
    error: open('lvq-pg-me2me-consent-unavailable'),
  }),
  rows: [
    paragraph(text.Txt_Consents, { when: consents.hasConsents }),
    section({}, [
      block('v2-option-picker', {
        from: consents.consentList,
        on: { itemClicked: tell(consents.choose, { then: open('lvq-pg-me2me-consent-end') }) },
      }),
    ]),
  ],
  footer: [
    text.Btn_Add,
    tell(consents.beginNew, { then: open('lvq-pg-me2me-consent-new') }),
    { when: consents.canAdd },
  ],
});

export const ineligible = resultPage({
  kind: 'failure',
  title: text.Hdr_Ineligible,
  message: text.Txt_Ineligible,
  done: [text.Btn_Close, toSettings],
});

export const unavailable = resultPage({
  kind: 'failure',
  title: text.Hdr_Unavailable,
  message: text.Txt_Unavailable,
  done: [text.Btn_Close, toSettings],
  also: [text.Btn_TryAgain, start],
});

export const form = formPage({
  title: text.Hdr_New,
  entry: midway,
  intro: text.Txt_New,
  fields: [
    choice(text.Lbl_Bank, consents.bankField, open('lvq-pg-me2me-consent-banks')),
    choice(text.Lbl_Account, consents.accountField, open('lvq-pg-me2me-consent-accounts')),
  ],
  submit: [text.Btn_Continue, open('lvq-pg-me2me-consent-confirm'), { enabled: consents.isComplete }],
});

export const banks = pickerSheet({
  title: text.Hdr_Banks,
  entry: midway,
  options: consents.bankOptions,
  onPick: tell(consents.chooseBank, { then: close() }),
  search: {},
});

export const accounts = pickerSheet({
  title: text.Hdr_Accounts,
  entry: midway,
  options: consents.accountOptions,
  onPick: tell(consents.chooseAccount, { then: close() }),
});

export const confirm = confirmSheet({
  title: text.Hdr_Confirm,
  entry: onlyIf(consents.isComplete, start),
  details: consents.newSummary,
  confirm: [text.Btn_Confirm, call(consents.give, after)],
});

export const end = confirmSheet({
  title: text.Hdr_End,
  entry: onlyIf(consents.hasChosen, start),
  intro: text.Txt_End,
  details: consents.chosenSummary,
  confirm: [text.Btn_End, call(consents.end, after), { look: 'negative' }],
});

export const failed = errorSheet({ title: text.Hdr_Failed, message: text.Txt_Failed });
