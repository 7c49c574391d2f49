/** Customer, account, card, offer and inbox data that the phone holds. */

export const globals = {};

export const members = {};
