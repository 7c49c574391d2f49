import { defineDomain } from '#core/domains/domain';
import type { Loaded } from '#core/domains/names';

const providers = { ResetPwd: () => import('./reset').then((m) => m.ResetPwdFdm) };
const pages = {
  'lvq-pg-resetpwd-card': () => import('./pages').then((m) => m.card),
  'lvq-pg-resetpwd-password': () => import('./pages').then((m) => m.newPassword),
  'lvq-pg-resetpwd-done': () => import('./pages').then((m) => m.done),
  'lvq-pg-resetpwd-failed': () => import('./pages').then((m) => m.failure),
  'lvq-pg-resetpwd-lapsed': () => import('./pages').then((m) => m.lapsed),
};

declare module '#core/domains/names' {
  interface Providers extends Loaded<typeof providers> {}
  interface Pages extends Loaded<typeof pages> {}
}

export const lumoraPasswordReset = defineDomain({
  name: 'lumora-password-reset',
  providers,
  pages,
  links: { LUMORA_RESETPWD: ['lvq-pg-resetpwd-card'] },
});
