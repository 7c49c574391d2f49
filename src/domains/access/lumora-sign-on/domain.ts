/*
 * Describes the sign-on domain: which providers and pages it has and which link leads into it.
 * Each entry is a function around a dynamic import, so its module is fetched only once that
 * function is called.
 */
import { defineDomain } from '#core/domains/domain';
import type { Loaded } from '#core/domains/names';

const providers = {
  Login: () => import('./login').then((m) => m.LoginFdm),
  Mfa: () => import('./code').then((m) => m.MfaFdm),
};
/**
 * Providers name these pages by the same strings, as in leaveFor('lvq-pg-signon-login'), so a key
 * has to change together with its uses.
 */
const pages = {
  'lvq-pg-signon-login': () => import('./pages').then((m) => m.signOn),
  'lvq-pg-signon-elsewhere': () => import('./pages').then((m) => m.elsewhere),
  'lvq-pg-signon-terms': () => import('./pages').then((m) => m.terms),
  'lvq-pg-signon-disagree': () => import('./pages').then((m) => m.disagree),
  'lvq-pg-signon-security': () => import('./pages').then((m) => m.securityNote),
  'lvq-pg-signon-no-video': () => import('./pages').then((m) => m.noVideoCall),
  'lvq-pg-signon-blocked': () => import('./pages').then((m) => m.blocked),
  'lvq-pg-signon-questions': () => import('./pages').then((m) => m.questions),
  'lvq-pg-otp-entry': () => import('./pages').then((m) => m.codeEntry),
};

/**
 * Taken from the two maps by typeof, so a new entry there needs no change here.
 */
declare module '#core/domains/names' {
  interface Providers extends Loaded<typeof providers> {}
  interface Pages extends Loaded<typeof pages> {}
}

/** Signing on in design-system pages, and the page for a one-time code, to which other roads lead, too. */
export const lumoraSignOn = defineDomain({
  name: 'lumora-sign-on',
  providers,
  pages,
  links: { LUMORA_SIGNON: ['lvq-pg-signon-login'] },
});
