import {
  asSheet,
  block,
  call,
  close,
  enter,
  errorSheet,
  formPage,
  onlyIf,
  open,
  provider,
  replace,
  resultPage,
  tell,
} from '#lumora/builders';
import { optInText as text } from './texts';

const optIn = provider('MarketingOptIn');
const start = open('lvq-pg-spendandget-optin');
const row = 'v2-label-icon-group';
const look = { isSwitch: true, variation: 'divider' };

/** Over any page that tells of offers. */
export const form = asSheet(
  formPage({
    title: text.Hdr_OptIn,
    entry: call(optIn.getCurrentToggle, {
      known: enter,
      error: open('lvq-pg-spendandget-optin-unavailable'),
    }),
    intro: text.Txt_OptIn,
    fields: [
      block(row, {
        from: optIn.byAll,
        set: { ...look, title: text.Lbl_All },
        on: { switchToggle: tell(optIn.toggleAll) },
      }),
      block(row, {
        from: optIn.byEmail,
        set: { ...look, title: text.Lbl_Email },
        on: { switchToggle: tell(optIn.toggleEmail) },
      }),
      block(row, {
        from: optIn.bySMS,
        set: { ...look, title: text.Lbl_SMS },
        on: { switchToggle: tell(optIn.toggleSMS) },
      }),
    ],
    submit: [
      text.Btn_Save,
      call(optIn.saveToggle, {
        saved: replace('lvq-pg-spendandget-optin-saved'),
        refused: replace('lvq-pg-spendandget-optin-failed'),
        unknown: close(),
      }),
    ],
    cancel: [text.Btn_Cancel, close()],
  }),
);

export const saved = asSheet(
  resultPage({
    title: text.Hdr_Saved,
    entry: onlyIf(optIn.isKnown, start),
    message: optIn.getConfirmContent,
    done: [text.Btn_Continue, close()],
  }),
);

export const failed = errorSheet({ title: text.Hdr_Failed });
export const unavailable = errorSheet({ title: text.Hdr_Unavailable });
