import type { setCookie } from './page-helpers';

/**
 * What the legacy scripts add to the record. Until they are there, any of it is missing from `KT`. A module
 * declares its part beside its code:
 *
 *     declare module '../../record/added-later' {
 *       interface AddedLater {
 *         encrypt: typeof encrypt;
 *       }
 *     }
 *
 * Page families call one another through `KT` only. A function there has its return type written out: inferred
 * from what other families declare, it could depend on itself.
 */
export interface AddedLater {
  /** The browser's own, or what stands in for it where that is refused. */
  sessionStorage: Pick<Storage, 'getItem' | 'setItem' | 'removeItem' | 'clear'>;
  common: Partial<Common>;
  commonMethods: Partial<CommonMethods>;
  util: Partial<Util>;
}

/* Many modules add to these three; each declares its functions there. */

// eslint-disable-next-line @typescript-eslint/no-empty-object-type -- grows by declarations
export interface Common {}

// eslint-disable-next-line @typescript-eslint/no-empty-object-type -- grows by declarations
export interface CommonMethods {}

export interface Util {
  setCookie: typeof setCookie;
}
