import { callPage } from '#bridge/core/page';
import type { PushInbox, PushMessage } from '#bridge/families/push';
import { askBank, findAlert } from './bank';

/** By id. A page that loads anew finds all messages again, and all unread. */
const read = new Set<number>();
const deleted = new Set<number>();

async function fetchMessages(): Promise<readonly PushMessage[]> {
  const { notificationList } = await askBank<PushInbox>('pushMessages');
  return notificationList
    .filter(({ id }) => !deleted.has(id))
    .map((message) => ({ ...message, isRead: read.has(message.id) }));
}

/** The phone does one thing after the other. */
let clearing: Promise<void> = Promise.resolve();

const fetchNew = async () => (await fetchMessages()).filter(({ isRead }) => !isRead);
const toText = (notificationList: PushInbox['notificationList']) => JSON.stringify({ notificationList });

/** The push messages that the phone has received. */
export const inbox = {
  async read(): Promise<string> {
    await clearing;
    return toText(await fetchMessages());
  },
  readNew: async () => toText(await fetchNew()),
  countNew: async () => (await fetchNew()).length,
  latestId: async () => (await fetchMessages())[0]?.id,
  markRead: (ids: readonly number[]) => ids.forEach((id) => read.add(id)),
  markAllRead: async () => (await fetchMessages()).forEach(({ id }) => read.add(id)),
  delete(id: number): string {
    deleted.add(id);
    return 'success';
  },
  deleteAll(): void {
    clearing = fetchMessages().then((messages) => messages.forEach(({ id }) => deleted.add(id)));
  },
};

/** The customer says on the home sheet that the latest one comes now. The page has the phone show it. */
export const receiveAlert = async (): Promise<void> =>
  callPage('onNotificationGCM', { event: 'message', payload: await findAlert() });
