/** How a customer gets a soft token in the legacy pages, whichever flow has led him there. */
import { activation, takeAnswer } from './activation';
import type { FormCall, FormStep, Visitor } from './answer';
import { askForCode } from './code-by-message';
import { remember } from './sessions';

/** Fields with the answers of the phone. */
export const phoneFields = {
  clientKey: 'clientKey',
  serverNonce: 'serverNonce',
  signature: 'clientSignature',
};

const proof = remember(() => ({ isGiven: false }));

/**
 * A token acts for the customer, so nobody gets one who has not proved in this visit that it is he. The app hears for
 * which of its steps the bank asks.
 */
export const forOwner =
  (step: (call: FormCall) => object, mfaInterdictedToPage?: string): FormStep =>
  (call) => {
    const visit = proof(call.session.visit);
    if (visit.isGiven) return step(call);
    const question = askForCode(call, () => {
      visit.isGiven = true;
      return step(call);
    });
    return { ...question, mfaInterdictedToPage };
  };

/** Without a deed of the customer's, the call brings an answer of his phone. */
export const take =
  (deeds: Readonly<Record<string, FormStep>>): FormStep =>
  (call) =>
    deeds[call.event]?.(call) ?? takeAnswer(call, call.event, phoneFields);

/** With the phone's answers after it, this is the whole of it. */
export const digipassBegins = {
  dataActivation: forOwner(({ flow }) => ({ activationPwd: activation(flow).activationPwd })),
};

const events = ['dataActivation', 'licenseActivation', 'instanceActivation', 'tokenVerify', 'registerNotify'];
const setUp = take(digipassBegins);

/** For the flow of the sign-on, which may lead there: nothing for what else it hears. */
export function setUpDigipass(call: FormCall<Visitor>): ReturnType<FormStep> | undefined {
  const { customer, event } = call;
  return customer && events.includes(event) ? setUp({ ...call, customer }) : undefined;
}
