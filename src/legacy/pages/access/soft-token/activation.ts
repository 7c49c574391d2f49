/** The steps by which the phone's DIGIPASS engine and the bank agree on a token. */
import type { FlowReply } from '#base/flow';
import { FormFlow } from '#legacy/runtime/flow/form-flow';
import * as v from 'valibot';
import type { Step } from './enrolment';
import { userId } from '#legacy/runtime/profile/profile';
import { goOn, road } from './flow';
import { digipass } from './phone';

/** How far the customer, or his phone, can be. */
type Event =
  | 'continuetrmcnd'
  | 'agree'
  | 'resetUnlockCode'
  | 'dataActivation'
  | 'licenseActivation'
  | 'instanceActivation'
  | 'tokenVerify'
  | 'unlockcode'
  | 'softTokenVerification'
  | 'registerNotify';

export type Tell = (event: Event, answer?: Readonly<Record<string, string | null>>) => Promise<FlowReply>;

/** Tells one flow of the bank's, whichever others the customer has begun since. */
export const telling =
  (flow: FormFlow<string>, screenName: string, pagename?: string): Tell =>
  (event, fields) =>
    goOn(flow, { pagename, event, fields, screenName });

/** For steps that begin a flow of their own, anew at each try. The first may go on with one that has begun elsewhere. */
export function ownFlow(
  pagename: string,
  screenName: string,
  begun?: FormFlow<string>,
): { readonly begin: Tell; readonly tell: Tell } {
  const { scope } = road;
  const open = (flow = new FormFlow(pagename, scope)) => telling(flow, screenName);
  let [current, next] = [open(), open(begun)];
  return {
    begin(...told) {
      [current, next] = [next, open()];
      return current(...told);
    },
    tell: (...told) => current(...told),
  };
}

const text = v.string();
const password = v.object({ activationPwd: text });
const licence = v.object({
  serverKey: text,
  serverNonces: text,
  serverInitialVector1: text,
  serverInitialVector2: text,
  activationMessage1: text,
});
const instance = v.object({ activationMessage2: text, serverInitialVector3: text });

export const activation = (tell: Tell, lastEvent: Event): readonly Step[] => [
  {
    async take(reply) {
      const { activationPwd } = v.parse(password, reply);
      return tell('licenseActivation', await digipass.makeClientKey(activationPwd, userId()));
    },
  },
  {
    async take(reply) {
      const sent = v.parse(licence, reply);
      const answer = await digipass.makeSessionKey(
        sent.serverKey,
        sent.serverNonces,
        sent.serverInitialVector1,
        sent.serverInitialVector2,
        sent.activationMessage1,
        userId(),
      );
      return tell('instanceActivation', answer);
    },
  },
  {
    needsUnlockCode: true,
    async take(reply, unlockCode) {
      const { activationMessage2, serverInitialVector3 } = v.parse(instance, reply);
      const signed = await digipass.signActivation(activationMessage2, unlockCode, serverInitialVector3);
      const { clientSignature } = signed;
      // A DudiVezo has nothing but its signature to show.
      return tell(lastEvent, lastEvent === 'softTokenVerification' ? { clientSignature } : signed);
    },
  },
];
