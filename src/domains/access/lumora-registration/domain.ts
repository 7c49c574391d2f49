import { defineDomain } from '#core/domains/domain';
import type { Loaded } from '#core/domains/names';

const providers = { Registration: () => import('./registration').then((m) => m.RegistrationFdm) };
const pages = {
  'lvq-pg-register-card': () => import('./pages').then((m) => m.card),
  'lvq-pg-register-pin': () => import('./pages').then((m) => m.newPin),
  'lvq-pg-register-not-activated': () => import('./pages').then((m) => m.notActivated),
  'lvq-pg-register-credentials': () => import('./pages').then((m) => m.credentials),
  'lvq-pg-register-done': () => import('./pages').then((m) => m.done),
  'lvq-pg-register-failed': () => import('./pages').then((m) => m.failure),
  'lvq-pg-register-lapsed': () => import('./pages').then((m) => m.lapsed),
};

declare module '#core/domains/names' {
  interface Providers extends Loaded<typeof providers> {}
  interface Pages extends Loaded<typeof pages> {}
}

export const lumoraRegistration = defineDomain({
  name: 'lumora-registration',
  providers,
  pages,
  links: { LUMORA_REGISTER: ['lvq-pg-register-card'] },
});
