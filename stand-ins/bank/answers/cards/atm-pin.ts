/*
 * Lets a customer list the cards whose PIN can be changed and then set a new one. Both forms draw
 * on the same two filters, so a card that the list leaves out is not found by the change either.
 * The kind of card decides the proof: a debit card is checked against its stored PIN and saved at
 * once, while the save for a credit card is handed to askForCode.
 */
import type { Answers, FormCall } from '#stand-ins/bank/answer';
import { logoOf, logosWithoutPin } from '#stand-ins/bank/books/card-print';
import type { Card, DebitCard } from '#stand-ins/bank/books/records';
import { notInUse } from '#stand-ins/bank/cards';
import { askForCode } from '#stand-ins/bank/code-by-message';
import { checkNewPin } from '#stand-ins/bank/credentials';
import { countGuesses } from '#stand-ins/bank/guesses';
import { describe, describeDebitCard } from '#stand-ins/bank/profile';
import { Refusal } from '#stand-ins/bank/refusal';

const isInUse = ({ status }: Card) => status === 'active';
const debitCardsOf = ({ customer: { books } }: FormCall) => books.debitCards.filter(isInUse);
/**
 * A credit card also drops out when its logo is among those that have no PIN.
 */
const creditCardsOf = ({ customer: { books } }: FormCall) =>
  books.accounts('card').filter((card) => isInUse(card) && !logosWithoutPin.includes(logoOf(card)));

function list(call: FormCall) {
  const cards = [
    ...debitCardsOf(call).map((card) => ({ ...describeDebitCard(card), isCurrentPinAsked: true })),
    ...creditCardsOf(call).map((card) => ({
      ...describe(call.customer.books, card),
      isCurrentPinAsked: false,
    })),
  ];
  // An empty list is refused, so a reply holds at least one card.
  if (cards.length === 0) throw new Refusal('NO_CARD', 'You have no card that is in use.');
  return { cards };
}

/** The holder of a debit card knows its PIN; whoever has a credit card gets a code. */
function change(call: FormCall): object {
  const { fields, secret } = call;
  const isChosen = ({ id }: Card) => id === fields['cardUUID'];
  const pin = secret('new-atm-pin');
  const debitCard = debitCardsOf(call).find(isChosen);
  const card = debitCard ?? creditCardsOf(call).find(isChosen);
  if (!card) throw notInUse();
  // This runs before the new PIN is looked at, so a try at the current PIN is counted even if the
  // new one is then refused.
  if (debitCard) checkCurrentPin(debitCard, secret('current-atm-pin'));
  checkNewPin(pin, secret('confirm-atm-pin'));

  // Nothing is written to the card until this runs, which for a credit card is left to askForCode.
  const save = () => {
    card.pin = pin;
    return {};
  };
  return debitCard ? save() : askForCode(call, save);
}

/**
 * One counter serves the whole module, and the card is passed as what the guesses belong to.
 */
const guess = countGuesses();

const checkCurrentPin = (card: DebitCard, pin: string): void =>
  guess(card, pin === card.pin, {
    wrong: new Refusal('WRONG_PIN', 'That is not your current PIN. Please try again.'),
    blocked: new Refusal('PIN_BLOCKED', 'The PIN has been wrong too often. Please call customer service.'),
  });

/** New PINs for the cards that a customer has. */
export const atmPin: Answers = {
  ways: [
    {
      group: 'Cards',
      label: 'Change a PIN',
      key: 'ResetAtmPin',
      isLegacy: true,
      shows: 'Reset ATM/Credit Card PIN',
    },
  ],
  forms: {
    'pinReset/ktro_atmpin_initPin': { initATM: list },
    'pinReset/ktro_atmpin_changePin': { changePIN: change },
  },
  pages: { pinReset: { action: 'QXZ/cards/pin.action' } },
};
