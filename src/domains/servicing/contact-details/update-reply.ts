/** What the bank has made of an update: each part of it is changed, or left as it was, by itself. */
import type { EntryOf, Reply } from '#bank/calls';
import type { Changes, Draft } from './draft';
import { lacksEmail } from './open-parts';
import { kindOf } from './readers';

export type UpdateReply = Reply<'profileUpdate/updateProfile'>;

interface UpdateStatus {
  /** The kind of e-mail or address, or the id of the number. Some replies name none. */
  readonly profileUpdatePart?: string;
  readonly profileUpdateStatusCode: string;
}

type Told = EntryOf<UpdateReply['profileUpdateStatus']>;

const partsIn = (told: readonly Told[] = []): readonly UpdateStatus[] =>
  told.map(({ profileUpdatePart, profileUpdateStatusCode = '' }) => ({
    profileUpdatePart: kindOf(profileUpdatePart) ?? profileUpdatePart,
    profileUpdateStatusCode,
  }));

/** The parts that have been changed, and those that have not. */
export function partsOf(reply: UpdateReply): Readonly<Record<'updated' | 'failed', readonly UpdateStatus[]>> {
  const all = partsIn((reply.CustomerProfileUpdateResponse ?? reply).profileUpdateStatus);
  const hasFailed = ({ profileUpdateStatusCode }: UpdateStatus) =>
    profileUpdateStatusCode.includes('FAILURE');
  return { updated: all.filter((one) => !hasFailed(one)), failed: all.filter(hasFailed) };
}

/** Of a part that was sent. Where nothing has failed, it need not be named. */
export function isUpdated(part: string, reply: UpdateReply): boolean {
  const { updated, failed } = partsOf(reply);
  return failed.length === 0
    ? updated.length > 0
    : updated.some(({ profileUpdatePart }) => profileUpdatePart === part);
}

/** The customer had to give the bank an e-mail address, and has. */
export const hasGivenEmail = (reply: UpdateReply, sent: Changes | undefined, held: Draft['held']): boolean =>
  lacksEmail(held) && Boolean(sent?.emailDetails.primary) && isUpdated('primary', reply);
