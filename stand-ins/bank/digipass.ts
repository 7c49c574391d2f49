/** How a customer gets a soft token in the legacy pages, whichever flow has led him there. */
import { activation, takeAnswer } from './activation';
import type { FormCall, FormStep } from './answer';
import { askForCode, mobileOf } from './code-by-message';
import { remember } from './sessions';

const phoneFields = { clientKey: 'clientKey', serverNonce: 'serverNonce', signature: 'clientSignature' };

export const takePhonesAnswer = (call: FormCall): object => takeAnswer(call, call.event, phoneFields);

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
    const goOn = () => {
      visit.isGiven = true;
      return step(call);
    };
    const question = askForCode(call, goOn, mobileOf(call.customer));
    return Object.assign(question, { mfaInterdictedToPage });
  };

/** The whole way to a DIGIPASS. */
export const digipassSteps = {
  dataActivation: forOwner(({ flow }) => ({ activationPwd: activation(flow).activationPwd })),
  licenseActivation: takePhonesAnswer,
  instanceActivation: takePhonesAnswer,
  tokenVerify: takePhonesAnswer,
  registerNotify: takePhonesAnswer,
};
