/**
 * How the domains answer for the bank. Each has one record of type `Answers`, the only export of
 * `answers/<area>/<domain>.ts`. An answer is a function that gives the reply's data or throws a `Refusal`; the
 * bank around it checks who asks, keeps the flow keys and wraps the reply.
 */
import type { Answer, EventOf, FormName, ServiceName, StepAnswer, UncheckedBody } from '#bank/calls';
import type { Transition } from '#base/flow';
import type { Way } from '../way';
import type { Customer } from './books/customers';
import type { Country, Market, MarketName } from './markets';
import type { Session } from './sessions';

/** What signed-on customers may call, and under `visitors` what is open before sign-on. */
export interface Answers extends Calls {
  readonly visitors?: Calls<Visitor>;
  /** The domain's share of the rules in all markets; records that several domains fill grow together. */
  readonly rules?: Rules;
  /** What some markets lay over them, and with them those that are like one. */
  readonly markets?: Readonly<Partial<Record<MarketName, Rules>>>;
  /** What one country alone has, and no market that is like it. */
  readonly countries?: Readonly<Partial<Record<Country, Rules>>>;
  /** How the phone leads to each of the domain's features. A feature without a way isn't done. */
  readonly ways?: readonly Way[];
  /** Public pages and files, by address. */
  readonly documents?: Readonly<Record<string, (request: Request) => Response>>;
}

/** May be signed on, or not. */
export type Visitor = Customer | undefined;

export interface Calls<Who = Customer> {
  /** Services by "group/operation". The data goes into the usual envelope, a `Response` as it stands. */
  readonly services?: ServiceAnswers<Who>;
  /** What the stand-in of the phone asks on its own account, and no app. */
  readonly phone?: Readonly<Record<string, (call: ServiceCall<Who>) => unknown>>;
  /** Steps of form flows, by "page/screen" and event. */
  readonly forms?: FormAnswers<Who>;
  /** Pages of the legacy flow, by page name. */
  readonly pages?: Readonly<Record<string, FlowPage<Who>>>;
}

/**
 * Answers hold to their rows in `src/bank`, and have no others. Nor does a name compile that is put together as the bank
 * runs, since no row begins with "?": `inGroup` is for these.
 */
type ByRow<Answers> = Answers & { readonly [computed: `?${string}`]: never };

type ServiceAnswers<Who> = ByRow<{
  readonly [Name in ServiceName]?: (
    call: ServiceCall<Who, UncheckedBody<Name>>,
  ) => Answer<Name> | Response | Promise<Answer<Name> | Response>;
}>;

type FormAnswers<Who> = ByRow<{
  readonly [Name in FormName]?: {
    readonly [Event in EventOf<Name>]: (
      call: FormCall<Who>,
    ) => StepAnswer<Name, Event> | Promise<StepAnswer<Name, Event>>;
  };
}>;

type Operation<Name = ServiceName> = Name extends `${string}/${infer Own}` ? Own : never;

/** The answers of a group by its operations: for one of several groups, by those that all of them have. */
type GroupAnswers<Group extends string> = {
  readonly [
    Own in Operation as `${Group}/${Own}` extends ServiceName ? Own : never
  ]?: ServiceAnswers<Customer>[`${Group}/${Own}` & ServiceName];
};

/** What groups that have the same operations answer alike. */
export const inGroup = <Group extends string>(group: Group, answers: GroupAnswers<Group>) =>
  Object.fromEntries(
    Object.entries(answers).map(([operation, answer]) => [`${group}/${operation}`, answer]),
  ) as ServiceAnswers<Customer>;

/** What one bank is, from its start to its end. */
export interface Setting {
  readonly market: Market;
  readonly customers: readonly Customer[];
  /** "Y": customers sign their transactions on the phone. */
  readonly signingRule: 'Y' | 'N';
}

export interface Call<Who = Customer> extends Setting {
  readonly session: Session;
  /** Who is signed on, or the child whose card or account he asks for. */
  readonly customer: Who;
}

export interface ServiceCall<Who = Customer, Body = Readonly<Record<string, unknown>>> extends Call<Who> {
  /** As it has come: nobody has looked at the values. */
  readonly body: Body;
  /** What follows the service's name in the address. */
  readonly uri: readonly string[];
  readonly query: URLSearchParams;
}

/** Gives the fields of the reply. */
export type FormStep<Who = Customer> = (call: FormCall<Who>) => object | Promise<object>;

export interface FormCall<Who = Customer> extends Call<Who> {
  /** One object for all steps of a flow; `remember` keeps things by it. */
  readonly flow: object;
  /** What the customer did; empty when the flow begins. */
  readonly event: string;
  readonly fields: Readonly<Record<string, string>>;
  /** The clear text of a secret field. One that was sent in clear is refused. */
  secret(field: string): string;
}

interface FlowPage<Who> {
  /** Address below the context root, such as "QVJ/signon/signon.action". */
  readonly action: string;
  /** Forms of this name are sent when a call brings no fields of its own. */
  readonly formName?: string;
  readonly transitions?: readonly Transition[];
  /** The page itself, for those who open its address. */
  readonly markup?: (call: Call<Who>, query: URLSearchParams) => string;
}

export type Tree = Readonly<Record<string, unknown>>;

export interface Rules {
  readonly featureRules?: Tree;
  /** Design-system pages find them among their own rules, too. */
  readonly functionsEligible?: Tree;
  readonly globalConfig?: Tree;
  readonly lumora?: Tree;
  /** Laid over the legacy pages' `globalData_Env.json`. */
  readonly legacy?: Tree;
  /** Further documents of rules, by "module/page/name". */
  readonly files?: Readonly<Record<string, Tree>>;
  /** Design-system pages that the market serves in place of the app's: `preload` holds them, `shared` what they share. */
  readonly metadata?: { readonly preload: Tree; readonly shared: Tree };
  /** What the market words otherwise than the app, in English: by module, page and key. */
  readonly texts?: Tree;
}
