/*
 * Pairs each criterion code with a line icon; the Record type makes a missing code a compile
 * error.
 */
import type { IconName } from '#core/controls/line-icon';
import type { CriteriaCode } from './records';

export const icons: Readonly<Record<CriteriaCode, IconName>> = {
  PAYROL: 'cash',
  CRDSPN: 'card',
  AUMBAL: 'wallet',
  FXINVT: 'transfer',
  BASEIN: 'account',
  INSURE: 'shield',
  MORTGE: 'home',
};
