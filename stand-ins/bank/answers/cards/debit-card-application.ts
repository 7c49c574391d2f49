/*
 * Offers a debit card for an account that has none and issues it on order. The two forms are tied
 * together by the visit: the first puts the account there, the second takes it from there, so an
 * order without an offer before it is refused. Texts and terms for the pages are served alongside.
 */
import type { Answers, FormCall } from '#stand-ins/bank/answer';
import { goOnFrom } from '#stand-ins/bank/books/debit-earnings';
import type { Account } from '#stand-ins/bank/books/records';
import { pdfOf } from '#stand-ins/bank/pdf';
import { Refusal } from '#stand-ins/bank/refusal';
import { remember } from '#stand-ins/bank/sessions';

/** What the bank has offered in this visit: the order names nothing. */
const offers = remember((): { account?: Account } => ({}));

/**
 * Current accounts come before savings accounts, and the first that fits wins. It must be active,
 * have no silence set and be the account of no card in debitCards.
 */
const withoutCard = ({ customer: { books } }: FormCall): Account | undefined =>
  [...books.accounts('current'), ...books.accounts('savings')].find(
    (account) =>
      account.status === 'active' &&
      account.silence === undefined &&
      books.debitCards.every((card) => card.account !== account),
  );

function offer(call: FormCall) {
  const account = withoutCard(call);
  if (!account) throw new Refusal('NO_ACCOUNT', 'You have no account in use that lacks a debit card.');
  // A new offer in the same visit replaces the account of the one before.
  offers(call.session.visit).account = account;
  return { accUUID: account.id };
}

function order(call: FormCall) {
  const offered = offers(call.session.visit);
  const { account } = offered;
  if (!account)
    throw new Refusal('NO_OPEN_ORDER', 'This card has been ordered already. Please start again.', {
      status: 410,
    });
  const { books } = call.customer;
  // The lost card is looked up before the new one is issued, so the search can't come upon the new
  // card.
  const lost = books.lostDebitCard(account);
  const card = books.issueDebitCard({ account });
  if (lost) goOnFrom(lost, card, call.market);
  // Dropped only once the card is issued. A repeated order then finds no account and gets status
  // 410 instead of a second card.
  delete offered.account;
  return { transID: 'NavigateToConfirmation' as const };
}

const terms = [
  'The card draws on the account for which it was issued.',
  'Keep its PIN to yourself, and tell us at once if the card is lost.',
  'We tell you two months before we change a fee.',
];

/** Debit cards for accounts that have none. */
export const debitCardApplication: Answers = {
  ways: [
    {
      group: 'Cards',
      label: 'Apply for a debit card',
      key: 'LUMORA_DEBITCARD',
      shows: 'Apply for a debit card',
    },
  ],
  rules: {
    texts: {
      debitcard: {
        Applydebitcard_page100: {
          Txt_Intro:
            'Your card draws on the account below. We send it where your letters go, free of charge.',
        },
        Applydebitcard_page200: {
          Txt_Success:
            'It should reach you within five working days. You can use it once you have activated it in this app.',
        },
      },
    },
  },
  documents: { '/public/debit-card-terms.pdf': () => pdfOf('Terms for debit cards', terms) },
  forms: {
    'apply_debit_card/ktro_crdConv_init': { initDebit: offer },
    'apply_debit_card/ktro_common_noForm': { '': order },
  },
};
