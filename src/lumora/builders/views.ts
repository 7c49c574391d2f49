/** Blocks that draw pages inside the page. */
import type { ContentWidget, Repeater } from '#core/domains/page';
import type { RepeaterEntry, Tab } from '../engine/views';
import type { BlockOptions } from './blocks';
import { group } from './blocks';
import { eventsOf, type Offer, type Step } from './needs';
import { initOf, type Source } from './sources';
import type { PageId } from './steps';

type Tabs<One> = readonly One[] | null | undefined;

/** A bar of tabs, and below it the page of the chosen one. `fixed` gives tabs that never change. */
export function tabs<One extends Tab<PageId>>({
  onSelect,
  ...options
}: BlockOptions<Tabs<One>> & {
  readonly onSelect?: NoInfer<Step<Offer<{ readonly payload: { readonly tab: One } }>>>;
}): ContentWidget {
  const bar = group({ ...options, viewmode: 'tabs' }, () => []);
  return { ...bar, 'layout-event': { ...bar['layout-event'], ...eventsOf({ tabSelect: onSelect }) } };
}

/** For each entry of a list, the page that its `layout` names. */
export const repeater = <Layout extends string>(
  from: Source<readonly RepeaterEntry<Layout>[] | null | undefined>,
  layoutIdMap: NoInfer<Readonly<Record<Layout, PageId>>>,
): Repeater => ({ layoutType: 'repeater-layout', option: initOf(from), layoutIdMap });
