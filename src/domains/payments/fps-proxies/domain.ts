/*
 * Ties the FPS proxies into the app twice: as pages with a provider, and as routes with screen
 * components. Code is imported only when a page, provider or screen is asked for. The parent route
 * demands sign-on, and each child adds a step of fpsRoad whose condition reads the shared road
 * state. What one screen writes into that state therefore decides which screens can open next.
 */
import { defineDomain } from '#core/domains/domain';
import type { Loaded } from '#core/domains/names';
import { signedOn } from '#core/sign-on/signed-on';
import { fpsRoad } from './road';

/**
 * Each entry picks one export out of the imported module; the keys are the names by which the
 * pages and the rest of the app ask for it.
 */
const providers = { FpsRegistration: () => import('./provider').then((m) => m.FpsRegistrationFdm) };
const pages = {
  'lvq-pg-fps-proxies': () => import('./pages').then((m) => m.proxies),
  'lvq-pg-fps-unavailable': () => import('./pages').then((m) => m.unavailable),
  'lvq-pg-fps-link': () => import('./pages').then((m) => m.link),
  'lvq-pg-fps-accounts': () => import('./pages').then((m) => m.accounts),
  'lvq-pg-fps-terms': () => import('./pages').then((m) => m.terms),
  'lvq-pg-fps-abandon': () => import('./pages').then((m) => m.abandon),
  'lvq-pg-fps-email': () => import('./pages').then((m) => m.verifyEmail),
  'lvq-pg-fps-manage': () => import('./pages').then((m) => m.manage),
  'lvq-pg-fps-change': () => import('./pages').then((m) => m.change),
  'lvq-pg-fps-reactivate': () => import('./pages').then((m) => m.reactivate),
  'lvq-pg-fps-delink': () => import('./pages').then((m) => m.delink),
  'lvq-pg-fps-mismatch': () => import('./pages').then((m) => m.mismatch),
  'lvq-pg-fps-failed': () => import('./pages').then((m) => m.failed),
  'lvq-pg-fps-done': () => import('./pages').then((m) => m.done),
};

/**
 * Merges the keys and loaded types of both tables into the app-wide registries, so a key added
 * above is known to the type checker without a second list.
 */
declare module '#core/domains/names' {
  interface Providers extends Loaded<typeof providers> {}
  interface Pages extends Loaded<typeof pages> {}
}

/** Customers get money by their mobile number, e-mail address, identity number or FPS identifier. */
export const fpsProxies = defineDomain({
  name: 'fps-proxies',
  providers,
  pages,
  links: { LUMORA_FPSPROXIES: ['lvq-pg-fps-proxies'] },
  routes: [
    {
      path: 'fps-register-krq',
      canActivate: [signedOn],
      // The shell is the parent of all the steps below, so its sign-on guard stands before each of
      // them.
      loadComponent: () => import('./screens/shell').then((screen) => screen.FpsRegisterShellComponent),
      children: [
        {
          path: 'fpsProxySelection',
          data: { link: 'FPSREGISTRATION' },
          canActivate: [fpsRoad.step()],
          // This step has no condition, so it can be the place to start again from when the road
          // state is empty.
          loadComponent: () =>
            import('./screens/overview').then((screen) => screen.FpsProxyOverviewComponent),
        },
        {
          path: 'fpsProxyLink',
          canActivate: [fpsRoad.step(({ currentProxy, change }) => currentProxy && !change.isSpent)],
          // Needs a chosen proxy and a change that is not yet spent, so a sent change cannot be
          // entered anew here.
          loadComponent: () => import('./screens/link').then((screen) => screen.FpsLinkComponent),
        },
        {
          path: 'fpsTerms',
          canActivate: [fpsRoad.step(({ currentProxy }) => currentProxy)],
          // Asks for a chosen proxy only; reading the terms does not depend on the change.
          loadComponent: () => import('./screens/terms').then((screen) => screen.FpsTermsComponent),
        },
        {
          path: 'fpsProxyEmailVerify',
          canActivate: [fpsRoad.step(({ change, verification }) => change.isDone && !verification.isSpent)],
          // The code comes after the change: that must be done, and the verification itself not
          // yet spent.
          loadComponent: () => import('./screens/verify-email').then((screen) => screen.FpsVerifyEmail),
        },
        {
          path: 'fpsProxyManage',
          canActivate: [fpsRoad.step(({ currentProxy, change }) => currentProxy && !change.isSpent)],
          loadComponent: () => import('./screens/manage').then((screen) => screen.FpsManageComponent),
        },
        {
          path: 'fpsDelinkOtherBanks',
          canActivate: [fpsRoad.step(({ proxyListObj, change }) => proxyListObj.length && !change.isSpent)],
          // Rests on the list, not on one chosen proxy; a length of 0 counts as false and keeps
          // the screen shut.
          loadComponent: () =>
            import('./screens/delink-elsewhere').then((screen) => screen.FpsDelinkOtherBanksComponent),
        },
        {
          path: 'fpsProxyConfirmation',
          canActivate: [fpsRoad.step(({ flowType }) => flowType)],
          // Opens once a flow type is set. Linking an e-mail address leaves it undefined at first,
          // so this screen stays shut while the code is still awaited.
          loadComponent: () =>
            import('./screens/confirmation').then((screen) => screen.FpsProxyConfirmationComponent),
        },
      ],
    },
  ],
});
