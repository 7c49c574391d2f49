import type {
  EventOf,
  FirstPage,
  FormName,
  FormPage,
  Only,
  PageOf,
  StepFields,
  StepReply,
} from '#bank/calls';
import { type FlowKey, type FormReply, isRefused } from '#base/flow';
import type { Outcome } from '#base/outcome';
import type { Scope } from '#base/scope';
import { session } from '#base/session';
import { isTurnedAway } from '#base/wire';
import { KT } from '../../record/record';
import { asCallFailure, type CallFailure } from '../calls/failure';
import { type Fields, parameters } from '../calls/post';
import { Sandbox } from '../page/hub';
import { holdPage, holdPageFor, isPageBlocked, unblockUI } from '../page/loader';
import { callPage, type PageCall } from './app-controller';
import { isStopped } from './reply';
import { type FailureCallback, noteFailure, reportFailure, reportQuietly } from './report-failure';
import { balancesOutdated, tellUnknown } from './unknown';

/** What takes the phone a while: sealed secrets, a signature. Nothing comes of a customer who would not sign. */
export type Secrets = () => Promise<Fields | undefined>;

declare const reply: unique symbol;

export interface Step<Reply = FormReply> extends Omit<
  PageCall,
  'formModel' | 'onLeave' | 'isChange' | 'isDrawn'
> {
  /** What comes of it stands in its type alone. */
  readonly [reply]?: Reply;
  /** What the customer did; none where the flow begins. */
  readonly event?: string;
  /** As they are at the call. They go along with each answer to a step-up, too. */
  readonly fields?: Fields;
  /** Runs at the call; what it brings is sent once. */
  readonly secrets?: Secrets;
  /** Where the bank has words of its own for a yes: those that its `transID` can be then. */
  readonly expects?: string | readonly string[];
  /** The customer goes on with something else meanwhile: the page is neither held nor freed. */
  readonly isQuiet?: boolean;
  /** After a lost answer the flow begins anew by this step: each question behind it says all that the bank has to know. */
  readonly isOpening?: boolean;
  /** What the bank has to have heard before this one. It hears it again where the flow has begun anew. */
  readonly follows?: Step<unknown>;
  /** A change that says all of itself. Any other confirms what was reviewed before it, and is gone with its flow. */
  readonly isWhole?: boolean;
  /** The `screenName` by which the bank hears that the customer has left the step-up, if it has one of its own. */
  readonly screenOnCancel?: string;
  /** Shows why no reply came. Without it a popup does. Where the step is quiet, nothing else happens. */
  readonly errCallback?: FailureCallback;
  /** Hears of each request, also of those with an answer to a step-up, that has left and brought neither yes nor no. */
  readonly inDoubt?: () => void;
}

/** For a customer who can't be told whether it was done: where he can see that. */
interface WhereToLook {
  readonly whereToLook: string;
}

/**
 * A step by its row in `src/bank`, for a `FormFlow` to take:
 *
 *     ask(bankStep('investmentsSetup/ktro_investments_review', 'continue', { invFrom, invInto, invAmount }))
 *
 * Where the flow begins, the event is "". Fields that `secrets` brings are none of `fields`.
 */
export const bankStep = <
  Name extends FormName,
  Event extends EventOf<Name>,
  Given,
  Sealed extends keyof StepFields<Name, Event> = never,
>(
  name: Name,
  event: Event,
  fields: Without<StepFields<Name, Event>, Sealed> & Only<StepFields<Name, Event>, Given>,
  secrets?: () => Promise<Pick<StepFields<Name, Event>, Sealed> | undefined>,
): RowStep<PageOf<Name>, FormReply & StepReply<Name, Event>> & { readonly event: Event } => {
  const [pagename, screenName] = name.split('/');
  return { pagename, screenName, event, fields, secrets } as Step<unknown> as RowStep<
    PageOf<Name>,
    FormReply & StepReply<Name, Event>
  > & { readonly event: Event };
};

/** Unlike `Omit` it keeps names that a row gives by their beginning only. */
type Without<Record, Name> = { [Own in keyof Record as Exclude<Own, Name>]: Record[Own] };

/** A step that has a row, as `bankStep` gives it. */
export type RowStep<Page, Reply> = Step<Reply> & { readonly [reply]: Reply; readonly pagename: Page };

/** One that needs no flow under way. */
export type Opening = RowStep<FormPage, unknown> & { readonly event: '' };

export type Submission<Page, Reply> = RowStep<Page, Reply> & WhereToLook;

/** `errorMsg` is for the customer; empty: he has been told. */
export type Refusal = FormReply & { readonly errorMsg: string };
export type FlowOutcome<Reply = FormReply> = Outcome<Reply, Refusal>;

/** What the customer does in a step-up. After the first two the bank goes on with what he wanted. */
export type Deed = 'submit' | 'continue' | 'generateOTP' | 'displaySecHint' | 'cancel';

/** A call as the step-up sees it. */
export interface InterruptedCall {
  /** Ends with the call, on whatever way. */
  readonly scope: Scope;
  /** Nothing comes back where no reply came: the customer knows, and may try again while the scope lasts. */
  answer(deed: Deed, proof: Secrets, isFromPopup?: boolean): Promise<FormReply | undefined>;
  /** Gets the reply that asks for nothing more, a refusal too. A view that it leads to shows already. */
  goOn(reply: FormReply): void;
  /** The customer has given up; or the bank has blocked him, and he knows. */
  cancel(): void;
}

type AnyStep = Step<unknown> & Partial<WhereToLook>;
type Answer = Parameters<InterruptedCall['answer']>;
type Heard = { readonly reply: FormReply } | { readonly outcome: FlowOutcome };

/** The first one first. */
const pathTo = ({ follows }: AnyStep): readonly AnyStep[] => (follows ? [...pathTo(follows), follows] : []);

/** A change that counts only together with what was reviewed before it. */
const isConfirmation = ({ whereToLook, isWhole }: AnyStep): boolean => whereToLook !== undefined && !isWhole;

const unknown = { kind: 'unknown' } as const;
const left = { kind: 'left' } as const;

/**
 * One flow of the bank's, from its first call to its last. It keeps its key, sends one step at a time, holds the page
 * meanwhile and leads through the step-up. A step that is asked for while another is under way is a second tap: it
 * is not sent, and nobody hears of it. A quiet one is no tap: it waits for the other, and the other for it. Nobody hears
 * of a step once the scope has ended.
 */
export class FormFlow<Page extends FormPage> {
  private isBusy = false;
  private underWay?: Promise<unknown>;
  private key: FlowKey = {};
  /**
   * "begun": the bank waits for a step under the latest key. "lapsed": it has ended the flow, or its next key is lost, and
   * with it all that was reviewed.
   */
  private stage: 'new' | 'begun' | 'lapsed' = 'new';
  /** A new flow begins by it. */
  private opening?: AnyStep;
  /** Set once an outcome is unknown: from then on nothing is sent. */
  private whereToLook?: string;

  /**
   * @param begun where the flow has begun elsewhere: the reply that it got last. Or the step that opens it by itself
   * wherever an event would be its first. Pages at which no flow can begin need one of the two.
   */
  constructor(pagename: Page & FirstPage, scope: Scope, begun?: FlowKey | Opening);
  constructor(pagename: Page, scope: Scope, begun: FlowKey | Opening);
  constructor(
    private readonly pagename: Page,
    private readonly scope: Scope,
    begun?: FlowKey | Opening,
  ) {
    if (begun && 'pagename' in begun) this.opening = begun;
    else if (begun) [this.key, this.stage] = [begun, 'begun'];
  }

  /** What was reviewed has gone with the flow. Only once it is reviewed anew can it be confirmed. */
  get hasLostReview(): boolean {
    return this.stage === 'lapsed';
  }

  /** A step that changes nothing, or does no harm twice. Where no reply comes it is refused, and may be taken again. */
  ask<Reply>(step: RowStep<Page, Reply>): Promise<FlowOutcome<Reply>> {
    return this.take<Reply>({ ...step, whereToLook: undefined });
  }

  /** A step that changes something. Of an unknown outcome the customer has been told: lead him away. */
  submit<Reply>(submission: Submission<Page, Reply>): Promise<FlowOutcome<Reply>> {
    return this.take<Reply>(submission);
  }

  /** For the step-up of a call that the page controller made by itself. */
  interrupted(waiting: Pick<InterruptedCall, 'goOn' | 'cancel'>): InterruptedCall {
    const step = { viewmode: 'page' } as const;
    return { scope: this.scope, answer: (...given) => this.answer(step, given), ...waiting };
  }

  private async take<Reply>(step: AnyStep): Promise<FlowOutcome<Reply>> {
    if (!step.isQuiet) {
      if (this.isBusy) return new Promise(() => {});
      this.isBusy = true;
    }
    const frozen = { ...step, fields: new URLSearchParams(parameters(step.fields ?? {})) };
    const sending = this.inTurn(frozen, this.underWay).catch((mistake: unknown) =>
      afterMistake(mistake, step),
    );
    this.underWay = sending;
    const outcome = await sending;
    if (this.underWay === sending) this.underWay = undefined;
    if (!step.isQuiet) {
      this.isBusy = false;
      unblockUI();
    }
    if (outcome.kind === 'unknown') tellUnknown((this.whereToLook ??= step.whereToLook ?? ''));
    return outcome as FlowOutcome<Reply>;
  }

  private async inTurn(step: AnyStep, before?: Promise<unknown>): Promise<FlowOutcome> {
    if (before) await (step.isQuiet ? before : holdPageFor(before, this.scope));
    if (this.whereToLook !== undefined) return unknown;
    if (step.isOpening) this.opening = step;
    switch (this.stage) {
      case 'new':
        return this.begin(step);
      case 'begun':
        return this.send(step);
      case 'lapsed':
        // The bank refuses to confirm what it has forgotten, and the customer has it reviewed anew.
        return isConfirmation(step) ? this.send(step) : this.begin(step);
    }
  }

  /** Takes the steps first without which the bank would not understand this one. */
  private async begin(step: AnyStep): Promise<FlowOutcome> {
    this.key = {};
    const { isQuiet, errCallback } = step;
    const isFirst = step.isOpening || !(step.event || step.follows);
    const earlier = this.opening && !isFirst ? [this.opening, ...pathTo(step)] : [];
    for (const one of earlier) {
      const taken = await this.send({ ...one, viewmode: 'popup', isQuiet, errCallback });
      if (taken.kind !== 'done') return taken;
    }
    return this.send(step);
  }

  private async send(step: AnyStep): Promise<FlowOutcome> {
    const heard = await this.call(step);
    if ('outcome' in heard) return heard.outcome;
    const scope = this.scope.child();
    return new Promise<FlowOutcome>((end) =>
      KT.mfa.mfaUserFlowChecks(heard.reply, {
        scope,
        answer: (...given) => this.answer(step, given, end),
        goOn: (reply) => {
          const outcome = judge(reply, step);
          const isNews = step.whereToLook !== undefined || outcome.kind === 'refused';
          if (isNews && !step.isQuiet) new Sandbox().publish(balancesOutdated);
          end(outcome);
        },
        cancel: () => end(left),
      }),
    ).finally(() => scope.end());
  }

  private async answer(
    step: AnyStep,
    [deed, proof, isFromPopup]: Answer,
    end?: (outcome: FlowOutcome) => void,
  ) {
    const { pagename, fields, viewmode, pagetransition } = step;
    const goesOn = deed === 'submit' || deed === 'continue';
    const heard = await this.call({
      pagename,
      fields,
      viewmode,
      pagetransition,
      isFromPopup,
      event: deed,
      secrets: proof,
      screenName: (deed === 'cancel' && step.screenOnCancel) || 'ktro_common_noForm',
      ...(goesOn && { whereToLook: step.whereToLook, inDoubt: step.inDoubt }),
    });
    if ('reply' in heard) return heard.reply;
    if (heard.outcome.kind !== 'refused') end?.(heard.outcome);
    return undefined;
  }

  /** One request. */
  private async call(step: AnyStep): Promise<Heard> {
    const { whereToLook, secrets: prepare = () => Promise.resolve({}) } = step;
    const isChange = whereToLook !== undefined;
    const underWay = this.scope.child();
    if (!step.isQuiet || isPageBlocked()) holdPage(underWay);

    let hasLeft = false;
    // A deep link can take the customer off the road while the bank still thinks.
    const visit = session.scope;
    const rest = underWay.onEnd(() => hasLeft && isChange && !visit.hasEnded && tellUnknown(whereToLook));
    try {
      const secrets = await underWay.during(prepare());
      if (!secrets) return { outcome: left };
      const pagename = step.pagename ?? this.pagename;
      const formModel = this.formOf(step, secrets);
      const onLeave = () => (hasLeft = true);
      const { reply, show } = await callPage(
        { ...step, pagename, formModel, onLeave, isChange, isDrawn: true },
        underWay,
      );
      rest();
      this.keepKey(reply);
      show();
      return { reply };
    } catch (error) {
      rest();
      return { outcome: await this.fail(step, asCallFailure(error), hasLeft, underWay) };
    } finally {
      underWay.end();
    }
  }

  private keepKey(reply: FormReply): void {
    const hasEnded = !reply.fek && isRefused(reply);
    this.stage = hasEnded ? 'lapsed' : 'begun';
    if (reply.fek || hasEnded) this.key = { fek: reply.fek, fekName: reply.fekName, eiName: reply.eiName };
  }

  /** No reply has come. A change that has left may be done, unless the bank has turned it away. */
  private async fail(
    step: AnyStep,
    failure: CallFailure,
    hasLeft: boolean,
    underWay: Scope,
  ): Promise<FlowOutcome> {
    // The next key was in the answer. Where no other flow can be opened, the last one has to do.
    if (hasLeft && this.opening) this.stage = 'lapsed';
    const isOpen = hasLeft && !isTurnedAway(failure.status);
    if (isOpen) step.inDoubt?.();
    if (isOpen && step.whereToLook !== undefined) {
      noteFailure(failure);
      return unknown;
    }
    if (step.isQuiet && step.errCallback) reportQuietly(failure, step.errCallback);
    else await underWay.during(reportFailure(failure, step.errCallback));
    return { kind: 'refused', why: { status: 'error', errorCode: '', errorMsg: '' } };
  }

  private formOf({ event, fields = {} }: AnyStep, secrets: Fields): URLSearchParams {
    const { fek, fekName = '_flowExecutionKey', eiName = '_eventId' } = this.key;
    const form = new URLSearchParams(parameters(fields));
    const own = parameters({ [fekName]: fek, [eiName]: event || undefined });
    // A field that a proof's form leaves empty keeps what the step has said.
    for (const [name, value] of [...parameters(secrets), ...own])
      if (value || !form.has(name)) form.set(name, value);
    return form;
  }
}

/** A mistake in the code must not leave the flow without an end. A change may be done by then. */
function afterMistake(mistake: unknown, { whereToLook }: AnyStep): FlowOutcome {
  console.warn(mistake);
  if (whereToLook !== undefined) return unknown;
  const errorMsg = KT.getErrorMsg().TempDelay.message;
  return { kind: 'refused', why: { status: 'error', errorCode: '', errorMsg } };
}

/** The next page is another question than whether the thing was done. A yes that names none is enough for a change. */
function judge(reply: FormReply, { expects, whereToLook }: AnyStep): FlowOutcome {
  const { transID = '' } = reply;
  const isAsExpected = !expects || [expects].flat().includes(transID);
  const isYes = !isStopped(reply) && (isAsExpected || (whereToLook !== undefined && !transID));
  if (isYes) return { kind: 'done', reply };
  const errorMsg = reply.errorMsg || KT.getErrorMsg().TempDelay.message;
  return { kind: 'refused', why: { ...reply, errorMsg } };
}
