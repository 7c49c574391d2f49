import type { AppService } from '#core/app/app-service';

const deepLinkKey = 'LUMORA_EBONDS_ADVISORY';

/** Bonds are decided on elsewhere. No address of ours stands for them: it would hand over again to whoever comes back. */
export const openBondAdvice = (app: AppService): void =>
  app.proceedWithDeeplink(deepLinkKey, { deepLinkKey, deepLinkParams: { entranceParams: 1 } });
