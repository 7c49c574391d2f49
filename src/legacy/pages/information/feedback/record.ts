import { now } from '#base/dates';
/** When each user of this device has last been to the survey. The phone keeps that itself, a browser in its storage. */
import { bridge } from '#bridge/bridge';
import { isThick } from '#legacy/runtime/device/helper';
import { question } from '#legacy/runtime/device/question';
import { commonLogger } from '#legacy/runtime/log/log';
import { readStoredRecord, store } from '#legacy/runtime/log/stored';

type Flag = 'true' | 'false' | '';

interface Entry {
  readonly date: string;
  readonly feedbackFlag: Flag;
  /** He gave it as he signed off. */
  readonly feedbackCountFlag: Flag;
}

const key = 'opinionLabUserDetail';

const keptByPhone = question<string>();

/** The phone answers here. It has kept nothing yet, or the records of all users. */
export const setOpinionLabValues = (values?: string | null): void => keptByPhone.settle(values || '{}');

async function readRecords(): Promise<Map<string, unknown>> {
  if (!isThick()) return readStoredRecord(key);
  const text = await keptByPhone.ask(bridge.getOpinionLabValues);
  return new Map(Object.entries(JSON.parse(text) as Record<string, unknown>));
}

/** Empty flags leave those of a known user as they are. */
export async function _setUserDetails(
  userId: string,
  feedbackFlag: Flag,
  feedbackCountFlag: Flag,
  isStamped = false,
): Promise<void> {
  if (!userId) return;
  try {
    const records = await readRecords();
    const [known] = (records.get(userId) ?? []) as readonly Entry[];
    const entry: Entry = {
      date: known && !isStamped ? known.date : now().toISOString(),
      feedbackFlag: feedbackFlag || (known?.feedbackFlag ?? ''),
      feedbackCountFlag: feedbackCountFlag || (known?.feedbackCountFlag ?? ''),
    };
    records.set(userId, [entry]);
    if (isThick()) bridge.insertOpinionLabValues?.(JSON.stringify(Object.fromEntries(records)));
    else store(key, records);
  } catch (error) {
    // The survey is open all the same.
    commonLogger(`The visit to the survey was not noted: ${String(error)}`);
  }
}
