/** Documents: shown, stored, sent and uploaded. */

export const globals = {};

export const members = {};
