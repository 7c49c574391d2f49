/** Pages that show all that the engine can do, for the journeys. The product is built without them. */
import { defineDomain } from '#core/domains/domain';
import type { Loaded } from '#core/domains/names';
import { signedOn } from '#core/sign-on/signed-on';

/**
 * Every entry wraps a dynamic import in a function, so the module is loaded when the function runs
 * and not when this domain is imported. The key `Trial` is the name that pages.ts hands to
 * `provider('Trial')`.
 */
const providers = { Trial: () => import('./provider').then((m) => m.TrialFdm) };
const store = { trial: () => import('./store').then((m) => m.notices) };
/**
 * These keys are the page ids that steps, tabs, links and `targetPage` use, so renaming one means
 * changing them there too. All but `trial-far` come from the same module, which leaves that one
 * page to load on its own.
 */
const pages = {
  'trial-home': () => import('./pages').then((m) => m.home),
  'trial-accounts': () => import('./pages').then((m) => m.accounts),
  'trial-help': () => import('./pages').then((m) => m.help),
  'trial-answer': () => import('./pages').then((m) => m.answerToQuestion),
  'trial-goal': () => import('./pages').then((m) => m.goal),
  'trial-ways': () => import('./pages').then((m) => m.ways),
  'trial-terms': () => import('./pages').then((m) => m.terms),
  'trial-account': () => import('./pages').then((m) => m.account),
  'trial-card': () => import('./pages').then((m) => m.card),
  'trial-lock': () => import('./pages').then((m) => m.lock),
  'trial-locked': () => import('./pages').then((m) => m.locked),
  'trial-guarded': () => import('./pages').then((m) => m.guarded),
  'trial-reward': () => import('./pages').then((m) => m.reward),
  'trial-far': () => import('./far').then((m) => m.far),
};

/**
 * Declaration merging adds the keys above to the shared interfaces. The types are derived from the
 * maps, so a new entry there needs no second edit here.
 */
declare module '#core/domains/names' {
  interface Providers extends Loaded<typeof providers> {}
  interface Slices extends Loaded<typeof store> {}
  interface Pages extends Loaded<typeof pages> {}
}

export const trial = defineDomain({
  name: 'trial',
  routes: [
    {
      path: 'trial',
      data: { link: 'TRIAL_SCREEN' },
      // The step `toScreen('TRIAL_SCREEN')` on the page `trial-ways` uses the name given in
      // `data.link`.
      loadComponent: () => import('./screen').then((m) => m.TrialScreen),
    },
    {
      path: 'trial-payment',
      canActivate: [signedOn],
      loadComponent: () => import('./payment').then((m) => m.TrialPayment),
    },
  ],
  providers,
  store,
  pages,
  links: {
    TRIAL: ['trial-home'],
    TRIAL_REWARD: ['trial-reward'],
    TRIAL_SHEET: ['trial-card'],
    TRIAL_CARD: ['trial-home', 'trial-account', 'trial-card'],
    TRIAL_GUARDED: ['trial-home', 'trial-guarded', 'trial-card'],
  },
});
