import {
  type AfterViewChecked,
  type AfterViewInit,
  Directive,
  ElementRef,
  inject,
  Input,
  type OnChanges,
  type OnDestroy,
} from '@angular/core';
import type { Aria } from './aria';
import type { Changes } from './changes';

/** Buttons add "active", "disabled" and "loading". No state is "normal". */
export type State = 'normal' | 'shimmer' | 'shimmer-light' | (string & {});

export const isPlaceholder = (state?: State): boolean => state === 'shimmer' || state === 'shimmer-light';

const byHost = new WeakMap<Node, LumoraUiuxBase>();

/** The control that an element is the host of. */
export const controlAt = (host: Node): LumoraUiuxBase | undefined => byHost.get(host);

/** What all controls have: a look chosen by name, a placeholder, and a record for screen readers. */
@Directive()
export abstract class LumoraUiuxBase implements OnChanges, AfterViewInit, AfterViewChecked, OnDestroy {
  /** Names the look. */
  @Input() variation?: string;
  /** "shimmer" and "shimmer-light" draw a placeholder of the control's shape. */
  @Input() state?: State;
  /** Each control offers it as an input under a name of its own. */
  aria?: Aria;

  protected readonly host = inject<ElementRef<HTMLElement>>(ElementRef).nativeElement;
  protected readonly defaultVariation: string = '';

  constructor() {
    byHost.set(this.host, this);
  }

  /** The variation in force. */
  protected get look(): string {
    return this.variation || this.defaultVariation;
  }

  protected get shimmers(): boolean {
    return isPlaceholder(this.state);
  }

  protected lvOnChanges(_changes: Changes): void {}
  protected lvOnVariationChange(_variation: string): void {}
  protected lvAfterViewInit(): void {}
  protected lvAfterViewChecked(): void {}
  protected lvOnDestroy(): void {}

  ngOnChanges(changes: Changes): void {
    if (changes['variation']) this.lvOnVariationChange(this.look);
    this.lvOnChanges(changes);
  }

  ngAfterViewInit(): void {
    this.lvAfterViewInit();
  }

  ngAfterViewChecked(): void {
    this.lvAfterViewChecked();
  }

  /** Whoever still refers to the element finds no control by it, nor what was typed there. */
  ngOnDestroy(): void {
    byHost.delete(this.host);
    this.lvOnDestroy();
  }
}
