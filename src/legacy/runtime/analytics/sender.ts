import { sendTag } from '#base/tags';
import { bridge } from '#bridge/bridge';
import { KT } from '../../record/record';

/** What one tag reports. */
export interface Hit {
  readonly kind: 'page' | 'action';
  /** The page's full name, or the name of the link. */
  readonly name: string;
  /** In the order in which the phone wants them. What has no value is left out. */
  readonly values: readonly Pair[];
}

export type Pair = readonly [name: string, value: string | undefined];
type Sent = readonly (readonly [name: string, value: string])[];

/** Hands the hit to the phone, which knows where it goes, or sends it from the browser. */
export function send(hit: Hit, isThin: boolean): void {
  const values = hit.values.flatMap(([name, value]) => (value ? [[name, clean(value)] as const] : []));
  if (!isThin) return sendToPhone(hit, values);
  const account = { server: KT.getSiteCatalystTrackingServer(), account: KT.getSiteCatalystAccount() };
  sendTag(account, hit.kind, hit.name, values);
}

/** Texts of others must not look like further values. Within one, a single "|" is allowed. */
const clean = (text: string): string => text.replaceAll('=', '').split('|').filter(Boolean).join('|');

function sendToPhone({ kind, name }: Hit, values: Sent): void {
  const text = values.map(([key, value]) => `${key === 'pagename' ? 'pageName' : key}=${value}`).join('||');
  if (kind === 'page') bridge.siteCatalystCallState?.(text);
  else bridge.siteCatalystCallAction?.(name, text);
}
