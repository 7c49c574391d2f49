import { setGlobals } from '#base/page-globals';
import { perSession } from '#base/session';
import { billReceivers, certificateReceivers, paymentReceivers, receivers } from './answers';
import { deepCloneKtToContainerVariable } from './container';
import { generateSId, launch, onNativeReady } from './launch-page';
import { IPSwitch, phoneCalls } from './phone-calls';
import { presignon } from './pre-sign-on';
import { isTmxNewFlow, profilingGlobals, setSessionUUID } from './profiling';
import { isShowTnCPage, openPrivacyPage, openPrivacyPageHalvaroPwd, tncPrivacy } from './terms';

declare module '../../record/added-later' {
  interface AddedLater {
    isShowTnCPage: typeof isShowTnCPage;
    tncPrivacy: typeof tncPrivacy;
    getServerData(): string;
    setServerData(text: string): void;
  }
}

document.getElementById('kettro-launchPage')?.addEventListener('pageinit', launch, { once: true });

// What the phone says of itself outlasts every session.
setGlobals({ ...profilingGlobals, localappVersion: null });

const server = perSession(() => ({ data: '' }));

export const record = {
  ...paymentReceivers,
  presignon,
  isWKbinary: window.wkbinary === true,
  deepCloneKtToContainerVariable,
  onNativeReady,
  isShowTnCPage,
  tncPrivacy,
  IPSwitch,
  getServerData: () => server().data,
  setServerData(text: string) {
    server().data = text;
  },
  common: { isTmxNewFlow },
  commonMethods: { generateSId, ...certificateReceivers },
};

export const globals = {
  ...phoneCalls,
  ...receivers,
  GlobalferrandiObj: billReceivers,
  setSessionUUID,
  openPrivacyPage,
  openPrivacyPageHalvaroPwd,
};
