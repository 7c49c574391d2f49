/** What the bank has made of an update: each part of it is changed, or left as it was, by itself. */

export interface UpdateStatus {
  /** The kind of e-mail or address, or the id of the number. */
  readonly profileUpdatePart: string;
  readonly profileUpdateStatusCode: string;
}

interface StatusRecord {
  readonly profileUpdateStatus?: readonly UpdateStatus[];
}

export interface UpdateReply extends StatusRecord {
  readonly CustomerProfileUpdateResponse?: StatusRecord;
}

/** The parts that have been changed, and those that have not. */
export function partsOf(reply: UpdateReply): Readonly<Record<'updated' | 'failed', readonly UpdateStatus[]>> {
  const { profileUpdateStatus: all = [] } = reply.CustomerProfileUpdateResponse ?? reply;
  const hasFailed = ({ profileUpdateStatusCode }: UpdateStatus) =>
    profileUpdateStatusCode.includes('FAILURE');
  return { updated: all.filter((one) => !hasFailed(one)), failed: all.filter(hasFailed) };
}
