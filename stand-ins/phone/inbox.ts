import type { PushInbox, PushMessage } from '#bridge/families/push';

let messages: readonly PushMessage[] = [
  {
    id: 3,
    category: 'payment',
    title: 'Card payment',
    date: '24 Dec 2026',
    message: 'You paid at Paper Lantern Books with your Platinum Card.',
  },
  {
    id: 2,
    category: 'account',
    title: 'Salary received',
    date: '22 Dec 2026',
    message: 'Your salary has arrived in your Everyday Account.',
  },
  {
    id: 1,
    category: 'security',
    title: 'New sign-on',
    date: '20 Dec 2026',
    message: 'You signed on with this phone for the first time.',
  },
];
const unread = new Set([3, 2]);

const toText = (notificationList: PushInbox['notificationList']) => JSON.stringify({ notificationList });

/** The push messages that the phone has received. A page that loads anew finds them all again. */
export const inbox = {
  read: () => toText(messages),
  readNew: () => toText(messages.filter(({ id }) => unread.has(id))),
  countNew: () => unread.size,
  latestId: () => messages[0]?.id,
  markRead: (ids: readonly number[]) => ids.forEach((id) => unread.delete(id)),
  markAllRead: () => unread.clear(),
  delete(id: number): string {
    unread.delete(id);
    messages = messages.filter((message) => message.id !== id);
    return 'success';
  },
  deleteAll(): void {
    unread.clear();
    messages = [];
  },
};
