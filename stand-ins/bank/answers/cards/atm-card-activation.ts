import type { Answers, FormCall } from '#stand-ins/bank/answer';
import { oneOf, payingAccounts } from '#stand-ins/bank/books/cash-accounts';
import { type Customer, writeTo } from '#stand-ins/bank/books/customers';
import type { Account, DebitCard } from '#stand-ins/bank/books/records';
import { linkTo } from '#stand-ins/bank/books/wallets';
import { orders } from '#stand-ins/bank/orders';
import { describe, describeDebitCard, masked } from '#stand-ins/bank/profile';
import { protect } from '#stand-ins/bank/proofs';
import { recognised } from '#stand-ins/bank/recognised';
import { outOfOrder, stepsBy } from '#stand-ins/bank/steps';

interface Activation {
  readonly card: DebitCard;
  readonly hasPin: boolean;
  /** From which the customer wants to pay instead. */
  readonly other?: Account;
}

const activations = orders<Activation>();

const nationalIdOf = ({ taxNumber }: Customer) => `A12${taxNumber}`;

const othersFor = (call: FormCall, { account }: DebitCard) =>
  payingAccounts(call).filter((one) => one !== account);

function begin({ fields }: FormCall): object {
  if (fields['modFunc'] !== 'ATM') throw outOfOrder();
  return { transID: 'showOption' };
}

/** Whoever has no PIN gets another letter, and has to say who he is. */
function findCard(call: FormCall): object {
  const { customer, fields } = call;
  const hasPin = fields['HASPIN'] === 'true';
  const isHolder = hasPin || fields['NATIONALID'] === nationalIdOf(customer);
  const arrived = customer.books.debitCards.find(
    ({ number, status }) => status === 'inactive' && number === fields['DEBITCARDNO'],
  );
  const card = recognised(call, isHolder ? arrived : undefined);
  activations.review(call, { card, hasPin });
  return {
    transID: 'chooseOption',
    card: describeDebitCard(card),
    linkedAccount: describe(customer.books, card.account),
    options: othersFor(call, card).length > 0 ? ['LINKED', 'OTHER'] : ['LINKED'],
  };
}

function showAccounts(call: FormCall): object {
  if (call.fields['ACTOPTION'] !== 'OTHER') throw outOfOrder();
  const { books } = call.customer;
  const accounts = othersFor(call, activations.find(call).card).map((account) => describe(books, account));
  return { transID: 'chooseAccount', accounts };
}

function chooseAccount(call: FormCall): object {
  const activation = activations.find(call);
  const other = oneOf(othersFor(call, activation.card), call.fields['SelectedAccountUUId']);
  activations.review(call, { ...activation, other });
  return { transID: 'accountChosen', uuid: other.id };
}

const activate = (call: FormCall): object =>
  activations.confirm(call, ({ card, hasPin, other }) => {
    const { ACTOPTION, uuid } = call.fields;
    if (ACTOPTION === 'OTHER') {
      if (!other || other.id !== uuid) throw outOfOrder();
      linkTo(card, other);
    }
    card.status = 'active';
    const { customer } = call;
    if (!hasPin) writeTo(customer, customer.contact.email, 'PIN_BY_POST', { card: masked(card) });
    return { transID: 'cardActivated' };
  });

const confirmation = 'tw_card_activation/ktro_mcActivation_confirm';

/** ATM cards in Taiwan, which the bank knows by the number that their holder types. */
export const atmCardActivation: Answers = {
  ways: [
    {
      group: 'Cards',
      label: 'Activate an ATM card',
      key: 'LUMORA_CARDACTIVATION',
      shows: 'Activate Your ATM Card',
      customer: 'demo-new-debit',
      markets: ['TW'],
    },
  ],
  markets: { TW: { featureRules: { activatesCardsByNumber: true } } },
  forms: {
    'tw_card_activation/ktro_mcActivation_showOption': stepsBy({ '': begin, validateCard: findCard }),
    'tw_card_activation/ktro_mcActivation_linkedAccount': stepsBy({ showAccounts }),
    'tw_card_activation/ktro_mcActivation_otherAccount': stepsBy({ chooseAccount }),
    [confirmation]: stepsBy({ confirm: protect(confirmation, activate) }),
  },
};
