/*
 * Shows the list of applications and, as a sheet, a single one. A tap goes to the provider's
 * choose, which remembers the application and names the way to take.
 */
import {
  asSheet,
  call,
  close,
  emptyList,
  menuPage,
  onlyIf,
  open,
  pageView,
  provider,
  reviewPage,
  section,
  toLegacy,
  toScreen,
  ways,
  withCountryCode,
} from '#lumora/builders';
import { text } from './texts';

const my = provider('MyApplication');

/**
 * The keys given to call are the words that choose returns, and must change together with it.
 * Where it returns undefined, it has already opened something itself.
 */
export const list = menuPage({
  title: text.Hdr_List,
  tag: pageView(withCountryCode('MobileApp|Lumora|My Applications')),
  rows: [
    section({}, [
      ways(
        my.viewApplicationTrackerSummary,
        call(my.choose, {
          contactPage: toScreen('GETINTOUCH'),
          limitScreen: toScreen('goPcli100'),
          account: toLegacy('ADA', my.goAccountDetails),
          details: open('lvq-pg-myapplications-one'),
        }),
      ),
    ]),
    emptyList(text.Txt_None, { when: my.hasNone }),
  ],
});

/**
 * Intro and details both need a chosen application, so without one the customer is led back to the
 * list.
 */
export const one = asSheet(
  reviewPage({
    title: text.Hdr_One,
    entry: onlyIf(my.hasRequest, open('lvq-pg-myapplications-list')),
    intro: my.standing,
    details: my.details,
    confirm: [text.Btn_Close, close()],
  }),
);
