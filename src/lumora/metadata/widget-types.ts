/*
 * Loads widget classes through the registry and remembers each with the names of its inputs.
 * `load` has to finish before `getComponentTypeByName` can find anything.
 */
import { inject, Injectable, reflectComponentType, type Type } from '@angular/core';
import { DomainRegistry } from '#core/domains/registry';
import { Lasts } from '#core/session/lasts';
import type { LumoraWidgetBase } from '../widgets/core/widget-base';

interface WidgetType {
  readonly component: Type<LumoraWidgetBase>;
  readonly inputs: ReadonlySet<string>;
}

/** The widget classes by their `lib-ref`. A page's are loaded with it, so that it is drawn in one go. */
@Injectable({ providedIn: 'root' })
export class WidgetTypes {
  private readonly registry = inject(DomainRegistry);
  @Lasts('page') private readonly loaded = new Map<string, WidgetType>();

  async load(libRef: string): Promise<void> {
    const component = (await this.registry.widget(libRef)) as Type<LumoraWidgetBase> | undefined;
    // Looked at after the wait, so of two loads at once the first entry stays. An unknown
    // `lib-ref` is passed over without an error.
    if (!component || this.loaded.has(libRef)) return;
    // The names of the class members, not their aliases in templates.
    const inputs = reflectComponentType(component)?.inputs.map(({ propName }) => propName);
    this.loaded.set(libRef, { component, inputs: new Set(inputs) });
  }

  getComponentTypeByName(libRef: string): WidgetType | undefined {
    return this.loaded.get(libRef);
  }
}
