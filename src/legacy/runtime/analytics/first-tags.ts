/**
 * Tag of a page, whose path is its area, its feature and itself. The rest tells more as "key=value". What stands
 * between "<<" and ">>" is filled in from what the pages have told, as `page-rules.ts` says.
 */
export function page(path: string, ...more: readonly string[]): string {
  const [area = '', feature = '', view] = path.split('|');
  const sections = [`site_section2=${area}`, ...(view ? [`site_section3=${feature}`] : [])];
  return [`pageName=${path}`, ...sections, ...more].join('||');
}

/** What the start itself may report. All other tags come with the pages that use them. */
export const firstTags = {
  requiredUpgrade: page('Launch|Upgrade|Required'),
  helpPrivacy: page('Help|Privacy'),
  eFISCPreLoginScreen: page('Payment & Transfers|E-Payment|Before Sign-On'),
  eFISCPostLoginScreen: page('Payment & Transfers|E-Payment|After Sign-On'),
  mfaDudiVezoFullServMenu: page('DudiVezo|Menu|All Services'),
  watchBrisquelDE_EnrollSettings: page('Brisquel|Settings|Watch'),

  /** Code of all errors that the pages find themselves. */
  internalError: 'INTERNAL_ERROR',
  // What was thrown follows these.
  nativeFuncNotAvail: 'Native function not available: ',
  spTokenDeletionError: 'Soft token values not deleted: ',
};
