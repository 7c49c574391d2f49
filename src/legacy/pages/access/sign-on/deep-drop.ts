import { KT } from '#legacy/record/record';
import { fillFields } from '#legacy/toolkit/elements';

/** Links to these lead where every sign-on leads. */
const homes: ReadonlySet<string | undefined> = new Set(['Account DashBoard', 'Account Summary']);

/** Says in the form whether the bank is to lead the customer to the module of a deep link. */
export function setDeepDropElements(): void {
  const { isDeepLinkLaunch = false, DeepModule } = KT.DeepLinkParams ?? {};
  const leadsOn = isDeepLinkLaunch && !homes.has(DeepModule);
  if (isDeepLinkLaunch && !leadsOn) KT.util.clearDeepParms(DeepModule);

  const isMenuShown = document.getElementById('deeplink-dropdown-header')?.checkVisibility();
  const chosen = isMenuShown && document.getElementById('deep-drop-menu')?.dataset['module'];
  if (leadsOn && chosen) KT.DeepLinkParams = { ...KT.DeepLinkParams, DeepModule: chosen };

  fillFields({ isDeepLinkReq: leadsOn });
}
