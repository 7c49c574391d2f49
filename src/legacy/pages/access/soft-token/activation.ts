/** The steps by which the phone's DIGIPASS engine and the bank agree on a token. */
import type { FlowReply } from '#base/flow';
import * as v from 'valibot';
import type { Step } from './enrolment';
import { userId } from '#legacy/runtime/profile/profile';
import { digipass } from './phone';

/** Tells the bank how far the customer, or his phone, is. */
export type Tell = (event: string, answer: Readonly<Record<string, string | null>>) => Promise<FlowReply>;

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

export const activation = (tell: Tell, lastEvent: string): readonly Step[] => [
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
      return tell(
        lastEvent,
        await digipass.signActivation(activationMessage2, unlockCode, serverInitialVector3),
      );
    },
  },
];
