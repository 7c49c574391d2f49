import type { Type } from '@angular/core';
import { TestBed } from '@angular/core/testing';
import { provideRouter } from '@angular/router';
import type { EventType, WidgetEvent } from '../core/event-types';
import type { LumoraWidgetBase } from '../core/widget-base';

interface Placeable extends Pick<LumoraWidgetBase, 'lvDataChange'> {
  readonly events: { subscribe(listener: (event: WidgetEvent) => void): unknown };
}

/** The selector of the element whose test class ends in this code. */
export const hooked = (code: string): string => `:is([class$="-${code}"], [class*="-${code} "])`;

/** Draws a widget as a page would that listens to all of its events. */
export function place<Widget extends Placeable>(kind: Type<Widget>, fields: Partial<NoInfer<Widget>> = {}) {
  TestBed.configureTestingModule({ providers: [provideRouter([])] });
  const fixture = TestBed.createComponent(kind);
  const widget = fixture.componentInstance;
  const element = fixture.nativeElement as HTMLElement;
  /** Type and payload of what it has reported. */
  const reported: [EventType, unknown][] = [];
  widget.events.subscribe(({ type, payload }) => reported.push([type, payload]));

  function give(values: Partial<Widget>, firstChange = false): void {
    const changes = Object.entries<unknown>(values).map(
      ([name, currentValue]) =>
        [name, { previousValue: widget[name as keyof Widget], currentValue, firstChange }] as const
    );
    Object.assign(widget, values).lvDataChange(Object.fromEntries(changes));
    fixture.changeDetectorRef.markForCheck();
    fixture.detectChanges();
  }

  const find = (selector: string) => element.querySelector<HTMLElement>(selector);

  function tap(selector: string): void {
    const target = find(selector);
    if (!target) throw new Error(`There is no ${selector}`);
    target.click();
    fixture.detectChanges();
  }

  give(fields, true);
  return { widget, element, reported, give, find, tap };
}

/** Puts the text into a box at once, as pasting does. */
export function fill(box: HTMLElement | null, text: string): void {
  if (!(box instanceof HTMLInputElement)) throw new Error('There is no box');
  box.focus();
  box.value = text;
  box.dispatchEvent(new Event('input'));
}
