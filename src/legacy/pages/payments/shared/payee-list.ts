import type { EntryOf, StepReply } from '#bank/calls';
import type { Scope } from '#base/scope';
import { bankStep, type FlowOutcome, FormFlow } from '#legacy/runtime/flow/form-flow';

type Payees = StepReply<'payeeMgmt/ktro_pmt_viewPayee', 'viewPayees'>['payees'];

/** Where the bank leaves out whom the customer pays, the list of his payees says it: of all, or of those who are meant. */
export async function withPayees<Reply extends { readonly payees?: Payees }>(
  starting: Promise<FlowOutcome<Reply>>,
  scope: Scope,
  isMeant: (payee: EntryOf<Payees>) => boolean = () => true,
): Promise<FlowOutcome<Reply>> {
  const outcome = await starting;
  if (outcome.kind !== 'done' || outcome.reply.payees) return outcome;
  const step = bankStep('payeeMgmt/ktro_pmt_viewPayee', 'viewPayees', { refreshDashboard: 'true' });
  const flow = new FormFlow('payeeMgmt', scope);
  const listed = await flow.ask({ ...step, viewmode: 'popup', errCallback: () => {} });
  if (listed.kind !== 'done') return outcome;
  const { payees } = listed.reply;
  return { ...outcome, reply: { ...outcome.reply, payees: payees && Array.from(payees).filter(isMeant) } };
}
