import { randomBytes } from 'node:crypto';
import { isCode } from '#stand-ins/soft-token';
import { activation, tokenSerial, tokensIn } from '#stand-ins/bank/activation';
import type { Answers, FormCall, FormStep } from '#stand-ins/bank/answer';
import { askForCode, mobileOf } from '#stand-ins/bank/code-by-message';
import { digipassSteps, forOwner, takePhonesAnswer } from '#stand-ins/bank/digipass';
import { Refusal } from '#stand-ins/bank/refusal';
import { remember } from '#stand-ins/bank/sessions';

/** The phone's own engine answers it with a block. */
const random = remember(() => randomBytes(16).toString('hex'));

/** Both engines of the phone can go on from here: each takes what it knows. */
const challenge = ({ flow }: FormCall) => ({
  serverRandom: random(flow),
  otpLength: '6',
  activationPwd: activation(flow).activationPwd,
});

function checkBlock({ flow, fields }: FormCall): void {
  if (!isCode(fields['rsaBlock'] ?? '', random(flow)))
    throw new Refusal('WRONG_BLOCK', "Your phone couldn't finish the set-up. Please try again.");
}

function register({ session, customer }: FormCall) {
  tokensIn(session).dudiVezo = customer;
  return { zvpSerialNo: tokenSerial };
}

function remove({ session }: FormCall) {
  delete tokensIn(session).dudiVezo;
  return {};
}

const tellTime = () => ({ serverTime: String(Date.now()) });

const unlockCode = remember(() => ({ mayChange: false }));

/** Opens a page on which the customer chooses a new unlock code. */
function allowRenewal({ flow }: FormCall): object {
  unlockCode(flow).mayChange = true;
  return {};
}

/** Whoever skips the page's opening, and the proof that it may ask for, is led there first. */
const renewal = (open: FormStep) => ({
  '': open,
  resetUnlockCode: (call: FormCall) => (unlockCode(call.flow).mayChange ? challenge(call) : open(call)),
});

/** A market that has rules for the DIGIPASS has all of them. */
const digipassRules = {
  isDigiPassSupported: 'true',
  transactionSigningCheck: 'true',
  unlockCodeLength: '6',
  otpMaxLengthValue: '6',
  digipassOtpTransLeng: '8',
  digipassAuthenticatioInfo: '',
  showMarketingAtSignon: 'false',
};

/** The soft tokens of the legacy pages. */
export const legacySoftToken: Answers = {
  rules: { legacy: { getIsDigipassSupportedEnv: digipassRules } },
  markets: { UK: { legacy: { getIsDigipassSupportedEnv: { showMarketingAtSignon: 'true' } } } },
  ways: [
    {
      group: 'Security',
      label: 'DudiVezo',
      key: 'DUDIVEZO',
      isLegacy: true,
      shows: 'DudiVezo',
      leave: ['Menu', 'Your accounts'],
    },
    {
      group: 'Security',
      label: 'DIGIPASS',
      key: 'DIGIPASS',
      isLegacy: true,
      shows: 'DIGIPASS',
      leave: ['Menu', 'Your accounts'],
    },
  ],
  forms: {
    'aboutDudiVezo/ktro_dudivezo_init': {
      '': forOwner(() => ({}), 'DUDIVEZOFLOW'),
      continuetrmcnd: forOwner(challenge, 'DUDIVEZOFLOWunlockcode'),
      agree(call) {
        checkBlock(call);
        return challenge(call);
      },
      unlockcode(call) {
        checkBlock(call);
        return register(call);
      },
      licenseActivation: takePhonesAnswer,
      instanceActivation: takePhonesAnswer,
      softTokenVerification(call) {
        takePhonesAnswer({ ...call, event: 'tokenVerify' });
        return register(call);
      },
    },
    'aboutDudiVezo/ktro_common_noForm': { '': forOwner(() => ({}), 'DUDIVEZOFLOW'), submit: remove },
    'resetUnlockCodeZVP/ktro_common_noForm': renewal(allowRenewal),
    'forgotUnlockReset/ktro_common_noForm': renewal((call) =>
      askForCode(call, () => allowRenewal(call), mobileOf(call.customer)),
    ),
    'resync/ktro_dudivezo_resync': { '': () => ({}), submit: resync },
    'callDigiPass/ktro_digipassConfirm': {
      '': () => ({}),
      ...digipassSteps,
      resync: tellTime,
      deregister: () => ({}),
    },
    'digiPass/getDigiPassErrorMsg': {
      '': () => ({ WRONG_ANSWER: "Your phone couldn't finish the set-up. Please try again." }),
    },
  },
  pages: {
    aboutDudiVezo: {
      action: 'QXZ/zvp/about.action',
      formName: 'zvpabout-form',
    },
    resetUnlockCodeZVP: { action: 'QXZ/zvp/resetUnlockCode.action', formName: 'zvpreset-form' },
    forgotUnlockReset: {
      action: 'QXZ/zvp/forgotUnlockCode.action',
      formName: 'zvpforgotunlockcode-form',
    },
    resync: { action: 'QXZ/zvp/resync.action', formName: 'zvpresync-form' },
    callDigiPass: { action: 'QXZ/digipass/set-up.action' },
  },
};

/** The bank looks for the place of the token by two codes, or tells it the time. */
function resync({ fields: { otp1, otp2 } }: FormCall) {
  if (otp1 === undefined || otp2 === undefined) return tellTime();
  if (otp1 === otp2 || ![otp1, otp2].every((otp) => isCode(otp, tokenSerial)))
    throw new Refusal('WRONG_CODES', "These codes aren't from your token.");
  return {};
}
