import type { StateMap, StateMapPage } from '#base/flow';
import { lifeOfPage } from '#base/scope';
import { KT } from '../../record/record';
import { getText } from '../calls/request';

declare module '../../record/added-later' {
  interface AddedLater {
    /** The pages of the bank's flows. There from a session's first call of a flow page on. */
    stateMapJSON?: StateMap;
  }
}

let loading: Promise<StateMap> | undefined;

/** Fetched once for each page load. After a failure the next call tries again. */
export async function stateMap(): Promise<StateMap> {
  loading ??= load().catch((error: unknown) => {
    loading = undefined;
    throw error;
  });
  return (KT.stateMapJSON = await loading);
}

const load = async () => JSON.parse(await getText(KT.getStateActionUrl(), { scope: lifeOfPage })) as StateMap;

export function findFlowPage({ csflow_pages }: StateMap, name: string): StateMapPage {
  const page = csflow_pages.find(({ page_name }) => page_name === name);
  if (!page) throw new Error(`The flow has no page "${name}"`);
  return page;
}
