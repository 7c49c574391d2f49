/*
 * Describes the pages on which a customer browses the catalogue: its two versions, the choice of a
 * card, the lists with their sorting, and the pages for no card or no answer. The pages hold no
 * state: they read it from RedemptionCatalogueFdm, and the keys that its methods return are mapped
 * to the next step here. The entry of the start page loads the catalogue, so the others check that
 * it is there and name the start page as the way out.
 */
import type { Block } from '#core/domains/page';
import {
  back,
  block,
  call,
  chips,
  close,
  details,
  emptyList,
  enter,
  heading,
  menuPage,
  onlyIf,
  open,
  pickerSheet,
  provider,
  replace,
  resultPage,
  stay,
  tagged,
  tell,
  unavailablePage,
  way,
  ways,
} from '#lumora/builders';
import { catalogueView } from './tags';
import { text } from './texts';

const rewards = provider('RedemptionCatalogue');
const redemption = provider('VoucherRedemption');
const start = open('lvq-pg-redemptioncatalogue-000');
const look = open('lvq-pg-redeemofferdetails-v2-001');
/**
 * Two of the keys that goToBought can return lead to this same page.
 */
const openPocket = open('lvq-pg-savedoffers-000');
const openList = open('lvq-pg-redemptioncatalogue-list');
/**
 * Shared by both versions of the catalogue and by the lists, so that a balance changed by a
 * purchase is picked up on each of them.
 */
const onShown = tell(rewards.refreshBalance);

/**
 * The frame of both versions: the balance first, then the way to the other cards if there are
 * several, then the rows of the version, and the pocket last. Every key that goToBought can return
 * needs its entry in the pocket row.
 */
const arranged = (entry: Parameters<typeof menuPage>[0]['entry'], ...offered: readonly Block[]) =>
  menuPage({
    title: text.Hdr_Catalogue,
    tag: catalogueView,
    entry,
    onShown,
    rows: [
      details(rewards.balance),
      way(text.Btn_Cards, open('lvq-pg-redemptioncatalogue-cards'), {
        icon: 'c-card',
        when: rewards.hasSeveralCards,
      }),
      ...offered,
      way(
        text.Btn_Pocket,
        call(redemption.goToBought, {
          goMyVoucherListPageFromV2: open('lvq-pg-savedoffers-v2-vouchers'),
          goYourVoucherV2: openPocket,
          goMyVoucherListPage: openPocket,
        }),
        { icon: 'c-voucher' },
      ),
    ],
  });

/** By lists, with the favourites in front. */
export const catalogue = arranged(
  call(rewards.goToRedemptionCataloguePage, {
    RedemptionCatalogueLvqV2: enter,
    RedemptionCatalogueNative: open('lvq-pg-redemptioncatalogue-native'),
    noCard: open('lvq-pg-redemptioncatalogue-no-card'),
    error: open('lvq-pg-redemptioncatalogue-unavailable'),
  }),
  heading(text.Lbl_Popular_Section, { when: rewards.hasFavourites }),
  block('v2-image-label-group', {
    from: rewards.getCarouseWithPointsDetails,
    viewmode: 'scroller-x-view',
    set: { variation: 'card', imgVariation: 'large', direction: 'column' },
    map: { title: 'tileDisplayDescription', desc: 'tileAdditionalDescription', value: 'price' },
    on: { buttonClicked: call(rewards.takeTile, { voucher: look, list: openList }) },
  }),
  ways(
    rewards.listRows,
    tagged(rewards.getListChevronSiteCatalyst, call(rewards.openListOfCatalogue, { list: openList })),
  ),
);

/** All of them at once. */
export const catalogueV1 = arranged(
  onlyIf(rewards.hasCatalogue, start),
  emptyList(text.Txt_NoVoucher, { when: rewards.hasNoVouchers }),
  ways(rewards.allVouchers, tell(rewards.chooseFromCatalogue, { then: look })),
);

/**
 * Picking a card only records it with the reward cards. The start page then loads the catalogue
 * for it, so nothing of the former card is patched here.
 */
export const cards = pickerSheet({
  title: text.Hdr_Cards,
  entry: onlyIf(rewards.hasCatalogue, start),
  options: rewards.cardOptions,
  onPick: tell(rewards.chooseCard, { then: start }),
});

export const noCard = unavailablePage({ title: text.Hdr_NoCard, message: text.Txt_NoCard, leave: back });

/**
 * Trying again opens the start page, whose entry makes the whole load run once more.
 */
export const unavailable = resultPage({
  kind: 'failure',
  standsIn: true,
  title: text.Redemption_Catalogue_NBO_Error_Title,
  message: text.Redemption_Catalogue_NBO_Error_Sub_Title,
  // Where he was, all is as before.
  done: [text.Redemption_Catalogue_NBO_Error_Btn, back],
  also: [text.Btn_TryAgain, start],
});

/**
 * Entry needs both a catalogue and a list, as the title and the rows read the list. A filter
 * answers with 'list' and the page stays, because loadList has by then put the new list into the
 * shared state. Going back depends on where the list was opened: from the catalogue it is a plain
 * step back, from the pocket it can be a replacement by one of the pocket's pages.
 */
export const list = menuPage({
  titleFrom: rewards.getListHeader,
  tag: rewards.getVoucherListLandingSiteCatalyst,
  entry: onlyIf(rewards.hasList, start),
  onShown,
  onBack: call(rewards.voucherListBackOptionsChooseV2, {
    RedemptionCatalogueV2: back,
    goBackToMyPocketPageV1: replace('lvq-pg-savedoffers-000'),
    goBackToMyPocketPageV2: replace('lvq-pg-savedoffers-v2-000'),
    goBack: back,
  }),
  action: {
    icon: 'c-sort',
    label: text.Btn_Sort,
    onTap: open('lvq-pg-redemptioncatalogue-sort'),
  },
  rows: [
    chips(
      text.Lbl_Filter,
      rewards.categories,
      tagged(rewards.getVoucherListFilterClickSiteCatalyst, call(rewards.filter, { list: stay })),
      { when: rewards.hasCategories },
    ),
    emptyList(text.Txt_NothingListed, { when: rewards.isListEmpty }),
    ways(
      rewards.voucherRows,
      tagged(rewards.getVoucherListClickSiteCatalyst, tell(rewards.chooseFromList, { then: look })),
    ),
  ],
});

/**
 * Closes only on 'list', that is once the newly sorted list has been stored; the list page beneath
 * shows it without an entry of its own.
 */
export const sorting = pickerSheet({
  titleFrom: rewards.getVoucherListSortingListAction,
  entry: onlyIf(rewards.hasList, start),
  options: rewards.sortingOptions,
  noResult: text.Txt_NoSorting,
  onPick: call(rewards.sort, { list: close() }),
});
