/** Biometrics, and the identity service that signs transactions. */

export const globals = {};

export const members = {};
