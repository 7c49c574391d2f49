/*
 * Registers one domain with the app: it gathers the loaders of the domain's providers and pages in
 * two maps and hands them to defineDomain, together with the names of the links that lead into it.
 * No provider or page module is fetched when this module runs, since each entry is a function that
 * starts its import when it is called. The same maps are the source of the types that are merged
 * into the shared names module, so the names have one place where they are written down.
 */
import { defineDomain } from '#core/domains/domain';
import type { Loaded } from '#core/domains/names';

/**
 * The keys are the strings that page modules pass to provider(), such as provider('CardLock') in
 * the lock pages. A key and its uses therefore have to change together. Each value picks one class
 * from its module, so renaming an exported class means changing it here too.
 */
const providers = {
  Flash: () => import('./card/provider').then((m) => m.FlashFdm),
  CardNumber: () => import('./card/number-provider').then((m) => m.CardNumberFdm),
  NewCard: () => import('./card/new-provider').then((m) => m.NewCardFdm),
  CardLock: () => import('./lock/provider').then((m) => m.CardLockFdm),
  TrustedMerchants: () => import('./merchants/provider').then((m) => m.TrustedMerchantsFdm),
  CardTokens: () => import('./tokens/provider').then((m) => m.CardTokensFdm),
  OverseasLock: () => import('./overseas/provider').then((m) => m.OverseasLockFdm),
};
/**
 * Several ids can share one module: the six lock ids all import './lock/pages' and differ in the
 * export that they pick. Export names repeat between folders, as with 'unavailable' in card,
 * merchants, tokens and overseas, so the id and not the export tells pages apart. The ids are also
 * written as plain strings in open() and replace() calls and in the links below.
 */
const pages = {
  'lvq-pg-cardcontrols-card': () => import('./card/pages').then((m) => m.card),
  'lvq-pg-cardcontrols-unavailable': () => import('./card/pages').then((m) => m.unavailable),
  'lvq-pg-cardcontrols-number': () => import('./card/number-pages').then((m) => m.fullNumber),
  'lvq-pg-cardcontrols-code': () => import('./card/number-pages').then((m) => m.code),
  'lvq-pg-cardcontrols-no-number': () => import('./card/number-pages').then((m) => m.noNumber),
  'lvq-pg-cardcontrols-no-agreement': () => import('./card/pages').then((m) => m.noAgreement),
  'lvq-pg-cardcontrols-not-in-wallet': () => import('./card/pages').then((m) => m.notInWallet),
  'lvq-pg-cardcontrols-new': () => import('./card/new-pages').then((m) => m.newCard),
  'lvq-pg-cardcontrols-activate': () => import('./card/new-pages').then((m) => m.activateCreditCard),
  'lvq-pg-cardcontrols-not-activated': () => import('./card/new-pages').then((m) => m.notActivated),
  'lvq-pg-cardcontrols-lock': () => import('./lock/pages').then((m) => m.lockCard),
  'lvq-pg-cardcontrols-unlock': () => import('./lock/pages').then((m) => m.unlockCard),
  'lvq-pg-cardcontrols-locked': () => import('./lock/pages').then((m) => m.locked),
  'lvq-pg-cardcontrols-unlocked': () => import('./lock/pages').then((m) => m.unlocked),
  'lvq-pg-cardcontrols-not-locked': () => import('./lock/pages').then((m) => m.notLocked),
  'lvq-pg-cardcontrols-not-unlocked': () => import('./lock/pages').then((m) => m.notUnlocked),
  'lvq-pg-cardcontrols-merchants': () => import('./merchants/pages').then((m) => m.merchants),
  'lvq-pg-cardcontrols-no-merchants': () => import('./merchants/pages').then((m) => m.unavailable),
  'lvq-pg-cardcontrols-remove-merchant': () => import('./merchants/pages').then((m) => m.remove),
  'lvq-pg-cardcontrols-not-removed': () => import('./merchants/pages').then((m) => m.notRemoved),
  'lvq-pg-cardcontrols-overseas': () => import('./overseas/pages').then((m) => m.settings),
  'lvq-pg-cardcontrols-overseas-cards': () => import('./overseas/pages').then((m) => m.cards),
  'lvq-pg-cardcontrols-overseas-no-card': () => import('./overseas/pages').then((m) => m.noCard),
  'lvq-pg-cardcontrols-overseas-unavailable': () => import('./overseas/pages').then((m) => m.unavailable),
  'lvq-pg-cardcontrols-overseas-locked': () => import('./overseas/pages').then((m) => m.locked),
  'lvq-pg-cardcontrols-overseas-allowed': () => import('./overseas/pages').then((m) => m.allowed),
  'lvq-pg-cardcontrols-overseas-pin': () => import('./overseas/pages').then((m) => m.allowedWithPin),
  'lvq-pg-cardcontrols-overseas-failed': () => import('./overseas/pages').then((m) => m.failed),
  'lvq-pg-cardcontrols-tokens': () => import('./tokens/pages').then((m) => m.list),
  'lvq-pg-cardcontrols-no-tokens': () => import('./tokens/pages').then((m) => m.unavailable),
  'lvq-pg-cardcontrols-stop-token': () => import('./tokens/pages').then((m) => m.stop),
  'lvq-pg-cardcontrols-allow-token': () => import('./tokens/pages').then((m) => m.allow),
  'lvq-pg-cardcontrols-token-failed': () => import('./tokens/pages').then((m) => m.failed),
};

/**
 * Interfaces of the same name merge across declarations, which a type alias can't do. That lets a
 * domain add its own names without editing the shared module.
 */
declare module '#core/domains/names' {
  interface Providers extends Loaded<typeof providers> {}
  interface Pages extends Loaded<typeof pages> {}
}

/** What customers see and settle of one card. */
export const cardControls = defineDomain({
  name: 'card-controls',
  providers,
  pages,
  links: {
    LUMORA_CARDPAGE: ['lvq-pg-cardcontrols-card'],
    LUMORA_CARDLOCK: ['lvq-pg-cardcontrols-lock'],
    LUMORA_LOCKOVERSEAS: ['lvq-pg-cardcontrols-overseas'],
    LUMORA_TRUSTEDMERCHANTS: ['lvq-pg-cardcontrols-merchants'],
  },
});
