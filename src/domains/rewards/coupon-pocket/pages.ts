/*
 * Lays out the screens of the pocket: each names what has to hold on entry, its blocks and where a
 * tap leads, while MyPocket holds the state and works out what shows. The start, the second layout
 * and the voucher list enter through a call whose answer either lets the page show or leads to
 * another. The tab contents and the sheets for sorting, details and deletion load nothing
 * themselves; they check that the state is there and otherwise lead to the start.
 */
import {
  block,
  button,
  call,
  chips,
  close,
  confirmSheet,
  details,
  emptyList,
  enter,
  errorSheet,
  heading,
  note,
  onlyIf,
  open,
  page,
  paragraph,
  pickerSheet,
  provider,
  replace,
  section,
  sheet,
  tabs,
  tagged,
  tell,
  unavailablePage,
  way,
  ways,
} from '#lumora/builders';
import { savedSorted } from './tags';
import { text } from './texts';

const mine = provider('MyPocket');
const rewards = provider('RedemptionCatalogue');
const start = open('lvq-pg-savedoffers-000');
const error = open('lvq-pg-savedoffers-unavailable');
const vouchersV2 = open('lvq-pg-savedoffers-v2-vouchers');

/**
 * Shared by the pages that load the pocket on entry, so that sorting and the new look at the bank
 * work alike on them.
 */
const ofPocket = {
  onShown: tell(mine.refreshKept),
  action: {
    icon: 'c-sort',
    label: text.Btn_Sort,
    onTap: tagged(savedSorted, open('lvq-pg-savedoffers-sort')),
  },
};

/**
 * With isMyPocketV2Enabled, the answer leads away from here to the second layout or straight to
 * its vouchers; the two that enter belong to the layout with tabs.
 */
export const pocket = page({
  ...ofPocket,
  titleFrom: mine.getMyPocketHeaderText,
  entry: call(mine.refreshMyPocketAction, {
    mypocket: enter,
    goYourVoucherV2: enter,
    mypocketv2: open('lvq-pg-savedoffers-v2-000'),
    goMyVoucherListPageFromV2: vouchersV2,
    error,
  }),
  blocks: [
    tabs({
      isEqualTabs: true,
      from: mine.tabs,
      onSelect: tagged(mine.getMyPocketPageTabsClickSiteCatalyst, tell(mine.updateSelectTab)),
    }),
  ],
});

/**
 * Guards what can't load the pocket by itself, such as a tab's content or the sorting sheet.
 */
const openPocket = onlyIf(mine.isOpen, start);
/**
 * The tapped row carries its entry as payload. It has to be stored before the details open, since
 * they read nothing else.
 */
const look = tell(mine.choose, { then: open('lvq-pg-savedoffers-details') });

const filterCoupons = chips(
  text.Lbl_Filter,
  mine.couponCategories,
  tagged(mine.getSavedOfferClickFilterSiteCatalyst, tell(mine.filterCoupons)),
  { when: mine.hasCouponCategories },
);

/** Vouchers have a page of their own. Of the coupons the new ones come first, and what is over only for whoever asks. */
export const pocketV2 = page({
  ...ofPocket,
  titleFrom: mine.getMyPocketHeaderText,
  entry: call(mine.openPocketV2, {
    mypocketv2: enter,
    goMyVoucherListPageFromV2: vouchersV2,
    mypocket: start,
    goYourVoucherV2: start,
    error,
  }),
  blocks: [
    section({}, [way(text.Tab_Vouchers, vouchersV2, { icon: 'c-voucher', note: text.Txt_Vouchers })]),
    emptyList(text.Txt_NoCoupon, { when: mine.hasNoCoupons }),
    heading(text.Lbl_recentlyAwarded, { when: mine.hasNewCoupons }),
    block('v2-image-label-group', {
      from: mine.recentlyAwarded,
      viewmode: 'scroller-x-view',
      set: { variation: 'card', imgVariation: 'large' },
      on: { buttonClicked: look },
    }),
    filterCoupons,
    ways(mine.earlierCoupons, look),
    button(text.Btn_ShowOver, tell(mine.showOver), { look: 'link', when: mine.hidesSome }),
  ],
});

export const coupons = page({
  entry: openPocket,
  blocks: [
    emptyList(text.Txt_NoCoupon, { when: mine.hasNoCoupons }),
    filterCoupons,
    ways(mine.coupons, look),
  ],
});

/**
 * Stands in the voucher tab as well as on the voucher list, so a change here shows in both.
 */
const bought = [
  emptyList(text.Txt_NoVoucher, { when: mine.hasNoVouchers }),
  chips(text.Lbl_Filter, mine.voucherCategories, tell(mine.filterVouchers), {
    when: mine.hasVoucherCategories,
  }),
  ways(mine.vouchers, look),
  button(text.Btn_Catalogue, open('lvq-pg-redemptioncatalogue-000'), { look: 'secondary' }),
  button(
    text.Btn_VoucherList,
    call(rewards.openListFromPocket, {
      list: open('lvq-pg-redemptioncatalogue-list'),
      noCard: open('lvq-pg-redemptioncatalogue-no-card'),
      error: open('lvq-pg-redemptioncatalogue-unavailable'),
    }),
    { look: 'secondary' },
  ),
];

export const vouchers = page({ entry: openPocket, blocks: bought });

/** The vouchers of a pocket that has no tabs. */
export const voucherList = page({
  ...ofPocket,
  title: text.Tab_Vouchers,
  entry: call(mine.refreshMyPocketAction, {
    mypocketv2: enter,
    goMyVoucherListPageFromV2: enter,
    mypocket: start,
    goYourVoucherV2: start,
    error,
  }),
  blocks: bought,
});

/**
 * Picking stores the rule and closes the sheet; the lists beneath read the rule from the same
 * state.
 */
export const sorting = pickerSheet({
  title: text.Hdr_Sort,
  entry: openPocket,
  options: mine.sortingOptions,
  onPick: tell(mine.sort, { then: close() }),
});

/**
 * Success and an unknown outcome both lead to the start, which loads the pocket anew and so shows
 * what became of the entry. Only a refusal opens the failure sheet, in place of this one.
 */
export const kept = sheet({
  titleFrom: mine.getYourVoucherRedeemedOfferDetailPageHeader,
  entry: onlyIf(mine.hasChosen, start),
  blocks: [paragraph(text.Txt_Code, { when: mine.canUse }), details(mine.keptDetails), note(mine.terms)],
  footer: [
    button(
      text.Btn_Used,
      call(mine.useOffer, {
        goMyPocketPage: start,
        refused: replace('lvq-pg-savedoffers-failed'),
        unknown: start,
      }),
      { when: mine.canMarkUsed },
    ),
    button(text.Btn_Delete, open('lvq-pg-savedoffers-delete'), { look: 'secondary', when: mine.canDelete }),
  ],
});

/**
 * It lies on top of the details, so a refusal closes two sheets before the failure shows; keeping
 * the entry closes just this one.
 */
export const deletion = confirmSheet({
  titleFrom: mine.getDeleteHeaderText,
  entry: onlyIf(mine.hasChosen, start),
  intro: mine.deletionWarning,
  confirm: [
    text.Btn_DeleteIt,
    call(mine.delOfferAction, {
      goMyPocketPage: start,
      refused: close(2, open('lvq-pg-savedoffers-failed')),
      unknown: start,
    }),
    { look: 'negative' },
  ],
  cancel: [text.Btn_Keep, close()],
});

export const failed = errorSheet({ title: text.Hdr_Failed, message: text.Txt_WhereToLook });

export const unavailable = unavailablePage({
  title: text.Hdr_Unavailable,
  start,
});
