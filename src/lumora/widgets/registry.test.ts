import { reflectComponentType, type Type } from '@angular/core';
import { expect, it } from 'vitest';
import { widgets } from './registry';

it.each(Object.entries<() => Promise<Type<unknown>>>(widgets))(
  '%s is the widget of that selector',
  async (libRef, load) => {
    const selectors = reflectComponentType(await load())?.selector.split(/,\s*/);
    expect(selectors).toContain(`lumora-widget-basic-${libRef}`);
  },
);
