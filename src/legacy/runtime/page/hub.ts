import type { Scope } from '#base/scope';

declare module '../../record/added-later' {
  interface AddedLater {
    Sandbox: typeof Sandbox;
  }
}

type Listener = (data: never) => unknown;

interface Subscription {
  readonly module: Sandbox;
  readonly name: string;
  readonly listener: Listener;
}

let subscriptions: readonly Subscription[] = [];

/** A page module's way to the others. All share one hub, so whoever only has something to say makes a new one. */
export class Sandbox {
  /** Until the scope ends: a road's, the session's, or `lifeOfPage` for what a family sets up once. */
  startListening(scope: Scope, listeners: Readonly<Record<string, Listener>>): void {
    const added: Subscription[] = Object.entries(listeners).map(([name, listener]) => ({
      module: this,
      name,
      listener,
    }));
    subscriptions = [...subscriptions, ...added];
    scope.onEnd(() => (subscriptions = subscriptions.filter((one) => !added.includes(one))));
  }

  stopListening(): void {
    subscriptions = subscriptions.filter(({ module }) => module !== this);
  }

  /** The module goes, and its page with it. */
  destroy(): void {
    this.stopListening();
  }

  /** Hands the data to all who listen for the name. An answer comes from the last who has one. */
  publish(name: string, data?: unknown): unknown {
    return subscriptions
      .filter((subscription) => subscription.name === name)
      .map(({ listener }) => listener(data as never))
      .findLast((answer) => answer !== undefined);
  }
}
