/** A customer who only wants to come to the end: he fills in what is asked, chooses the first, and goes on. */
import type { Move } from './move';
import { movesOn } from './moves';
import type { Screen } from './screen';

/** Enough to see a list, and to choose again. */
const mostTimes = 2;

export class Autopilot {
  /** What he has done, each with how the screen was. */
  private readonly done = new Set<string>();
  /** How often he has done something in a place. */
  private readonly times = new Map<string, number>();
  private readonly taps: string[];
  last?: Move;
  /** The choice that has led to where he is: he could also have gone another way. */
  lastChoice?: string;

  /**
   * @param taps what to tap first, for a feature that lies behind a hub.
   * @param lessons the choices that he won't make again.
   */
  constructor(
    taps: readonly string[] = [],
    private readonly lessons: ReadonlySet<string> = new Set(),
  ) {
    this.taps = [...taps];
  }

  /**
   * As long as a screen is the same, he does everything once. Nothing is left at the end of the road, or where he can't
   * go on.
   */
  next(screen: Screen): Move | undefined {
    if (screen.tone) return undefined;
    const moves = movesOn(screen);
    const wanted = this.taps.shift();
    if (wanted !== undefined) return moves.find(({ words }) => words.includes(wanted));
    const state = [screen.page, ...screen.lines].join('\n');
    const nameOf = ({ words }: Move) => `${state}\n${words}`;
    const placeOf = ({ place }: Move) => `${screen.page} ${place}`;
    // What he has chosen already can mostly be chosen again: first comes what he hasn't seen.
    const timesOf = (move: Move) => (move.isAsked ? 0 : (this.times.get(placeOf(move)) ?? 0));
    const [next] = moves
      .filter((move) => timesOf(move) < mostTimes && !this.done.has(nameOf(move)))
      .filter((move) => !this.lessons.has(`${screen.page} ${move.words}`))
      .toSorted((one, other) => timesOf(one) - timesOf(other));
    if (!next) return undefined;
    this.done.add(nameOf(next));
    this.times.set(placeOf(next), timesOf(next) + 1);
    this.last = next;
    if (!next.isAsked) this.lastChoice = `${screen.page} ${next.words}`;
    return next;
  }
}
