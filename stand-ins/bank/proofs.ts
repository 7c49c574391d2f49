/** What the customer has proved in this visit. A proof is good for the one operation that it was for, once. */
import type { Call, ServiceCall, Tree } from './answer';
import { Refusal } from './refusal';
import { remember } from './sessions';

/** Operations by "group/screen". */
const passed = remember(() => new Set<string>());
/** What was signed, by function code. */
const signatures = remember(() => new Map<string, Tree>());

/** What holds for the rest of the visit, in the app's words. An app that has forgotten the visit hears it again. */
export const standing = remember(() => ({ isHRTLogin: false, sessionInterdictionDone: false }));

export const notePassed = ({ session }: Call, operation: string): void =>
  void passed(session.visit).add(operation);

export const noteSigned = ({ session }: Call, functionCode: string, details: Tree): void =>
  void signatures(session.visit).set(functionCode, details);

/** Spends the proof for one of the operations, or refuses. The answer gives it back, for when nothing comes of it. */
export function requireProof({ session }: Call, ...operations: readonly string[]): () => void {
  const proofs = passed(session.visit);
  const operation = operations.find((one) => proofs.delete(one));
  if (!operation)
    throw new Refusal('STEP_UP_REQUIRED', 'Please prove that it is you first.', { status: 403 });
  return () => void proofs.add(operation);
}

/** The answer is for those who have passed the operation's step-up, or that of one of several. One that refuses leaves the proof unspent. */
export const protect =
  <C extends Call, Reply>(operation: string | readonly string[], answer: (call: C) => Reply) =>
  async (call: C): Promise<Awaited<Reply>> => {
    const giveBack = requireProof(call, ...[operation].flat());
    try {
      return await answer(call);
    } catch (error) {
      giveBack();
      throw error;
    }
  };

/** For services that one proof opens until the customer signs off. */
export function openedBy(operation: string) {
  const visits = remember(() => ({ isOpen: false }));
  return <Reply>(answer: (call: ServiceCall) => Reply) =>
    (call: ServiceCall): Reply => {
      const visit = visits(call.session.visit);
      if (!visit.isOpen) requireProof(call, operation);
      visit.isOpen = true;
      return answer(call);
    };
}

/**
 * Where customers sign on the phone, spends the signature for this function, or refuses. `details` are those that
 * must have been signed as they are now booked: the amount, whether as a text or a number, and the payee.
 */
export function requireSignature(call: Call, functionCode: string, details: Tree = {}): void {
  if (call.signingRule !== 'Y') return;
  const kept = signatures(call.session.visit);
  const signed = kept.get(functionCode);
  kept.delete(functionCode);
  if (!signed || Object.entries(details).some(([name, value]) => plain(signed[name]) !== plain(value)))
    throw new Refusal('SIGNATURE_REQUIRED', 'Please sign this on your phone first.', { status: 403 });
}

/** "12.50" is 12.5. */
const plain = (value: unknown) =>
  String(value).replace(/^(\d+)\.(\d*?)0*$/, (_, whole: string, cents: string) =>
    cents ? `${whole}.${cents}` : whole,
  );
