/** All services and form flows of the bank, each group from its own file. */
import { accountDetails } from './groups/accountDetails';
import { blikCode } from './groups/blikCode';
import { changeLanguage } from './groups/changeLanguage';
import { faceid } from './groups/faceid';
import { interdiction } from './groups/interdiction';
import { investmentsSetup } from './groups/investmentsSetup';
import { liveChat } from './groups/liveChat';
import { maintenance } from './groups/maintenance';
import { mfaSignOn, mfaSmsHst } from './groups/mfaSignOn';
import { moneyLock } from './groups/moneyLock';
import { paymentsForms } from './groups/payments';
import { recovery } from './groups/recovery';
import { registration } from './groups/registration';
import { resetpwd } from './groups/resetpwd';
import { session } from './groups/session';
import { setupdigipass } from './groups/setupdigipass';
import { setuppushnotification } from './groups/setuppushnotification';
import { signon, signonForms } from './groups/signon';
import { staticAlert } from './groups/staticAlert';
import { touchid } from './groups/touchid';
import { trial } from './groups/trial';

export const services = {
  ...accountDetails,
  ...blikCode,
  ...changeLanguage,
  ...interdiction,
  ...liveChat,
  ...maintenance,
  ...mfaSignOn,
  ...mfaSmsHst,
  ...moneyLock,
  ...registration,
  ...resetpwd,
  ...session,
  ...signon,
  ...staticAlert,
  ...trial,
};

export const forms = {
  ...faceid,
  ...investmentsSetup,
  ...paymentsForms,
  ...recovery,
  ...setupdigipass,
  ...setuppushnotification,
  ...signonForms,
  ...touchid,
};
