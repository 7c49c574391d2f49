/** The payment as the customer has entered it: for his last look, and for the bank. */
import { today } from '#base/days';
import { joined } from '#base/text';
import { fieldWithId, textIn } from '#legacy/runtime/fields/field';
import { enteredFacts } from '#legacy/runtime/forms/described-fields';
import { pickedText } from '#legacy/runtime/pickers/pickers';
import { amountIn, writtenIn } from '#legacy/runtime/steps/amounts';
import { fieldValue } from '#legacy/toolkit/elements';
import { chosenBank } from '../shared/bank-search';
import type { Review } from './facts';
import {
  accountNumber,
  amount,
  bankField,
  charges,
  currency,
  date,
  destination,
  email,
  message,
  payeeName,
  place,
  rhythm,
} from './fields';
import { isSentAbroad, paymentDay } from './form';
import { companions, company, payer } from './parties';
import { single } from './recurrence';
import { road } from './road';

/** Kinds of payment, as the phone signs them. */
const [toOtherBank, bill, abroad] = [2, 3, 4] as const;

/** Nothing for what was left alone, and for what doesn't show. */
const shownIn = (id: string) =>
  fieldWithId(id)?.closest('.step-field[hidden]') ? undefined : pickedText(id);

/** What the bank's review names by fields of its own. */
const named = [
  ...[amount, currency, bankField, date, rhythm, charges, message, email],
  ...[payeeName, accountNumber],
];

function kindOfPayment(): number | undefined {
  const { target = {}, fieldType } = road.state;
  if (isSentAbroad(fieldType)) return abroad;
  if (target.adhocPayeeType === company || target.Label1) return bill;
  return fieldType.some(({ fieldKey }) => fieldKey === bankField) ? toOtherBank : undefined;
}

/** As the customer has entered it. The bank's review may not repeat all of it. */
export function enteredPayment(): Review {
  const { setUp, target = {}, currency: paid } = road.state;
  const paymentdate = paymentDay();
  const chosen = fieldValue(destination);
  const isAdHocPayeeFlow = !target.destuuid && !target.payeeInstanceID && !target.barcodeValue;
  const name = textIn(payeeName) || chosen;
  return {
    source: payer(),
    beneficiary: isAdHocPayeeFlow ? joined(', ', name, shownIn(accountNumber), shownIn(bankField)) : chosen,
    payment: { amount: amountIn(amount), currency: paid },
    paymentdate,
    isToday: paymentdate !== '' && paymentdate <= today(),
    isToOther: !target.destuuid,
    // Of somebody new, the customer may have to sign it.
    isAdHocPayeeFlow,
    selectedPayee: { payeeName: name, payeeAccount: textIn(accountNumber) },
    appRatingSubappId: kindOfPayment(),
    // That it doesn't is news only where it has been planned to.
    repeats: single.includes(textIn(rhythm)) && !setUp.planned ? undefined : shownIn(rhythm),
    charges: shownIn(charges),
    message: shownIn(message),
    email: shownIn(email),
    others: enteredFacts(place, named),
  };
}

/** As the bank is to review it. What the customer doesn't see is not sent. */
export const paymentData = () => ({
  ...companions(),
  ...chosenBank(bankField),
  currency: road.state.currency || undefined,
  // Without its day, a planned payment would leave today.
  paymentdate: (road.state.laterDay ?? (textIn(date) || road.state.setUp.plannedFor)) || undefined,
  ...Object.fromEntries(
    road.state.fieldType
      .filter(({ fieldKey }) => !fieldWithId(fieldKey)?.closest('.step-field[hidden]'))
      .map(({ fieldKey }) => [fieldKey, writtenIn(fieldKey)]),
  ),
});
