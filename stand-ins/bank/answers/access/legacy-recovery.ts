import type { Answers, FormCall } from '#stand-ins/bank/answer';
import { cardHolder } from '#stand-ins/bank/card-holder';
import { askForCode, withCodes } from '#stand-ins/bank/code-by-message';
import { checkNewPassword, credentials } from '#stand-ins/bank/credentials';
import { customer } from '#stand-ins/bank/customer';
import { Refusal } from '#stand-ins/bank/refusal';
import { remember } from '#stand-ins/bank/sessions';

const known = remember(() => ({ isRecognised: false }));

const view = 'kettro-userDecission';
const card = { fieldId: 'CARDNOCred', label: 'Card number' };
const phone = { fieldId: 'HPHONECred', label: 'Mobile number' };
const birth = { fieldId: 'DOBCred', label: 'Date of birth' };

const waysToUserId = [
  { fieldGroupKey: 'CARD', label: 'With my card', forgotUIDPWdFieldList: [card, birth] },
  { fieldGroupKey: 'PHONE', label: 'With my mobile number', forgotUIDPWdFieldList: [phone, birth] },
];
const waysToPassword = [
  {
    fieldGroupKey: 'CARD',
    label: 'With my card',
    forgotUIDPWdFieldList: [{ fieldId: 'USERID', label: 'User ID' }, card, birth],
  },
];

/** Someone else's details are as wrong as those that nobody has. */
function checkDetails({ fields }: FormCall): void {
  const hasCard = fields['CARDNOCred'] === cardHolder.cardNumber;
  if ((!hasCard && fields['HPHONECred'] !== cardHolder.phone) || fields['DOBCred'] !== cardHolder.bornOn)
    throw new Refusal('NOT_RECOGNISED', "These details don't match our records. Please check them.");
}

function findUserId(call: FormCall): object {
  if (!call.event) return { transID: 'userId', forgotUIDPWdFieldList: waysToUserId };
  checkDetails(call);
  return { activeUserId: customer.userId };
}

const renewPassword = withCodes((call) => {
  const { session, flow, event, fields, secret } = call;
  if (!event) return { transID: 'password', forgotUIDPWdFieldList: waysToPassword };
  const password = secret('resetNewPassword');
  if (!password) {
    checkDetails(call);
    if (fields['USERID'] !== customer.userId)
      throw new Refusal('NOT_RECOGNISED', "These details don't match our records. Please check them.");
    return askForCode(call, () => {
      known(flow).isRecognised = true;
      return { activeUserId: customer.userId };
    });
  }
  if (!known(flow).isRecognised) throw new Refusal('UNKNOWN', 'Please tell us who you are first.');
  checkNewPassword(password);
  credentials(session).password = password;
  return {};
});

/** The legacy pages' way back for customers who have forgotten the user id or the password. */
export const legacyRecovery: Answers = {
  visitors: {
    pages: {
      userDecission: {
        action: 'QVJ/uidn/userDecision.action',
        transitions: [{ name: 'choice', view }],
        step: () => ({ transID: 'choice' }),
      },
      forgotcreduid: {
        action: 'QVJ/uidn/userId.action',
        formName: 'forgotCred-form',
        transitions: [{ name: 'userId', view }],
        step: findUserId,
      },
      forgotcredpwd: {
        action: 'QVJ/pwreset/password.action',
        formName: 'forgotCred-form',
        transitions: [{ name: 'password', view }],
        step: renewPassword,
      },
    },
  },
};
