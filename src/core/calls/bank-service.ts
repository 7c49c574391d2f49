import { inject, Injectable } from '@angular/core';
import { map, type Observable } from 'rxjs';
import type {
  EventOf,
  FirstEvent,
  FormName,
  Only,
  ReadName,
  Reply,
  ServiceName,
  StepFields,
} from '#bank/calls';
import { isWhole } from '#bank/success';
import type { FlowKey } from '#base/flow';
import { AppController, type Sent } from './app-controller';
import { judged } from './judged';
import { dataIn, type Step, stepIn } from './reply';

/**
 * The features' way to the bank's servers. A service gives the data of its row in `src/bank`, and the step of a form flow
 * its reply. Whatever else comes of the request is a `CallFailure`. Nothing is sent before somebody subscribes, and of a
 * call that is under way when the session ends, nobody hears again.
 */
@Injectable({ providedIn: 'root' })
export class BankService {
  private readonly controller = inject(AppController);

  get readText(): AppController['readText'] {
    return this.controller.readText.bind(this.controller);
  }

  get readFile(): AppController['readFile'] {
    return this.controller.readFile.bind(this.controller);
  }

  call<Name extends Exclude<ServiceName, ReadName>, Query, Body>(
    name: Name,
    ...sent: Sent<Name, Query, Body>
  ): Observable<Reply<Name>> {
    return this.controller.call(name, ...sent).pipe(judged(name, dataIn(name), isWhole(name)));
  }

  /** Calls a service that is only read. */
  read<Name extends ReadName, Query>(name: Name, ...sent: Sent<Name, Query>): Observable<Reply<Name>> {
    return this.controller.read(name, ...sent).pipe(map(dataIn(name)));
  }

  /**
   * Takes a step of a form flow. `flow` is the reply to the step before, which has the flow's key: only what begins a
   * flow goes without.
   */
  step<Name extends FormName, Event extends EventOf<Name>, Given>(
    name: Name,
    event: Event,
    fields: StepFields<Name, Event> & Only<StepFields<Name, Event>, Given>,
    ...flow: Event extends FirstEvent<Name> ? [flow?: FlowKey] : [flow: FlowKey]
  ): Observable<Step<Name, Event>> {
    return this.controller.step(name, event, fields, ...flow).pipe(judged(`${name}.jws`, stepIn));
  }
}
