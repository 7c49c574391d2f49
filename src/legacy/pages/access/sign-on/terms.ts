/** New terms that a customer has to accept before the bank lets him in. The container has the page for them. */
import type { FlowReply } from '#base/flow';
import { sendPageEvent } from '#base/page-events';
import { session } from '#base/session';
import { KT } from '#legacy/record/record';
import { isThick } from '#legacy/runtime/device/helper';
import { leaveForContainer } from '#legacy/runtime/launch/container';
import { holdPage } from '#legacy/runtime/page/loader';

/** Milliseconds that the container may take to start. */
const patience = 20_000;

/** Leads there, and with him the flow that has asked. Answers whether that was possible: browsers have no container. */
export async function openNewTerms({ transID, fek = '', fekName = '' }: FlowReply): Promise<boolean> {
  if (!isThick() || KT.isWKbinary) return false;
  const waiting = session.scope.child();
  holdPage(waiting);
  const isTooLate = new Promise<false>((resolve) => waiting.after(patience, () => resolve(false)));
  const hasCome = await waiting.during(Promise.race([KT.containerSwitch.whenStarted, isTooLate]));
  waiting.end();
  if (!hasCome) return false;

  session.beginSignOn();
  const kept = { TNCtransid: transID || 'termsAndConditions', fek, fekName } as const;
  for (const key of ['TNCtransid', 'fek', 'fekName'] as const)
    sendPageEvent(document, 'container:KTCommunication', { type: 'customerStore', key, value: kept[key] });
  leaveForContainer('/auth/SignonTNC_100');
  return true;
}
