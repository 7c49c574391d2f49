/*
 * Holds the registry to the widgets it names: each entry is loaded and its key compared with the
 * component's selector. A second test pins down, in types alone, which inputs and events can be
 * derived from a widget class.
 */
import { reflectComponentType, type Type } from '@angular/core';
import { expect, expectTypeOf, it } from 'vitest';
import type { EventsOf, InputsOf } from './core/contract';
import { widgets } from './registry';
import type { RowEvent } from './rows/label-icon-group-v2/inputs';
import type { LabelIconGroupV2 } from './rows/label-icon-group-v2/label-icon-group-v2';

// The type argument gives the loaders one common signature, as each of them resolves to a class of
// its own.
it.each(Object.entries<() => Promise<Type<unknown>>>(widgets))(
  '%s is the widget of that selector',
  async (libRef, load) => {
    // A selector can list several names, so it is split at the commas. A class that is no
    // component gives undefined here, and the next check fails.
    const selectors = reflectComponentType(await load())?.selector.split(/,\s*/);
    expect(selectors).toContain(`lumora-widget-basic-${libRef}`);
  }
);

// These expectations do nothing at run time; a broken one shows only when the types are checked.
it('tells the compiler what a page can give a widget and hear of it', () => {
  expectTypeOf<EventsOf<LabelIconGroupV2>>().toEqualTypeOf<RowEvent>();
  expectTypeOf<InputsOf<LabelIconGroupV2>>().toHaveProperty('title');
  expectTypeOf<InputsOf<LabelIconGroupV2>>().not.toHaveProperty('events');
});
