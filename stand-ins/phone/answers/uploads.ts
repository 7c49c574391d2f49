import { bytesToBase64 } from '#base/crypto/base64';
import type { Answers } from '#bridge/core/plugin';
import type { globals, members } from '#bridge/families/uploads';
import { element, showSheet } from '../sheet';

/** The allowance is in kilobytes. */
async function pick(allowance: number): Promise<string> {
  const input = element('input', { type: 'file', accept: 'application/pdf,image/*', ariaLabel: 'File' });
  const choice = await showSheet('Choose a document', [input], ['Upload', 'Cancel']);
  const file = input.files?.[0];
  if (choice !== 'Upload' || !file) return JSON.stringify({ documentSize: '0.0' });
  // Rounded up: nothing but an empty file has the size 0.0.
  const size = Math.ceil(file.size / 102.4) / 10;
  if (size > allowance) return JSON.stringify({ documentErrorMessage: 'This document is too large.' });
  return JSON.stringify({
    documentName: file.name,
    documentSize: size.toFixed(1),
    documentBase64String: bytesToBase64(new Uint8Array(await file.arrayBuffer())),
  });
}

export const uploads: Answers<typeof globals & typeof members> = {
  'DocumentUploadPlugin.docUpload': pick,
  'DocumentUploadPlugin.docUploadServicing': pick,
};
