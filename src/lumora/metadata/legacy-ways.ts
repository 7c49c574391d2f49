import type { MetaEvent, Outcomes } from '#core/domains/meta-event';
import type { PreparedBlock, PreparedPage, PreparedWidget } from './prepare';

function leadsThere(event: MetaEvent): boolean {
  if (event.type !== 'dynamic') return event.type === 'linkoutKT';
  const outcomes = Object.values(event['dynamic-config']);
  return outcomes.length > 0 && outcomes.every(leadsThere);
}

const others = (events: Outcomes = {}): Outcomes =>
  Object.fromEntries(Object.entries(events).filter(([, event]) => !leadsThere(event)));

/** A block that shows nothing but the way goes with it. Another, such as a list of cards, takes no such tap. */
function withoutWays(block: PreparedWidget): readonly PreparedWidget[] {
  const { widget } = block['layout-structure'];
  const entries = widget.map((entry) => ({ ...entry, events: others(entry.events) }));
  const rest = {
    ...block,
    'layout-event': others(block['layout-event']),
    'layout-structure': { widget: entries },
  };
  const { init } = block['layout-lifecycle'];
  const isWay = [block['layout-event'], ...widget.map(({ events }) => events ?? {})].some(hasAny);
  const isLeft = [rest['layout-event'], ...entries.map(({ events }) => events)].some(hasAny);
  const showsMore = init && !(init.type === 'fdm-service' && init.into);
  return isWay && !isLeft && !showsMore ? [] : [rest];
}

const hasAny = (events: Outcomes) => Object.keys(events).length > 0;

function withoutWaysIn(block: PreparedBlock): readonly PreparedBlock[] {
  if (block.layoutType === undefined) return withoutWays(block);
  if (block.layoutType === 'repeater-layout') return [block];
  const items = block.items.map((group) => ({ ...group, items: group.items.flatMap(withoutWays) }));
  return [{ ...block, items: items.filter((group) => group.items.length > 0) }];
}

/** The page for a web view that has no legacy pages: nothing on it leads only there. */
export const withoutLegacyWays = (page: PreparedPage): PreparedPage => ({
  ...page,
  preparedWidgets: page.preparedWidgets.flatMap(withoutWaysIn),
  pinned: page.pinned.flatMap(withoutWaysIn),
  footer: page.footer.flatMap(withoutWaysIn),
});
