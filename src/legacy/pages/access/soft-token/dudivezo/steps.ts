/** The steps that make a DudiVezo, by whichever engine the market has for it. */
import * as v from 'valibot';
import { activation, type Tell } from '../activation';
import type { Step } from '../enrolment';
import { isVasco, keepRegistration } from '../facts';
import { digipass, ownToken } from '../phone';
import { beginFlow, tellFlow } from './tell';

const screenName = 'ktro_dudivezo_init';
const tell: Tell = (event, fields) => tellFlow('aboutDudiVezo', { event, fields, screenName });

const challenge = v.object({ serverRandom: v.string(), otpLength: v.string() });
const token = v.object({ zvpSerialNo: v.string() });

/** The bank's own engine makes a block over the bank's random. */
const proveBy = (event: 'agree' | 'unlockcode'): Step => ({
  needsUnlockCode: true,
  async take(reply) {
    const { serverRandom, otpLength } = v.parse(challenge, reply);
    return tell(event, { rsaBlock: await ownToken.makeRsaBlock(serverRandom, otpLength) });
  },
});

const keepToken: Step = {
  async take(reply) {
    const { zvpSerialNo } = v.parse(token, reply);
    if (isVasco()) await digipass.complete(zvpSerialNo);
    else ownToken.keepSerial(zvpSerialNo);
    keepRegistration(zvpSerialNo);
    return reply;
  },
};

/** The DIGIPASS engine has the unlock code in the token: for another code, it makes the token anew. */
const setUnlockCode = () => (isVasco() ? activation(tell, 'softTokenVerification') : [proveBy('unlockcode')]);

export const registration = (): readonly Step[] => [
  { take: () => beginFlow('aboutDudiVezo', { event: 'continuetrmcnd', screenName }) },
  ...(isVasco() ? [] : [proveBy('agree')]),
  ...setUnlockCode(),
  keepToken,
];

/** For customers whom the flow of that page lets choose another unlock code. */
export const renewal = (page: 'resetUnlockCodeZVP' | 'forgotUnlockReset'): readonly Step[] => [
  { needsUnlockCode: true, take: () => tellFlow(page, { event: 'resetUnlockCode' }) },
  ...setUnlockCode(),
  keepToken,
];
