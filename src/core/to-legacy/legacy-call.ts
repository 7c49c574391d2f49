import { legacyRecord } from '#base/legacy-record';
import { memberAt } from '#base/member-at';

export interface LegacyCall {
  /** Dotted path of a function, such as "KT.globalNav.goToSignonPage"; "win." may stand before it. */
  readonly signature: string;
  readonly args?: readonly unknown[];
  /** A call on what the first one returns. */
  readonly chain?: LegacyCall;
}

/** Calls a function of the legacy pages and returns its result. Throws when there is no such function. */
export const callLegacy = (call: LegacyCall): unknown =>
  callMember({ KT: legacyRecord() }, { ...call, signature: call.signature.replace(/^win\./, '') });

function callMember(holder: unknown, { signature, args = [], chain }: LegacyCall): unknown {
  const path = signature.split('.');
  const name = path.pop() ?? '';
  const owner = path.reduce(memberAt, holder);
  const member = memberAt(owner, name);
  if (typeof member !== 'function') throw new Error(`The legacy pages have no function "${signature}"`);
  const result: unknown = Reflect.apply(member, owner, args);
  return chain ? callMember(result, chain) : result;
}
