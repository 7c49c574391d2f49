/*
 * Lays out the rebate's screens as data, with the provider supplying the values and taking the
 * taps. The landing page loads the account on entry, and the name of the outcome decides whether
 * it shows or gives way to the ineligible or the unavailable page. The list of all entries and the
 * question before the website rely on what that load has left in the provider, so they are guarded
 * and lead back to the landing page without it.
 */
import {
  block,
  call,
  chips,
  close,
  confirmSheet,
  details,
  emptyList,
  enter,
  menuPage,
  onlyIf,
  open,
  paragraph,
  provider,
  section,
  sheet,
  tagged,
  tell,
  unavailablePage,
  way,
} from '#lumora/builders';
import { moneyBackText } from '../shared/page-texts';
import {
  findOutTapped,
  hereTapped,
  notQualifiedView,
  proceedTapped,
  viewMoreTapped,
  websiteTapped,
  websiteView,
} from './tags';
import { text } from './texts';

const rebate = provider('MastercardRebate');
const start = open('lvq-pg-mastercardrebate-landing');
/**
 * Met once an account has been loaded. A page opened without one would have nothing to show, so
 * the customer goes to the landing page, which does the loading.
 */
const isOpen = onlyIf(rebate.isOpen, start);

export const landing = menuPage({
  title: text.Hdr_Rebate,
  tag: rebate.getMastercardDebitRebateSiteCatalyst,
  entry: call(rebate.getEligiblePage, {
    'eligible-yes': enter,
    'eligible-no': open('lvq-pg-mastercardrebate-ineligible'),
    error: open('lvq-pg-mastercardrebate-unavailable'),
  }),
  rows: [
    block('v2-headline', { from: rebate.monthTotal, set: { icon: 'c-percent' } }),
    chips(
      moneyBackText.Lbl_Months,
      rebate.months,
      tagged(rebate.getMastercardMonthButtonSiteCatalyst, tell(rebate.chooseMonth)),
      { when: rebate.hasMonths },
    ),
    details(rebate.rows),
    section({}, [
      way(text.Btn_FindOut, tagged(findOutTapped, open('lvq-pg-mastercardrebate-how')), { icon: 'c-info' }),
      way(text.Btn_ViewMore, tagged(viewMoreTapped, open('lvq-pg-mastercardrebate-all')), {
        icon: 'c-clock',
        when: rebate.isTold,
      }),
      way(text.Btn_Website, tagged(websiteTapped, open('lvq-pg-mastercardrebate-leaving')), {
        icon: 'c-globe',
      }),
    ]),
  ],
});

/**
 * Fixed words only, so unlike its neighbours it needs no guard on entry.
 */
export const how = sheet({
  title: text.Hdr_Rebate,
  blocks: [paragraph(text.Txt_How), paragraph(text.Txt_HowElse)],
});

export const all = menuPage({
  title: text.Hdr_All,
  entry: isOpen,
  rows: [details(rebate.allRows), emptyList(text.Txt_NoneYet, { when: rebate.hasNoneYet })],
});

export const leaving = confirmSheet({
  title: text.Hdr_Leaving,
  tag: websiteView,
  entry: isOpen,
  intro: text.Txt_Leaving,
  confirm: [text.Btn_Proceed, tagged(proceedTapped, tell(rebate.openSite, { then: close() }))],
  cancel: [text.Btn_Cancel, close()],
});

/**
 * Asks for itself on entry instead of relying on the landing page's answer. A yes moves the
 * customer on to the landing page, which then loads the account once more; a failed call leaves
 * him here, just as a no does.
 */
export const ineligible = unavailablePage({
  title: text.Hdr_Ineligible,
  tag: notQualifiedView,
  message: text.Txt_Ineligible,
  entry: call(rebate.getEligiblePage, { 'eligible-yes': start, 'eligible-no': enter, error: enter }),
  blocks: [
    section({}, [way(text.Btn_Here, tagged(hereTapped, tell(rebate.manageCards)), { icon: 'c-card' })]),
  ],
});

export const unavailable = unavailablePage({ title: text.Hdr_Unavailable, start });
