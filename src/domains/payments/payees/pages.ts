/*
 * Describes the payee list, the page for when it can't be had, and the sheet of one payee. Opening
 * the list calls `getPayeeList`, whose returned word, `payees` or `error`, picks the branch. A
 * tapped payee is stored by `choose` before the sheet opens, and the sheet reads him from the
 * provider. Paying him is handed to the `ExternalDomestic` provider.
 */
import {
  asSheet,
  block,
  call,
  details,
  enter,
  heading,
  leave,
  menuPage,
  more,
  onlyIf,
  open,
  paragraph,
  provider,
  tagged,
  tell,
  toLegacy,
  unavailablePage,
  way,
  ways,
} from '#lumora/builders';
import { payeesClick, payeesErrorView, payeesView } from './tags';
import { text } from './texts';

const manage = provider('ManagePayee');
const transfer = provider('ExternalDomestic');
const start = open('lvq-pg-payees-list');
const amount = open('lvq-pg-ukfast-amount');

/**
 * The "no payee" line and the rows below it don't depend on the list having entries, so other
 * payments and changes stay within reach when a search finds nobody.
 */
export const payees = menuPage({
  title: text.Hdr_Payees,
  tag: payeesView('Payees'),
  entry: call(manage.getPayeeList, {
    payees: enter,
    error: tagged(payeesErrorView, open('lvq-pg-payees-unavailable')),
  }),
  rows: [
    block('v2-search-bar', {
      from: manage.search,
      set: { placeholder: text.Lbl_Search },
      on: { valueChanged: tell(manage.searchPayeeByKeyword) },
    }),
    // What it brings stands at the top.
    more(text.Btn_More, tagged(payeesClick('Payees', 'More'), tell(manage.getMorePayeeList)), {
      when: manage.hasMore,
    }),
    ways(manage.payees, tell(manage.choose, { then: open('lvq-pg-payees-payee') })),
    paragraph(manage.noPayeeText, { when: manage.noPayeeList }),
    heading(text.Hdr_Manage),
    way(text.Btn_PayOtherBank, open('lvq-pg-ukfast-destinations'), {
      icon: 'c-transfer',
      when: manage.paysOtherBanks,
    }),
    way(text.Btn_Change, toLegacy('PNT_ManagePayees'), { icon: 'c-edit' }),
  ],
  onBack: leave,
});

export const unavailable = unavailablePage({ title: text.Hdr_Unavailable, start });

/**
 * Guarded by `hasPayee`, with the list as the way out, because title and details need a chosen
 * payee.
 */
export const payee = asSheet(
  menuPage({
    titleFrom: manage.payeeName,
    entry: onlyIf(manage.hasPayee, start),
    rows: [
      details(manage.details),
      ways(
        manage.waysToPay,
        call(transfer.paySavedPayee, {
          amount,
          ineligible: open('lvq-pg-ukfast-ineligible'),
          error: open('lvq-pg-ukfast-unavailable'),
        }),
      ),
    ],
  }),
);
