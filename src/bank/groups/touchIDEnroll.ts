import { loose, maybe, text, word } from '../fields';
import type { FormRows } from '../rows';

/** Whether the bank takes the customer's finger, on whichever phone. */
const landing = { '': { reply: { isTouchIDEnrolled: loose } } };

const turnOn = {
  '': {
    fields: {
      /** "4": in place of the phone that does so now. */
      TouchIDMode: word('1', '4'),
      /** Since when the phone has been on. */
      deviceStartTime: maybe(text),
    },
    reply: { touchIDToken: text },
    refuses: ['TID_OTHER_DEVICE'],
  },
  /** The phone holds what it is to give out for the finger: from then on it counts. */
  complete: {},
} as const;

/** Signing on with a finger, as the legacy pages turn it on and off: when they offer it, or from the menu. */
export const touchIDEnroll = {
  /** Opens the offer to sign on with a finger. */
  'touchIDEnroll/ktro_touchid_landing': landing,
  /** Turns it on, from the offer. */
  'touchIDEnroll/enroll_touchid': turnOn,
  /** Opens the same from the menu. */
  'touchIDEnrollFromSetting/ktro_touchid_landing': landing,
  /** Turns it on, from the menu. */
  'touchIDEnrollFromSetting/enroll_touchid': turnOn,
  /** Turns signing on with a finger off. */
  'touchIDEnrollFromSetting/deenroll_touchid': { '': { fields: { TouchIDMode: word('2') } } },
} as const satisfies FormRows;
