/** Push notifications. */

export const globals = {};

export const members = {};
