/*
 * Moves a debit card to another paying account in steps: list the cards, choose one, choose an
 * account, review, confirm. With a single active card the first step goes straight on to the
 * accounts. The chosen card is remembered by the call's flow, and the reviewed pair of card and
 * account is held by the orders until it is confirmed. Two families of forms share these functions
 * and differ in how the last step is proved.
 */
import type { Answers, FormCall } from '#stand-ins/bank/answer';
import { oneOf } from '#stand-ins/bank/books/books';
import { payingAccounts } from '#stand-ins/bank/books/cash-accounts';
import type { Account, DebitCard } from '#stand-ins/bank/books/records';
import { linkTo } from '#stand-ins/bank/books/wallets';
import { notInUse } from '#stand-ins/bank/cards';
import { askForCode } from '#stand-ins/bank/code-by-message';
import { orders } from '#stand-ins/bank/orders';
import { describe, describeDebitCard, masked } from '#stand-ins/bank/profile';
import { protect } from '#stand-ins/bank/proofs';
import { Refusal } from '#stand-ins/bank/refusal';
import { remember } from '#stand-ins/bank/sessions';

/**
 * Carries the card from listAccounts to verify, whose form fields are read for the account alone.
 */
const chosen = remember((): { card?: DebitCard } => ({}));
/**
 * Holds what was reviewed, so that confirming acts on that pair and not on fields sent with the
 * last step.
 */
const links = orders<{ readonly card: DebitCard; readonly account: Account }>();

const cardsOf = ({ customer: { books } }: FormCall) =>
  books.debitCards.filter(({ status }) => status === 'active');

function listCards(call: FormCall) {
  const cards = cardsOf(call);
  const [card] = cards;
  if (!card) throw new Refusal('NO_CARD', 'You have no debit card that is in use.');
  // With one account there is nothing to change to, so the customer is told before he chooses
  // anything.
  if (payingAccounts(call).length < 2)
    throw new Refusal('ONE_ACCOUNT', 'For this you need more than one account with us.');
  const { books } = call.customer;
  const listed = cards.map((one) => ({
    ...describeDebitCard(one),
    cardUUID: one.id,
    cardNum: masked(one),
    accUUID: one.account.id,
    linkedAccount: describe(books, one.account),
  }));
  // With several cards the customer goes to the card list and nothing is chosen yet. With one,
  // listAccounts stores that card as chosen, and the answer carries the accounts along with the
  // cards.
  const next = cards.length > 1 ? ({ transID: 'NavigateToCardList' } as const) : listAccounts(call, card);
  return { ...next, cards: listed };
}

function listAccounts(call: FormCall, card: DebitCard) {
  // Has to be stored before the answer goes out, since verify refuses a flow without a card.
  // Choosing again in the same flow replaces the earlier card.
  chosen(call.flow).card = card;
  const accounts = payingAccounts(call).map((account) => ({
    ...describe(call.customer.books, account),
    accUUID: account.id,
    isDefault: account === card.account,
  }));
  return { transID: 'NavigateToAccountList', accounts } as const;
}

function chooseCard(call: FormCall) {
  // Searches the active cards again, so a card locked since the list was shown is not found.
  const card = cardsOf(call).find(({ id }) => id === call.fields['cardUUID']);
  if (!card) throw notInUse();
  return listAccounts(call, card);
}

function verify(call: FormCall) {
  const { card } = chosen(call.flow);
  const account = payingAccounts(call).find(({ id }) => id === call.fields['crd-linkage-acc-uuid']);
  // Accounts are compared as objects, here and for isDefault, so payingAccounts has to hand out
  // the same records that cards point to; copies would make the present account look like another
  // one.
  if (!card || !account || account === card.account)
    throw new Refusal('NO_OTHER_ACCOUNT', 'Please choose another account for your card.');
  links.review(call, { card, account });
  return { transID: 'NavigateToVerification' };
}

const link = (call: FormCall) =>
  links.confirm(call, ({ card, account }) => {
    // He may have locked the one and closed the other since.
    if (card.status !== 'active') throw notInUse();
    // Looks the account up again by its id among those that can pay now, instead of trusting the
    // record kept at review.
    linkTo(card, oneOf(payingAccounts(call), account.id));
    return { transID: 'NavigateToConfirmation' } as const;
  });

/** A debit card can draw on another account than the one that it came with. */
export const cardLinkage: Answers = {
  ways: [
    {
      group: 'Cards',
      label: 'Link a debit card to an account',
      key: 'CardLinkage',
      isLegacy: true,
      shows: 'Debit Card Linkage',
    },
    {
      group: 'Cards',
      label: 'Change the account of a debit card',
      key: 'LUMORA_CARDLINKAGE',
      shows: 'Link a debit card',
    },
  ],
  forms: {
    'account_linkage/ktro_crdLink_init': { cardLinkageInit: listCards },
    'account_linkage/ktro_crdLink_accDetail': { getAccountList: chooseCard },
    'account_linkage/ktro_crdLink_verification': { verify },
    'account_linkage/ktro_crdLink_confirmation': {
      confirmation: protect('account_linkage/ktro_crdLink_confirmation', link),
    },
    'cardLinkageInit/ktro_crdLink_init': { cardLinkageInit: listCards },
    'cardLinkageInit/ktro_crdLink_accDetail': { getAccountList: chooseCard },
    'cardLinkageVerification/ktro_crdLink_verification': { verify },
    'cardLinkageConfirmation/ktro_crdLink_confirmation': {
      // The link is handed over as a function, so the card isn't moved until askForCode runs it.
      // The other family of forms goes through protect instead.
      confirmation: (call) => askForCode(call, () => link(call)),
    },
  },
  pages: {
    cardLinkageInit: { action: 'QXZ/cards/linkage.action' },
    cardLinkageVerification: { action: 'QXZ/cards/linkageVerification.action' },
    cardLinkageConfirmation: { action: 'QXZ/cards/linkageConfirmation.action' },
  },
};
