import { KT } from '../record/record';

declare global {
  interface Window {
    deeplinkMFA?: boolean;
    unblockUIDeepPage?: () => void;
    getIsDigipassApplicable?: () => string;
  }
}

/** What templates of legacy pages reach by name. Values are those of this moment, functions run at each use. */
export const templateHelpers = () => ({
  KT: () => KT,
  isAndroid: KT.getIsAndroid(),
  isIphone10: () => KT.presignon.isIphone10(),
  isThin: KT.getIsThin(),
  getIsThin: () => KT.getIsThin(),
  iSwindowsMobileForMFA: () => KT.getIsWindowsPhone(),
  otpType: KT.getkeypadConfigRules()?.otpType,
  otpPattern: KT.getkeypadConfigRules()?.otpPattern,
  isMfaContentForT58: KT.getMfaContentsForT58(),
  isHrtContentsForT58: KT.getHrtContentsForT58(),
  isTempIdApplicable: () => KT.getTempIDConfigs()?.isTempIdApplicable,
  loggedUsersCheck: () => (KT.localStorage.getItem('loggedUsers') ? undefined : true),
  checkDigipassApplicable: () => flag(KT.getIsDigiPassSupported().isDigiPassSupported === 'true'),
  digipassCheck: () => flag(inApp() ? isTokenInUse() : KT.getMFAHandling().mfaHandlingFeature === 'true'),
  digipassTransactionSigning: () =>
    flag(KT.getIsDigiPassSupported().transactionSigningCheck === 'true' && (!inApp() || isTokenInUse())),
  calculateBal,
  toDismissOverlay,
});

const flag = (on: boolean) => (on ? 'true' : 'false');

const inApp = () => KT.getIsThin() === 'false';

const isTokenInUse = () => window.getIsDigipassApplicable?.() === 'true';

/** Whether the text of a balance, with its currency before or after the amount, is above zero. */
export function calculateBal(text?: string | null): boolean {
  if (!text || text.startsWith('-')) return false;
  const amount = text
    .split(' ', 2)
    .find((part) => /[\d,.-]/.test(part))
    ?.replaceAll(',', '');
  return Number.parseFloat(amount ?? '') > 0;
}

/** The step-up page that a deep link led to is there: what covered the way is taken off. */
function toDismissOverlay(): void {
  window.deeplinkMFA = true;
  if (!KT.DeepLinkParams?.isDeepLinkLaunch || !window.supressDeeplinkOverlay) return;
  window.unblockUIDeepPage?.();
  window.supressDeeplinkOverlay = false;
  KT.util.clearDeepParms(KT.DeepLinkParams.DeepModule);
}
