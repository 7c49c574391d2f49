/** Screens of the phone app that take the customer over. */

export const globals = {};

export const members = {};
