import { inject, Injectable } from '@angular/core';
import { catchError, defer, type Observable, of, Subject, tap, throwError } from 'rxjs';
import type {
  BodyOf,
  EventOf,
  FirstEvent,
  FormName,
  Only,
  QueryOf,
  ReadName,
  Request,
  ServiceName,
  StepFields,
  StepReply,
} from '#bank/calls';
import { keepBankTime } from '#base/bank-time';
import { type FlowKey, type FormReply, isUsedElsewhere } from '#base/flow';
import { session } from '#base/session';
import { during } from '#core/session/during';
import { CallFailure } from './failure';
import type { ReplyOf, ServiceReply } from './reply';
import {
  type Call,
  type Fields,
  formPath,
  type HeaderSet,
  parameters,
  reply,
  send,
  servicePath,
  text,
} from './request';
import { ServiceConfigService } from './service-config';

/** Nothing has to be given where the row asks for nothing. */
export type Sent<Name extends ServiceName, Query, Body = unknown> =
  object extends Request<Name> ? [sent?: Known<Name, Query, Body>] : [sent: Known<Name, Query, Body>];

type Known<Name extends ServiceName, Query, Body> = Request<Name> & {
  readonly query?: Only<QueryOf<Name>, Query>;
  readonly body?: Only<BodyOf<Name>, Body>;
};

interface AnyRequest {
  readonly uri?: readonly (string | number)[];
  readonly query?: object;
  readonly headers?: HeaderSet;
  readonly body?: object;
}

/**
 * Sends what `BankService` is asked for, and gives the replies as they are. A call is a stream that sends its request when
 * it is subscribed to, delivers one reply (null when it is empty) and completes, or fails with a `CallFailure`.
 */
@Injectable({ providedIn: 'root' })
export class AppController {
  private readonly serviceConfig = inject(ServiceConfigService);
  private readonly answered = new Subject<void>();
  private readonly unknownCustomers = new Subject<CallFailure>();

  /** The bank has answered a call, which keeps the session alive. */
  readonly answers = this.answered.asObservable();

  /** The bank has turned down a call because it knows no signed-on customer. */
  readonly signOnRequired = this.unknownCustomers.asObservable();

  /** Gives the service's answer as it is: a refusal, too, arrives as a reply. */
  call<Name extends Exclude<ServiceName, ReadName>, Query, Body>(
    name: Name,
    ...[sent]: Sent<Name, Query, Body>
  ): Observable<ReplyOf<Name>> {
    return this.byRow('POST', name, sent, reply<ReplyOf<Name>>).pipe(tap((answer) => keepTime(answer)));
  }

  /** Gives the answer of a service that is only read as it is: a refusal, too, arrives as a reply. */
  read<Name extends ReadName, Query>(name: Name, ...[sent]: Sent<Name, Query>): Observable<ReplyOf<Name>> {
    return this.byRow('GET', name, sent, reply<ReplyOf<Name>>).pipe(tap((answer) => keepTime(answer)));
  }

  readText<Name extends ReadName, Query>(name: Name, ...[sent]: Sent<Name, Query>): Observable<string> {
    return this.byRow('GET', name, sent, text);
  }

  readFile<Name extends ReadName, Query>(name: Name, ...[sent]: Sent<Name, Query>): Observable<Blob> {
    return this.byRow('GET', name, sent, (response) => response.blob());
  }

  private byRow<Answer>(
    method: 'GET' | 'POST',
    name: string,
    { uri = [], query, headers, body = {} }: AnyRequest = {},
    read: (response: Response) => Promise<Answer>,
  ): Observable<Answer> {
    return this.send({
      method,
      server: this.serviceConfig.getApiServerUrl() + servicePath,
      path: [...name.split('/'), ...uri],
      query: query as Fields | undefined,
      headers,
      body: method === 'POST' ? body : undefined,
      read,
    });
  }

  /** Gives the reply to a step of a form flow as it is. */
  step<Name extends FormName, Event extends EventOf<Name>, Given>(
    name: Name,
    event: Event,
    fields: StepFields<Name, Event> & Only<StepFields<Name, Event>, Given>,
    ...[flow = {}]: Event extends FirstEvent<Name> ? [flow?: FlowKey] : [flow: FlowKey]
  ): Observable<(FormReply & StepReply<Name, Event>) | null> {
    const [page = '', screen = ''] = name.split('/');
    const { fek, fekName = '_flowExecutionKey', eiName = '_eventId' } = flow;
    const own = { ...(event && { [eiName]: event }), [fekName]: fek };
    const form = { screenName: screen, ...fields, ...own };
    return this.send({
      ...this.formStep(page, screen, form),
      read: async (response) => {
        const answer = await reply<FormReply & StepReply<Name, Event>>(response);
        // The session here is over, as if the bank knew nobody.
        if (answer && isUsedElsewhere(answer) && session.state === 'customer')
          throw new CallFailure(401, JSON.stringify(answer));
        return answer;
      },
    });
  }

  /** Belongs to no session. That the bank knows none is as good as its yes. */
  signOff(): Observable<FormReply | null> {
    return send(this.formStep<FormReply>('signon', 'signOff', {})).pipe(
      catchError((failure: CallFailure) =>
        failure.status === 401 ? of({ status: 'success' }) : throwError(() => failure),
      ),
    );
  }

  /** Whom the bank knows, for whoever signs him off. It belongs to no session, either. */
  whoIsThere(): Observable<(FormReply & StepReply<'signon/begin', ''>) | null> {
    return send(this.formStep<FormReply & StepReply<'signon/begin', ''>>('signon', 'begin', {}));
  }

  private formStep<Reply>(moduleKey: string, serviceKey: string, form: Fields): Call<Reply | null> {
    return {
      method: 'POST',
      server: this.serviceConfig.getApiServerUrl() + formPath,
      path: [moduleKey, `${serviceKey}.jws`],
      body: parameters(form),
      read: reply<Reply>,
    };
  }

  private send<Answer>(call: Call<Answer>): Observable<Answer> {
    const reported = send(call).pipe(
      tap({
        next: () => this.answered.next(),
        error: (failure: CallFailure) => {
          if (failure.status === 401) this.unknownCustomers.next(failure);
        },
      }),
    );
    // Last, since the reports may end the session.
    return defer(() => reported.pipe(during(session.scope)));
  }
}

const keepTime = (answer: unknown): void =>
  keepBankTime((answer as ServiceReply | null)?.rs?.rsHeader?.currentTime);
