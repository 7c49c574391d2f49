import { safeMarkup } from '#base/markup';
import { KT } from '../../record/record';
import { lead, withAllFamilies } from '../page/on-demand';
import { cancelPopup, showPopup } from '../page/popup';

/** What comes with the customer. An entry takes what concerns it. */
interface Arrival {
  /** The account that a deep link names. */
  readonly account?: number;
  /** What the page that leads there hands over. */
  readonly extra?: Readonly<Record<string, unknown>>;
  /** The customer has passed a step-up in this session already. */
  readonly sessionInterdictionDone?: boolean;
}

/** Opens a legacy screen, whatever shows now. */
type Entry = (arrival: Arrival) => unknown;

interface Registered {
  readonly open: Entry;
  readonly page?: string;
}

const entries = new Map<string, Registered>();

/**
 * Says how screens are entered from outside: by deep link, by `kt:navigate`, by module key. A page family adds its
 * own in `entry.ts`, with the id of the page that they lead to: a deep link has arrived when that page shows.
 */
export function addEntries(added: Readonly<Record<string, Entry>>, page?: string): void {
  for (const [name, open] of Object.entries(added)) entries.set(name, { open, page });
}

interface Ends {
  readonly opened?: () => void;
  /** There is no such screen, or it can't be loaded, and the customer knows. */
  readonly giveUp?: () => void;
}

/** Opens the screen of that name, or tells the customer that it can't. */
export function openEntry(name: string, arrival: Arrival = {}, { opened, giveUp }: Ends = {}): void {
  const open = () => {
    const entry = entries.get(name);
    if (!entry) return refuse(giveUp);
    // He comes from elsewhere than the menu.
    window.navigationFlag = false;
    entry.open(arrival);
    opened?.();
  };
  lead(() => (entries.has(name) ? open() : withAllFamilies(open, giveUp)));
}

/** Id of the page that the entry leads to. */
export const pageOf = (name: string): string | undefined => entries.get(name)?.page;

/** Tells the customer that what he asked for can't be opened. */
export const refuse = (giveUp?: () => void): void =>
  showPopup({
    popupid: 'applicationErrorPopup',
    content: safeMarkup(KT.getHttp404ErrorMsg(), 'content'),
    leftLabel: KT.getOKLbl(),
    leftBtnFunc: () => cancelPopup(giveUp),
  });
