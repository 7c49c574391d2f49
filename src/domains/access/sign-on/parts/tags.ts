import { actionVars, type Tag } from '#core/analytics/analytics-engine';

const page = {
  linkTrackVars: actionVars,
  pageName: 'MobileApp|R47|Reg & Auth|Sign-On|Enter password',
};

/** What becomes of a sign-on; each tag's label is its outcome. */
export const signOnTags = {
  fail: { ...page, sign_on: 'fail' },
  success: { ...page, sign_on: 'success' },
} as const satisfies Readonly<Record<string, Tag>>;
