/** One way, walked to its end. */
import type { DomainRegistry } from '#core/domains/registry';
import { App } from './app';
import { Autopilot, leadsAnywhere } from './autopilot';
import type { Doubt } from './doubts';
import type { Request } from './line';
import { sceneryOf, toneOf } from './reading';
import type { Start } from './starts';

/** What the customer finds after each of his steps. */
export interface Scene {
  /** Its id. */
  readonly page: string;
  readonly lines: readonly string[];
  /** Of a page that says how the road has ended. */
  readonly tone?: string;
  /** Nothing can be done on it but to go back. */
  readonly isDeadEnd: boolean;
  readonly isWaiting: boolean;
  /** Since the scene before. */
  readonly sent: readonly Request[];
  /** What he does next. */
  readonly move?: string;
}

export interface Road {
  readonly scenes: readonly Scene[];
  /** Mistakes in the app's own code. */
  readonly errors: readonly string[];
  /** By service, what the bank said first. */
  readonly replies: ReadonlyMap<string, unknown>;
}

const longestRoad = 60;
/** From pages that lead nowhere, such as those that explain something. */
const mostWaysBack = 3;

export async function walk(start: Start, registry: DomainRegistry, doubt?: Doubt): Promise<Road> {
  const app = await App.start(start, registry, doubt);
  try {
    const scenes = await scenesOf(start.way, app);
    return { scenes, errors: app.errors, replies: app.line.replies };
  } finally {
    await app.close();
  }
}

async function scenesOf({ key, params, taps }: Start['way'], app: App): Promise<readonly Scene[]> {
  const { pages, line } = app;
  const autopilot = new Autopilot(taps);
  const scenes: Scene[] = [];
  let waysBack = 0;
  pages.follow(key, params);
  while (scenes.length < longestRoad) {
    await app.settle();
    const page = app.hasLeft ? undefined : pages.top;
    const next = page && autopilot.next(page);
    const lines = page ? sceneryOf(page) : [];
    scenes.push({
      page: page?.layoutId ?? '',
      lines: [...new Set([...lines, ...app.takeNews()])].filter(Boolean),
      tone: page && toneOf(page),
      isDeadEnd: page !== undefined && !next && !leadsAnywhere(page),
      isWaiting: page?.isBusy === true,
      sent: line.takeSent(),
      move: next?.words,
    });
    if (next) page.use(next.widget, next.event);
    else if (page && !toneOf(page) && pages.hasWayBack && waysBack++ < mostWaysBack) pages.back();
    else break;
  }
  return scenes;
}
