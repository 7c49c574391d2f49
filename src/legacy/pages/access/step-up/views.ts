/** What each panel of the page that asks shows of the bank's reply. */
import { foremost } from '#base/told';
import '#legacy/runtime/digit-boxes/digit-boxes';
import type { Rendered } from '#legacy/toolkit/templates';
import { KT } from '#legacy/record/record';
import { addTemplates } from '#legacy/toolkit/templates';
import { type MfaReply, type Method, methods, methodsIn, type Question } from './reply';
import actions from './templates/actions.hbs';
import checkpoint from './templates/checkpoint.hbs';
import chooseMethod from './templates/choose-method.hbs';
import codeField from './templates/code-field.hbs';
import code from './templates/code.hbs';
import digipass from './templates/digipass.hbs';
import digipassOffer from './templates/digipass-offer.hbs';
import disclaimer from './templates/disclaimer.hbs';
import header from './templates/header.hbs';
import notice from './templates/notice.hbs';
import questions from './templates/questions.hbs';
import resend from './templates/resend.hbs';
import signing from './templates/signing.hbs';
import softTokenOffer from './templates/soft-token-offer.hbs';
import softToken from './templates/soft-token.hbs';
import threeMethods from './templates/three-methods.hbs';
import unlockAccount from './templates/unlock-account.hbs';
import { mfaText } from './texts';

addTemplates({
  'mfa-actions': actions,
  'mfa-code-field': codeField,
  'mfa-digipass': digipass,
  'mfa-disclaimer': disclaimer,
  'mfa-header': header,
  'mfa-resend': resend,
  'mfa-soft-token': softToken,
});

/** Codes are sent as soon as they are complete. */
export const isAutoSubmit = (): boolean =>
  window.autoSubmit === true && !document.documentElement.lang.slice(1).includes('_GB');

const methodOf = (reply: MfaReply, type: string): Method | undefined =>
  methodsIn(reply).find(({ mfaType }) => mfaType === type);

const questionOf = (reply: MfaReply, type: string): Question | undefined =>
  foremost(methodOf(reply, type)?.question);

/** Whether the customer's DIGIPASS is on this phone. */
export const isDigipassHere = ({ dP_activeReg, dP_deviceIDMatch }: MfaReply): boolean =>
  KT.getIsThin() === 'false' && dP_activeReg === 'Y' && dP_deviceIDMatch === 'Y';

/** Methods among which the customer may choose. */
const eligible: readonly string[] = [
  methods.sms,
  methods.hardwareToken,
  methods.softToken,
  methods.signing,
  methods.call,
  methods.securityWord,
  methods.billingZip,
];

const choicesOf = (reply: MfaReply) =>
  methodsIn(reply)
    .filter(({ mfaType }) => eligible.includes(mfaType))
    .map(({ mfaType, mfaTypeHeader, carrierRateDisclaimer, question = [] }) => ({
      header: mfaTypeHeader,
      entries: question.map(({ questionID = '', questionText }, index) => ({
        id: `${questionID}-${index}`,
        method: mfaType,
        question: questionID,
        text: questionText,
        disclaimer: carrierRateDisclaimer,
      })),
    }));

/** `errorPage` of a customer who unlocks his account. */
const unlocking = 'unlockAcctMfa';

/** A word that the bank and the customer know, in place of a code. */
export const isWord = ({ defaultMfa }: MfaReply): boolean =>
  defaultMfa === methods.securityWord || defaultMfa === methods.billingZip;

/** Digits have boxes where the market wants them so, and wherever a DIGIPASS is in use on this phone. */
const wantsBoxes = (): boolean =>
  KT.getMFAHandling().mfaHandlingFeature === 'true' || window.getIsDigipassApplicable?.() === 'true';

/** The field that takes the code. Words are typed into a plain one. */
function codeFieldOf(reply: MfaReply) {
  const { otpType, otpPattern } = KT.getkeypadConfigRules() ?? {};
  const isNumeric = otpType === 'NUMERIC' && !isWord(reply);
  const hasBoxes = wantsBoxes() && !isWord(reply);
  const length = KT.getMaxOTPLength();
  return {
    digits: hasBoxes && reply.errorPage !== unlocking && KT.getIsDigiPassSupported().otpMaxLengthValue,
    field: {
      type: isNumeric ? 'tel' : 'password',
      inputmode: isNumeric ? 'numeric' : 'text',
      ...(!isWord(reply) && { pattern: otpPattern, minlength: length, maxlength: length }),
    },
  };
}

function codePanel(reply: MfaReply): Rendered {
  const { isDigiPassSupported, unlockCodeLength, otpMaxLengthValue, digipassOtpTransLeng } =
    KT.getIsDigiPassSupported();
  const hasDigipass = methodOf(reply, methods.digipass) !== undefined;
  const view = {
    ...codeFieldOf(reply),
    label: mfaText('phrases.EnterOtpPlaceholder'),
    disclaimer: reply.disclaimer,
    unlockCodeLength,
    otpLength: otpMaxLengthValue,
    hasSms: methodOf(reply, methods.sms),
    hasDigipass,
    digipassHere: hasDigipass && isDigipassHere(reply),
  };
  if (reply.defaultMfa === methods.signing) {
    const question = questionOf(reply, methods.signing);
    return signing({
      ...view,
      question,
      isHere: isDigipassHere(reply),
      responseLength: digipassOtpTransLeng,
    });
  }
  if (reply.errorPage === unlocking) return unlockAccount(view);
  if (reply.transID === 'mfa3Method') {
    return threeMethods({
      ...view,
      label: '',
      hasDigipass: hasDigipass && isDigiPassSupported === 'true',
      hasHardwareToken: methodOf(reply, methods.hardwareToken),
      // In the app, the token itself makes the code.
      hasSoftToken: KT.getIsThin() === 'true' && methodOf(reply, methods.softToken),
    });
  }
  return code({
    ...view,
    isWord: isWord(reply),
    wordHelp: reply.defaultMfa === methods.securityWord && KT.getFallBackMfaContent().SecurityWordDisclaimer,
    close: isAutoSubmit() && !isWord(reply) && 'mfaOTPCancel',
    hasChoice: choicesOf(reply).flatMap(({ entries }) => entries).length > 1,
  });
}

const nothingOnFile = () => mfaText('copy.NoSecurityQuestions');

const questionTypes = ['1', '5'];

/** By id of the panel. */
export const panels = {
  mfasecurityCheckpoint: ({ isAlreadyHaveCode, disclaimer }: MfaReply) =>
    checkpoint({ disclaimer, hasCode: isAlreadyHaveCode === 'true' }),
  mfachooseMethod: (reply: MfaReply) => chooseMethod({ choices: choicesOf(reply) }),
  mfaenterOTP: codePanel,
  mfa3Method: codePanel,
  mfa3MethodZvpReg: () => softTokenOffer({}),
  digipassRegScreen: () => digipassOffer({}),
  mfaenterCYOTA: (reply: MfaReply) =>
    questions({
      questions: methodsIn(reply)
        .filter(({ mfaType }) => questionTypes.includes(mfaType))
        .flatMap(({ question = [] }) => question)
        .map(({ questionID, questionText }, index) => ({
          number: index + 1,
          id: questionID,
          text: questionText,
        })),
    }),
  mfa_skip: () => notice({ text: nothingOnFile(), button: 'mfaSkipOk', action: mfaText('phrases.OkLabel') }),
  mfa_done: ({ transID, errorMsg }: MfaReply) =>
    notice({
      text: (transID === 'mfa_review' && errorMsg) || nothingOnFile(),
      button: 'mfaDoneFooter',
      action: mfaText('phrases.DoneLabel'),
    }),
};

export type PanelId = keyof typeof panels;
