import { amount, maybe, number, text, word } from '../fields';
import type { FormRows } from '../rows';

const yesOrNo = word('Y', 'N');

/** The customer's certificate, which lives on his phone and signs what he sends. */
export const eSignatureEnroll = {
  'eSignatureEnroll/ktro_common_noForm': {
    /** What the bank knows of the certificate, compared with the phone that asks. */
    '': {
      fields: { CFCASerial: text, deviceID: text, manufacturer: maybe(text), model: maybe(text) },
      reply: {
        certificateStatus: word('NONE', 'ACTIVE', 'EXPIRED', 'BLOCKED'),
        /** The customer has a certificate. */
        registeredUser: yesOrNo,
        /** It is on this phone, and the app still holds it. */
        deviceIDMatch: yesOrNo,
        serialNoMatch: yesOrNo,
        /** The phone that holds it. */
        manufacturer: text,
        model: text,
        daysLeft: number,
      },
      refuses: ['TCA-806', 'TCA-807', 'TCA-808', 'TCA-809', 'TCA-815'],
    },
    /** What the customer has entered in online banking, which shows a code for it. */
    QRScan: {
      fields: { qrCode: text },
      reply: {
        payeeName: text,
        accountName: text,
        accountNumber: text,
        amount,
        currencyCode: text,
        toSign: text,
      },
      refuses: ['TCA-806', 'TCA-808'],
    },
    /** Takes his signature for it. */
    QRVerifyConfirm: { fields: { signature: text }, refuses: ['TCA-806', 'TCA-808'] },
  },

  'eSignatureEnroll/ktro_eSignPIN': {
    /** Takes the certificate that the phone has made. */
    enrollCMR: {
      fields: { CFCASerial: text, publicKey: text },
      refuses: ['TCA-806', 'TCA-807', 'TCA-808', 'TCA-809', 'TCA-815'],
    },
    /** With "wrongEsignPIN" nothing is disabled: the bank hears why the step has ended. */
    disablePINCMR: {
      fields: { flowType: word('disablePINUpdate', 'wrongEsignPIN'), pinAuthFailure: maybe(text) },
      refuses: ['TCA-806', 'TCA-808'],
    },
  },
} as const satisfies FormRows;
