/*
 * Answers for customers who sign with a certificate on their phone: enrolling it, turning it off,
 * and signing a transfer that waits in online banking. `look` opens the flow and notes the phone
 * and the serial it reports; the later steps read these from the flow, so they depend on it having
 * run. For a transfer, the scan puts the order together and hands out the text to sign, and the
 * confirmation checks the signature against the kept text before it posts anything. What is
 * waiting is remembered by customer, not by flow.
 */
import { randomUUID } from 'node:crypto';
import type { StepAnswer } from '#bank/calls';
import { daysBetween, today } from '#base/days';
import type { Answers, FormCall } from '#stand-ins/bank/answer';
import { amountOf, decimalText } from '#stand-ins/bank/books/amounts';
import type { Transfer } from '#stand-ins/bank/books/books';
import { type SigningPhone, signatureOf } from '#stand-ins/bank/books/certificates';
import type { Account } from '#stand-ins/bank/books/records';
import { orders } from '#stand-ins/bank/orders';
import { masked } from '#stand-ins/bank/profile';
import { protect } from '#stand-ins/bank/proofs';
import { Refusal } from '#stand-ins/bank/refusal';
import { remember } from '#stand-ins/bank/sessions';
import { outOfOrder } from '#stand-ins/bank/steps';

/** The phone that has begun the flow, and the certificate that it holds. */
const phones = remember((): { current?: SigningPhone; serial?: string } => ({}));

/**
 * What is kept between the scan and the confirmation. `toSign` must stay the very text that the
 * phone was given, or its signature won't fit.
 */
interface OnlineTransfer extends Transfer {
  readonly from: Account;
  readonly to: string;
  readonly toSign: string;
}

const transfers = orders<OnlineTransfer>();
/** What the customer has entered in online banking waits there until he has signed it. */
const online = remember(() => ({ isWaiting: true }));

const flag = (isSo: boolean) => (isSo ? 'Y' : 'N');

/**
 * Tells the app how the phone and the customer's certificate stand to each other, and notes the
 * phone for the steps that follow. A phone on which another customer signs is refused before
 * anything is noted.
 */
function look({
  customer,
  customers,
  flow,
  fields,
}: FormCall): StepAnswer<'eSignatureEnroll/ktro_common_noForm', ''> {
  const { deviceID = '', manufacturer = '', model = '', CFCASerial } = fields;
  if (!deviceID) throw new Refusal('NO_DEVICE', 'We do not know this phone.');
  // Before the phone gives up one certificate for another.
  if (customers.some((other) => other !== customer && signatureOf(other).isOn(deviceID)))
    throw new Refusal('TCA-809', 'Another customer signs with this phone.');
  Object.assign(phones(flow), { current: { deviceID, manufacturer, model }, serial: CFCASerial });
  const { certificate, isBlocked } = signatureOf(customer);
  // Stays undefined without a certificate. On the day of expiry it is 0, which still counts as
  // active; from -1 on the certificate has expired.
  const daysLeft = certificate && daysBetween(today(), certificate.expiresOn);
  const state = certificate ? ((daysLeft ?? 0) < 0 ? 'EXPIRED' : 'ACTIVE') : 'NONE';
  // A block outweighs the rest: a blocked certificate is reported as such even if it has expired,
  // too.
  return {
    certificateStatus: isBlocked ? 'BLOCKED' : state,
    registeredUser: flag(certificate !== undefined),
    deviceIDMatch: flag(signatureOf(customer).isOn(deviceID)),
    serialNoMatch: flag(certificate?.serial === CFCASerial),
    manufacturer: certificate?.phone.manufacturer,
    model: certificate?.phone.model,
    daysLeft,
  };
}

/**
 * Takes the phone from the flow and only the serial and public key from the fields, so the
 * certificate is tied to the phone that `look` has checked against the other customers.
 */
function enrol({ customer, flow, fields }: FormCall) {
  const phone = phones(flow).current;
  const { CFCASerial: serial, publicKey } = fields;
  if (!phone || !serial || !publicKey) throw outOfOrder();
  if (signatureOf(customer).isBlocked) throw new Refusal('TCA-806', 'The e-signature is blocked.');
  signatureOf(customer).accept({ phone, serial, publicKey });
  return {};
}

const disable = protect('eSignatureEnroll/ktro_eSignPIN', ({ customer, flow }: FormCall) => {
  checkPhone(customer, flow);
  signatureOf(customer).disable();
  return {};
});

/** Only the phone that holds the certificate may use it. */
function checkPhone(customer: FormCall['customer'], flow: object): void {
  // The serial is the one that the phone reported at the start of the flow. A block is told first,
  // whichever phone asks.
  const { certificate, isBlocked } = signatureOf(customer);
  if (isBlocked) throw new Refusal('TCA-806', 'The e-signature is blocked.');
  if (!certificate || certificate.serial !== phones(flow).serial)
    throw new Refusal('TCA-808', 'Another phone holds the e-signature.');
}

/**
 * Puts the waiting transfer together from the first current account and the first active payee.
 * Another code, no such account or payee, or a transfer that is already signed all end in the same
 * refusal.
 */
function findTransfer(call: FormCall) {
  const { customer, flow, fields, market } = call;
  checkPhone(customer, flow);
  const [from] = customer.books.accounts('current');
  const payee = customer.books.payees.find(({ status }) => status === 'active');
  if (fields['qrCode'] !== 'online-banking-transaction' || !from || !payee || !online(customer).isWaiting)
    throw new Refusal('NOTHING_TO_SIGN', 'No transaction in online banking waits for your signature.');
  // Scaled to the market's prices: a level of 1 gives 2400, a level of 10 gives 24000.
  const amount = amountOf(String(2400 * market.priceLevel), from.currency);
  const told = { to: payee.name, amount: decimalText(amount, from.currency) };
  // The nonce makes each text differ, even for the same payee and amount, so a signature for one
  // scan doesn't fit the next.
  const toSign = JSON.stringify({ ...told, from: from.number, nonce: randomUUID() });
  transfers.review(call, { ...told, from, description: 'Online transfer', toSign });
  return {
    payeeName: payee.name,
    accountName: from.name,
    accountNumber: masked(from),
    amount: told.amount,
    currencyCode: from.currency,
    toSign,
  };
}

/**
 * Signs off what `findTransfer` has put under review. The text comes from the kept order and not
 * from the fields, so the app can't have something else signed; a call without a signature is
 * checked as an empty one and refused like a wrong one.
 */
async function authorise(call: FormCall) {
  const { customer, flow, fields } = call;
  checkPhone(customer, flow);
  const { toSign } = transfers.find(call);
  if (!(await signatureOf(customer).hasSigned(toSign, fields['signature'] ?? '')))
    throw new Refusal('BAD_SIGNATURE', 'The signature is not yours.');
  return transfers.confirm(call, (transfer) => {
    customer.books.post(transfer);
    // Noted only once the transfer is posted. From then on a further scan by this customer finds
    // nothing to sign, in a new flow as well.
    online(customer).isWaiting = false;
    return {};
  });
}

/** For customers who sign with a certificate of their own. */
export const eSignature: Answers = {
  ways: [
    {
      group: 'Security',
      label: 'E-signature',
      key: 'LUMORA_CFCA_eSignSettingPage',
      shows: 'E-signature',
      markets: ['HK'],
    },
    {
      group: 'Payments',
      label: 'Sign larger transfers',
      key: 'LUMORA_CFCA_eSignSettingPage',
      params: { cfcaEntryPoint: 'pntApp' },
      shows: 'E-signature',
      markets: ['HK'],
    },
  ],
  markets: { HK: { featureRules: { isESignatureEnabled: true } } },
  phone: {
    /** Which of the customer's certificates is accepted: the phone may have missed it. */
    signatureSerial: ({ customer }) => ({ serial: signatureOf(customer).certificate?.serial }),
    /** From the phone itself, which alone knows the PIN. */
    signaturePin: ({ customer, body }) => {
      const signature = signatureOf(customer);
      // Only a plain `true` counts as right. Anything else, such as the text "true" or no value,
      // is noted as a wrong PIN.
      signature.notePin(body['isRight'] === true);
      return { isBlocked: signature.isBlocked };
    },
  },
  forms: {
    'eSignatureEnroll/ktro_common_noForm': {
      '': look,
      QRScan: findTransfer,
      QRVerifyConfirm: authorise,
    },
    'eSignatureEnroll/ktro_eSignPIN': {
      enrollCMR: protect('eSignatureEnroll/ktro_eSignPIN', enrol),
      // A wrong PIN has been counted when the phone told of it: the app's word only ends the step.
      disablePINCMR: (call) => (call.fields['flowType'] === 'wrongEsignPIN' ? {} : disable(call)),
    },
  },
};
