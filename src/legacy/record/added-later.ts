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
  DigiPass: Partial<DigiPass>;
  signon: Partial<Signon>;
}

/* Many modules add to these; each declares its part there. */

export interface Common {}

export interface CommonMethods {}

/** What the pages know of the DIGIPASS. */
export interface DigiPass {}

/** What the pages around the sign-on offer one another. */
export interface Signon {}

export interface Util {}
