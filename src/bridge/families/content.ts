/** Content, rules and configuration that the phone keeps. */

export const globals = {};

export const members = {};
