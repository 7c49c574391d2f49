/** Whatever needs the camera: scanners, cheques, cards, QR codes. */

export const globals = {};

export const members = {};
