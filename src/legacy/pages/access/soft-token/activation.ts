/** The steps by which the phone's DIGIPASS engine and the bank agree on a token. */
import type { FormReply } from '#base/flow';
import * as v from 'valibot';
import { bankStep, type FormFlow, type RowStep } from '#legacy/runtime/flow/form-flow';
import { userId } from '#legacy/runtime/profile/profile';
import type { Step } from './enrolment';
import { goOn, type TokenPage } from './flow';
import { digipass } from './phone';

type Screen = 'aboutDudiVezo/ktro_dudivezo_init' | DigipassScreen;
export type DigipassScreen = 'callDigiPass/ktro_digipassConfirm' | 'authenticate/ktro_digipassConfirm';

/** Takes a step of one flow of the bank's, whichever others the customer has begun since. */
export type Tell<At extends Screen = Screen> = <Reply>(
  step: (screen: At) => RowStep<TokenPage, Reply>,
) => Promise<Reply>;

export const telling =
  <At extends Screen>(flow: FormFlow<TokenPage>, screen: At): Tell<At> =>
  (step) =>
    goOn(flow, step(screen));

/** For a set-up that has a flow to itself, a new one at each try. The first may go on with one that is open already. */
export function ownFlow<At extends Screen>(
  open: () => Tell<At>,
  begun = open(),
): { readonly begin: Tell<At>; readonly tell: Tell<At> } {
  let [current, next] = [begun, begun];
  return {
    begin(step) {
      [current, next] = [next, open()];
      return current(step);
    },
    tell: (step) => current(step),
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

/** What the phone has signed goes along with the last step, which is another for each token. */
type Signed = Awaited<ReturnType<typeof digipass.signActivation>>;

export const activation = (tell: Tell, verify: (signed: Signed) => Promise<FormReply>): readonly Step[] => [
  {
    async take(reply) {
      const { activationPwd } = v.parse(password, reply);
      const answer = await digipass.makeClientKey(activationPwd, userId());
      return tell((screen) => bankStep(screen, 'licenseActivation', answer));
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
      return tell((screen) => bankStep(screen, 'instanceActivation', answer));
    },
  },
  {
    needsUnlockCode: true,
    async take(reply, unlockCode) {
      const { activationMessage2, serverInitialVector3 } = v.parse(instance, reply);
      return verify(await digipass.signActivation(activationMessage2, unlockCode, serverInitialVector3));
    },
  },
];
