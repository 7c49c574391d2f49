import { KT } from '../../record/record';
import { commonLogger } from '../log/log';
import type { TagContext } from './context';
import { type Hit, send } from './sender';
import { beginVisit, type Visit } from './visit';

interface Tagging {
  /** Tags a page view, one second from now unless told otherwise: what pages tell until then still counts. */
  addToSiteCatalyst(tag: string | undefined, delay?: number): void;
  /** Tags what the customer does on a page. */
  addToSiteCatalystNonPageTracking(tag: string | undefined): void;
  addToSiteCatalystErrorTracking(code: string | undefined, message: unknown): void;
  /** Forgets who the customer is. */
  resetSitecatalystObjects(): void;
}

/**
 * What customers see and do, for the bank's analytics. Pages set the fields of `TagContext`, then they tag, mostly
 * with a text of `siteCatalyst`. No failure reaches them.
 */
export const SiteCatalystAPI: TagContext & Tagging = {
  addToSiteCatalyst(tag, delay) {
    if (isOn())
      setTimeout(() => void report(tag, async () => (await import('./reports')).pageView), delay || 1000);
  },

  addToSiteCatalystNonPageTracking(tag) {
    if (isOn()) void report(tag, async () => (await import('./reports')).action);
  },

  addToSiteCatalystErrorTracking(code, message) {
    const text = String(message);
    if (code && message && isOn()) void report(`${code}|${text}`, () => customerError);
  },

  resetSitecatalystObjects() {
    Object.assign(SiteCatalystAPI, { custType: '', customerID: '', brandType: '' });
  },
};

const customerError = (error: string): Hit => ({
  kind: 'action',
  name: 'cust_error',
  values: [['cust_error', error]],
});

const isOn = () => KT.getSitecatalystEnableFlag?.() === 'true';

let visit: Visit | undefined;

type Complete = (tag: string, context: TagContext, visit: Visit) => Hit;

/** Without a network, a tag that comes before its rules have come is lost. The next one asks for them again. */
async function report(tag: string | undefined, load: () => Complete | Promise<Complete>): Promise<void> {
  if (!tag) return;
  try {
    const current = (visit ??= beginVisit());
    const complete = await load();
    send(complete(tag, SiteCatalystAPI, current), current.isThin);
  } catch (error) {
    commonLogger(`Site Catalyst Native call Failed ${String(error)}`);
  }
}

/** Begins the visit, whose time all tags carry. The launch page calls it when it first shows. */
export function createSiteCatalystAPI(): typeof SiteCatalystAPI {
  visit ??= beginVisit();
  return SiteCatalystAPI;
}

export const globals = { SiteCatalystAPI, createSiteCatalystAPI };
