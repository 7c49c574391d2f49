/*
 * Lays out the way from the prepared offer over the terms and the summary to the bank's answer.
 * The pages hold no state: they call the provider, whose road carries offer and consents, and the
 * result names it returns choose the next page. Pages further along have an entry condition and
 * otherwise lead to the landing page, which asks the bank anew.
 */
import {
  block,
  call,
  consent,
  details,
  enter,
  errorSheet,
  leave,
  menuPage,
  onlyIf,
  open,
  paragraph,
  provider,
  resultPage,
  reviewPage,
  section,
  tell,
  unavailablePage,
  way,
} from '#lumora/builders';
import { text } from './texts';

const krq = provider('Xsellkrqcard');
const start = open('lvq-pg-krqcard-landing');
const done = [text.Btn_Done, leave] as const;
/**
 * Shared by the two pages on which the bank already has an application; shown only where the
 * tracker is offered.
 */
const follow = [text.Btn_Follow, tell(krq.openTracker), { when: krq.hasTracker }] as const;

/**
 * Only "shown" means that the road has begun with an offer, which the tag and the rows rely on.
 * The other five results each open a page that needs no offer.
 */
export const landing = menuPage({
  title: text.Hdr_Card,
  tag: krq.getLandingSitecatalyst,
  entry: call(krq.open, {
    shown: enter,
    none: open('lvq-pg-krqcard-none'),
    others: open('lvq-pg-krqcard-others'),
    held: open('lvq-pg-krqcard-held'),
    sent: open('lvq-pg-krqcard-sent'),
    unavailable: open('lvq-pg-krqcard-unavailable'),
  }),
  rows: [
    block('v2-image-label-group', {
      from: krq.picture,
      set: { direction: 'column', imgSize: [240, 150] },
    }),
    section({}, [
      block('v2-label-icon-group', {
        from: krq.benefits,
        set: { variation: 'divider', imageColor: 'tap' },
        map: { descValue: 'note' },
      }),
    ]),
    paragraph(krq.ready),
  ],
  footer: [text.Btn_Apply, open('lvq-pg-krqcard-terms')],
});

export const none = resultPage({ kind: 'nothing', title: text.Hdr_None, message: text.Txt_None, done });
export const others = resultPage({
  kind: 'nothing',
  title: text.Hdr_Others,
  message: text.Txt_Others,
  done,
  also: [text.Btn_Join, tell(krq.join), { when: krq.canJoin }],
});
export const held = resultPage({ kind: 'nothing', title: text.Hdr_Held, message: text.Txt_Held, done });
export const sent = resultPage({
  kind: 'nothing',
  title: text.Hdr_Sent,
  message: text.Txt_Sent,
  done,
  also: follow,
});
export const unavailable = unavailablePage({ title: text.Hdr_Unavailable, start });

/**
 * The two boxes write into the road, and the button waits until both are ticked.
 */
export const terms = menuPage({
  title: text.Hdr_Terms,
  tag: krq.loadTcDetails,
  entry: onlyIf(krq.isOpen, start),
  rows: [
    section({}, [details(krq.keyFacts)]),
    section({}, [
      way(text.Lnk_Terms, tell(krq.openTerms), { icon: 'c-document' }),
      way(text.Lnk_Data, tell(krq.openDataUse), { icon: 'c-shield' }),
    ]),
    consent(krq.termsBox, tell(krq.agreeToTerms)),
    consent(krq.dataBox, tell(krq.agreeToDataUse)),
  ],
  footer: [text.Btn_Next, open('lvq-pg-krqcard-summary'), { enabled: krq.isAgreed }],
});

/**
 * Checks the consents again on entry, since the page could be opened without passing the terms. An
 * unknown outcome leads to the landing page, where the bank's ALREADY_SENT would open the page for
 * applications already sent.
 */
export const summary = reviewPage({
  title: text.Hdr_Summary,
  tag: krq.loadSummaryDetails,
  entry: onlyIf(krq.canSubmit, start),
  details: krq.summary,
  blocks: [paragraph(text.Txt_Declaration)],
  confirm: [
    text.Btn_Submit,
    call(krq.applicationSubmit, {
      successEvent: open('lvq-pg-krqcard-success'),
      thanksEvent: open('lvq-pg-krqcard-thanks'),
      someerrorEvent: open('lvq-pg-krqcard-error'),
      unknown: start,
    }),
  ],
});

export const someError = errorSheet({ title: text.Hdr_Error });

/**
 * Also serves an answer that doesn't grant the card: title and text then change to the words of
 * thanks.
 */
export const success = resultPage({
  title: krq.successTitle,
  tag: krq.loadSuccessDetails,
  entry: onlyIf(krq.isAnswered, start),
  message: krq.successText,
  details: krq.resultLines,
  done,
});

/**
 * For consents that went through while the request for a decision failed. Hence the condition is
 * isSent, not isAnswered.
 */
export const thanks = resultPage({
  kind: 'pending',
  title: text.Hdr_Thanks,
  entry: onlyIf(krq.isSent, start),
  message: text.Txt_Thanks,
  details: krq.resultLines,
  done,
  also: follow,
});
