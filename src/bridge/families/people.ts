/** Contacts, calendar, places, calls, the network and media. */

export const globals = {};

export const members = {};
