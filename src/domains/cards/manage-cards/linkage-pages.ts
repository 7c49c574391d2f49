/*
 * Lays out the journey that moves a debit card to another account: pick a card, pick an account,
 * then see the result. The pages hold no state of their own; they turn the outcome names returned
 * by the linkage provider into navigation. The account page and the result page check the
 * provider's state on entry and fall back to the card list, since they have nothing to show
 * without the earlier steps.
 */
import {
  back,
  block,
  call,
  cta,
  enter,
  errorSheet,
  formPage,
  into,
  leave,
  menuPage,
  onlyIf,
  open,
  provider,
  resultPage,
  tagged,
  tell,
  ways,
} from '#lumora/builders';
import { linkageErrorText as errorText, linkageText as text, linkedText } from './texts';

const link = provider('AccountLinkage');
const start = open('lvq-pg-cardlinkage-cards');
const accountList = open('lvq-pg-cardlinkage-accounts');
const unavailablePage = open('lvq-pg-cardlinkage-unavailable');

/** Where the customer sees on which account his card draws. */
const wayBack = { singlecard: open('debit-func-list'), multicard: start };

const accountsPage = 'MobileApp|Lumora|Debit Card Linkage|Select Account To Link Card';

/**
 * The entry call may skip this list: a customer with a single card, or one who came for a
 * particular card, goes on to the accounts at once.
 */
export const cards = menuPage({
  title: text.Hdr_Linkage,
  entry: call(link.getCards, {
    NavigateToCardList: enter,
    NavigateToAccountList: accountList,
    error: unavailablePage,
  }),
  intro: text.Txt_Cards,
  rows: [
    ways(
      link.cardRows,
      call(link.updateDebitcardSelection, { NavigateToAccountList: accountList, error: unavailablePage }),
    ),
  ],
});

/**
 * Update is enabled only for an account other than the present one. A refusal that has to be
 * settled elsewhere gets its own sheet, apart from other failures. The spread adds the outcomes
 * for an order whose result is unknown, which lead back to where the customer can look.
 */
export const accounts = formPage({
  title: text.Hdr_Linkage,
  entry: onlyIf(link.hasAccounts, start),
  intro: link.question,
  fields: [
    block('v2-option-picker', {
      from: into('options', link.accountOptions),
      on: { itemClicked: tell(link.chooseAccount) },
    }),
  ],
  submit: [
    text.Btn_Update,
    tagged(
      cta(accountsPage, ['Select Account To Link Card:Update', 'Button', 'Footer'], {
        site_name: 'Banking',
        action: `|${accountsPage}`,
      }),
      call(link.updateAccSelection, {
        success: open('lvq-pg-cardlinkage-linked'),
        error: open('lvq-pg-cardlinkage-failed'),
        errorPopUp: open('lvq-pg-cardlinkage-ineligible'),
        ...wayBack,
      }),
    ),
    { enabled: link.canUpdate },
  ],
});

export const unavailable = resultPage({
  kind: 'failure',
  title: errorText.Txt_AcctLinkage_Service_not_available,
  done: [linkedText.Lbl_AcctLinkage_Done, back],
});

export const failed = errorSheet({ title: errorText.Txt_AcctLinkage_unable_switch_account });

export const ineligible = errorSheet({
  title: errorText.Txt_AcctLinkage_unable_switch_account,
  message: errorText.Txt_AcctLinkage_ineligible_debit_card_content,
});

export const linked = resultPage({
  title: linkedText.Hdr_Linked,
  entry: onlyIf(link.isLinked, start),
  message: linkedText.Txt_Linked,
  details: link.summary,
  done: [linkedText.Lbl_AcctLinkage_Done, call(link.accountLinkConfirm, { ...wayBack, leave })],
});
