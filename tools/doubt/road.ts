/** One way, walked to its end. */
import { isSame } from '#base/same';
import { dashboard } from '#core/app/lumora-pages';
import type { DomainRegistry } from '#core/domains/registry';
import { App } from './app';
import { Autopilot } from './autopilot';
import type { Doubt } from './doubts';
import type { Request } from './line';
import { movesOn } from './moves';
import type { Start } from './starts';

/** What the customer finds after each of his steps. */
export interface Scene {
  /** Its id, or its route. */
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
  /** He was refused, or a choice of his has led him out of the feature. */
  readonly hasFailed: boolean;
  /** The last point at which he could have gone another way. */
  readonly lastChoice?: string;
}

interface Circumstances {
  readonly doubt?: Doubt;
  /** Choices that he won't make. */
  readonly lessons?: ReadonlySet<string>;
}

const longestRoad = 40;

export async function walk(
  start: Start,
  registry: DomainRegistry,
  { doubt, lessons }: Circumstances = {},
): Promise<Road> {
  const app = await App.start(start, registry, doubt);
  const autopilot = new Autopilot(start.way.taps, lessons);
  try {
    app.follow(start.way);
    const scenes = await scenesOf(app, autopilot);
    const [before, end] = scenes.slice(-2);
    const hasLeft = before?.move !== undefined && isOutside(end?.page ?? '');
    return {
      scenes,
      errors: app.errors,
      replies: app.line.replies,
      hasFailed: end?.tone === 'negative' || (hasLeft && autopilot.last?.isAsked === false),
      lastChoice: autopilot.lastChoice,
    };
  } finally {
    await app.close();
  }
}

async function scenesOf(app: App, autopilot: Autopilot): Promise<readonly Scene[]> {
  const scenes: Scene[] = [];
  while (scenes.length < longestRoad) {
    await app.settle();
    const { screen } = app;
    const hasLeft = isOutside(screen.page) && scenes.length > 0;
    const next = hasLeft ? undefined : autopilot.next(screen);
    scenes.push({
      page: screen.page,
      lines: [...new Set([...(hasLeft ? [home] : screen.lines), ...app.takeNews()])],
      tone: screen.tone,
      isDeadEnd: !screen.tone && !hasLeft && movesOn(screen).length === 0,
      isWaiting: !hasLeft && screen.isBusy,
      sent: app.line.takeSent(),
      move: next?.words,
    });
    if (next) next.make();
    else if (screen.tone || hasLeft || isNoFurtherBack(scenes)) break;
    else app.goBack();
  }
  return scenes;
}

/** He has gone back, and is still there. */
function isNoFurtherBack(scenes: readonly Scene[]): boolean {
  const [before, now] = scenes.slice(-2);
  return !before?.move && before?.page === now?.page && isSame(before?.lines, now?.lines);
}

/** In place of what he reads there. */
const home = '(back at home)';

/** He has left the feature for the app's home, or for the phone. */
const isOutside = (page: string) =>
  page === dashboard || /^\/(?:none|unreachable|postlogin\/dashboard\/.*)?$/.test(page);

const mostLessons = 4;

/** Where a choice leads to a refusal, or away, he makes another. What he has learnt holds for later walks, too. */
export async function explore(
  start: Start,
  registry: DomainRegistry,
): Promise<{ readonly plain: Road; readonly lessons: ReadonlySet<string> }> {
  const usual = await walk(start, registry);
  const lessons = new Set<string>();
  for (let road = usual; road.hasFailed && road.lastChoice && lessons.size < mostLessons;) {
    lessons.add(road.lastChoice);
    road = await walk(start, registry, { lessons });
    if (!road.hasFailed) return { plain: road, lessons };
  }
  return { plain: usual, lessons: new Set() };
}
