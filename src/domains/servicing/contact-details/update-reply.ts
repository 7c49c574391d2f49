/** What the bank has made of an update: each part of it is changed, or left as it was, by itself. */
import type { EntryOf, Reply } from '#bank/calls';
import { having } from '#core/calls/reply';
import type { Draft } from './draft';
import { lacksEmail } from './open-parts';
import { kindOf } from './readers';

export type UpdateReply = Reply<'profileUpdate/updateProfile'>;

export interface UpdateStatus {
  /** The kind of e-mail or address, or the id of the number. */
  readonly profileUpdatePart: string;
  readonly profileUpdateStatusCode: string;
}

type Told = EntryOf<UpdateReply['profileUpdateStatus']>;

const partsIn = (told: readonly Told[] | undefined): readonly UpdateStatus[] =>
  having('profileUpdatePart', told).map(({ profileUpdatePart, profileUpdateStatusCode = '' }) => ({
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

/** The customer had to give the bank an e-mail address, and has. */
export const hasGivenEmail = (reply: UpdateReply, { profile, rules }: Draft['held']): boolean =>
  lacksEmail(profile, rules) &&
  partsOf(reply).updated.some(({ profileUpdatePart }) => profileUpdatePart === 'primary');
