/** What the customer reads who can open no account for shares, or add no market to his. */
import {
  block,
  call,
  enter,
  leave,
  menuPage,
  onlyIf,
  open,
  toScreen,
  unavailablePage,
  way,
} from '#lumora/builders';
import { add, documents, opening, start } from './steps';
import { errorText, text } from './texts';

export const error = menuPage({
  titleFrom: opening.errorTitle,
  standsIn: true,
  entry: onlyIf(opening.isStopped, start),
  rows: [
    block('v2-headline', { set: { icon: 'c-information', tone: 'info' } }),
    block('v2-label-icon-group', { from: opening.errorText, set: { textValueVariation: 'base' } }),
  ],
  footer: [errorText.Btn_AO_Error_Done, leave],
});

/** He has applied for one before. A link may also bring somebody who hasn't. */
export const pendingApplication = unavailablePage({
  title: opening.pendingTitle,
  entry: call(opening.pendingApplication, {
    pendingApplicationPage: enter,
    accountopening: start,
    error: open('lvq-pg-secacc-unavailable'),
  }),
  message: opening.pendingText,
});

/** Also where whoever does not know what has become of his application learns it. */
export const present = unavailablePage({
  title: text.Hdr_Present,
  message: text.Txt_Present,
  blocks: [
    way(text.Way_Markets, add, { icon: 'c-plus' }),
    way(text.Way_Documents, documents, { icon: 'c-document' }),
  ],
  also: [text.Btn_Trade, toScreen('TRADENOW'), { when: opening.canTrade }],
});

export const unavailable = unavailablePage({ title: text.Hdr_Unavailable, start });

export const allMarkets = unavailablePage({ title: text.Hdr_AllMarkets });

export const noPayer = unavailablePage({ title: text.Hdr_NoPayer, message: text.Txt_NoPayer });

export const additionUnavailable = unavailablePage({ title: text.Hdr_AddUnavailable, start: add });
