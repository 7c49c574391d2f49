import {
  type AfterViewChecked,
  Directive,
  inject,
  Input,
  type OnChanges,
  TemplateRef,
  ViewContainerRef,
} from '@angular/core';
import type { Aria } from '../../primitives/core/aria';
import { controlAt, type State } from '../../primitives/core/uiux-base';

/** All that an element has from the property it shows, but for the content itself. */
export interface Field {
  readonly state?: State;
  readonly aria?: Aria;
  /** The class by which automated tests find it. */
  readonly hook?: string;
  /** Offers the element to tooltips. */
  readonly anchor?: (element: HTMLElement) => void;
}

/**
 * `*shows="field('title', 'lbl6')"` draws an element while it has content or waits for it, and gives a control its
 * state and its record for screen readers.
 */
@Directive({ selector: '[shows]' })
export class Shows implements OnChanges, AfterViewChecked {
  @Input({ required: true }) shows?: Field;

  private readonly template = inject(TemplateRef);
  private readonly place = inject(ViewContainerRef);
  private element?: HTMLElement;
  private isAnchored = false;

  ngOnChanges(): void {
    const field = this.shows;
    if (!field) return this.clear();
    this.element ??= this.draw(field);
    const control = controlAt(this.element);
    if (!control) return;
    control.state = field.state;
    control.aria = field.aria;
  }

  ngAfterViewChecked(): void {
    if (!this.element || this.isAnchored) return;
    this.isAnchored = true;
    this.shows?.anchor?.(this.element);
  }

  private draw({ hook }: Field): HTMLElement {
    const [element] = this.place.createEmbeddedView(this.template).rootNodes as [HTMLElement];
    if (hook) element.classList.add(hook);
    return element;
  }

  private clear(): void {
    this.place.clear();
    this.element = undefined;
    this.isAnchored = false;
  }
}
