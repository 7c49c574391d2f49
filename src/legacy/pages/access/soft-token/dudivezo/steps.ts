/** The steps that make a DudiVezo, by whichever engine the market has for it. */
import * as v from 'valibot';
import { activation, ownFlow, type Tell, telling } from '../activation';
import type { Step } from '../enrolment';
import { isVasco, keepRegistration } from '../facts';
import { bankStep } from '#legacy/runtime/flow/form-flow';
import { flowAt, goOn, newFlow, road } from '../flow';
import { digipass, ownToken } from '../phone';

const screen = 'aboutDudiVezo/ktro_dudivezo_init';

const opening = bankStep(screen, '', {});

type TellToken = Tell<typeof screen>;

const challenge = v.object({ serverRandom: v.string(), otpLength: v.string() });
/** The bank has the token by now, whether it names its number or not. */
const token = v.object({ zvpSerialNo: v.nullish(v.string(), '') });

/** The bank's own engine makes a block over the bank's random. */
const proveBy = (tell: TellToken, event: 'agree' | 'unlockcode'): Step => ({
  needsUnlockCode: true,
  async take(reply) {
    const { serverRandom, otpLength } = v.parse(challenge, reply);
    const rsaBlock = await ownToken.makeRsaBlock(serverRandom, otpLength);
    return tell((at) => bankStep(at, event, { rsaBlock }));
  },
});

const keepToken: Step = {
  async take(reply) {
    const { zvpSerialNo } = v.parse(token, reply);
    if (isVasco()) await digipass.complete(zvpSerialNo);
    else if (zvpSerialNo) ownToken.keepSerial(zvpSerialNo);
    keepRegistration(zvpSerialNo);
    return reply;
  },
};

/** The DIGIPASS engine has the unlock code in the token: for another code, it makes the token anew. */
const setUnlockCode = (tell: TellToken) =>
  isVasco()
    ? activation(tell, ({ clientSignature }) =>
        tell((at) => bankStep(at, 'softTokenVerification', { clientSignature })),
      )
    : [proveBy(tell, 'unlockcode')];

export function registration(): readonly Step[] {
  // The page before has opened one, which goes on once.
  const { flows } = road.state;
  const opened = flows.get('aboutDudiVezo');
  flows.delete('aboutDudiVezo');
  const { begin, tell } = ownFlow(() => telling(newFlow(opening), screen), opened && telling(opened, screen));
  return [
    { take: () => begin((at) => bankStep(at, 'continuetrmcnd', {})) },
    ...(isVasco() ? [] : [proveBy(tell, 'agree')]),
    ...setUnlockCode(tell),
    keepToken,
  ];
}

/** For customers whom the flow of that page lets choose another unlock code. */
export function renewal(page: 'resetUnlockCodeZVP' | 'forgotUnlockReset'): readonly Step[] {
  const flow = flowAt(bankStep(`${page}/ktro_common_noForm`, '', {}));
  return [
    {
      needsUnlockCode: true,
      take: () => goOn(flow, bankStep(`${page}/ktro_common_noForm`, 'resetUnlockCode', {})),
    },
    ...setUnlockCode(telling(flow, screen)),
    keepToken,
  ];
}
