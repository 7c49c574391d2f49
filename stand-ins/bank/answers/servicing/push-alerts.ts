/*
 * Lets customers name their phone, set up alerts for it, and switch pushes, offers and text
 * messages. The first step registers the phone, and the steps that follow are refused without one,
 * apart from deregistering. Many changes apply at once and answer with a fresh dashboard.
 * Switching all pushes, or several simple alerts together, takes two calls instead: the first
 * holds the change back, the second checks the retyped password and runs it. Adding an alert also
 * needs a code given during the visit.
 */
import type { Answers, Call, FormCall } from '#stand-ins/bank/answer';
import {
  type Alert,
  type AlertDetails,
  alertsOf,
  type AlertType,
  daysBefore,
  frequencies,
  isSimple,
} from '#stand-ins/bank/books/alerts';
import { decimalText, writtenAmountOf } from '#stand-ins/bank/books/amounts';
import type { Account } from '#stand-ins/bank/books/records';
import { askForCode } from '#stand-ins/bank/code-by-message';
import { orders } from '#stand-ins/bank/orders';
import { standing } from '#stand-ins/bank/proofs';
import { Refusal } from '#stand-ins/bank/refusal';
import { checkRetyped } from '#stand-ins/bank/retyped';
import { outOfOrder } from '#stand-ins/bank/steps';

const accountView = ({ id: alertAccUUID }: Account) => ({ alertAccUUID });

/**
 * What the type asks for decides which inputs the app is told to show, and detailsIn goes by the
 * same list when it reads them back. The choices for frequency and days are sent with each type,
 * even where they do not apply.
 */
const typeView = ({ code, name, help, kinds, asks }: AlertType, { market }: Call) => ({
  type: code,
  alertType: name,
  help,
  isAccountApplicable: kinds.length > 0,
  freqDaysApplicable: asks.includes('frequency'),
  notifyDaysApplicable: asks.includes('daysBefore'),
  isAmountApplicable: asks.includes('amount'),
  currency: market.currency,
  frequencies: Object.entries(frequencies).map(([value, label]) => ({ value, label })),
  noOfDays: daysBefore,
});

/**
 * Turns a stored alert back into the flat fields of the form, as the reverse of detailsIn. An
 * alert for cheque 123 gives that number and leaves allChqInd empty; allChqInd is Y only when
 * there is neither a number nor the fifteen-day choice.
 */
const alertView = (alert: Alert, call: Call) => ({
  ...typeView(alert.type, call),
  alertId: alert.id,
  alertAccountInfo: alert.accounts.map(accountView),
  frequency: alert.frequency ?? alert.daysBefore ?? '',
  thresholdAmt: alert.amount && decimalText(alert.amount, call.market.currency),
  allChqInd: alert.cheques && !alert.cheques.number && !alert.cheques.isForFifteenDays ? 'Y' : '',
  day15Ind: alert.cheques?.isForFifteenDays ? 'Y' : '',
  chqNum: alert.cheques?.number ?? '',
  chqLastDay: alert.endsOn,
});

/** How all that concerns the customer's alerts stands now. */
function dashboard(call: Call) {
  const alerts = alertsOf(call.customer);
  // zorvAlertProfExists is false only while the list is empty and pushes are on. A customer
  // without alerts who has switched pushes off therefore gets true.
  return {
    nickname: alerts.phone?.nickname,
    zorvAlertProfExists: alerts.list.length > 0 || !alerts.isOn,
    pushBtnStatus: alerts.isOn ? 'Y' : 'N',
    okToPushNotification: alerts.hasOffers,
    hasTextMessages: alerts.hasTextMessages,
    alerts: alerts.list.map((alert) => alertView(alert, call)),
  };
}

/**
 * Adds the accounts that this customer could watch with each type, where typeView only says
 * whether accounts apply.
 */
const alertTypes = (call: Call, types: readonly AlertType[]) => ({
  alertTypes: types.map((type) => ({
    ...typeView(type, call),
    alertAccountInfo: alertsOf(call.customer).watchable(type).map(accountView),
  })),
});

/**
 * The answer belongs to the visit and not to a single form, so a code given once also counts for
 * later steps of it.
 */
const hasGivenCode = ({ session }: Call) => standing(session.visit).sessionInterdictionDone;

/** The numbers of days travel as a frequency. */
function detailsIn({ fields, market, customer: { books } }: FormCall, { asks }: AlertType): AlertDetails {
  const { alertUUIDs, frequency, thresholdAmt, allChqInd, day15Ind, chqNum } = fields;
  const isForFifteenDays = day15Ind === 'Y';
  // Any one of the three fields means that the alert is about cheques. allChqInd on its own leaves
  // the number and the fifteen days unset, which alertView reads back as all cheques.
  const hasCheques = allChqInd === 'Y' || isForFifteenDays || Boolean(chqNum);
  // The one frequency field goes where the type wants it: for a type that asks for daysBefore, "3"
  // lands there and frequency stays undefined. Accounts are tested before splitting, because
  // splitting an empty text would give one empty id to look up.
  return {
    accounts: alertUUIDs ? alertUUIDs.split(',').map(books.account) : [],
    frequency: asks.includes('frequency') ? frequency : undefined,
    daysBefore: asks.includes('daysBefore') ? frequency : undefined,
    amount: asks.includes('amount') ? writtenAmountOf(thresholdAmt, market) : undefined,
    currency: market.currency,
    cheques:
      asks.includes('cheques') && hasCheques ? { number: chqNum || undefined, isForFifteenDays } : undefined,
  };
}

/** By `psnMode`. */
const modes: Readonly<Record<string, (call: FormCall) => void>> = {
  '1'(call) {
    // Checked again although setUpAlert has asked for the code, since this step can be called
    // without that one.
    if (!hasGivenCode(call))
      throw new Refusal('STEP_UP_REQUIRED', 'Please prove that it is you first.', { status: 403 });
    const alerts = alertsOf(call.customer);
    const type = alerts.type(call.fields['alertType']);
    alerts.add(type.code, detailsIn(call, type));
  },
  '4'(call) {
    const { alertId } = call.fields;
    const alerts = alertsOf(call.customer);
    // The type comes from the stored alert and not from the request, so the new details are read
    // by the rules of the alert being changed.
    alerts.change(alertId, detailsIn(call, alerts.find(alertId).type));
  },
  '5': ({ customer, fields }) => alertsOf(customer).remove(fields['alertId']),
};

/** What waits for the customer's password. */
const changes = orders<() => void>();

/**
 * Nothing changes yet: the change is only put under review, and the app learns which step is
 * waiting. The function holds on to this call, so what is carried out later are the values sent
 * now, not those sent with the password.
 */
function confirmByPassword(call: FormCall, accessPoint: string, change: () => void) {
  changes.review(call, change);
  return { accessPoint };
}

/**
 * Finishes both kinds of held change. The password is checked before the change runs, and the
 * dashboard is read last so that it shows the outcome.
 */
function takePassword(call: FormCall) {
  checkRetyped(call, 'password');
  changes.confirm(call, (change) => change());
  return dashboard(call);
}

function begin(call: FormCall) {
  // This step cannot demand a registered phone, as it is the one that registers it.
  alertsOf(call.customer).register(call.fields['deviceToken']);
  return dashboard(call);
}

/** By what the customer has done. */
const deeds = {
  nickname(call: FormCall) {
    const { nicknameAction, deviceNickname = '' } = call.fields;
    // Only "create" uses the name that was sent. Any other action passes an empty one.
    alertsOf(call.customer).nameDevice(nicknameAction === 'create' ? deviceNickname : '');
    return dashboard(call);
  },
  setUpAlert(call: FormCall) {
    // The list is wrapped in a function so that it is built only when wanted: at once if the code
    // was given before, otherwise by way of askForCode.
    const offer = () => alertTypes(call, alertsOf(call.customer).types());
    return hasGivenCode(call) ? offer() : askForCode(call, offer);
  },
  addAccounts: (call: FormCall) => alertTypes(call, [alertsOf(call.customer).type(call.fields['alertType'])]),
  confirmationpage(call: FormCall) {
    // A missing psnMode, or one such as "2" that has no entry, is refused before anything changes.
    const change = modes[call.fields['psnMode'] ?? ''];
    if (!change) throw new Refusal('BAD_MODE', 'The bank knows no such change.');
    change(call);
    return dashboard(call);
  },
  alertStateChange: (call: FormCall) =>
    confirmByPassword(call, 'alertStateChange', () => {
      // Runs only once the password is confirmed. Any value but "Y" switches pushes off.
      alertsOf(call.customer).isOn = call.fields['pushBtnStatus'] === 'Y';
    }),
  marketingAlerts(call: FormCall) {
    // Form fields arrive as text, so the comparison is with the word and not with a boolean.
    alertsOf(call.customer).hasOffers = call.fields['okToPushNotification'] === 'true';
    return dashboard(call);
  },
  smsDeenroll(call: FormCall) {
    // This can only end text messages: any other value leaves them as they are, and the answer has
    // the same transID either way.
    if (call.fields['isSMSDeenroll'] === 'true') alertsOf(call.customer).hasTextMessages = false;
    return { ...dashboard(call), transID: 'SMSDeenrollConf' };
  },
};

const managing = {
  manageAlerts(call: FormCall) {
    const alerts = alertsOf(call.customer);
    // The same filter is applied on confirmation, so the types listed here are the ones that can
    // be switched there.
    const offered = alerts.types().filter(isSimple);
    return {
      alertTypes: offered.map((type) => ({
        ...typeView(type, call),
        isSubscribed: alerts.isSubscribed(type),
      })),
    };
  },
  confirmManageAlerts: (call: FormCall) =>
    confirmByPassword(call, 'confirmManageAlerts', () => {
      const alerts = alertsOf(call.customer);
      // "A,B" becomes a list of two codes. A missing field stays undefined and switches nothing.
      const [on, off] = [call.fields['switchOn'], call.fields['switchOff']].map((codes) => codes?.split(','));
      const { currency } = call.market;
      // Walks through the offered types and not through the codes sent, so an unknown code is
      // passed over without an error. A code in both lists is switched on, because that is tested
      // first, and a type in neither keeps its state.
      for (const type of alerts.types().filter(isSimple))
        if (on?.includes(type.code)) alerts.subscribe(type, true, currency);
        else if (off?.includes(type.code)) alerts.subscribe(type, false);
    }),
};

function deregister({ customer, fields }: FormCall) {
  // Without the explicit "true" the phone stays registered. Repeating the step does no harm, since
  // deleting a property that is already gone has no effect.
  if (fields['Deenrollment'] !== 'true') throw outOfOrder();
  delete alertsOf(customer).phone;
  return {};
}

/** All but the beginning is for customers whose phone is registered. */
const registered =
  <Reply>(step: (call: FormCall) => Reply) =>
  (call: FormCall): Reply => {
    // The phone is looked up on each call and not when the forms are put together, so a phone
    // deregistered halfway is refused at its next step.
    if (!alertsOf(call.customer).phone)
      throw new Refusal('NO_PHONE', 'This phone is no longer registered for alerts.');
    return step(call);
  };

/** Alerts by push message. */
export const pushAlerts: Answers = {
  ways: [
    {
      group: 'Services',
      label: 'Push alerts',
      key: 'PSN',
      isLegacy: true,
      shows: 'Name this phone',
    },
  ],
  forms: {
    'pushalert/ktro_psn_setUpAlert': {
      '': begin,
      nickname: registered(deeds.nickname),
      setUpAlert: registered(deeds.setUpAlert),
      confirmationpage: registered(deeds.confirmationpage),
      alertStateChange: registered(deeds.alertStateChange),
      marketingAlerts: registered(deeds.marketingAlerts),
      smsDeenroll: registered(deeds.smsDeenroll),
    },
    'pushalert/ktro_psn_addAccountAlert': { addAccounts: registered(deeds.addAccounts) },
    'pushalert/ktro_psn_manageAlert': { retypePwdAlertStateChange: registered(takePassword) },
    'manageAlert/ktro_psn_manageAlert': {
      manageAlerts: registered(managing.manageAlerts),
      confirmManageAlerts: registered(managing.confirmManageAlerts),
    },
    'manageConfirmationAlert/ktro_psn_manageAlert': {
      retypePwdConfirmManageAlerts: registered(takePassword),
    },
    'pushDeregister/ktro_psn_setUpAlert': { '': deregister },
  },
  pages: {
    pushalert: {
      action: 'QXZ/psn/alerts.action',
      formName: 'push-device-form',
      transitions: [{ name: 'createNickname', view: 'createNickname', is_default: true }],
    },
    manageAlert: { action: 'QXZ/psn/manage.action', formName: 'push-device-form' },
    manageConfirmationAlert: {
      action: 'QXZ/psn/manageConfirmation.action',
      formName: 'push-device-form',
    },
    pushDeregister: { action: 'QXZ/psn/deregister.action', formName: 'push-device-form' },
  },
};
