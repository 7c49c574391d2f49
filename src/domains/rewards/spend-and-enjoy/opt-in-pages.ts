/*
 * Lays out the sheet on which the customer chooses how the bank may tell him of offers, and the
 * sheets that follow. The form's entry loads the present consents into the provider; its switches
 * show that state and report taps back to it. Nothing goes to the bank until Save, whose outcome
 * opens the saved or the failed sheet, or just closes the form.
 */
import {
  asSheet,
  block,
  call,
  close,
  enter,
  errorSheet,
  formPage,
  into,
  onlyIf,
  open,
  provider,
  replace,
  sheet,
  tell,
} from '#lumora/builders';
import { optInText as text } from './texts';

const optIn = provider('MarketingOptIn');
const start = open('lvq-pg-spendandget-optin');
const row = 'v2-label-icon-group';
/**
 * Shared by the three switches; each adds its own title.
 */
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
        refused: open('lvq-pg-spendandget-optin-failed'),
        unknown: close(),
      }),
    ],
    cancel: [text.Btn_Cancel, close()],
  }),
);

/**
 * The confirmation is worded from the choice still held by the provider, and getConfirmContent
 * needs that choice. Hence the check on entry, with the form as the place to go where no choice is
 * known.
 */
export const saved = sheet({
  title: text.Hdr_Saved,
  entry: onlyIf(optIn.isKnown, start),
  blocks: [
    block('v2-headline', {
      from: into('text', optIn.getConfirmContent),
      set: { icon: 'c-tick', tone: 'positive' },
    }),
  ],
  footer: [
    block('v2-button', {
      from: into('text', optIn.getConfirmButton),
      set: { buttonVariation: 'primary-block' },
      on: { buttonClicked: close() },
    }),
  ],
});

export const failed = errorSheet({ title: text.Hdr_Failed });
export const unavailable = errorSheet({ title: text.Hdr_Unavailable });
