/*
 * Answers questions about push messages by laying the phone's own marks over the bank's list. The
 * messages are fetched anew for each question, and the phone stores only the ids of those read and
 * deleted. Whatever reads or changes these two lists goes through inTurn.
 */
import { callPage } from '#bridge/core/page';
import type { PushInbox, PushMessage } from '#bridge/families/push';
import { askBank, findAlert } from './bank';
import { kept } from './kept';
import { takeTurns } from './store';

/** By id. */
const read = kept<readonly number[]>('read messages');
const deleted = kept<readonly number[]>('deleted messages');

/**
 * The Set keeps each id once: 3 and 5 stored, with 5 and 8 added, give 3, 5, 8.
 */
const add = async (marked: typeof read, ids: readonly number[]) =>
  marked.set([...new Set([...((await marked.get()) ?? []), ...ids])]);

const inTurn = takeTurns();

const withMessages = <T>(use: (messages: readonly PushMessage[]) => T | Promise<T>): Promise<T> =>
  inTurn(async () => {
    const { notificationList } = await askBank<PushInbox>('pushMessages');
    const [known, gone] = [await read.get(), await deleted.get()];
    // Deleted messages drop out first, so an unread one that was deleted is not counted as new.
    // The phone's isRead comes after the spread and overrides one from the bank.
    return use(
      notificationList
        .filter(({ id }) => !gone?.includes(id))
        .map((message) => ({ ...message, isRead: known?.includes(message.id) ?? false })),
    );
  });

const newIn = (messages: readonly PushMessage[]) => messages.filter(({ isRead }) => !isRead);
const idsOf = (messages: readonly PushMessage[]) => messages.map(({ id }) => id);
const toText = (notificationList: PushInbox['notificationList']) => JSON.stringify({ notificationList });

/** The push messages that the phone has received. */
export const inbox = {
  read: () => withMessages(toText),
  readNew: () => withMessages((messages) => toText(newIn(messages))),
  countNew: () => withMessages((messages) => newIn(messages).length),
  // Relies on the bank's order, newest first; an empty list gives undefined.
  latestId: () => withMessages(([latest]) => latest?.id),
  markRead: (ids: readonly number[]) => inTurn(() => add(read, ids)),
  // Calls add directly, as withMessages already holds the turn.
  markAllRead: () => withMessages((messages) => add(read, idsOf(messages))),
  async delete(id: number): Promise<string> {
    await inTurn(() => add(deleted, [id]));
    return 'success';
  },
  deleteAll: () => withMessages((messages) => add(deleted, idsOf(messages))),
};

/** The customer says on the home sheet that the latest one comes now. The page has the phone show it. */
export const receiveAlert = async (): Promise<void> =>
  callPage('onNotificationGCM', { event: 'message', payload: await findAlert() });
