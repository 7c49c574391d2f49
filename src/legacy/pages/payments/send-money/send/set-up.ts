/** How much goes to whom, how, and when. A planned payment is changed here, too: all of it but the account that pays. */
import Big from 'big.js';
import { today } from '#base/days';
import { KT } from '#legacy/record/record';
import { SiteCatalystAPI } from '#legacy/runtime/analytics/analytics';
import { siteCatalyst } from '#legacy/runtime/analytics/tags';
import type { Fields } from '#legacy/runtime/calls/post';
import { showMoney } from '#legacy/runtime/fields/amounts';
import { offerDays } from '#legacy/runtime/pickers/calendar';
import { offerAccounts, offerOptions } from '#legacy/runtime/pickers/options';
import { onPick } from '#legacy/runtime/pickers/pickers';
import { amountIn, fillAmount } from '#legacy/runtime/steps/amounts';
import { follow } from '#legacy/runtime/steps/send';
import { showSteps } from '#legacy/runtime/steps/show-steps';
import { bind } from '#legacy/toolkit/elements';
import { paymentTexts } from '../../shared/texts';
import { entered, phoneField } from '../fields';
import { type Activity, page, road } from '../road';
import { texts } from '../texts';
import { checkPhoneRequired, clearAmountField, fillPhone, isPhoneNeeded } from './amount';
import { draft, ids, type SetUp } from './draft';
import { editMessage, takeMessage } from './message';
import { chooseContact, chooseTarget, takeContact } from './recipient';
import renderSetUp from './set-up.hbs';

/** To this contact, where the customer has come from him. */
export const gotoPopPayment = (contactId?: string): Promise<void> =>
  requestSetUp('sendMoney', (setUp) => showSetUp(setUp, contactId));

/** The planned payment whose details show is entered anew. */
export const makeSetupEditable = (): Promise<void> => requestSetUp(undefined, showSetUp);

const requestSetUp = (event: string | undefined, take: (setUp: SetUp) => void): Promise<void> =>
  follow(
    road.state.flow.ask({
      pagename: 'popmoneyquick',
      event,
      viewmode: 'page',
      screenName: 'ktro_common_noForm',
    }),
    take,
  );

function showSetUp(setUp: SetUp, contactId = setUp.edited?.contactId): void {
  const empty = { accountId: undefined, contact: undefined, target: undefined, message: undefined };
  Object.assign(draft(), { setUp, ...empty });
  const { accounts = [], edited, contactList = [] } = setUp;
  const { currency } = KT.getMoneyFormat();
  const fields = [
    { id: ids.source, label: paymentTexts.from, isPicker: true, input: edited && { disabled: '' } },
    { id: ids.recipient, label: paymentTexts.to, isPicker: true },
    { id: ids.via, label: texts.target, isPicker: true },
    {
      id: ids.amount,
      label: paymentTexts.amount,
      isAmount: true,
      sign: currency,
      input: {
        'data-min': setUp.minLimit,
        'data-max': setUp.maxLimit,
        'data-too-low': KT.getpopMinTransError(),
      },
    },
    { id: ids.date, label: paymentTexts.date, isPicker: true },
    { id: ids.speed, label: texts.speed, isPicker: true },
  ];
  showSteps(
    page,
    renderSetUp({
      title: edited ? texts.editPayment : texts.sendMoney,
      button: edited ? 'updateSave' : 'popmny-setup-send-btn',
      fields,
      phone: phoneField(ids.phone, '', setUp.phoneMaxLimit),
      message: { id: ids.message, label: texts.message, isPicker: true, isOptional: true },
    }),
  );
  onPick(ids.recipient, chooseContact);
  onPick(ids.via, chooseTarget);
  onPick(ids.message, () => (draft().target ? editMessage : chooseTarget)());
  const days = () => ({ earliest: today(), latest: setUp.lastDay });
  offerDays(ids.date, { title: paymentTexts.date, days, chosen: edited?.paymentInfo?.date ?? today() });
  offerAccounts(ids.source, accounts, {
    chosen: edited?.accountId,
    take: accountSelected,
  });
  offerSpeeds(edited?.speed);
  const contact = contactList.find((one) => one.contactId === contactId);
  if (contact) takeContact(contact, edited?.deliveryTarget);
  if (edited) fillEdited(edited);
}

function fillEdited({ amountToDisplay, emailInfo, paymentInfo }: Activity): void {
  fillAmount(ids.amount, amountToDisplay);
  takeMessage(emailInfo);
  checkPhoneRequired();
  if (paymentInfo?.phone) fillPhone(paymentInfo.phone);
}

function accountSelected(accountId: string): void {
  const { accountId: before } = draft();
  if (accountId === before) return;
  draft().accountId = accountId;
  if (before) clearAmountField();
  offerSpeeds(entered(ids.speed));
}

/** Not every account pays by the next day. */
function offerSpeeds(chosen = ''): void {
  const { accounts = [], deliveryTypes = [] } = draft().setUp;
  const hasNextDay = accounts.find(({ accountId }) => accountId === entered(ids.source))?.nextDayFlag === 'Y';
  const options = deliveryTypes
    .filter(({ isNextDay }) => hasNextDay || !isNextDay)
    .map(({ deliveryType: value, name: label, fee }) => ({
      value,
      label,
      note: new Big(fee).gt(0) ? showMoney(fee) : texts.free,
    }));
  const isOffered = options.some(({ value }) => value === chosen);
  offerOptions(ids.speed, { title: texts.howFast, options, chosen: isOffered ? chosen : options[0]?.value });
}

/** As the bank is to review it. */
export function paymentData(): Fields {
  const { contact, target, message: written, setUp } = draft();
  return {
    activityId: setUp.edited?.activityId,
    accountId: entered(ids.source),
    toContactId: contact?.contactId,
    deliveryTargetType: target?.type,
    deliveryTarget: target?.value,
    amount: amountIn(ids.amount),
    paymentDate: entered(ids.date),
    deliveryType: entered(ids.speed),
    phone: isPhoneNeeded(target, amountIn(ids.amount)) ? entered(ids.phone) : undefined,
    ...written,
  };
}

/** Everything is entered anew. */
export const clearSetUp = (): void => showSetUp(draft().setUp);

bind(document, {
  [`tap #${ids.date}`]: () => SiteCatalystAPI.addToSiteCatalyst(siteCatalyst.popmoneyCalendarScreen),
});
