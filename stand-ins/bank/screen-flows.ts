/** The sign-on server's JSON calls. They walk the same flows as forms do, and say which screen comes next. */
import { randomUUID } from 'node:crypto';
import type { Given } from '#bank/fields';
import type { codeOffer, stepAnswer } from '#bank/records/sign-on-step';
import type { ServiceCall, Visitor } from './answer';
import { Refusal } from './refusal';
import { openSecret } from './secrets';
import { advance, remember } from './sessions';

export interface StepCall extends ServiceCall<Visitor> {
  /** One object for all steps of a flow. */
  readonly flow: object;
  field(name: string): string;
  /** The clear text of a field that was sent encrypted. */
  secret(name: string): string;
}

type Flow = NonNullable<Given<typeof stepAnswer>['flow']>;

/** The next screen, and what it needs to know. */
export interface NextScreen extends Given<typeof codeOffer> {
  readonly screenId: NonNullable<Flow['screenId']>;
  readonly signoffLink?: string;
  readonly enrollEStatementSupport?: boolean;
  readonly firstname?: string;
}

/** Under which fraud detection profiles the device of who walks a flow. */
const profiling = remember((_flow: object) => ({
  profilingOrgId: 'quenlo',
  profilingHostname: 'profile.example.com',
  tmxSessionId: randomUUID(),
}));

/** A refusal leaves the customer on his screen. */
export const screenStep = (step: (call: StepCall) => NextScreen) => (call: ServiceCall<Visitor>) => {
  const field = (name: string) => {
    const value = call.body[name];
    return typeof value === 'string' ? value : '';
  };
  const secret = (name: string) => openSecret(field(name));
  const { flow, nextKey } = advance(call.session, field('_flowExecutionKey'));
  const answer = (statusCodeValue: number, more: object, screenId?: NextScreen['screenId']) => ({
    statusCodeValue,
    body: { flow: { screenId, _flowExecutionKey: nextKey }, ...profiling(flow), ...more },
  });
  try {
    const { screenId, ...more } = step({ ...call, flow, field, secret });
    return answer(200, more, screenId);
  } catch (error) {
    if (!(error instanceof Refusal)) throw error;
    return answer(422, { errorCode: error.code, ErrorMsg: error.message, ...error.details });
  }
};
