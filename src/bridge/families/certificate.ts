/** The e-signature: its certificate, keyboard and scanner. */

export const globals = {};

export const members = {};
