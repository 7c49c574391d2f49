/** Analytics, logs, deep links and what the phone app is doing. */

export const globals = {};

export const members = {};
