import {
  button,
  call,
  chips,
  close,
  confirmSheet,
  details,
  emptyList,
  enter,
  errorSheet,
  note,
  onlyIf,
  open,
  page,
  paragraph,
  pickerSheet,
  provider,
  replace,
  sheet,
  tabs,
  tagged,
  tell,
  unavailablePage,
  ways,
} from '#lumora/builders';
import { savedSorted } from './tags';
import { text } from './texts';

const mine = provider('MyPocket');
const start = open('lvq-pg-savedoffers-000');

export const pocket = page({
  titleFrom: mine.getMyPocketHeaderText,
  entry: call(mine.refreshMyPocketAction, {
    mypocketv2: enter,
    error: open('lvq-pg-savedoffers-unavailable'),
  }),
  onShown: tell(mine.refreshKept),
  action: {
    icon: 'c-sort',
    label: text.Btn_Sort,
    onTap: tagged(savedSorted, open('lvq-pg-savedoffers-sort')),
  },
  blocks: [
    tabs({
      isEqualTabs: true,
      from: mine.tabs,
      onSelect: tagged(mine.getMyPocketPageTabsClickSiteCatalyst),
    }),
  ],
});

const openPocket = onlyIf(mine.isOpen, start);
const look = tell(mine.choose, { then: open('lvq-pg-savedoffers-details') });

export const coupons = page({
  entry: openPocket,
  blocks: [
    emptyList(text.Txt_NoCoupon, { when: mine.hasNoCoupons }),
    chips(
      text.Lbl_Filter,
      mine.couponCategories,
      tagged(mine.getSavedOfferClickFilterSiteCatalyst, tell(mine.filterCoupons)),
      {
        when: mine.hasCouponCategories,
      },
    ),
    ways(mine.coupons, look),
  ],
});

export const vouchers = page({
  entry: openPocket,
  blocks: [
    emptyList(text.Txt_NoVoucher, { when: mine.hasNoVouchers }),
    chips(text.Lbl_Filter, mine.voucherCategories, tell(mine.filterVouchers), {
      when: mine.hasVoucherCategories,
    }),
    ways(mine.vouchers, look),
    button(text.Btn_Catalogue, open('lvq-pg-redemptioncatalogue-000'), { look: 'secondary' }),
  ],
});

export const sorting = pickerSheet({
  title: text.Hdr_Sort,
  entry: openPocket,
  options: mine.sortingOptions,
  onPick: tell(mine.sort, { then: close() }),
});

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

export const deletion = confirmSheet({
  titleFrom: mine.getDeleteHeaderText,
  entry: onlyIf(mine.hasChosen, start),
  intro: mine.deletionWarning,
  confirm: [
    text.Btn_DeleteIt,
    call(mine.delOfferAction, {
      goMyPocketPage: start,
      refused: replace('lvq-pg-savedoffers-failed'),
      unknown: start,
    }),
    { look: 'negative' },
  ],
  cancel: [text.Btn_Keep, close()],
});

export const failed = errorSheet({ title: text.Hdr_Failed, message: text.Txt_Failed });

export const unavailable = unavailablePage({
  title: text.Hdr_Unavailable,
  start,
});
