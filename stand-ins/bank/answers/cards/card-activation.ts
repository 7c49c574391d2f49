/*
 * Takes new cards into use, for signed-on customers and for visitors, and plans the days on which
 * a card is used abroad. On the legacy pages a proof grows step by step within a flow: card,
 * details, date, PIN, then a review and a confirmation by code. Each step checks what the one
 * before has left in the proof and throws outOfOrder if it is missing. The container's page shares
 * that proof but ends it in a single step, with a PIN if the customer wants one. Stays abroad need
 * no such proof, but a customer who is signed on.
 */
import type { Answers, FormCall, Visitor } from '#stand-ins/bank/answer';
import { checkDaysAbroad, daysAbroad, describeStay, longestStay } from '#stand-ins/bank/books/abroad';
import { cardPrint } from '#stand-ins/bank/books/card-print';
import { isNew, takeIntoUse } from '#stand-ins/bank/books/card-replacement';
import { checkControl, childrenOf } from '#stand-ins/bank/books/families';
import { type Customer, holderOf, userIdOf, usualHint } from '#stand-ins/bank/books/customers';
import type { Card, DaysAbroad } from '#stand-ins/bank/books/records';
import { askForCode } from '#stand-ins/bank/code-by-message';
import { checkNewPin, newcomer } from '#stand-ins/bank/credentials';
import { countGuesses } from '#stand-ins/bank/guesses';
import { hasPostcodes, type Market } from '#stand-ins/bank/markets';
import { orders } from '#stand-ins/bank/orders';
import { describeDebitCard, masked } from '#stand-ins/bank/profile';
import { protect } from '#stand-ins/bank/proofs';
import { isSameWord, notRecognised } from '#stand-ins/bank/recognised';
import { Refusal } from '#stand-ins/bank/refusal';
import { openSecret } from '#stand-ins/bank/secrets';
import { remember, signOnRequired } from '#stand-ins/bank/sessions';
import { outOfOrder } from '#stand-ins/bank/steps';

/** What the flow knows of the card that the customer holds in his hand. */
interface Proof {
  readonly holder: Customer;
  readonly card: Card;
  /** He has chosen it in the list already. */
  readonly isChosen?: boolean;
  /** Those that he has ticked with it. */
  readonly others?: readonly Card[];
  /**
   * Set by takeDetails, or by chooseCard for a customer who picks the card from his list.
   * checkDate refuses to run without it.
   */
  hasDetails?: boolean;
  /**
   * Set by checkDate and needed by takePin. In activateAtOnce it replaces the security code.
   */
  hasDate?: boolean;
  /**
   * The last thing to be added, so provenIn takes its presence as a sign that the steps before are
   * done. It waits here until the activation is confirmed, and is then written to the cards.
   */
  pin?: string;
}

/**
 * The flow leads to a small box and not to the proof itself, so that a step can replace or delete
 * the proof as a whole.
 */
const proofs = remember((): { current?: Proof } => ({}));
/**
 * What was reviewed is kept here until it is confirmed, so the confirmation acts on the cards that
 * the customer has seen and not on what the last call names.
 */
const activations = orders<readonly Card[]>();
const stays = orders<{ readonly card: Card; readonly days: DaysAbroad }>();

const cardNumber = { fieldId: 'CARDNO', label: 'Card number' };
const securityCode = { fieldId: 'CVV', label: 'Security code' };
/**
 * Signed-on customers are asked for less, since the session already tells who they are. The
 * postcode is asked for just in markets that have them.
 */
const ofVisitors = (market: Market) => [
  { fieldId: 'NAME', label: 'Name on the card' },
  securityCode,
  { fieldId: 'SECURITYWORD', label: 'Security word' },
  { fieldId: 'SSNTXN', label: 'Tax number' },
  ...(hasPostcodes(market) ? [{ fieldId: 'BILLINGZIP', label: 'Postcode for your bills' }] : []),
];

/** Where the replies lead within the page. */
const parts = {
  crdaCardDetails: 'crda-input-validate',
  crdaExpiryDate: 'crda-expiry-date',
  crdaPin: 'crda-secPin',
  crdaCardList: 'crda-cardActivationList',
  crdaCostcoList: 'crda-cardActivationCostcoList',
  crdaVerify: 'crda-cardListVerifyScreen',
  crdaStatus: 'crda-statusView',
  crdaSchedule: 'OS-ScheOrRescheView',
  crdaScheduleVerify: 'scheduleVerify',
};

function checkNumber(call: FormCall<Visitor>) {
  // The new proof holds a holder and a card and nothing else, so a number entered later in the
  // same flow has to go through all the steps again.
  proofs(call.flow).current = findNewCard(call);
  return { transID: 'crdaCardDetails', fieldList: ofVisitors(call.market) };
}

function takePartnerCards(call: FormCall<Visitor>): object {
  const ids = call.fields['cardNo']?.split(',') ?? [];
  // The choice is made from the cards offered, so an id from elsewhere finds nothing.
  const chosen = waitingWith(provenIn(call.flow)).filter(({ id }) => ids.includes(id));
  // Every id sent must match a card. Of two ids with one unknown, or the same one twice, a single
  // card is found, and 1 < 2 refuses the call. Leaving out cards that were offered is allowed.
  if (chosen.length === 0 || chosen.length < ids.length) throw outOfOrder();
  return review(call, chosen);
}

function showAbroad(call: FormCall<Visitor>) {
  const card = signedOn(call).books.card(call.fields['cardNo']);
  const known = { cardNo: card.id, card: describe(card) };
  // Days abroad can be planned for active cards alone; for others the page shows the status.
  if (card.status !== 'active') return { transID: 'crdaStatus', ...known };
  // The event to cancel is named just when the card has a stay to cancel.
  const _eventId = daysAbroad(card) && 'cancelSchedule';
  return { transID: 'crdaSchedule', ...known, maxDays: longestStay, _eventId };
}

function reviewStay(call: FormCall<Visitor>) {
  const { fields } = call;
  const card = inControl(call).books.card(fields['cardNo']);
  // The days are checked here so that mistakes show before the review, but the card stays as it is
  // until confirmStay.
  const days = checkDaysAbroad(card, fields['startDate'], fields['endDate']);
  stays.review(call, { card, days });
  return { transID: 'crdaScheduleVerify', card: { ...describe(card), ...days } };
}

const confirmStay = (call: FormCall<Visitor>): object =>
  askForCode(call, () =>
    stays.confirm(call, ({ card, days }) => {
      // Control and days are checked a second time, because either may have changed between the
      // review and the code.
      inControl(call);
      card.abroad = checkDaysAbroad(card, days.from, days.to);
      return { card: describe(card) };
    }),
  );

function cancelStay(call: FormCall<Visitor>) {
  const { fields } = call;
  const card = inControl(call).books.card(fields['cardNo']);
  // Both marks must be there, and the type sent must fit the card, before the stay is deleted.
  // Anything else counts as a call out of order.
  const isMeant = fields['status'] === 'D' && fields['cancelFlag'] === 'TRUE';
  if (!isMeant || fields['cardType'] !== describe(card).cardType) throw outOfOrder();
  delete card.abroad;
  return { card: describe(card) };
}

function signedOn({ customer }: FormCall<Visitor>): Customer {
  if (!customer) throw signOnRequired();
  return customer;
}

/** Not a child while a parent settles what the card can do. */
function inControl(call: FormCall<Visitor>): Customer {
  const customer = signedOn(call);
  // The customer is optional in a visitor's call, so the call is rebuilt with the one that
  // signedOn has made sure of.
  checkControl({ ...call, customer });
  return customer;
}

/** To a visitor an active card is as unknown as one that nobody has. */
function findNewCard({ customer, customers, fields }: FormCall<Visitor>): Proof {
  // Someone who is signed on is searched for alone, so he can't find a card of another customer by
  // its number. For a visitor the search goes through all customers.
  const holder = holderOf(customer ? [customer] : customers, fields['CARDNO']);
  const card = holder && cardsOf(holder).find(({ number }) => number === fields['CARDNO']);
  if (holder && card && isNew(card)) return { holder, card };
  // Reached with a card that is his but not new, so a signed-on customer can be told the real
  // reason.
  if (customer && card) throw new Refusal('IS_ACTIVE', 'This card needs no activation.');
  throw new Refusal('NO_NEW_CARD', "We don't know this number as that of a new card. Please check it.");
}

function takeDetails(call: FormCall<Visitor>): object {
  const { customer, flow, fields, secret } = call;
  // The number may come along with the details, which starts a new proof at once. Without it, the
  // card is the one that checkNumber has found before.
  const proof = fields['CARDNO'] ? findNewCard(call) : proofs(flow).current;
  if (!proof) throw outOfOrder();
  const { holder } = proof;
  // Tax number and postcode may be left empty, but if they are given they must be right.
  const isSameIfGiven = (name: string, known: string) => !fields[name] || isSameWord(fields[name], known);
  const isKnown =
    customer ||
    (isSameWord(fields['NAME'], holder.name) &&
      isSameWord(secret('SECURITYWORD'), holder.securityWord) &&
      isSameIfGiven('SSNTXN', holder.taxNumber) &&
      isSameIfGiven('BILLINGZIP', holder.contact.postcode));
  // Words and security code are judged together as one guess at the card. The refusal is the same
  // for all of them, so it doesn't tell which one was wrong.
  guess(proof.card, isKnown && secret('CVV') === cardPrint.cvv, { wrong: notRecognised() });
  // The copy keeps what the proof held already, such as the mark that the card was chosen from the
  // list.
  proofs(flow).current = { ...proof, hasDetails: true };
  return { transID: 'crdaExpiryDate' };
}

/**
 * Used by takeDetails and by checkCvv, so wrong codes on either way add to one count. Dates are
 * counted apart.
 */
const guess = countGuesses();
const guessDate = countGuesses();

function checkDate({ flow, fields }: FormCall<Visitor>): object {
  const proof = proofs(flow).current;
  if (!proof?.hasDetails) throw outOfOrder();
  // The stored expiry has the year first, while the customer types month and short year: 2030-04
  // is expected as 0430.
  const [year = '', month = ''] = cardPrint.expiry.split('-');
  guessDate(proof.card, fields['EXPIRYDATE'] === month + year.slice(2), {
    wrong: new Refusal('WRONG_DATE', 'This is not the date on your card. Please check it.'),
  });
  // checkDate changes the proof in place, so the next call in this flow finds the mark.
  proof.hasDate = true;
  return { transID: 'crdaPin' };
}

function takePin(call: FormCall<Visitor>): object {
  const proof = proofs(call.flow).current;
  if (!proof?.hasDate) throw outOfOrder();
  const pin = call.secret('PIN');
  checkNewPin(pin, call.secret('REENTERPIN'));
  // Stored after the check, so a PIN that is refused leaves the proof incomplete.
  proof.pin = pin;
  // Whoever picked his card before the proof doesn't have to pick it again. Otherwise the list
  // comes next: a customer sees all his cards, a visitor just the one he has proved.
  if (proof.isChosen) return choose(call, proof);
  return call.customer
    ? listFor(call.customer)
    : { transID: 'crdaCardList', cardList: [describe(proof.card)] };
}

/** The proof that is complete. */
function provenIn(flow: object): Proof {
  const proof = proofs(flow).current;
  if (!proof?.pin) throw outOfOrder();
  return proof;
}

function chooseCard(call: FormCall<Visitor>): object {
  const { flow, fields } = call;
  const proof = proofs(flow).current;
  // The page has to send A as the status of the choice; without it nothing is chosen.
  if (fields['status'] !== 'A') throw outOfOrder();
  // The proven card on its own goes on without signing on, which is what lets visitors finish. Any
  // other choice needs a customer.
  if (proof?.pin && proof.card.id === fields['cardNo']) return choose(call, proof);
  const holder = signedOn(call);
  // Several cards arrive as one text with commas between the ids.
  const chosen = (fields['cardNo'] ?? '').split(',').map((id) => holder.books.card(id));
  checkAreNew(chosen);
  // The proof covers a choice that contains its card. The comparison is by identity, so it relies
  // on the books handing out the same object for a card each time.
  if (proof?.pin && chosen.includes(proof.card)) return review(call, chosen);
  // The first card has to be proved, and the others go along with it. Splitting a text gives at
  // least one element, even if the text is empty, so the cast holds.
  const [card, ...others] = chosen as [Card, ...Card[]];
  // A customer has proved who he is, but not yet that the card has reached him.
  proofs(flow).current = { holder, card, others, isChosen: true, hasDetails: true };
  return { transID: 'crdaExpiryDate', card: describe(card) };
}

function checkAreNew(cards: readonly Card[]): void {
  if (!cards.every(isNew)) throw new Refusal('IS_ACTIVE', 'This card needs no activation.');
}

function choose(call: FormCall<Visitor>, proof: Proof): object {
  // Cards ticked together go straight to the review. A card chosen alone may have partner cards
  // waiting, and these are offered first; if there are none, the review follows with the one card.
  if (proof.others?.length) return review(call, [proof.card, ...proof.others]);
  const together = waitingWith(proof);
  return together.length > 1
    ? { transID: 'crdaCostcoList', listofCostcoCards: together.map(describe) }
    : review(call, together);
}

/** The card, and those that its partner has sent along. */
const waitingWith = ({ holder, card }: Proof): readonly Card[] =>
  cardsOf(holder).filter(
    (other) =>
      other === card ||
      (isNew(other) && partnerOf(card) !== undefined && partnerOf(card) === partnerOf(other)),
  );

/**
 * Two cards without a partner would both give undefined and look like a pair, which is why
 * waitingWith asks for a defined partner before it compares.
 */
const partnerOf = (card: Card) => ('partner' in card ? card.partner : undefined);

function review(call: FormCall<Visitor>, cards: readonly Card[]): object {
  // This has to happen before the reply, because activate takes its cards from here and has no
  // other source for them.
  activations.review(call, cards);
  return { transID: 'crdaVerify', cardList: cards.map(describe) };
}

function activate(call: FormCall<Visitor>): object {
  const { customer, flow, session } = call;
  const { holder, pin } = provenIn(flow);
  // A visitor has no customer in his call, so the code is asked for in the name of the card's
  // holder. The order is still confirmed with the original call, the one that the review was
  // stored under.
  return askForCode({ ...call, customer: holder }, () =>
    activations.confirm(call, (cards) => {
      // One of the cards may have been taken into use since the review. The check covers all of
      // them before the first is changed, so it can't stop halfway.
      checkAreNew(cards);
      for (const card of cards) {
        takeIntoUse(card);
        // All cards of one activation get the same PIN.
        Object.assign(card, { pin });
      }
      // With the proof gone, the PIN is no longer kept in the flow, and a repeated call fails in
      // provenIn.
      delete proofs(flow).current;
      const reply = { cardList: cards.map(describe) };
      if (customer) return reply;
      // A holder without a registration is remembered as the newcomer of this visit. One who has a
      // registration gets his user id in the reply instead.
      if (!holder.isRegistered) newcomer(session.visit).customer = holder;
      return { ...reply, userIdList: holder.isRegistered ? [userIdOf(holder)] : [] };
    }),
  );
}

const checkCvv = (card: Card, cvv: string): void =>
  guess(card, cvv === cardPrint.cvv, {
    wrong: new Refusal('CARD_NOT_RECOGNISED', 'This is not the code on your card. Please check it.'),
  });

/**
 * The container takes the card into use in one step, after its proof: the date or the security code on it. A PIN is the
 * customer's to choose or not.
 */
function activateAtOnce(call: FormCall) {
  const { flow, fields, secret } = call;
  const proof = proofs(flow).current;
  if (!proof) throw outOfOrder();
  const { card } = proof;
  // The code is asked for just when checkDate has not been passed in this flow.
  if (!proof.hasDate) checkCvv(card, secret('cvv'));
  if (fields['PIN']) {
    const pin = secret('PIN');
    // The PIN is checked before the card is taken into use, so a refusal leaves the card new and
    // the proof in place for another try.
    checkNewPin(pin, secret('changedPIN'));
    card.pin = pin;
  }
  takeIntoUse(card);
  delete proofs(flow).current;
  return { transID: 'crda-pin-confirm' } as const;
}

/**
 * Credit cards come first, then debit cards, whatever their status. Callers that need new ones
 * filter for themselves.
 */
const cardsOf = ({ books }: Customer): readonly Card[] => [...books.accounts('card'), ...books.debitCards];

const listFor = (customer: Customer) => ({
  transID: 'crdaCardList',
  cardList: cardsOf(customer).map(describe),
});

/** Visitors see it, too: it says nothing of money. */
const describe = (card: Card) => ({
  ...('kind' in card
    ? { accountId: card.id, accountName: card.name, accountNumber: masked(card) }
    : describeDebitCard(card)),
  cardType: 'kind' in card ? ('CREDIT' as const) : ('DEBIT' as const),
  cardUUID: card.id,
  status: isNew(card) ? 'inactive' : card.status,
  ...daysAbroad(card),
});

/**
 * Kept apart from the document because the PDF must state the length of this stream. The text is
 * plain ASCII, so its count of characters is also its count of bytes.
 */
const line = 'BT /F 14 Tf 40 540 Td (Your wallet learns the name and number of this card.) Tj ET';
/** The least that viewers take for a PDF. */
const walletTerms = `%PDF-1.4
1 0 obj<</Type/Catalog/Pages 2 0 R>>endobj
2 0 obj<</Type/Pages/Kids[3 0 R]/Count 1>>endobj
3 0 obj<</Type/Page/Parent 2 0 R/MediaBox[0 0 420 595]/Contents 4 0 R/Resources<</Font<</F 5 0 R>>>>>>endobj
4 0 obj<</Length ${line.length}>>stream
${line}
endstream endobj
5 0 obj<</Type/Font/Subtype/Type1/BaseFont/Helvetica>>endobj
trailer<</Root 1 0 R>>`;

/** The activation of cards, on legacy pages also for those who are no customers yet, and cash abroad. */
export const cardActivation: Answers = {
  ways: [
    {
      group: 'Cards',
      label: 'Activate a card',
      key: 'CRDA',
      isLegacy: true,
      shows: 'Activate a card',
      visitor: 'too',
    },
    {
      group: 'Cards',
      label: 'Use a card abroad',
      key: 'CRDA',
      isLegacy: true,
      taps: ['Use a card abroad'],
      shows: 'Your cards',
    },
    {
      group: 'Cards',
      label: 'Activate a debit card',
      key: 'LUMORA_CARDACTIVATION',
      shows: 'Activate debit card',
      customer: 'demo-new-debit',
    },
  ],
  rules: {
    featureRules: {
      'ktrefresh-cardactivation-cvv': { showCvvPage: true },
      'ktrefresh-atmpin-reset': { atmpinMinLength: 4, atmpinMaxLength: 6 },
    },
  },
  markets: {
    SG: {
      featureRules: {
        'ktrefresh-cardactivation-cvv': { showCvvPage: false },
        enableThalesPINBlockFormat: true,
      },
    },
  },
  documents: Object.fromEntries(
    ['en_ru', 'en_pl', 'ru', 'pl'].map((language) => [
      `/QVRWEB/crd/crda/assets/Terms_for_Information_Disclosure_Speedbump_DC_${language}.pdf`,
      () => new Response(walletTerms, { headers: { 'content-type': 'application/pdf' } }),
    ]),
  ),
  services: {
    'cards/verifyCvv': ({ customer: { books }, body }) => {
      // The code arrives sealed here, unlike on the form pages, and has to be opened before it is
      // compared.
      checkCvv(books.debitCard(body['cardId']), openSecret(String(body['cvv'])));
      return {};
    },
  },
  forms: {
    'debit_cardactivation/ktro_crda_landingPage': {
      '': (call) => ({
        ...listFor(call.customer),
        cardList: [call.customer, ...childrenOf(call.customer, call)].flatMap(cardsOf).map((card) => ({
          ...describe(card),
          ...describeStay(card),
        })),
      }),
      crdtpostpinValidate: protect('debit_cardactivation/ktro_crda_landingPage', activateAtOnce),
    },
    'debit_cardactivation/ktro_crda_crdaExpDateActivation': { PostExpirydatedetails: chooseCard },
    'debit_cardactivation/ktro_crda_crdaExpDateContinue': { crdtExpirydatevalidate: checkDate },
  },
  visitors: {
    forms: {
      'crda/ktro_crda_landingPage': {
        '': ({ customer, market }) => ({
          transID: 'cardActivation',
          fieldList: customer ? [cardNumber, securityCode] : [cardNumber, ...ofVisitors(market)],
        }),
        cardCheck: checkNumber,
        // Whoever guesses at card numbers learns nothing here: the card must have passed the check before.
        crdasecurityhintLink: ({ flow }) => ({
          secHintMessage: proofs(flow).current?.holder.securityHint ?? usualHint,
        }),
        cardDetails: takeDetails,
        crdtpostpinValidate: takePin,
        partnerCards: takePartnerCards,
        confirmActivation: activate,
        // A visitor may reach this form, but the list is for those who are signed on.
        cardList: (call) => listFor(signedOn(call)),
        cardAbroad: showAbroad,
        confirmSchedule: confirmStay,
      },
      'crda/ktro_crda_crdaExpDateContinue': { crdtExpirydatevalidate: checkDate },
      'crda/ktro_crda_crdaExpDateActivation': { PostExpirydatedetails: chooseCard },
      'crda/ktro_crda_actOrdeactCard': { overseasRecap: reviewStay },
      'crda/ktro_crda_scheduleCancelAccess': { cancelSchedule: cancelStay },
    },
    pages: {
      crda: {
        action: 'QXZ/crda/cardActivation.action',
        formName: 'crda-form',
        transitions: [
          { name: 'cardActivation', view: 'kettro-crda' },
          ...Object.entries(parts).map(([name, view]) => ({ name, view, viewType: 'popup' }) as const),
        ],
      },
    },
  },
};
