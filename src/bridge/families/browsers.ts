/** Web pages outside the bank, and the ways into them. */

export const globals = {};

export const members = {};
