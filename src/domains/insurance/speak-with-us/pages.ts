/*
 * Declares the pages of the talk as data, while the `SpeakWithUs` provider supplies their content
 * and the outcomes that pick the next page. The first page loads the talk, its sheet sets a time,
 * and sending leads to the promised page, to the refusal sheet or back to the start. The time
 * sheet and the promised page check the provider's state on entry, because they have nothing to
 * show without it.
 */
import {
  back,
  block,
  call,
  choice,
  close,
  details,
  enter,
  errorSheet,
  into,
  leave,
  note,
  onlyIf,
  open,
  page,
  paragraph,
  pickerSheet,
  provider,
  resultPage,
  tagged,
  tell,
  unavailablePage,
} from '#lumora/builders';
import { text } from './texts';

const speak = provider('SpeakWithUs');
/**
 * Carries no `contentId`, so `getTalk` asks again about the product that the wish already names,
 * and clears the chosen time once the talk is there.
 */
const start = open('lvq-pg-insurance-talk');

export const talk = page({
  titleFrom: speak.title,
  tag: speak.getInsAdviceLandingSiteCatalyst,
  entry: call(speak.getTalk, { found: enter, error: open('lvq-pg-insurance-no-talk') }),
  blocks: [
    paragraph(speak.introduction),
    note(speak.promisedCall),
    details(speak.details),
    choice(text.Lbl_PreferredTime, speak.preferredTime, open('lvq-pg-insurance-time')),
  ],
  footer: [
    block('v2-button', {
      from: speak.sendButton,
      set: { buttonVariation: 'primary-block' },
      on: {
        buttonClicked: tagged(
          speak.getDisVantSpeaksendFormSiteCatalyst,
          call(speak.sendContactForm, {
            promised: open('lvq-pg-insurance-promised'),
            refused: open('lvq-pg-insurance-not-sent'),
            unknown: start,
          }),
        ),
      },
    }),
    block('v2-button', {
      from: into('text', speak.cancelButton),
      set: { buttonVariation: 'secondary-block' },
      on: { buttonClicked: tagged(speak.getDisVantSpeakCancelSiteCatalyst, back) },
    }),
  ],
});

export const unavailable = unavailablePage({ title: text.Hdr_Unavailable, start });

/**
 * The payload of an option is the `CallTime` itself. `chooseTime` stores it, then the sheet
 * closes; cancelling leaves the earlier choice as it was.
 */
export const times = pickerSheet({
  title: text.Lbl_PreferredTime,
  tag: speak.getPrefTimeLandingSiteCatalyst,
  entry: onlyIf(speak.isOpen, start),
  options: speak.timeOptions,
  onPick: tagged(speak.getPrefTimeUpdateSiteCatalyst, tell(speak.chooseTime, { then: close() })),
  cancel: [text.Btn_Cancel, tagged(speak.getPrefTimeCancelSiteCatalyst, close())],
});

export const notSent = errorSheet({ title: text.Hdr_NotSent });

export const promised = resultPage({
  title: text.Hdr_Promised,
  tag: speak.getInsAdvSuccessSiteCatalyst,
  entry: onlyIf(speak.isPromised, start),
  message: text.Txt_WeCall,
  details: speak.promise,
  done: [text.Btn_Done, leave],
});
