/*
 * Answers the calls with which customers lock a debit card, at home or abroad, stop shops from
 * charging a card on file, and note that a card was seen. Locks are kept on the card's own record,
 * while stopped shops and the number last seen lie in remembered state found by that record.
 * Changes to locks and shops run behind protect; the reading calls and the note of a seen card do
 * not. A shop's id is worked out afresh on each call, so turning a shop on or off first rebuilds
 * the list that cards/merchantTokens returns.
 */
import type { Answers, ServiceCall } from '#stand-ins/bank/answer';
import * as v from 'valibot';
import { addDays, readDay, today } from '#base/days';
import { shopsPaidBy } from '#stand-ins/bank/card-shops';
import { checkControl } from '#stand-ins/bank/books/families';
import type { Card, DebitCard } from '#stand-ins/bank/books/records';
import { debitCardInUse, statusChange } from '#stand-ins/bank/cards';
import { pdfOf } from '#stand-ins/bank/pdf';
import { protect } from '#stand-ins/bank/proofs';
import { Refusal } from '#stand-ins/bank/refusal';
import { remember } from '#stand-ins/bank/sessions';

/**
 * Finds a debit card whatever its status, so a locked one can still be unlocked or have its lock
 * abroad lifted.
 */
const cardIn = ({ customer: { books }, body }: ServiceCall): DebitCard => books.debitCard(body['cardId']);

/**
 * Takes the status a card has to leave and the one it gets, and gives back a handler for a call.
 * Locking and unlocking are the same change with the two swapped.
 */
const change = statusChange(cardIn);

/** A card that is lost has to be locked at once, by whoever finds out. */
function unlock(call: ServiceCall): object {
  // The result is not used, so this check can stop the unlocking only by throwing. It has to come
  // first, while the card is still locked.
  checkControl(call);
  return change('locked', 'active')(call);
}

/** A card that has taken the place of another is new again. */
const sightOf = remember((_: Card) => ({ seenNumber: '' }));

const anyCardIn = ({ customer: { books }, body }: ServiceCall): Card => books.card(body['cardId']);

/** Shops that may not charge a card which they have on file. */
const stoppedOn = remember((_: object) => new Set<string>());

/** Whoever was paid so often by a card has it on file. */
const often = 2;

/**
 * Builds the list anew from the card's payments. A shop counts as on unless its name is in the
 * stopped set, so a shop seen for the first time needs no entry. The id comes from the name: "Blue
 * Door Books" becomes "BLUE-DOOR-BOOKS".
 */
const tokensOf = (call: ServiceCall) => {
  const card = call.customer.books.card(call.body['cardId']);
  return shopsPaidBy(card, often, call).map((merchantName) => ({
    merchantId: merchantName.toUpperCase().replaceAll(' ', '-'),
    merchantName,
    isOn: !stoppedOn(card).has(merchantName),
  }));
};

function turnToken(call: ServiceCall): object {
  const { merchantId, isOn } = call.body;
  // The id must match one in this card's own list exactly, capitals included. The name that is
  // stored later is taken from that list, not from the call.
  const token = tokensOf(call).find((one) => one.merchantId === merchantId);
  if (!token || typeof isOn !== 'boolean')
    throw new Refusal('NOT_ON_FILE', 'This shop does not have your card on file.');
  // This has to be the same card record that tokensOf looks up, or the next list would not show
  // the change.
  const stopped = stoppedOn(call.customer.books.card(call.body['cardId']));
  // Adding or deleting twice changes nothing, so a repeated call does no harm.
  if (isOn) stopped.delete(token.merchantName);
  else stopped.add(token.merchantName);
  return {};
}

/** As far ahead as a lock can end. */
const longestLock = 365;

/**
 * A missing endDate stands for a lock without an end.
 */
const daysLocked = v.object({ startDate: v.string(), endDate: v.optional(v.string()) });

function lockAbroad(call: ServiceCall): object {
  const card = debitCardInUse(call);
  const { startDate, endDate } = v.parse(daysLocked, call.body);
  const from = readDay(startDate, 'YYYY-MM-DD');
  const to = endDate === undefined ? undefined : readDay(endDate, 'YYYY-MM-DD');
  // Without an end date nothing more is checked here. Otherwise both days must be readable, the
  // end may fall on the first day but not before it, and the year counts from today, not from the
  // start: on 1 March 2025 the last end allowed is 1 March 2026.
  const isOpen = endDate === undefined || (to && from && to >= from && to <= addDays(today(), longestLock));
  if (!from || from < today() || !isOpen)
    throw new Refusal('NO_SUCH_DAYS', 'Please choose days from today on, up to a year ahead.');
  // Replaces any earlier lock as a whole. Without an end the key "to" is left out, which
  // cards/overseasLock reads as a lock that goes on.
  card.lockedAbroad = { from, ...(to && { to }) };
  return {};
}

const termsOnFile = (title: string) =>
  pdfOf(title, [
    'A shop that has your card on file can charge it without asking for its number.',
    'You can stop and allow each shop at any time. What you owe the shop stays as it is.',
  ]);

/** What customers see and settle of one card. */
export const cardControls: Answers = {
  rules: {
    featureRules: {
      isFlashDcEnabled: true,
      isFlashDcHideCVVEnabled: true,
      'ktrefresh-cardactivation-overseas': { showOverseasToggle: true },
    },
    lumora: { cli: { flashEnable: true } },
  },
  ways: [
    {
      group: 'Cards',
      label: 'Lock or unlock a debit card',
      key: 'LUMORA_CARDLOCK',
      shows: 'Cards and accounts',
    },
    {
      group: 'Cards',
      label: 'Lock a card abroad',
      key: 'LUMORA_LOCKOVERSEAS',
      shows: 'Choose a card',
      customer: 'demo-services',
    },
  ],
  documents: {
    '/r47/contents/pdf/card-on-file-terms.pdf': () => termsOnFile('Credit cards on file'),
    '/r47/contents/pdf/debit-card-on-file-terms.pdf': () => termsOnFile('Debit cards on file'),
    '/r47/contents/pdf/debit-card-terms.pdf': () =>
      pdfOf('Terms and conditions of debit cards', [
        'The card pays from the account that it is linked to, in shops, online and at cash machines.',
        'Whoever has lost it tells us at once.',
      ]),
    '/r47/contents/pdf/data-privacy-terms.pdf': () =>
      pdfOf('Data privacy terms', ['What we learn about you from your card, we keep to ourselves.']),
  },
  services: {
    'cards/lockDebitCard': protect('authentication/flashDcLock', change('active', 'locked')),
    'cards/unlockDebitCard': protect('authentication/flashDcUnlock', unlock),
    'cards/merchantTokens': (call) => ({ tokens: tokensOf(call) }),
    'cards/turnMerchantToken': protect('authentication/merchantToken', turnToken),
    'cards/overseasLock': (call) => {
      const { lockedAbroad: lock } = cardIn(call);
      // The last day still counts as locked. A lock that has run out stays on the record but is
      // answered as none, while one that has yet to begin is shown already.
      const holds = lock && (!lock.to || lock.to >= today());
      return holds ? { locked: { startDate: lock.from, endDate: lock.to } } : {};
    },
    'cards/lockOverseas': protect('authentication/lockOverseasUse', lockAbroad),
    'cards/allowOverseas': protect('authentication/lockOverseasUse', (call: ServiceCall) => {
      // Removing a lock that isn't there changes nothing, so this can be repeated.
      delete cardIn(call).lockedAbroad;
      return {};
    }),
    /** Whether this card has yet to be introduced to the customer. */
    'cards/firstSight': (call) => {
      const card = anyCardIn(call);
      // Compares numbers rather than keeping a yes or no, so a record that gets a new number
      // counts as unseen again until cards/seen stores that number.
      return { value: sightOf(card).seenNumber !== card.number };
    },
    'cards/seen': (call) => {
      const card = anyCardIn(call);
      sightOf(card).seenNumber = card.number;
      return {};
    },
  },
};
