import type { Scope } from '#base/scope';
import { perSession } from '#base/session';
import { Road } from '#core/session/road';

/** The customer's stay on design-system pages. What their roads hold goes with it, on whatever way he leaves. */
export const visit = new Road(() => ({
  /** Each with what keeps it while he is on a screen. */
  roads: new Map<Scope, (() => void) | undefined>(),
  /** Those that end in the road to which they lead. */
  handedOn: new Set<Scope>(),
}));

/** The road lasts until the customer leaves it, or these pages. */
export function holdRoad(road: Scope, keep?: () => void): void {
  const { roads } = visit.state;
  roads.set(road, keep);
  road.onEnd(() => roads.delete(road));
  road.onEnd(visit.scope.onEnd(() => road.end()));
}

/** Those that wait while a link leads the customer into another road. */
export function waitingRoads(): ReadonlySet<Scope> {
  const { roads, handedOn } = visit.state;
  const waiting = new Set([...roads.keys()].filter((road) => !handedOn.has(road)));
  // Whoever comes back from there halfway may follow another link: then they wait, too.
  handedOn.clear();
  return waiting;
}

/**
 * Just before a page that many roads share leads to a screen, such as that on which customers call us: each road under way
 * waits for him, as by its own `keep`.
 */
export function keepRoads(): void {
  for (const keep of visit.state.roads.values()) keep?.();
}

/** The customer leaves a road, and goes on where he was before. */
export function endRoadsExcept(waiting: ReadonlySet<Scope>): void {
  for (const road of [...visit.state.roads.keys()]) if (!waiting.has(road)) road.end();
}

const holders = perSession(() => new Set<Scope>());

/** Each page that shows holds the visit, and so does an event on its way to the next. The last to go ends it. */
export function holdVisit(holder: Scope): void {
  holders().add(holder);
  holder.onEnd(() => {
    // A page of an ended session may go only once the next session has pages of its own: these hold the visit then.
    const others = holders();
    others.delete(holder);
    if (others.size === 0) visit.end();
  });
}
