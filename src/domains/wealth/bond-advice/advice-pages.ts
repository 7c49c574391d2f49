import {
  asSheet,
  back,
  call,
  close,
  confirmSheet,
  consent,
  details,
  enter,
  errorSheet,
  faqPage,
  heading,
  leave,
  menuPage,
  note,
  onlyIf,
  open,
  paragraph,
  replace,
  resultPage,
  reviewPage,
  section,
  sheet,
  stay,
  tagged,
  tell,
  toScreen,
  unavailablePage,
  way,
  ways,
} from '#lumora/builders';
import { advice, refused as refusal, start } from './steps';
import * as tags from './tags';
import { adviceText as text, questionsText } from './texts';

const unreachable = open('lvq-pg-ebonds-unavailable');
const toQuestions = way(questionsText.Hdr_Page, open('lvq-pg-ebonds-questions'), { icon: 'c-question' });

export const summaries = menuPage({
  title: text.Hdr_Summaries,
  entry: call(advice.getDiscussionSummaries, {
    several: enter,
    one: open('lvq-pg-ebonds-summary'),
    none: open('lvq-pg-ebonds-none'),
    error: unreachable,
  }),
  intro: text.Txt_Summaries,
  rows: [
    ways(advice.summaryRows, tell(advice.chooseSummary, { then: open('lvq-pg-ebonds-summary') })),
    toQuestions,
  ],
});

export const questions = asSheet(faqPage({ title: questionsText.Hdr_Page, questions: advice.questions }));

export const unavailable = unavailablePage({ title: text.Hdr_Unavailable, start });

export const none = unavailablePage({ title: text.Hdr_None, message: text.Txt_None });

/** Back from where he has put it right, he tries again. */
export const hindered = unavailablePage({
  title: text.Hdr_Hindered,
  start,
  entry: onlyIf(advice.isHindered, start),
  message: advice.obstacleText,
  blocks: [
    ways(
      advice.remedy,
      call(advice.putRight, {
        profile: toScreen('RISKPROFILE', advice.relationship),
        knowledge: toScreen('PRODUCTKNOWLEDGE', { from: 'ECD' }),
        ask: toScreen('CHATTERMS'),
      }),
    ),
  ],
});

const approve = call(advice.approve, {
  received: open('lvq-pg-ebonds-received'),
  refused: refusal,
  unknown: start,
});

export const summary = reviewPage({
  title: text.Hdr_ReviewOrder,
  entry: call(advice.getDiscussionSummaryDetails, {
    GET_DS_SUCCESS: enter,
    hindered: open('lvq-pg-ebonds-hindered'),
    lost: start,
    error: unreachable,
  }),
  intro: advice.description,
  blocks: [
    section({}, [
      ways(advice.orderRows, tell(advice.chooseOrder, { then: open('lvq-pg-ebonds-order') })),
      way(text.Txt_UndoInstruction, open('lvq-pg-ebonds-undo'), {
        icon: 'c-refresh',
        when: advice.isEdited,
      }),
    ]),
    section({}, [
      details(advice.getSettlementDetails),
      way(text.Hdr_TotSttlAmt_Info, open('lvq-pg-ebonds-settlement'), { icon: 'c-info' }),
      toQuestions,
    ]),
    section({}, [
      way(text.Lnk_Terms, tagged(tags.termsOpened, tell(advice.openTCPDF)), { icon: 'c-document' }),
      consent(advice.termsConsent, tell(advice.reviewDisclaimerCheckBox)),
      consent(
        advice.noticeConsent,
        call(advice.reviewWarningDisclaimerCheckBox, { notice: open('lvq-pg-ebonds-notice'), ticked: stay }),
        { when: advice.isWarned },
      ),
    ]),
    note(advice.hint),
  ],
  confirm: [
    text.Btn_Approve,
    tagged(
      tags.approved(text.Btn_Approve),
      call(advice.whenToApprove, { late: open('lvq-pg-ebonds-late'), now: approve }),
    ),
    { enabled: advice.canApprove },
  ],
  cancel: [text.Btn_Reject, tagged(tags.rejected(text.Btn_Reject), open('lvq-pg-ebonds-reject'))],
});

const midway = onlyIf(advice.canDecide, start);

export const settlement = sheet({
  title: text.Hdr_TotSttlAmt_Info,
  entry: midway,
  blocks: [paragraph(text.Txt_TotSttlAmt_Info)],
});

export const notice = sheet({
  title: text.Hdr_Notice,
  entry: midway,
  blocks: [paragraph(text.Txt_Notice)],
});

export const undo = confirmSheet({
  title: text.Hdr_Undo,
  entry: midway,
  intro: text.Txt_Undo,
  confirm: [
    text.Btn_Undo,
    call(advice.editResetConfirm, {
      success: close(),
      refused: replace('lvq-pg-ebonds-refused'),
      unknown: start,
    }),
  ],
});

export const late = confirmSheet({
  title: text.Hdr_PostCutOff,
  entry: midway,
  intro: text.Txt_PostCutOff,
  confirm: [text.Btn_GoOn, close(1, approve)],
});

export const reject = confirmSheet({
  title: text.Hdr_Reject,
  entry: midway,
  intro: text.Txt_Reject,
  confirm: [
    text.Btn_Reject,
    call(advice.reject, {
      cancelled: open('lvq-pg-ebonds-cancelled'),
      refused: replace('lvq-pg-ebonds-refused'),
      unknown: start,
    }),
    { look: 'negative' },
  ],
  cancel: [text.Btn_Keep, back],
});

const askManager = toScreen('CHATTERMS');

export const refused = errorSheet({
  title: text.Hdr_Refused,
  done: [text.Btn_Close, call(advice.closeRefusal, { again: close(), over: start })],
  also: [text.Btn_ContactRelnMgr, askManager, { when: advice.isTalvaneSupported }],
});

export const received = resultPage({
  title: text.Hdr_OrderReci,
  entry: onlyIf(advice.isReceived, start),
  message: text.Txt_OrdRcvInfo,
  details: advice.placedLines,
  blocks: [
    heading(text.Txt_NextStepsTitle),
    way(text.Txt_TrckYrOrd, toScreen('EBONDS', advice.placedIn), {
      icon: 'c-checklist',
      note: text.Txt_TrckYrOrdDesc,
    }),
  ],
  done: [text.Btn_Done, leave],
});

export const cancelled = resultPage({
  kind: 'nothing',
  title: text.Hdr_OrderCanc,
  entry: onlyIf(advice.isCancelled, start),
  message: text.Txt_OrdCancInfo,
  done: [text.Btn_Done, leave],
  also: [
    text.Btn_ContactRelnMgr,
    tagged(tags.managerAsked(text.Btn_ContactRelnMgr), askManager),
    { when: advice.isTalvaneSupported },
  ],
});
