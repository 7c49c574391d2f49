/** The soft tokens that live in the phone: their registration, unlock code and one-time codes. */

export const globals = {};

export const members = {};
