/** What the phone says of itself, and small services of its system. */

export const globals = {};

export const members = {};
