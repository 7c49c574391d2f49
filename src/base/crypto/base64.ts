export const bytesToBase64 = (bytes: Uint8Array): string =>
  btoa(Array.from(bytes, (byte) => String.fromCharCode(byte)).join(''));

export const base64ToBytes = (base64: string): Uint8Array<ArrayBuffer> =>
  Uint8Array.from(atob(base64), (character) => character.charCodeAt(0));

/** Base64 of the text's UTF-8 bytes. Throws on half a surrogate pair, which a `TextEncoder` would replace. */
export const textToBase64 = (text: string): string =>
  btoa(
    encodeURIComponent(text).replace(/%(..)/g, (_, hex: string) => String.fromCharCode(parseInt(hex, 16))),
  );

export const base64ToText = (base64: string): string => new TextDecoder().decode(base64ToBytes(base64));
