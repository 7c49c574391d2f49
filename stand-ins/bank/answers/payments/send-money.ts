/*
 * Sends money from a customer's account to one of his contacts, by e-mail address or account
 * number, now or on a later day. He has to join first, and a hold keeps him from preparing or
 * changing a payment until a code lifts it. verify checks the form and keeps an order; confirm
 * takes that order up again, asks for a code and has it booked. Today's money is paid at once, a
 * later payment becomes a plan in the books, and either way the details stay in the membership's
 * payments, from which both lists are told.
 */
import Big from 'big.js';
import { addMonths, today } from '#base/days';
import type { Answers, FormCall } from '#stand-ins/bank/answer';
import { amountOf, decimalText } from '#stand-ins/bank/books/amounts';
import { notYours, oneOf, referenceFrom } from '#stand-ins/bank/books/books';
import { cashAccounts } from '#stand-ins/bank/books/cash-accounts';
import { tellPayee } from '#stand-ins/bank/books/customers';
import { contactDetailsOf } from '#stand-ins/bank/books/contact-details';
import {
  arrivalOf,
  contactIn,
  listContacts,
  membership,
  nameOf,
  type PersonPayment,
  speeds,
} from '#stand-ins/bank/books/person-to-person';
import { removePlan } from '#stand-ins/bank/books/planned';
import type { Account } from '#stand-ins/bank/books/records';
import { askForCode, maskPhone } from '#stand-ins/bank/code-by-message';
import { orders } from '#stand-ins/bank/orders';
import { checkPayment, checkPlanned, pay } from '#stand-ins/bank/payments';
import { describe, labelOf } from '#stand-ins/bank/profile';
import { Refusal } from '#stand-ins/bank/refusal';
import { remember } from '#stand-ins/bank/sessions';

interface Order {
  readonly payment: PersonPayment;
  /** Id of the planned payment that it takes the place of. */
  readonly changes?: string;
}

/**
 * Carries the order from verify to confirm, so what is booked is what was checked and shown, not
 * what the last form sends.
 */
const reviewed = orders<Order>();
/** The planned payment that the customer looks at, and may want to change. */
const opened = remember((): { id?: string } => ({}));

/** Where the customer can be reached with a code. */
const phonesOf = ({ customer, market }: FormCall) =>
  [...contactDetailsOf(customer, market).numbers.values()].map(
    ({ contactId, contactType, phoneNumber = '' }) => ({
      phoneId: contactId,
      phone: `${contactType} ${maskPhone(phoneNumber)}`,
    }),
  );

/**
 * Answers in three shapes: nothing without a cash account, the e-mail address and first phone for
 * somebody who has yet to join, and the hold with all phones for a member. A member without a hold
 * gets the word 'none'.
 */
function start(call: FormCall) {
  const { customer } = call;
  if (cashAccounts(call).length === 0) return {};
  const { isEnrolled, hold } = membership(customer);
  if (!isEnrolled) return { emailId: customer.contact.email, phone: phonesOf(call)[0]?.phone };
  return {
    popHoldStatus: hold ?? 'none',
    userPhonesList: phonesOf(call),
    popOtpDisclaimer: 'We never ask for a code by phone or by e-mail.',
  };
}

function enroll(call: FormCall) {
  if (call.fields['termsAccepted'] !== 'true')
    throw new Refusal('NO_TERMS', 'Please accept the terms and conditions first.');
  membership(call.customer).isEnrolled = true;
  return start(call);
}

/**
 * Whoever needs the payments goes through here and is refused before he has joined. start reads
 * the membership itself, as it has an answer for those outside too.
 */
const memberOf = ({ customer }: FormCall) => {
  const member = membership(customer);
  if (!member.isEnrolled) throw new Refusal('NOT_ENROLLED', 'Please join the service first.');
  return member;
};

/** One that has not been collected can still be sent to another address. */
const isOpen = ({ date, isToAccount }: PersonPayment) => !isToAccount && date === today();

const toldPayment = (id: string, payment: PersonPayment, isPlanned: boolean) => {
  const { from, recipient, target, isToAccount, amount, date, speed, phone, letter } = payment;
  return {
    activityId: id,
    activityType: isPlanned ? 'scheduled' : 'sent',
    recipientFirstLastName: recipient,
    amountToDisplay: decimalText(amount, from.currency),
    currency: from.currency,
    accountName: labelOf(from),
    paymentInfo: { date, arrivesOn: arrivalOf(payment), deliveryType: speed.name, phone },
    deliveryTarget: { type: isToAccount ? 'account' : 'email', value: target },
    emailInfo: letter && { emailId: letter.to, MailSubject: letter.subject, MailMsg: letter.text },
    isEditable: isPlanned || isOpen(payment),
  };
};

/** Those that the customer has not stopped meanwhile. */
const planned = (call: FormCall) =>
  call.customer.books.scheduled.flatMap(({ id }) => {
    // Plans and details meet by id. A plan without details here is left out, and details whose
    // plan is gone are not reached, since the books lead.
    const payment = memberOf(call).payments.get(id);
    return payment ? [{ id, payment }] : [];
  });

/** What was planned has been sent once its day has been. He may have stopped it before. */
const wasMade = ({ customer: { books } }: FormCall, { from, recipient, amount, date }: PersonPayment) =>
  books
    .postings(from)
    .some((one) => one.date === date && one.counterpart === recipient && one.amount.eq(amount.neg()));

/**
 * An id that starts with 'id-' counts as sent only once the account has a posting of that day to
 * that recipient with the amount negated: 50 sent is sought as -50. Any other id counts at once.
 */
const sent = (call: FormCall) =>
  [...memberOf(call).payments]
    .filter(([id, payment]) => !id.startsWith('id-') || wasMade(call, payment))
    .map(([id, payment]) => ({ id, payment }));

const listPlanned = (call: FormCall) => ({
  activities: planned(call)
    .sort((one, other) => one.payment.date.localeCompare(other.payment.date))
    .map(({ id, payment }) => toldPayment(id, payment, true)),
});

/** The latest first. */
const listSent = (call: FormCall) => ({
  activities: sent(call)
    .sort(
      (one, other) => other.payment.date.localeCompare(one.payment.date) || other.id.localeCompare(one.id),
    )
    .map(({ id, payment }) => toldPayment(id, payment, false)),
});

const plannedWith = (call: FormCall, activityId: string | undefined) => oneOf(planned(call), activityId);

function tellPlanned(call: FormCall) {
  const { id, payment } = plannedWith(call, call.fields['activityId']);
  // setUpEdit reads no id from its form and relies on this one, so the details have to be opened
  // first in the same flow.
  opened(call.flow).id = id;
  return { activities: [toldPayment(id, payment, true)] };
}

/**
 * Digits only, 7 to 15 of them: 1234567 passes, 123-4567 does not, and a missing field counts as
 * empty and fails.
 */
const isPhone = (text = '') => /^\d{7,15}$/.test(text);
const isAddress = (text = '') => /^\S+@\S+\.\S+$/.test(text);

/** The money has not been collected: whoever has it sent elsewhere has to prove who he is. */
function editSent(call: FormCall): object {
  checkHold(call);
  const { activityId, emailId, phone } = call.fields;
  const { id, payment } = oneOf(sent(call), activityId);
  if (!isOpen(payment)) throw new Refusal('COLLECTED', 'The money has been collected already.');
  if (!isAddress(emailId)) throw new Refusal('BAD_ADDRESS', 'Please check the e-mail address.');
  if (payment.phone && !isPhone(phone)) throw new Refusal('BAD_PHONE', 'Please check your phone number.');
  return askForCode(call, () => {
    const { letter } = payment;
    // The copy replaces the old entry under the same id. Account, amount and fee stay as they were
    // and nothing is posted here. The letter's address has to follow the target, or the two would
    // tell different things.
    const changed: PersonPayment = {
      ...payment,
      target: emailId ?? '',
      phone: payment.phone && phone,
      letter: letter && { ...letter, to: emailId ?? '' },
    };
    memberOf(call).payments.set(id, changed);
    tellPayee(call.customer, emailId, transferOf(changed).description);
    return { activities: [toldPayment(id, changed, false)] };
  });
}

/** A single payment, at the first market's prices. */
const limits = { least: 10, most: 30_000 };
/** From there on somebody who gets money by e-mail can call the sender. */
const mostWithoutPhone = 100;

const letters = [
  {
    MailId: 'dinner',
    MailSubject: 'My share of dinner',
    MailMsg: 'Here is my share. It was a lovely evening.',
  },
  { MailId: 'thanks', MailSubject: 'Thank you', MailMsg: 'Here is what I owe you. Thank you for your help.' },
  { MailId: 'present', MailSubject: 'A present for you', MailMsg: 'Buy yourself something nice.' },
];

/**
 * Told to the form as nextDayFlag and checked again in verify, so both go by the same rule.
 */
const hasNextDay = ({ kind }: Account) => kind === 'current';

/**
 * Figures are kept for the first market and scaled: at a priceLevel of 2 the limits of 10 and
 * 30,000 become 20 and 60,000.
 */
const atHome = ({ market }: FormCall, figure: number) => new Big(figure).times(market.priceLevel);

/** What the form needs. */
function setUp(call: FormCall) {
  const { books, contact } = call.customer;
  checkHold(call);
  const { currency } = call.market;
  return {
    accounts: cashAccounts(call).map((account) => ({
      ...describe(books, account),
      nextDayFlag: hasNextDay(account) ? 'Y' : 'N',
    })),
    contactList: listContacts(call.customer),
    minLimit: decimalText(atHome(call, limits.least), currency),
    maxLimit: decimalText(atHome(call, limits.most), currency),
    phoneMaxLimit: 15,
    phone: contact.phone,
    deliveryTypes: speeds.map(({ code, name, fee }) => ({
      deliveryType: code,
      name,
      fee: decimalText(atHome(call, fee), currency),
      isNextDay: code === 'nextDay',
    })),
    emailMsgList: letters,
    lastDay: addMonths(today(), 12),
  };
}

/** The form again, with what the opened payment says. */
function setUpEdit(call: FormCall) {
  const { id, payment } = plannedWith(call, opened(call.flow).id);
  const { from, contactId, speed } = payment;
  return {
    ...setUp(call),
    edited: { ...toldPayment(id, payment, true), accountId: from.id, contactId, speed: speed.code },
  };
}

/**
 * Covers those who have not joined too: memberOf refuses them before the hold is looked at.
 */
function checkHold(call: FormCall): void {
  if (memberOf(call).hold)
    throw new Refusal('ON_HOLD', 'You can send money again once you have shown that it is you.');
}

/**
 * Takes the form through its checks in turn and keeps the order only at the end, so a refusal on
 * the way puts no new order up for confirmation.
 */
function verify(call: FormCall) {
  checkHold(call);
  const { fields, market, customer } = call;
  const { currency } = market;
  const changes = fields['activityId'] ? plannedWith(call, fields['activityId']) : undefined;
  // A change keeps the account of the plan it replaces, whatever accountId the form sends. Only a
  // new payment picks one.
  const from = changes?.payment.from ?? oneOf(cashAccounts(call), fields['accountId']);
  const contact = contactIn(customer, fields['toContactId']);
  const isToAccount = fields['deliveryTargetType'] === 'account';
  const targets = isToAccount ? contact.accounts.map(({ accountNumber }) => accountNumber) : contact.emails;
  // The target has to be one of the contact's own, compared letter for letter. An address typed
  // just for this payment is refused.
  const target = targets.find((one) => one === fields['deliveryTarget']);
  if (!target) throw new Refusal('NO_TARGET', 'Please choose how the money reaches your contact.');
  const amount = amountOf(fields['amount'], currency);
  if (amount.lt(atHome(call, limits.least)))
    throw new Refusal('TOO_LITTLE', 'This amount is too small to send.');
  if (amount.gt(atHome(call, limits.most)))
    throw new Refusal('TOO_MUCH', 'This is more than you can send at a time.');
  // A missing date becomes empty text, which sorts before any day and is refused along with the
  // past ones.
  const { paymentDate: date = '' } = fields;
  if (date < today() || date > addMonths(today(), 12))
    throw new Refusal('BAD_DATE', 'Please choose another day.');
  const speed = speeds.find(({ code }) => code === fields['deliveryType']);
  if (!speed || (speed.code === 'nextDay' && !hasNextDay(from)))
    throw new Refusal('NO_SPEED', 'Please choose how fast the money is to arrive.');
  // Exactly 100 by e-mail needs no phone, 100.01 does. A phone that was sent without need is not
  // kept.
  const isPhoneDue = !isToAccount && amount.gt(mostWithoutPhone);
  if (isPhoneDue && !isPhone(fields['phone']))
    throw new Refusal('BAD_PHONE', 'Please check your phone number.');
  const order: Order = {
    payment: {
      from,
      recipient: nameOf(contact),
      contactId: contact.id,
      target,
      isToAccount,
      amount,
      fee: atHome(call, speed.fee),
      date,
      speed,
      phone: isPhoneDue ? fields['phone'] : undefined,
      letter: letterIn(fields, isToAccount ? undefined : target),
    },
    changes: changes?.id,
  };
  // Amount and fee have to be there together: 200 with a fee of 3 needs 203. A payment for a later
  // day is not held against today's balance.
  if (date <= today()) customer.books.checkFunds(from, order.payment.amount.plus(order.payment.fee));
  reviewed.review(call, order);
  return told(order);
}

/** Money that goes by e-mail needs one; with any other it is a courtesy. */
function letterIn(fields: FormCall['fields'], address: string | undefined): PersonPayment['letter'] {
  const { MailSubject: subject = '', MailMsg: text = '', emailId = '' } = fields;
  // Money to an account goes without a letter unless an address was given; with one, subject and
  // text are due as well.
  if (!address && !emailId) return undefined;
  // The target wins over the typed emailId, so the letter goes where the money goes.
  const to = address ?? emailId;
  if (!isAddress(to)) throw new Refusal('BAD_ADDRESS', 'Please check the e-mail address.');
  if (!subject.trim() || !text.trim()) throw new Refusal('NO_MESSAGE', 'Please write a few words.');
  return { to, subject: subject.trim(), text: text.trim() };
}

const told = ({ payment, changes }: Order, id = '') => ({
  ...toldPayment(id, payment, payment.date > today()),
  fee: decimalText(payment.fee, payment.from.currency),
  isChange: changes !== undefined,
});

/** Each payment takes a code. */
function confirm(call: FormCall): object {
  const { payment } = reviewed.find(call);
  // The check runs before the code is asked for. The day is looked at afresh: a payment reviewed
  // for tomorrow and confirmed after midnight is checked as one of today.
  const check = payment.date <= today() ? checkPayment : checkPlanned;
  check(call, transferOf(payment));
  return askForCode(call, () => reviewed.confirm(call, (order) => book(call, order)));
}

const transferOf = ({ from, recipient, amount, letter }: PersonPayment) =>
  ({
    from,
    to: recipient,
    amount,
    description: letter?.subject ?? 'Money to a person',
    limit: 'DOMXFERONL',
  }) as const;

function book(call: FormCall, order: Order): object {
  const { payment, changes } = order;
  const { books } = call.customer;
  const { from, amount, fee, date, letter } = payment;
  const transfer = transferOf(payment);
  const changed = books.scheduled.find(({ id }) => id === changes);
  // The plan may have been stopped or carried out since the review. Going on could then send the
  // money a second time.
  if (changes && !changed) throw notYours();
  const { payments } = memberOf(call);
  // The day may have ended while the customer was thinking.
  const isToday = date <= today();
  // The transfer handed to pay holds only the amount, so the fee is added here; otherwise the
  // payment could go through with nothing left for the fee.
  if (isToday) books.checkFunds(from, amount.plus(fee));
  // Whichever way the id is made, the details are filed under it. A plan gets the same one, and
  // planned joins the two by it.
  const id = isToday ? pay(call, transfer) : books.newId();
  if (isToday && fee.gt(0)) books.post({ from, to: 'Quenlo', amount: fee, description: 'Payment fee' });
  if (isToday) tellPayee(call.customer, letter?.to, transfer.description);
  else books.scheduled.push({ ...transfer, id, date, fee, payeeEmail: letter?.to, isOfService: true });
  // Comes after the payment or the new plan is made, so that a failure there leaves the old plan
  // standing. Its details have to go along with it.
  if (changed) {
    payments.delete(changed.id);
    removePlan(books, changed);
  }
  payments.set(id, payment);
  return { ...told(order, id), referenceNo: referenceFrom('S', id) };
}

/** Lifts the hold, once the customer has got a code on one of his phones. */
function liftHold(call: FormCall): object {
  // The form sends only an id, which has to be among the phones of his contact details.
  const phone = phonesOf(call).find(({ phoneId }) => phoneId === call.fields['phoneId']);
  if (!phone) throw new Refusal('NO_PHONE', 'Please choose one of your phones.');
  return askForCode(
    call,
    () => {
      // Has to come before start, which would otherwise still tell the old hold.
      memberOf(call).hold = undefined;
      return start(call);
    },
    phone.phone,
  );
}

/** Customers send money to people by their e-mail addresses. */
export const sendMoney: Answers = {
  rules: {
    legacy: {
      pageTexts: {
        'send-money': {
          termsText:
            'You send money to people whom you know. Money that nobody collects within ten days comes back to your account. Whoever has collected it can keep it, so please check the e-mail address before you send.',
        },
      },
    },
  },
  ways: [
    {
      group: 'Payments',
      label: 'Send money to a person',
      key: 'POPMONEY',
      isLegacy: true,
      shows: 'Send money to people',
    },
  ],
  forms: {
    'initPopFullService/ktro_common_noForm': { '': start },
    'initPopFullService/ktro_popmoney_enroll': { enroll },
    'initPopFullService/ktro_popmoney_activity': {
      getPopPayments: listSent,
      getPopScheduledPayments: listPlanned,
    },
    'initPopFullService/ktro_popmoney_editPayment': { editPopPayment: editSent },
    'getPopScheduledFromDetails/ktro_popmoney_showScheduledDetails': {
      scheduledPopPaymentDetails: tellPlanned,
    },
    'popVerifyOnHold/ktro_common_noForm': { '': () => ({}) },
    'popVerifyOnHold/ktro_popmoney_verifyHold': { generateOTPForHold: liftHold },
    'popmoneyquick/ktro_common_noForm': { '': setUpEdit, sendMoney: setUp },
    'popmoneyquick/ktro_popmoney_verify': { verify },
    'popmoneyquick/ktro_popmoney_confirm': { confirm, error: confirm },
  },
  pages: {
    initPopFullService: { action: 'PNT/popmoney/popactivity.action', formName: 'popMoney-form' },
    getPopScheduledFromDetails: { action: 'PNT/popmoney/popdetail.action' },
    popmoneyquick: {
      action: 'PNT/popmoney/popmoney.action',
      transitions: [{ name: 'popmoney', view: 'kettro-popmoney', is_default: true }],
    },
    popVerifyOnHold: { action: 'PNT/popmoney/popverify.action' },
  },
};
