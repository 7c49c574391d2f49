interface TagAccount {
  /** Host name of the tracking server; empty: the page's own. */
  readonly server?: string;
  readonly account?: string;
}

/** The Adobe Analytics tracker, which knows by itself where tags go. */
interface Tracker extends Partial<Record<TrackerSetting, string>> {
  contextData?: Record<string, string>;
  /** Sends a page view. */
  t(): void;
  /** Sends an action, without a wait for the answer. */
  tl(isNow: true, type: 'o', name: string, otherValues: null, then: 'navigate'): void;
}

/** What goes with an action is said once, and holds for those after it, too. */
const trackerSettings = ['events', 'linkTrackVars', 'linkTrackEvents'] as const;
type TrackerSetting = (typeof trackerSettings)[number];
const isSetting = (name: string): name is TrackerSetting =>
  trackerSettings.some((setting) => setting === name);

/** The tracker sends these with all that follows, too. */
const lasting: readonly string[] = ['campaign', 'exit_links'];

declare global {
  interface Window {
    /** Where the bank's page brings it. */
    s?: Tracker;
  }
}

type Values = Iterable<readonly [name: string, value: string]>;

/** Tells from a browser what the customer sees or does: the page's tracker, or else the tracking server. */
export function sendTag(account: TagAccount, kind: 'page' | 'action', name: string, values: Values): void {
  const { s: tracker } = window;
  if (!tracker?.tl) return sendWithoutTracker(account, kind, name, values);
  const context = (tracker.contextData ??= {});
  for (const earlier of Object.keys(context)) if (!lasting.includes(earlier)) context[earlier] = '';
  for (const [key, value] of values) {
    if (isSetting(key)) tracker[key] = value;
    else context[key] = value;
  }
  if (kind === 'page') tracker.t();
  else tracker.tl(true, 'o', name, null, 'navigate');
}

/** One address holds it all. Only the tracker has to be told which values to take. */
function sendWithoutTracker({ server, account }: TagAccount, kind: string, name: string, values: Values) {
  const query = new URLSearchParams({ name });
  for (const [key, value] of values) if (!key.startsWith('linkTrack')) query.set(key, value);
  const address = `${server ? `https://${server}` : ''}/tags/${account}/${kind}?${query}`;
  // Also arrives when the link leads away from the page.
  fetch(address, { mode: 'no-cors', credentials: 'include', cache: 'no-store', keepalive: true }).catch(
    () => {},
  );
}
