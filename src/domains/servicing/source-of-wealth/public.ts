/**
 * An application puts the question in the customer's way before it goes on:
 *
 *     widgetService.interdictPage(SOW.INTERDICT, { targetPage: SOW.INTERDICT_PAGE }, SOW.ELB_CHECK)
 *
 * The answer's `data` are an `Interdicted`. With `isELBCheckDone` among the further arguments the bank is not asked
 * again whether it wants to know.
 */
export const SOW = {
  INTERDICT: 'SOURCE_OF_WEALTH',
  INTERDICT_PAGE: 'lvq-pg-sow-notice',
  /** Whom the bank doesn't ask goes on at once. */
  ELB_CHECK: 'eligibility',
  /** The one `sowCode` with which the application goes on. */
  UPD_SUCCESS: 'UPDATED',
} as const;

export interface Interdicted {
  readonly sowCode: typeof SOW.UPD_SUCCESS | 'LEFT';
  /** "Y": some of the money comes from a business with cannabis. */
  readonly cannabisFlag?: string;
  /** Why he could not answer. */
  readonly error?: string;
}

export { WealthDeclarations } from './wealth-declarations';
