/** Money to a person, as the customer reads about it. */
import { type BankAmount, readDecimal } from '#base/money';
import { behindMask, maskContactEmail } from '#base/text';
import { KT } from '#legacy/record/record';
import { showMoney } from '#legacy/runtime/fields/amounts';
import { dayLabel } from '#legacy/runtime/fields/dates';
import { paymentTexts } from '../shared/texts';
import type { Activity, Target } from './road';
import { texts } from './texts';

/**
 * A digit becomes X where two more digits follow it directly, so the last two stay: 5551234 turns
 * into XXXXX34.
 */
const doMaskingPhone = (phone: string): string => phone.replace(/\d(?=\d{2})/g, 'X');

/** By which the customer knows an account or a phone. */
export const lastDigits = (number: string): string => behindMask(number.slice(-4));

/** Where the money goes. The market says what stands for the middle of an address. */
export const targetLabel = ({ type, value }: Target): string =>
  type === 'email' ? maskContactEmail(value, KT.globalMasking()?.maskingChar) : lastDigits(value);

/**
 * What may be known of a payment beyond the activity itself. Both are optional, so a plain
 * activity can be passed as well.
 */
interface More {
  readonly fee?: BankAmount;
  readonly referenceNo?: string;
}

/**
 * Turns a payment into labelled rows, in one fixed order. No row is dropped here: what isn't known
 * leaves a row whose value is undefined.
 */
export function factsOf(activity: Activity & More) {
  // An activity may come without paymentInfo; the empty object lets the next line read from it all
  // the same.
  const { paymentInfo = {}, emailInfo, deliveryTarget, currency, fee, referenceNo } = activity;
  const { date, arrivesOn, deliveryType, phone } = paymentInfo;
  // A message without an address of its own is taken to go where the money goes.
  const { emailId = deliveryTarget?.value } = emailInfo ?? {};
  // True for money to an account with a message to an e-mail address: the address then gets its
  // own row. Money sent to that same address would only repeat the target, so the row stays
  // without a value.
  const isSentElsewhere = emailId !== deliveryTarget?.value;
  // A fee is shown only above zero: 1.50 gives a value, while 0.00 leaves it undefined.
  return [
    { label: paymentTexts.amount, value: showMoney(activity.amountToDisplay, currency) },
    { label: texts.recipient, value: activity.recipientFirstLastName },
    { label: texts.target, value: deliveryTarget && targetLabel(deliveryTarget) },
    { label: paymentTexts.from, value: activity.accountName },
    { label: paymentTexts.date, value: dayLabel(date) },
    { label: texts.speed, value: deliveryType },
    { label: texts.arrivesOn, value: dayLabel(arrivesOn) },
    { label: paymentTexts.fee, value: Number(readDecimal(fee)) > 0 ? showMoney(fee, currency) : undefined },
    { label: texts.emailAddress, value: isSentElsewhere && emailId ? maskContactEmail(emailId) : undefined },
    { label: texts.subject, value: emailInfo?.MailSubject },
    { label: texts.message, value: emailInfo?.MailMsg },
    { label: texts.phone, value: phone && doMaskingPhone(phone) },
    { label: paymentTexts.reference, value: referenceNo },
  ];
}
