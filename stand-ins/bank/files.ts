import { Refusal } from './refusal';

/** How the files that the bank can read begin: PDF, PNG, JPEG. */
const beginnings = ['%PDF', '\x89PNG', '\xff\xd8\xff'];

/** A file that a customer has sent in Base64, if it is one that the bank takes. */
export function readFile(base64: unknown, mostKilobytes: number): Buffer {
  const content = Buffer.from(String(base64), 'base64');
  if (content.length > mostKilobytes * 1024) throw new Refusal('TOO_LARGE', 'This document is too large.');
  if (!beginnings.some((beginning) => content.toString('latin1', 0, 4).startsWith(beginning)))
    throw new Refusal('WRONG_KIND', "We can't read files of this kind. A PDF or a photo will do.");
  return content;
}
