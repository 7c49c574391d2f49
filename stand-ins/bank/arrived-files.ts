/** Files that customers have sent one by one, and that belong to nothing until something claims them. */
import * as v from 'valibot';
import type { ServiceCall } from './answer';
import { readFile } from './files';
import { Refusal } from './refusal';
import { remember } from './sessions';

/** Of all that is claimed together. */
const mostKilobytes = 5000;

/** The sizes in bytes, by the files' ids. They are gone with the visit. */
const arrivedIn = remember((_visit: object) => new Map<string, number>());

const file = v.strictObject({
  docId: v.pipe(v.string(), v.uuid()),
  documentName: v.pipe(v.string(), v.nonEmpty()),
  documentBase64String: v.string(),
});

export function takeFile({ session, body }: ServiceCall): void {
  const { docId, documentBase64String } = v.parse(file, body);
  arrivedIn(session.visit).set(docId, readFile(documentBase64String, mostKilobytes).length);
}

/** At most so many. Says how large each is. */
export function claimFiles({ session }: ServiceCall, ids: readonly string[], most: number): number[] {
  const arrived = arrivedIn(session.visit);
  const sizes = [...new Set(ids)].flatMap((id) => arrived.get(id) ?? []);
  if (sizes.length < ids.length)
    throw new Refusal('NOT_UPLOADED', 'Not all documents have reached us. Please add them again.');
  if (sizes.length > most || sizes.reduce((sum, size) => sum + size, 0) > mostKilobytes * 1024)
    throw new Refusal('TOO_MUCH', 'These are too many documents, or too large ones.');
  for (const id of ids) arrived.delete(id);
  return sizes;
}
