import type { EventsOf, InputsOf } from './core/contract';

/** Every widget by its `lib-ref`, which is its selector without "lumora-widget-basic-". */
export const widgets = {};

export type LibRef = keyof typeof widgets;

type Loaded<Load> = Load extends () => Promise<new () => infer Widget> ? Widget : never;

export type WidgetInputs<Ref extends LibRef> = InputsOf<Loaded<(typeof widgets)[Ref]>>;
export type WidgetEventType<Ref extends LibRef> = EventsOf<Loaded<(typeof widgets)[Ref]>>;
