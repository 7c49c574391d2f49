/*
 * Registers the settings with their providers, pages and the link that leads to the menu. The
 * loaders import a module only when called, so defining the domain loads none of them.
 */
import { defineDomain } from '#core/domains/domain';
import type { Loaded } from '#core/domains/names';

const providers = {
  ProfileSettings: () => import('./provider').then((m) => m.ProfileSettingsFdm),
  SettingsBlocks: () => import('./blocks-provider').then((m) => m.ProfileAndSettingsMenuKESLFdm),
  SettingsFavourites: () => import('./favourites-provider').then((m) => m.SettingsFavouritesFdm),
};
/**
 * The loaders share one module, so the first page opened brings the code of the others with it.
 */
const pages = {
  'lvq-pg-settings-menu': () => import('./pages').then((m) => m.menu),
  'lvq-pg-settings-section': () => import('./pages').then((m) => m.subMenu),
  'lvq-pg-settings-desktop': () => import('./pages').then((m) => m.desktop),
  'lvq-pg-settings-block': () => import('./pages').then((m) => m.sectionBlock),
  'lvq-pg-settings-favourites': () => import('./pages').then((m) => m.favourites),
  'lvq-pg-settings-about-favourites': () => import('./pages').then((m) => m.aboutFavourites),
  'lvq-pg-settings-unavailable': () => import('./pages').then((m) => m.unavailable),
};

/**
 * The names are derived from the two objects above, so a provider or page added there is known to
 * the type checker without a second list.
 */
declare module '#core/domains/names' {
  interface Providers extends Loaded<typeof providers> {}
  interface Pages extends Loaded<typeof pages> {}
}

/** Customers find here whatever they can set, change or ask the bank for. `entries.ts` lists it. */
export const settings = defineDomain({
  name: 'settings',
  providers,
  pages,
  links: { LUMORA_PROFILESETTINGS: ['lvq-pg-settings-menu'] },
});
