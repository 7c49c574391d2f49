/** What the device tells fraud detection. */

export const globals = {};

export const members = {};
