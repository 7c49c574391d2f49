/*
 * Lays out the way to the reports there are: a page before the list, the list, a notice before a
 * report opens, and a sheet for when it can't be shown. Rows and conditions come from the
 * provider, whose returned outcomes pick the next page.
 */
import {
  button,
  call,
  chips,
  close,
  confirmSheet,
  emptyList,
  enter,
  errorSheet,
  headline,
  menuPage,
  note,
  onlyIf,
  open,
  provider,
  replace,
  stay,
  tagged,
  tell,
  ways,
} from '#lumora/builders';
import { clicks } from './tags';
import { listText as text, noticeText } from './texts';

const advisor = provider('AdvisorReport');
const start = open('lvq-pg-fhw-reports');

/** Once in a session. */
export const before = menuPage({
  title: text.Hdr_Before,
  entry: call(advisor.arrive, { new: enter, known: start }),
  rows: [headline('c-chart', text.Hdr_BeforeIntro, text.Txt_Before)],
  footer: [
    text.Btn_Before,
    tagged(clicks.proceed, tell(advisor.proceed, { then: replace('lvq-pg-fhw-reports') })),
  ],
});

/**
 * Asks again within the same visit, whereas openList on entry begins a new one. Groups and the
 * chosen filter therefore stay on the page while the answer is awaited.
 */
const refresh = call(advisor.getReportList, { listed: stay });

export const reports = menuPage({
  title: text.Hdr_Reports,
  entry: call(advisor.openList, { listed: enter }),
  action: { icon: 'c-refresh', label: text.Btn_Refresh, onTap: refresh },
  onPullDown: refresh,
  rows: [
    note(advisor.reportListSubHeader),
    emptyList(text.Txt_WealthFHWLanding_UnableToLoad, { when: advisor.fhwListErr }),
    button(text.Btn_WealthFHWLanding_Retry, refresh, { when: advisor.fhwListErr, look: 'secondary' }),
    chips(text.Lbl_Relationship, advisor.filters, tell(advisor.filter), { when: advisor.hasSeveral }),
    emptyList(advisor.emptyText, { when: advisor.isEmpty }),
    ways(
      advisor.reportRows,
      tagged(clicks.report, call(advisor.chooseReport, { ready: open('lvq-pg-fhw-notice') })),
    ),
  ],
  footer: [
    text.Btn_New,
    tagged(clicks.newReport, open('lvq-pg-fhw-generate')),
    { when: advisor.hasInvested },
  ],
});

/**
 * chooseReport puts the report into the visit before this sheet opens. Without one there is
 * nothing to confirm, and the entry leads to the list.
 */
export const notice = confirmSheet({
  title: noticeText.Hdr_Notice,
  entry: onlyIf(advisor.hasReport, start),
  intro: noticeText.Txt_Notice,
  confirm: [
    noticeText.Btn_Okay,
    tagged(
      clicks.noticeRead,
      call(advisor.openReport, { shown: close(), refused: replace('lvq-pg-fhw-not-shown') }),
    ),
  ],
  cancel: [noticeText.Btn_Cancel, tagged(clicks.noticeLeft, close())],
});

export const notShown = errorSheet({ title: noticeText.Hdr_NotShown });
