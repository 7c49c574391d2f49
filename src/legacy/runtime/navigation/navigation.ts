export const record = {};

export const globals = {};
