/** Codes by which the bank refuses what a phone has given out for a finger or a face, now and from then on. */
export const spentTokenCodes = [
  'TI_651',
  'EOS00_TI_651',
  'EOS00_TI_FP_651',
  'EOS00_SOPW001',
  'REC01_TI_301',
  'REC01_TI_FP_301',
  'REC01_TI_311',
  'REC01_TI_FP_311',
  'EOS00_TI_311',
  'REC01_2000',
  'EOS11_TI_2',
] as const;

/** The customer has to enrol again. */
export const isTokenSpent = (errorCode: string): boolean =>
  (spentTokenCodes as readonly string[]).includes(errorCode);
