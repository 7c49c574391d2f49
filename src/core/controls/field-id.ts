let count = 0;

/** Ties a field to its label and its error. */
export const fieldId = (): string => `field-${++count}`;
