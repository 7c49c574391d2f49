/** When somebody at the bank answers the chat. */

interface ChatHours {
  /** By page. */
  readonly isChatBoxAvailable: Readonly<Record<string, boolean>>;
  readonly 'online-hours': string;
}

/** Hong Kong has one time all year. */
const ahead = 8 * 60 * 60 * 1000;

/** Closed at weekends, on pages that have no chat, and outside its hours, such as "09:00-18:00". */
export function chatStateAt(
  now: Date,
  pageName: string,
  { isChatBoxAvailable, 'online-hours': hours }: ChatHours,
): 'none' | 'online' | 'offline' {
  const there = new Date(now.getTime() + ahead);
  const isWeekend = [0, 6].includes(there.getUTCDay());
  if (isWeekend || !isChatBoxAvailable[pageName]) return 'none';
  const [opens = '', closes = ''] = hours.split('-');
  const time = there.toISOString().slice(11, 16);
  return opens <= time && time < closes ? 'online' : 'offline';
}
