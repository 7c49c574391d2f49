/*
 * Holds `textToBase64` against Node's own encoder, and reads its result back.
 */
import { expect, it } from 'vitest';
import { base64ToText, textToBase64 } from './base64';

it('encodes the UTF-8 bytes of a text, and refuses half a character', () => {
  const text = 'Zoë zahlt 5 € 💳';
  expect(textToBase64(text)).toBe(Buffer.from(text).toString('base64'));
  expect(base64ToText(textToBase64(text))).toBe(text);
  // The first half of a surrogate pair, on which `encodeURIComponent` throws.
  expect(() => textToBase64('\ud83d')).toThrow(URIError);
});
