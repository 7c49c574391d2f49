/*
 * Declares the pages on which the customer sees, gives and ends consents for other banks. The list
 * loads everything on entry and leads either to the form for a new consent and its confirming
 * sheet, or to the sheet that ends a chosen one. Pages for picking a bank or an account and for
 * failures come from a shared builder.
 */
import {
  block,
  call,
  confirmSheet,
  enter,
  formPage,
  menuPage,
  onlyIf,
  open,
  paragraph,
  provider,
  replace,
  section,
  tell,
  toNativeWith,
} from '#lumora/builders';
import { ownAccountsPages } from './own-accounts-pages';
import { consentText as text } from './texts';

const consents = provider('Me2meConsent');
const start = open('lvq-pg-me2me-consent-100');
const leave = toNativeWith('paymentManagement', '2');
const shared = ownAccountsPages({ name: 'consent', provider: consents, text, start, leave });
/**
 * Giving and ending share these outcomes. A change and an unknown result both lead to the list,
 * where checkFCY loads the consents again and shows what now holds.
 */
const after = {
  changed: start,
  refused: replace('lvq-pg-me2me-consent-failed'),
  unknown: start,
};

export const { ineligible, unavailable, banks, accounts, failed } = shared;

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
    paragraph(text.Txt_CannotAdd, { when: consents.cannotAdd }),
  ],
  footer: [
    text.Btn_Add,
    tell(consents.beginNew, { then: open('lvq-pg-me2me-consent-new') }),
    { when: consents.canAdd },
  ],
});

export const form = formPage({
  title: text.Hdr_New,
  entry: shared.midway,
  intro: text.Txt_New,
  fields: shared.fields,
  submit: [text.Btn_Continue, open('lvq-pg-me2me-consent-confirm'), { enabled: consents.isComplete }],
});

/**
 * The summary needs both the bank and the account, so without them he is sent to the list.
 */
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
