/*
 * Takes the request for a call: a form, a sheet to pick the time, and pages for the outcome. The
 * form and the time sheet need the loaded content and otherwise lead to the landing.
 * sendContactForm answers with a key that picks the next page; for an unknown outcome that is the
 * landing.
 */
import {
  back,
  call,
  choice,
  close,
  details,
  errorSheet,
  formPage,
  onlyIf,
  open,
  pickerSheet,
  provider,
  resultPage,
  tagged,
  tell,
} from '#lumora/builders';
import { clicks, views } from './tags';
import { text } from './texts';

const discovery = provider('InsuranceDiscovery');
const speak = provider('SpeakWithUs');
const start = open('lvq-pg-insurance-landing');
const isOpen = onlyIf(discovery.isOpen, start);

/**
 * Sending is enabled once a time is chosen, because sendContactForm needs it in the visit.
 */
export const talk = formPage({
  title: text.Hdr_Talk,
  tag: views.speak,
  entry: isOpen,
  intro: text.Txt_Talk,
  fields: [
    details(speak.details),
    choice(text.Lbl_PreferredTime, speak.preferredTime, open('lvq-pg-insurance-time')),
  ],
  submit: [
    text.Btn_Send,
    tagged(
      clicks.sendForm,
      call(speak.sendContactForm, {
        promised: open('lvq-pg-insurance-promised'),
        refused: open('lvq-pg-insurance-not-sent'),
        unknown: start,
      }),
    ),
    { enabled: speak.hasTime },
  ],
  cancel: [text.Btn_Cancel, tagged(clicks.cancelTalk, back)],
});

export const times = pickerSheet({
  title: text.Lbl_PreferredTime,
  tag: views.preferredTime,
  entry: isOpen,
  options: speak.timeOptions,
  onPick: tell(speak.chooseTime, { then: close() }),
});

export const notSent = errorSheet({ title: text.Hdr_NotSent });

/**
 * Entry asks for the promised call, which sendContactForm stores before it answers.
 */
export const promised = resultPage({
  title: text.Hdr_Promised,
  entry: onlyIf(speak.isPromised, start),
  message: text.Txt_WeCall,
  details: speak.promise,
  done: [text.Btn_Done, start],
});
