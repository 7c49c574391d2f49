/** Money to a person, as the customer reads about it. */
import { showMoney } from '#legacy/runtime/fields/amounts';
import { dayLabel } from '#legacy/runtime/fields/dates';
import { maskContactEmail } from '#legacy/runtime/fields/masks';
import { paymentTexts } from '../shared/texts';
import type { Activity, Target } from './road';
import { texts } from './texts';

export const doMaskingPhone = (phone: string): string => phone.replace(/\d(?=\d{2})/g, 'X');

export const targetLabel = ({ type, value }: Target): string =>
  type === 'email' ? maskContactEmail(value) : `••••${value.slice(-4)}`;

interface More {
  readonly fee?: string;
  readonly referenceNo?: string;
}

export function factsOf(activity: Activity & More) {
  const { paymentInfo, emailInfo, deliveryTarget, currency, fee, referenceNo } = activity;
  const { date, arrivesOn, deliveryType, phone } = paymentInfo;
  const isToldElsewhere = emailInfo && emailInfo.emailId !== deliveryTarget.value;
  const rows: readonly (readonly [string, string | undefined])[] = [
    [paymentTexts.amount, showMoney(activity.amountToDisplay, currency)],
    [texts.recipient, activity.recipientFirstLastName],
    [texts.target, targetLabel(deliveryTarget)],
    [paymentTexts.from, activity.accountName],
    [paymentTexts.date, dayLabel(date)],
    [texts.speed, deliveryType],
    [texts.arrivesOn, dayLabel(arrivesOn)],
    [paymentTexts.fee, Number(fee) > 0 ? showMoney(fee, currency) : undefined],
    [texts.emailAddress, isToldElsewhere ? maskContactEmail(emailInfo.emailId) : undefined],
    [texts.subject, emailInfo?.MailSubject],
    [texts.message, emailInfo?.MailMsg],
    [texts.phone, phone && doMaskingPhone(phone)],
    [paymentTexts.reference, referenceNo],
  ];
  return rows.flatMap(([label, value]) => (value ? [{ label, value }] : []));
}
