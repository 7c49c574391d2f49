/*
 * Lets one phone per customer show the balances before sign-on. A signed-on customer activates it
 * in a form flow, and the token that he gets is kept with the phone's id under his customer
 * record. Later a visitor's call brings both back, and the customer is found by them alone,
 * whoever the session belongs to. Activating again replaces the pair, so an earlier token stops
 * working.
 */
import { randomUUID } from 'node:crypto';
import type { Answers, FormCall, Visitor } from '#stand-ins/bank/answer';
import { userIdOf } from '#stand-ins/bank/books/customers';
import { profileOf } from '#stand-ins/bank/profile';
import { Refusal } from '#stand-ins/bank/refusal';
import { catchUp, remember, signCustomerOff } from '#stand-ins/bank/sessions';

/** The phone that may see the customer's balances without a sign-on, and its token. */
const enrolled = remember((): { deviceId?: string; token?: string } => ({}));
/**
 * Kept by flow: a customer who starts over is asked again.
 */
const asked = remember(() => ({ isMoving: false }));

/**
 * With another phone enrolled, the first call of a flow is refused and notes that the question was
 * put. A second call in the same flow counts as the customer's yes and moves the balances here.
 */
function activate({ customer, flow, fields }: FormCall) {
  const { deviceId } = fields;
  const other = enrolled(customer).deviceId;
  if (other && other !== deviceId && !asked(flow).isMoving) {
    asked(flow).isMoving = true;
    throw new Refusal('TDK_OTHER_DEVICE', 'Your balances show on another phone. Move them to this one?');
  }
  const tdToken = randomUUID();
  Object.assign(enrolled(customer), { deviceId, token: tdToken });
  return { tdToken, tdUserId: userIdOf(customer) };
}

/** What shows on another phone stays. */
function refuse({ customer, fields }: FormCall) {
  if (enrolled(customer).deviceId === fields['deviceId'])
    Object.assign(enrolled(customer), { deviceId: undefined, token: undefined });
  return {};
}

/** Shows no more than the balances, and ends whatever session there was. */
function showBalances({ session, market, customers, fields }: FormCall<Visitor>) {
  const owner = customers.find((one) => {
    const { token, deviceId } = enrolled(one);
    // The token is tested first because customers who aren't enrolled have none: without that, a
    // call with neither field would match the first of them.
    return token && fields['tdToken'] === token && fields['deviceId'] === deviceId;
  });
  // Thrown before the sign-off, so a token that fits nobody leaves the session as it is.
  if (!owner) throw new Refusal('NO_TOKEN', 'Please sign on, then turn your balances on again.');
  signCustomerOff(session);
  catchUp(owner);
  return { appMode: '4', accountClusters: profileOf(owner, market).accountClusters };
}

/** Balances that customers see before they sign on. */
export const balanceView: Answers = {
  ways: [
    {
      group: 'Security',
      label: 'Balances at a glance',
      key: 'BRISQUEL',
      isLegacy: true,
      shows: 'Balances at a glance',
    },
  ],
  forms: {
    'tindrelEnrollment/ktro_tindrel_start': { '': () => ({ transID: 'tindrelEnrollment' }) },
    'tindrelEnrollment/ktro_tindrel_activate': { activate },
    'tindrelEnrollment/ktro_tindrel_refuse': { refuse },
  },
  pages: {
    tindrelEnrollment: {
      action: 'QVJ/tindrel/enrollment.action',
      formName: 'tindrel-form',
      transitions: [{ name: 'tindrelEnrollment', view: 'kettro-tindrel' }],
    },
  },
  visitors: {
    forms: { 'tindrelSignon/ktro_tindrel_signon': { '': showBalances } },
    pages: { tindrelSignon: { action: 'QVJ/tindrel/signon.action' } },
  },
};
