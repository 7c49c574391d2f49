export const pinBlockLength = 16;

/** A PIN, filled up to 16 hexadecimal digits. */
export const pinBlock = (pin: string): string => pin.padEnd(pinBlockLength, 'F');
