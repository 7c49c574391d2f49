/** How much goes to whom, how, and when. A planned payment is changed here, too: all of it but the account that pays. */
import { today } from '#base/days';
import { type BankAmount, readDecimal } from '#base/money';
import { onlyOne, listedOrNone } from '#base/told';
import { KT } from '#legacy/record/record';
import { SiteCatalystAPI } from '#legacy/runtime/analytics/analytics';
import { siteCatalyst } from '#legacy/runtime/analytics/tags';
import { showMoney } from '#legacy/runtime/fields/amounts';
import { bankStep } from '#legacy/runtime/flow/form-flow';
import { offerDays } from '#legacy/runtime/pickers/calendar';
import { offerPayers, offerOptions } from '#legacy/runtime/pickers/options';
import { onPick, setPicked } from '#legacy/runtime/pickers/pickers';
import { labelOf, payingAccounts, withAccounts } from '#legacy/runtime/profile/profile';
import { amountIn, fillAmount } from '#legacy/runtime/steps/amounts';
import { follow } from '#legacy/runtime/steps/send';
import { showSteps } from '#legacy/runtime/steps/show-steps';
import { bind, fieldValue } from '#legacy/toolkit/elements';
import { paymentTexts } from '../../shared/texts';
import { withContacts } from '../contacts/form';
import { entered, phoneField } from '../fields';
import {
  type Activity,
  type Contact,
  contactsIn,
  detailsOf,
  fullName,
  page,
  renewedBy,
  road,
  type Target,
} from '../road';
import { texts } from '../texts';
import { checkPhoneRequired, clearAmountField, fillPhone, isPhoneNeeded } from './amount';
import { draft, type Edited, ids, type SetUp, type Told } from './draft';
import { editMessage, takeMessage } from './message';
import { chooseContact, chooseTarget, takeContact } from './recipient';
import renderSetUp from './set-up.hbs';

/**
 * Both ways into the step ask for this: a new payment with 'sendMoney', a planned one with an
 * empty name and its details.
 */
const first = 'popmoneyquick/ktro_common_noForm';

/** To this contact, where the customer has come from him. */
export const gotoPopPayment = (contactId?: string): Promise<void> =>
  follow(road.state.flow.ask({ ...bankStep(first, 'sendMoney', {}), viewmode: 'page' }), (told) =>
    openSetUp(told, { contactId }),
  );

/** The planned payment whose details show is entered anew. */
export function makeSetupEditable(planned: Activity): Promise<void> {
  const step = { ...bankStep(first, '', {}), follows: detailsOf(planned) };
  return follow(road.state.flow.ask({ ...step, viewmode: 'page' }), (setUp) => {
    // The three ids are no part of an Activity, so they are set aside while renewedBy joins the
    // reply with the planned payment, and are put back below. Without an edited payment in the
    // reply they are undefined.
    const { accountId, contactId, speed, ...told } = setUp.edited ?? {};
    // What the bank doesn't repeat is as the details had it.
    const payment = renewedBy({ activities: [told] }, planned);
    // The contact's id is needed twice: beside the payment it picks the recipient now, and within
    // it clearSetUp finds it when the step is drawn again.
    openSetUp(setUp, { contactId, edited: { ...payment, accountId, contactId, speed } });
  });
}

/**
 * With neither of the two, the step opens for a new payment with nobody chosen. With edited it
 * changes a planned one.
 */
interface Beginning {
  readonly contactId?: string;
  readonly edited?: Edited;
}

/** Where the reply leaves out from where and to whom, his accounts and his contacts say it. */
function openSetUp(told: Told, beginning: Beginning): void {
  const setUp = withAccounts(told, { accounts: payingAccounts });
  // The step is drawn only once there is a contact list, because showSetUp looks for the recipient
  // in it right away. Where the reply has none, the contacts are asked for first.
  if (told.contactList) return showSetUp(setUp, beginning);
  void withContacts({}, ({ activities: [first] = [] }) =>
    showSetUp({ ...setUp, contactList: first?.contactList }, beginning),
  );
}

/**
 * Empty where the bank names no delivery types. The field for the speed is then left out
 * altogether.
 */
const speedsIn = ({ deliveryTypes }: SetUp) => listedOrNone('deliveryType', deliveryTypes);

/**
 * Only the payer of a planned payment is locked. The attribute disables by being there, so its
 * empty value is enough.
 */
const fieldsFor = (setUp: SetUp, edited?: Edited): readonly object[] => [
  { id: ids.source, label: paymentTexts.from, isPicker: true, input: edited && { disabled: '' } },
  { id: ids.recipient, label: paymentTexts.to, isPicker: true },
  { id: ids.via, label: texts.target, isPicker: true },
  {
    id: ids.amount,
    label: paymentTexts.amount,
    isAmount: true,
    sign: KT.getMoneyFormat().currency,
    input: {
      'data-min': readDecimal(setUp.minLimit),
      'data-max': readDecimal(setUp.maxLimit),
      'data-too-low': KT.getpopMinTransError(),
    },
  },
  { id: ids.date, label: paymentTexts.date, isPicker: true },
  ...(speedsIn(setUp).length > 0 ? [{ id: ids.speed, label: texts.speed, isPicker: true }] : []),
];

function showSetUp(setUp: SetUp, { contactId, edited }: Beginning): void {
  // Object.assign copies undefined too, and so these keys wipe out what an earlier payment has
  // left in the draft. If they were left out, its contact or target would stay.
  const empty = { accountId: undefined, contact: undefined, target: undefined, message: undefined };
  Object.assign(draft(), { setUp, edited, ...empty });
  showSteps(
    page,
    renderSetUp({
      title: edited ? texts.editPayment : texts.sendMoney,
      button: edited ? 'updateSave' : 'popmny-setup-send-btn',
      fields: fieldsFor(setUp, edited),
      phone: phoneField(ids.phone, '', Number(setUp.phoneMaxLimit) || undefined),
      message: { id: ids.message, label: texts.message, isPicker: true, isOptional: true },
    }),
  );
  // The pickers are set up only now, since showSteps has to draw their fields first.
  onPick(ids.recipient, chooseContact);
  onPick(ids.via, chooseTarget);
  // The target is looked up at the tap, not when the step is drawn. Without one the customer is
  // led to choose it first, and from there to the contact if he is missing, too.
  onPick(ids.message, () => (draft().target ? editMessage : chooseTarget)());
  const days = () => ({ earliest: today(), latest: setUp.lastDay });
  // Whether a planned payment goes today is for the customer to say.
  offerDays(ids.date, {
    title: paymentTexts.date,
    days,
    chosen: edited ? edited.paymentInfo?.date : today(),
  });
  // The payer goes before the speeds, because offerSpeeds reads from his field which account pays
  // and whether it has next-day delivery.
  if (edited) showPayer(edited);
  else offerPayers(ids.source, setUp.accounts, { take: accountSelected });
  offerSpeeds(edited && plannedSpeed(edited));
  const contacts = contactsIn(setUp.contactList);
  // An id that is given finds that contact or none. Without an id, a planned payment looks for
  // whoever has its target; if two contacts share the address, the recipient stays open rather
  // than being guessed.
  const contact = contactId
    ? contacts.find((one) => one.contactId === contactId)
    : onlyOne(contacts.filter((one) => edited?.deliveryTarget && isOf(one, edited.deliveryTarget)));
  if (contact) takeContact(contact, edited?.deliveryTarget);
  // Comes after takeContact, which puts the standard message in place or drops it. The other way
  // round, the planned payment would lose its own words.
  if (edited) fillEdited(edited);
}

/** The account of a planned payment stays what it was, whether the bank says which that is or not. */
function showPayer({ accountId, accountName }: Edited): void {
  const label = accountName || labelOf({ accountId });
  // Where the bank doesn't name the account's id, the label stands in as the value. That is why
  // paymentData takes the id of a planned payment from the draft and not from this field.
  setPicked(ids.source, accountId ?? label, label);
}

/**
 * The bank may tell the speed only by the name that the customer reads, which is then looked up
 * among the delivery types. The draft must already hold the set-up for that.
 */
const plannedSpeed = ({ speed, paymentInfo }: Edited): string | undefined =>
  speed ?? speedsIn(draft().setUp).find(({ name }) => name === paymentInfo?.deliveryType)?.deliveryType;

const isOf = ({ addresses, accounts }: Contact, { type, value }: Target): boolean =>
  type === 'email'
    ? addresses.includes(value)
    : accounts.some(({ accountNumber }) => accountNumber === value);

function fillEdited({ amountToDisplay, emailInfo, paymentInfo }: Activity): void {
  if (amountToDisplay) fillAmount(ids.amount, amountToDisplay);
  if (emailInfo) takeMessage(emailInfo);
  // The amount and the target must be in place by now, as they decide whether the phone is shown.
  // When it appears, it gets the number from the set-up, so the planned payment's own number has
  // to follow, or it would be overwritten.
  checkPhoneRequired();
  if (paymentInfo?.phone) fillPhone(paymentInfo.phone);
}

function accountSelected(accountId: string): void {
  const { accountId: before } = draft();
  if (accountId === before) return;
  draft().accountId = accountId;
  // The first account has none before it, and an amount typed earlier stays. Only a change from
  // one account to another clears it.
  if (before) clearAmountField();
  // The speed chosen so far is handed on, and stays if the new account offers it as well.
  offerSpeeds(entered(ids.speed));
}

/** Nothing where the bank doesn't tell it: only what costs zero is free. */
function priceOf(told: BankAmount): string | undefined {
  const fee = readDecimal(told);
  // A fee of zero is still a text that isn't empty, so it gets past the first test and is shown as
  // free. Without a fee the note stays undefined.
  return fee && (Number(fee) > 0 ? showMoney(fee) : texts.free);
}

/** Not every account pays by the next day. */
function offerSpeeds(chosen = ''): void {
  const { setUp, edited } = draft();
  const payer = setUp.accounts?.find(({ accountId }) => accountId === entered(ids.source));
  const hasNextDay = payer?.nextDayFlag === 'Y';
  const planned = edited && plannedSpeed(edited);
  // A next-day speed is offered if the payer's flag is 'Y', or if the planned payment already has
  // it. Without that last case, opening such a payment could take its own speed away.
  const options = speedsIn(setUp)
    .filter(({ deliveryType, isNextDay }) => hasNextDay || !isNextDay || deliveryType === planned)
    .map(({ deliveryType: value, name: label = value, fee }) => ({
      value,
      label,
      note: priceOf(fee),
    }));
  // Going from an account with next-day delivery to one without drops a chosen next-day speed. A
  // new payment then falls back to the first option, while a planned one gets no choice made for
  // it, so that its speed doesn't change unnoticed.
  const isOffered = options.some(({ value }) => value === chosen);
  const usual = edited ? undefined : options[0]?.value;
  offerOptions(ids.speed, { title: texts.howFast, options, chosen: isOffered ? chosen : usual });
}

/** As the bank is to review it. Nothing while something is missing. */
export function paymentData() {
  const { contact, target, message: written, edited } = draft();
  const amount = amountIn(ids.amount);
  // Only these three are checked here. The day and the speed go along as their fields have them.
  if (!contact || !target || !amount) return undefined;
  return {
    activityId: edited?.activityId,
    accountId: edited ? edited.accountId : entered(ids.source),
    toContactId: contact.contactId,
    deliveryTargetType: target.type,
    deliveryTarget: target.value,
    amount,
    paymentDate: entered(ids.date),
    // Where the bank offers no choice, a planned payment keeps what it has.
    deliveryType: entered(ids.speed) || (edited?.speed ?? ''),
    phone: isPhoneNeeded(target, amount) ? entered(ids.phone) : undefined,
    ...written,
  };
}

/** The payment as the customer reads it, for what the bank doesn't repeat. */
export function enteredPayment(): Activity {
  const { contact, target, message, edited } = draft();
  const [date, amount] = [entered(ids.date), amountIn(ids.amount)];
  // The same rule that shows the field decides here, as in paymentData, so a number in a hidden
  // field never turns up in the review.
  const phone = isPhoneNeeded(target, amount) ? entered(ids.phone) : undefined;
  // The account and the speed are read with fieldValue, where paymentData uses entered: the review
  // wants the words that the customer sees, the bank wants the values behind them.
  return {
    activityId: edited?.activityId ?? '',
    activityType: date > today() ? 'scheduled' : 'sent',
    recipientFirstLastName: contact && fullName(contact),
    amountToDisplay: amount,
    currency: KT.getMoneyFormat().currency,
    accountName: fieldValue(ids.source),
    paymentInfo: { date, deliveryType: fieldValue(ids.speed), phone },
    deliveryTarget: target,
    emailInfo: message,
  };
}

/** Everything is entered anew. */
export function clearSetUp(): void {
  // No new request is made: the set-up received before is drawn again. A planned payment gets back
  // the values it came with, a new one starts without a contact, even if the customer had come
  // from one.
  const { setUp, edited } = draft();
  showSetUp(setUp, { contactId: edited?.contactId, edited });
}

// This only reports the tap. The days themselves are offered by showSetUp.
bind(document, {
  [`tap #${ids.date}`]: () => SiteCatalystAPI.addToSiteCatalyst(siteCatalyst.popmoneyCalendarScreen),
});
