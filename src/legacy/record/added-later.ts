/**
 * What the legacy scripts add to the record. A module declares its part beside its code, and marks a value that
 * is set only later as optional:
 *
 *     declare module '../../record/added-later' {
 *       interface AddedLater {
 *         encrypt: typeof encrypt;
 *       }
 *     }
 *
 * Page families call one another through `KT` only. A function there has its return type written out: inferred
 * from what other families declare, it could depend on itself.
 *
 * A function is never optional, and never called with `?.`: where it isn't loaded, the call fails aloud. Whoever
 * may run before a family is there goes through `withFamily` or `onDemand`.
 */
export interface AddedLater {
  common: Common;
  commonMethods: CommonMethods;
  util: Util;
  DigiPass: Partial<DigiPass>;
  signon: Signon;
}

/* Many modules add to these; each declares its part there. */

export interface Common {}

export interface CommonMethods {}

/** What the pages know of the DIGIPASS. */
export interface DigiPass {}

/** What the pages around the sign-on offer one another. */
export interface Signon {}

export interface Util {}
