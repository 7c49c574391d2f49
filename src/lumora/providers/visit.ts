import type { Scope } from '#base/scope';
import { Road } from '#core/session/road';

/** The customer's stay on design-system pages. What their flows hold goes with it, on whatever way he leaves. */
export const visit = new Road(() => ({}));

let holders = 0;

/** Each page that shows holds the visit, and so does an event on its way to the next. The last to go ends it. */
export function holdVisit(holder: Scope): void {
  holders++;
  holder.onEnd(() => {
    if (--holders === 0) visit.end();
  });
}
