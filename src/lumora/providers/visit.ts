import type { Scope } from '#base/scope';
import { perSession } from '#base/session';
import { Road } from '#core/session/road';

/** The customer's stay on design-system pages. What their flows hold goes with it, on whatever way he leaves. */
export const visit = new Road(() => ({
  flows: new Set<Scope>(),
  /** Those that end in the road to which they lead. */
  handedOn: new Set<Scope>(),
}));

/** The flow lasts until the customer leaves its road, or these pages. */
export function holdFlow(flow: Scope): void {
  const { flows } = visit.state;
  flows.add(flow);
  flow.onEnd(() => flows.delete(flow));
  flow.onEnd(visit.scope.onEnd(() => flow.end()));
}

/** Those that wait while a link leads the customer into another road. */
export function waitingFlows(): ReadonlySet<Scope> {
  const { flows, handedOn } = visit.state;
  const waiting = new Set([...flows].filter((flow) => !handedOn.has(flow)));
  // Whoever comes back from there halfway may follow another link: then they wait, too.
  handedOn.clear();
  return waiting;
}

/** The customer leaves a road, and goes on where he was before. */
export function endFlowsExcept(waiting: ReadonlySet<Scope>): void {
  for (const flow of [...visit.state.flows]) if (!waiting.has(flow)) flow.end();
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
