/** What the tabs of a browser tell each other: the bank has one session for all of them. */
import { oncePerPage } from './once-per-page';

/** Whose session is over. Nothing where the tab that has ended it has never known him. */
interface SessionOver {
  readonly ended?: string;
}

/** The id of a customer who has signed on, or whose session is over. */
type TabNews = string | SessionOver | undefined;

/** A page doesn't hear what it tells itself, whichever side of it does. */
export const otherTabs = oncePerPage('otherTabs', () => {
  const channel = new BroadcastChannel('sign-ons');
  return {
    tell: (news: TabNews): void => channel.postMessage(news),
    listen: (take: (news: TabNews) => void): void =>
      channel.addEventListener('message', ({ data }: MessageEvent<TabNews>) => take(data)),
  };
});
