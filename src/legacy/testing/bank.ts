import { vi } from 'vitest';
import type { FormReply, StateMapPage } from '#base/flow';
import { KT } from '../record/record';
import type { InterruptedCall } from '../runtime/flow/form-flow';

/** A reply, a success unless it says otherwise, or the whole answer; one that is still to come; or a line that breaks. */
type Scripted = object | Promise<object> | Error;

/** Flow pages that answer as the test says, and take their forms unencrypted. */
export function scriptBank(...pages: readonly (Partial<StateMapPage> & { page_name: string })[]) {
  const replies: Scripted[] = [];
  /** The fields of each call, and as `page` whom it went to. */
  const sent: Record<string, string>[] = [];
  const csflow_pages = pages.map((page) => ({ action: `${page.page_name}.flow`, transitions: [], ...page }));
  KT.isE2EEapplicable = 'false';

  vi.stubGlobal('fetch', async (address: string, { body }: RequestInit = {}) => {
    const [, page] = /(\w+)\.flow/.exec(address) ?? [];
    if (!page) return Response.json({ default_viewmode: 'page', csflow_pages });
    sent.push({ page, ...Object.fromEntries(body as URLSearchParams) });
    const reply = await (replies.shift() ?? new Promise<never>(() => {}));
    if (reply instanceof Error) throw reply;
    if (reply instanceof Response) return reply;
    return Response.json({ status: 'success', errorCode: '0000', ...reply });
  });
  return { sent, replies: (...next: readonly Scripted[]): void => void replies.push(...next) };
}

/** For pages whose tests meet no step-up. */
export const withoutStepUp = (): void =>
  void Object.assign(KT, {
    mfa: { mfaUserFlowChecks: (reply: FormReply, call: InterruptedCall) => call.goOn(reply) },
  });

/** Until all has happened that needs no timer of the page's and no reply that is held back. */
export const settled = (): Promise<void> => vi.dynamicImportSettled().then(vi.dynamicImportSettled);
