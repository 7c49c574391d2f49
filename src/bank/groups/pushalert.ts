import { amount, flag, id, loose, maybe, text } from '../fields';
import type { FormRows } from '../rows';

/** The customer's profile names them. */
const watched = [{ alertAccUUID: id }] as const;

/** What an alert can be about, and what the customer decides for it. */
const alertType = {
  /** Its code, such as "CCBalanceExceeds". */
  type: id,
  /** Its name. */
  alertType: text,
  help: text,
  isAccountApplicable: loose,
  freqDaysApplicable: loose,
  /** It comes a number of days before something happens. */
  notifyDaysApplicable: loose,
  isAmountApplicable: loose,
  currency: text,
  frequencies: [{ value: id, label: text }],
  noOfDays: [text],
};

const alertTypes = {
  /** With the accounts that it could watch. */
  alertTypes: [{ ...alertType, alertAccountInfo: watched }],
};

/** How all that concerns the customer's alerts stands. */
const dashboard = {
  /** Of the phone. Nothing: the customer has still to be asked. */
  nickname: text,
  /** There is something to switch off. */
  zorvAlertProfExists: loose,
  /** "Y": alerts come. */
  pushBtnStatus: text,
  /** News and offers come, too. */
  okToPushNotification: loose,
  hasTextMessages: loose,
  alerts: [
    {
      ...alertType,
      alertId: id,
      alertAccountInfo: watched,
      /** A key of the frequencies, or a number of days. */
      frequency: text,
      thresholdAmt: amount,
      /** "Y": every cheque. */
      allChqInd: text,
      /** "Y": those of the next 15 days. */
      day15Ind: text,
      chqNum: text,
      /** When these 15 days are over. */
      chqLastDay: text,
    },
  ],
};

/** Counts once the customer has typed his password again. */
const waiting = { accessPoint: text };

const retyped = { fields: { retypePwd: maybe(text) }, reply: dashboard } as const;

/** Alerts by push message, in the legacy pages: four flow pages for one road. */
export const pushAlerts = {
  'pushalert/ktro_psn_setUpAlert': {
    /** How all stands. Without a token, no messages reach this phone. */
    '': { fields: { deviceToken: text }, reply: dashboard },
    /** Gives this phone a name, "create", or leaves it without one, "cancel". */
    nickname: { fields: { nicknameAction: text, deviceNickname: maybe(text) }, reply: dashboard },
    /** What there can be alerts about. */
    setUpAlert: { reply: alertTypes },
    /** Sets an alert up, changes it or deletes it. */
    confirmationpage: {
      fields: {
        /** "1" sets the alert up, "4" saves it, "5" deletes it. */
        psnMode: text,
        /** "swipeDelete": from the list of alerts. */
        deleteType: maybe(text),
        alertId: maybe(text),
        alertType: text,
        /** With commas between them. */
        alertUUIDs: text,
        frequency: text,
        /** As the customer has typed it. */
        thresholdAmt: maybe(text),
        allChqInd: text,
        day15Ind: text,
        chqNum: text,
      },
      reply: {
        ...dashboard,
        /** With a refusal "duplicateAlert": he has it already. */
        transID: text,
      },
    },
    /** Switches all alerts on or off. */
    alertStateChange: { fields: { pushBtnStatus: text }, reply: waiting },
    /** Whether news and offers come, too. */
    marketingAlerts: { fields: { okToPushNotification: flag }, reply: dashboard },
    /** Ends the alerts that come as text messages. */
    smsDeenroll: {
      fields: { isSMSDeenroll: flag },
      /** "SMSDeenrollConf": no more text messages. */
      reply: { ...dashboard, transID: text },
    },
  },
  /** The accounts that such an alert could watch. */
  'pushalert/ktro_psn_addAccountAlert': {
    addAccounts: { fields: { alertType: text }, reply: alertTypes },
  },
  /** Switches all alerts, now that the customer has typed his password. */
  'pushalert/ktro_psn_manageAlert': { retypePwdAlertStateChange: retyped },

  /** Alerts that are only switched on or off, all at once. */
  'manageAlert/ktro_psn_manageAlert': {
    /** The alerts that there are, and which of them the customer gets. */
    manageAlerts: { reply: { alertTypes: [{ ...alertType, isSubscribed: loose }] } },
    /** Which alerts he has switched on, and which off: their codes, with commas between them. All others stay as they are. */
    confirmManageAlerts: { fields: { switchOn: text, switchOff: text }, reply: waiting },
  },
  /** His choice holds, now that he has typed his password. */
  'manageConfirmationAlert/ktro_psn_manageAlert': { retypePwdConfirmManageAlerts: retyped },

  /** Alerts no longer come to this phone. */
  'pushDeregister/ktro_psn_setUpAlert': {
    '': {
      fields: {
        Deenrollment: text,
        deviceToken: text,
        pushDisallow: text,
        deviceInfo: text,
        /** Where a link from outside wanted to lead. */
        deepDrop: text,
        accIndex: text,
        isSMSDeenroll: text,
      },
    },
  },
} as const satisfies FormRows;
