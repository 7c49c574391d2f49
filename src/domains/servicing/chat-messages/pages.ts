/*
 * Describes two mirrored paths, one for joining and one for ending the bank's chat messages. Each
 * first page asks for the status on entry and sends on whoever is already where the path leads.
 * Its button makes the change, and the outcome picks the next page.
 */
import {
  call,
  details,
  enter,
  errorSheet,
  headline,
  leave,
  menuPage,
  onlyIf,
  open,
  provider,
  resultPage,
  unavailablePage,
} from '#lumora/builders';
import { text } from './texts';

const chat = provider('ChatMessages');
const joining = open('lvq-pg-wa-optin-100');
const ending = open('lvq-pg-wa-optout-100');
const optedInPage = open('lvq-pg-wa-optin-done');
const optedOutPage = open('lvq-pg-wa-optout-done');

/**
 * Shared by both buttons, as the reply decides and not the button: a customer who taps to join but
 * is told "optedOut" sees the page for that.
 */
const changed = { optedIn: optedInPage, optedOut: optedOutPage, refused: open('lvq-pg-wa-failed') };

/**
 * An unknown outcome leads back to this page, whose entry asks the bank how things stand.
 */
export const optIn = menuPage({
  title: text.Hdr_OptIn,
  entry: call(chat.getStatus, {
    optedOut: enter,
    untold: enter,
    optedIn: optedInPage,
    error: open('lvq-pg-wa-optin-unavailable'),
  }),
  rows: [headline('c-chat', text.Hdr_OptInIntro, text.Txt_OptInIntro), details(chat.number)],
  note: text.Txt_Safe,
  footer: [text.Btn_OptIn, call(chat.optIn, { ...changed, unknown: joining })],
});

/**
 * Meant only for a customer known to have joined; any other is led to the start of joining.
 */
export const optedIn = resultPage({
  title: text.Hdr_OptedIn,
  entry: onlyIf(chat.isOptedIn, joining),
  message: text.Txt_OptedIn,
  details: chat.number,
  done: [text.Btn_Done, leave],
  also: [text.Btn_Stop, ending],
});

export const optInUnavailable = unavailablePage({ title: text.Hdr_Unavailable, start: joining });

export const optOut = menuPage({
  title: text.Hdr_OptOut,
  entry: call(chat.getStatus, {
    optedIn: enter,
    untold: enter,
    optedOut: optedOutPage,
    error: open('lvq-pg-wa-optout-unavailable'),
  }),
  rows: [headline('c-chat', text.Hdr_OptOutIntro, text.Txt_OptOutIntro), details(chat.number)],
  footer: [text.Btn_OptOut, call(chat.optOut, { ...changed, unknown: ending })],
});

export const optedOut = resultPage({
  title: text.Hdr_OptedOut,
  entry: onlyIf(chat.isOptedOut, ending),
  message: text.Txt_OptedOut,
  done: [text.Btn_Done, leave],
});

export const optOutUnavailable = unavailablePage({ title: text.Hdr_Unavailable, start: ending });

export const failed = errorSheet({ title: text.Hdr_Failed });
