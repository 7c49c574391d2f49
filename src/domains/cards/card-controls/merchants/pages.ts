/*
 * Describes the list of shops that a debit card trusts, with its search, and the sheet that
 * removes one of them. A tap on a row stores the shop in the provider before the sheet opens, and
 * the sheet needs that shop to let the customer in.
 */
import {
  back,
  block,
  call,
  close,
  confirmSheet,
  emptyList,
  enter,
  errorSheet,
  into,
  onlyIf,
  open,
  page,
  paragraph,
  provider,
  replace,
  section,
  tell,
  unavailablePage,
} from '#lumora/builders';
import { merchantsText as text } from '../texts';

const trusted = provider('TrustedMerchants');
const start = open('lvq-pg-cardcontrols-merchants');

export const merchants = page({
  title: text.Hdr_Merchants,
  entry: call(trusted.navigateToDeleteMerchants, {
    success: enter,
    gone: open('lvq-pg-managecards-cards'),
    error: open('lvq-pg-cardcontrols-no-merchants'),
  }),
  blocks: [
    paragraph(text.delete_whitelist_merchant, { when: trusted.hasMerchants }),
    section({}, [
      block('v2-option-picker', {
        from: into('options', trusted.rows),
        when: trusted.hasMerchants,
        set: { searchLabel: text.Txt_3DS_Merchant_SearchMerchant, noResult: text.Txt_NoResult },
        on: {
          itemClicked: tell(trusted.choose, { then: open('lvq-pg-cardcontrols-remove-merchant') }),
          searchChanged: tell(trusted.searchByKeywordResult),
        },
      }),
    ]),
    emptyList(text.Txt_None, { when: trusted.hasNone }),
  ],
});

export const unavailable = unavailablePage({ title: text.Hdr_Unavailable, start, leave: back });

/**
 * After 'removed' it is enough to close, because the provider has already taken the shop out of
 * its lists. After 'unknown' the list page opens anew and asks the bank, which shows whether the
 * shop is still there.
 */
export const remove = confirmSheet({
  title: text.Hdr_Remove,
  entry: onlyIf(trusted.hasMerchant, start),
  intro: text.Txt_Remove,
  details: trusted.summary,
  confirm: [
    text.Btn_Remove,
    call(trusted.remove, {
      removed: close(),
      refused: replace('lvq-pg-cardcontrols-not-removed'),
      unknown: start,
    }),
    { look: 'negative' },
  ],
});

export const notRemoved = errorSheet({ title: text.Hdr_Failed });
