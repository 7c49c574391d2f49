/*
 * Describes the booster's history as pages built from members of one provider. The history page's
 * entry call fetches the months, and its outcome decides whether the history goes on or one of the
 * two unavailable pages opens. A tapped month is handed to choose before the month page opens,
 * because that page reads the chosen month back from the provider.
 */
import {
  asSheet,
  call,
  close,
  details,
  emptyList,
  enter,
  leave,
  menuPage,
  onlyIf,
  open,
  page,
  paragraph,
  provider,
  section,
  toScreen,
  unavailablePage,
  tell,
  ways,
} from '#lumora/builders';
import { historyText, text } from './page-texts';

const booster = provider('SavingsInterestHistory');
const start = open('lvq-pg-hysa-history');

export const history = menuPage({
  title: text.Hdr_Page,
  entry: call(booster.hysaInterestHistoryApi, {
    history: enter,
    noAccount: open('lvq-pg-hysa-no-account'),
    error: open('lvq-pg-hysa-unavailable'),
  }),
  onBack: leave,
  rows: [
    ways(booster.getInterestChart, open('lvq-pg-hysa-history-info')),
    ways(booster.monthRows, tell(booster.choose, { then: open('lvq-pg-hysa-month') })),
    emptyList(text.Txt_None, { when: booster.hasNone }),
  ],
  footer: [text.Btn_Booster, toScreen('SURGELLE')],
});

export const unavailable = unavailablePage({ title: text.Hdr_Unavailable, start });

export const noAccount = unavailablePage({ title: text.Hdr_NoAccount, message: text.Txt_NoAccount });

export const info = asSheet(
  menuPage({
    title: text.Hdr_Info,
    rows: [paragraph(text.Txt_Info)],
    footer: [historyText.Txt_HYSAInterestList_InfoDone, close()],
  }),
);

/**
 * Both blocks need a chosen month, so hasMonth is tested on entry, with the history page as the
 * other way.
 */
export const month = page({
  titleFrom: booster.monthName,
  entry: onlyIf(booster.hasMonth, start),
  blocks: [section({}, [details(booster.monthLines)]), section({}, [details(booster.criteriaLines)])],
});
