import { findTemplate } from '../../toolkit/templates';

declare module '../../record/added-later' {
  interface AddedLater {
    Sandbox: typeof Sandbox;
  }
}

type Listener = (data: never) => unknown;

let subscriptions: readonly {
  readonly module: Sandbox;
  readonly name: string;
  readonly listener: Listener;
}[] = [];

/** A page module's way to the others. All share one hub, so whoever only has something to say makes a new one. */
export class Sandbox {
  startListening(listeners: Readonly<Record<string, Listener>>): void {
    const added = Object.entries(listeners).map(([name, listener]) => ({ module: this, name, listener }));
    subscriptions = [...subscriptions, ...added];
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

  getTemplate(name: string): { readonly render: (values: object) => string } | undefined {
    const render = findTemplate(name);
    return render && { render };
  }
}
