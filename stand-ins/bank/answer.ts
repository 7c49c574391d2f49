/**
 * How the domains answer for the bank. Each has one record of type `Answers`, the only export of
 * `answers/<domain>.ts`. An answer is a function that gives the reply's data or throws a `Refusal`; the
 * bank around it checks who asks, keeps the flow keys and wraps the reply.
 */
import type { Transition } from '#base/flow';
import type { Session } from './sessions';

/** What signed-on customers may call, and under `visitors` what is open before sign-on. */
export interface Answers extends Calls {
  readonly visitors?: Calls;
  /** The domain's share of the rules document; records that several domains fill grow together. */
  readonly rules?: Rules;
  /** Public pages and files, by address. */
  readonly documents?: Readonly<Record<string, () => Response>>;
}

export interface Calls {
  /** Services by "module/service". The data goes into the usual envelope, a `Response` as it stands. */
  readonly services?: Readonly<Record<string, (call: ServiceCall) => unknown>>;
  /** Files and texts that are only read, by "module/service". */
  readonly downloads?: Readonly<Record<string, (call: ServiceCall) => Response | Promise<Response>>>;
  /** Steps of form flows that container screens post to, by "module/service". */
  readonly forms?: Readonly<Record<string, FormStep>>;
  /** Pages of the legacy flow, by page name. */
  readonly pages?: Readonly<Record<string, FlowPage>>;
}

export interface ServiceCall {
  readonly session: Session;
  readonly body: Readonly<Record<string, unknown>>;
  /** What follows the service's name in the address. */
  readonly uri: readonly string[];
  readonly query: URLSearchParams;
}

/** Gives the fields of the reply. */
export type FormStep = (call: FormCall) => object | Promise<object>;

export interface FormCall {
  readonly session: Session;
  /** The same object at each step of one flow; `remember` keeps things by it. */
  readonly flow: object;
  /** What the customer did; empty when the flow begins. */
  readonly event: string;
  readonly fields: Readonly<Record<string, string>>;
  /** The clear text of a secret field. One that was sent in clear is refused. */
  secret(field: string): string;
}

export interface FlowPage {
  /** Address below the context root, such as "QVJ/signon/signon.action". */
  readonly action: string;
  /** Forms of this name are sent when a call brings no fields of its own. */
  readonly formName?: string;
  readonly transitions?: readonly Transition[];
  /** Answers a call of the page. */
  readonly step?: FormStep;
  /** The page itself, for those who open its address. */
  readonly markup?: (session: Session) => string;
}

export type Rules = Readonly<
  Partial<
    Record<
      'featureRules' | 'functionsEligible' | 'globalConfig' | 'lumora',
      Readonly<Record<string, unknown>>
    >
  >
>;
