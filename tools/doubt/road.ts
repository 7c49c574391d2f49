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
  /** The last point at which he could have gone another way. */
  readonly lastChoice?: string;
}

const longestRoad = 60;

interface Circumstances {
  readonly doubt?: Doubt;
  /** Choices that he won't make. */
  readonly lessons?: ReadonlySet<string>;
}

export async function walk(
  start: Start,
  registry: DomainRegistry,
  { doubt, lessons }: Circumstances = {},
): Promise<Road> {
  const app = await App.start(start, registry, doubt);
  const autopilot = new Autopilot(start.way.taps, lessons, app.texts);
  try {
    const scenes = await scenesOf(start.way, app, autopilot);
    const { lastChoice } = autopilot;
    return { scenes, errors: app.errors, replies: app.line.replies, lastChoice };
  } finally {
    await app.close();
  }
}

const mostLessons = 8;

/** Where a choice leads to a refusal, or away, he makes another. What he has learnt holds for later walks, too. */
export async function explore(
  start: Start,
  registry: DomainRegistry,
): Promise<{ readonly plain: Road; readonly lessons: ReadonlySet<string> }> {
  // On the first walk all pages load: where that takes long, it may not come to the end.
  await walk(start, registry);
  const usual = await walk(start, registry);
  const lessons = new Set<string>();
  for (let { lastChoice } = usual; hasFailed(usual) && lastChoice && lessons.size < mostLessons;) {
    lessons.add(lastChoice);
    const plain = await walk(start, registry, { lessons });
    if (plain.scenes.at(-1)?.tone && !hasFailed(plain)) return { plain, lessons };
    ({ lastChoice } = plain);
  }
  return { plain: usual, lessons: new Set() };
}

/** He was refused, or has left for elsewhere. */
function hasFailed({ scenes }: Road): boolean {
  const end = scenes.at(-1);
  return end?.tone === 'negative' || end?.page === '';
}

async function scenesOf(
  { key, params }: Start['way'],
  app: App,
  autopilot: Autopilot,
): Promise<readonly Scene[]> {
  const { pages, line } = app;
  const scenes: Scene[] = [];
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
    else if (page && !toneOf(page) && pages.hasWayBack) pages.back();
    else break;
  }
  return scenes;
}
