/** The balances that show before sign-on, and hand-overs to partners. */

export const globals = {};

export const members = {};
