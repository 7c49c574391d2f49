/*
 * Describes the menu, the list of parties with access and the sheet that ends it, as data for the
 * builders. The provider's methods do the work and return a word, such as 'listed' or 'removed',
 * and the object given to call() maps each word to a way on. A partner chosen in the list reaches
 * the sheet through the provider's state, not through the way itself.
 */
import {
  call,
  confirmSheet,
  enter,
  errorSheet,
  menuPage,
  onlyIf,
  open,
  provider,
  replace,
  tell,
  unavailablePage,
  ways,
} from '#lumora/builders';
import { pageTags as tags } from './page-tags';
import { menuText, partiesText as text } from './texts';

const openBanking = provider('OpenBankingThirdPartyRemoveAccess');
const list = open('lvq-pg-openbanking-parties');

export const menu = menuPage({
  title: menuText.Hdr_Page,
  entry: call(openBanking.setEntryPointFromNativeDeeplink, {
    menu: enter,
    saveExit: open('lvq-pg-openbanking-proceed'),
    Deeplink: open('lvq-pg-openbanking-view'),
  }),
  intro: menuText.Txt_Page,
  rows: [
    ways(
      openBanking.openBankingMenuList,
      call(openBanking.chooseFeature, {
        financialView: open('lvq-pg-openbanking-view'),
        thirdParties: list,
      }),
    ),
  ],
});

/**
 * An empty list counts as 'listed' too; partiesNotice then gives the text for it.
 */
export const parties = menuPage({
  title: text.Hdr_Page,
  tag: tags.parties,
  entry: call(openBanking.getBankDetails, {
    listed: enter,
    error: open('lvq-pg-openbanking-parties-unavailable'),
  }),
  intro: openBanking.partiesNotice,
  rows: [
    ways(
      openBanking.partnerRows,
      tell(openBanking.choosePartner, { then: open('lvq-pg-openbanking-remove') }),
    ),
  ],
});

export const partiesUnavailable = unavailablePage({
  title: text.Hdr_Unavailable,
  start: list,
  leave: open('lvq-pg-openbanking-menu'),
});

/**
 * The sheet's lines, note and confirmation all need the partner that choosePartner() has set,
 * hence the check on entry, with the list as the other way.
 */
export const remove = confirmSheet({
  title: text.Hdr_Remove,
  entry: onlyIf(openBanking.hasPartner, list),
  details: openBanking.partnerLines,
  note: openBanking.partnerInfo,
  confirm: [
    text.Btn_Remove,
    call(openBanking.confirmYes, {
      removed: list,
      refused: replace('lvq-pg-openbanking-not-removed'),
      unknown: list,
    }),
  ],
});

export const notRemoved = errorSheet({ title: text.Hdr_NotRemoved, message: text.Txt_NotRemoved });
