import { amount, id, loose, maybe, number, text, word } from '../fields';
import type { FormRows } from '../rows';

const settings = {
  /** "PN_REINSTALL_APP": the phone's registration can't be used any longer. */
  pnStatus: word('PN_ENABLED', 'PN_DISABLED', 'PN_REINSTALL_APP'),
  alerts: [
    {
      /** What they are about: bank accounts, or credit cards. */
      alertGroup: word('BK', 'CC'),
      alertInfo: [
        {
          id,
          name: text,
          description: text,
          isSubscribed: loose,
          /** The alert comes for amounts from `defaultAmount` only. */
          isAmountApplicable: loose,
          defaultAmount: amount,
        },
      ],
    },
  ],
};

/** The bank's push messages to a phone. Whoever has looked at the settings may change them, in the same flow. */
export const setuppushnotification = {
  /** Whether messages come to this phone, and which. */
  'setuppushnotification/manageAlerts': { '': { reply: settings } },
  /** Messages come to this phone from now on. */
  'setuppushnotification/enableNotification': {
    '': {
      fields: { flow: maybe(word('settingsFlow', 'onBoardFlow')), deviceToken: text, deviceType: text },
      reply: settings,
    },
  },
  /** Messages no longer come to this phone. */
  'setuppushnotification/disableNotification': { '': { reply: settings } },
  /** Changes which messages come. */
  'setuppushnotification/saveAlerts': {
    '': {
      fields: {
        /** "id|amount||" for each that was switched on or changed, the amount only where the alert has one. */
        addedAlerts: text,
        /** "id||" for each that was switched off. */
        removedbkgroupAlerts: text,
        removedccgroupAlerts: text,
      },
      reply: settings,
    },
  },
  /** The messages that the bank has sent. */
  'setuppushnotification/fetchPsnInbox': {
    '': {
      reply: {
        notificationList: [
          {
            /** The larger, the newer. */
            id: number,
            category: text,
            alertCode: text,
            title: text,
            /** Ready for display. */
            date: text,
            message: text,
          },
        ],
      },
    },
  },
} as const satisfies FormRows;
