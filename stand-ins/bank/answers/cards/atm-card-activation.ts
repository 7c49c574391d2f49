/*
 * Activates an ATM card in steps that share one order, kept in activations. Finding the card by
 * its number starts the order, an optional detour stores another account to pay from, and
 * confirming links that account if asked and makes the card active. A later step takes the card
 * from the order, not from the form.
 */
import type { Answers, FormCall } from '#stand-ins/bank/answer';
import { oneOf } from '#stand-ins/bank/books/books';
import { payingAccounts } from '#stand-ins/bank/books/cash-accounts';
import { type Customer, writeTo } from '#stand-ins/bank/books/customers';
import type { Account, DebitCard } from '#stand-ins/bank/books/records';
import { linkTo } from '#stand-ins/bank/books/wallets';
import { orders } from '#stand-ins/bank/orders';
import { describeDebitCard, masked } from '#stand-ins/bank/profile';
import { protect } from '#stand-ins/bank/proofs';
import { recognised } from '#stand-ins/bank/recognised';
import { outOfOrder } from '#stand-ins/bank/steps';

interface Activation {
  readonly card: DebitCard;
  readonly hasPin: boolean;
  /** From which the customer wants to pay instead. */
  readonly other?: Account;
}

const activations = orders<Activation>();

/**
 * Derived, so it needs no record of its own: a tax number of 345678 gives A12345678.
 */
const nationalIdOf = ({ taxNumber }: Customer) => `A12${taxNumber}`;

/**
 * Leaves out the account that the card already draws on, as choosing it would change nothing.
 */
const othersFor = (call: FormCall, { account }: DebitCard) =>
  payingAccounts(call).filter((one) => one !== account);

function begin({ fields }: FormCall) {
  if (fields['modFunc'] !== 'ATM') throw outOfOrder();
  return {};
}

/** Whoever has no PIN gets another letter, and has to say who he is. */
function findCard(call: FormCall) {
  const { customer, fields } = call;
  const hasPin = fields['HASPIN'] === 'true';
  const isHolder = hasPin || fields['NATIONALID'] === nationalIdOf(customer);
  // Just inactive cards match, so one that is already active is not found again.
  const arrived = customer.books.debitCards.find(
    ({ number, status }) => status === 'inactive' && number === fields['DEBITCARDNO'],
  );
  // A wrong national ID is passed on as undefined, exactly like an unknown number, so the outcome
  // does not tell which was wrong.
  const card = recognised(call, isHolder ? arrived : undefined);
  activations.review(call, { card, hasPin });
  return {
    card: describeDebitCard(card),
    accUUID: card.account.id,
    options: othersFor(call, card).length > 0 ? ['LINKED', 'OTHER'] : ['LINKED'],
  };
}

function showAccounts(call: FormCall) {
  if (call.fields['ACTOPTION'] !== 'OTHER') throw outOfOrder();
  const accounts = othersFor(call, activations.find(call).card);
  return { accounts: accounts.map(({ id }) => ({ accUUID: id })) };
}

function chooseAccount(call: FormCall) {
  const activation = activations.find(call);
  const other = oneOf(othersFor(call, activation.card), call.fields['SelectedAccountUUId']);
  // Stores a copy with the account added, since the confirmation compares the form with it.
  activations.review(call, { ...activation, other });
  return { uuid: other.id };
}

const activate = (call: FormCall) =>
  activations.confirm(call, ({ card, hasPin, other }) => {
    const { ACTOPTION, uuid } = call.fields;
    // An account chosen earlier counts only if the form still says OTHER; with LINKED the card
    // keeps its own.
    if (ACTOPTION === 'OTHER') {
      // The account confirmed must be the one stored. This throws before the link or the status
      // changes.
      if (!other || other.id !== uuid) throw outOfOrder();
      linkTo(card, other);
    }
    card.status = 'active';
    const { customer } = call;
    if (!hasPin) writeTo(customer, customer.contact.email, 'PIN_BY_POST', { card: masked(card) });
    return {};
  });

/**
 * Names the form and is also given to protect, so both use this one constant.
 */
const confirmation = 'tw_card_activation/ktro_mcActivation_confirm';

/** ATM cards in Taiwan, which the bank knows by the number that their holder types. */
export const atmCardActivation: Answers = {
  ways: [
    {
      group: 'Cards',
      label: 'Activate an ATM card',
      key: 'LUMORA_CARDACTIVATION',
      shows: 'Activate Your ATM Card',
      leave: ['Collapse'],
      customer: 'demo-new-debit',
      markets: ['TW'],
    },
  ],
  markets: { TW: { featureRules: { activatesCardsByNumber: true } } },
  forms: {
    'tw_card_activation/ktro_mcActivation_showOption': { '': begin, validateCard: findCard },
    'tw_card_activation/ktro_mcActivation_linkedAccount': { showAccounts },
    'tw_card_activation/ktro_mcActivation_otherAccount': { chooseAccount },
    [confirmation]: { confirm: protect(confirmation, activate) },
  },
};
