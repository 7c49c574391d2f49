import {
  type ComponentRef,
  Directive,
  inject,
  InjectionToken,
  Input,
  type OnChanges,
  type SimpleChanges,
  type Type,
  ViewContainerRef,
} from '@angular/core';

/** The frame of a page inside a page. Frames draw blocks, and blocks draw frames: so each frame provides it. */
export const NESTED_FRAME = new InjectionToken<Type<unknown>>('nested frame');

export function drawNestedPage(container: ViewContainerRef, layoutId: string): ComponentRef<unknown> {
  const frame = container.createComponent(container.injector.get(NESTED_FRAME));
  frame.setInput('layoutId', layoutId);
  return frame;
}

/** Draws the page of this id in its place. */
@Directive({ selector: '[nestedPage]' })
export class NestedPage implements OnChanges {
  private readonly container = inject(ViewContainerRef);
  private frame?: ComponentRef<unknown>;

  @Input({ required: true }) nestedPage!: string;
  /** For its blocks that inherit. */
  @Input() handsDown?: object;
  /** Its providers get it in `$metadata$`. */
  @Input() groupLayoutId?: string;

  ngOnChanges({ nestedPage, groupLayoutId }: SimpleChanges): void {
    if (nestedPage || groupLayoutId) {
      this.container.clear();
      this.frame = drawNestedPage(this.container, this.nestedPage);
      this.frame.setInput('groupLayoutId', this.groupLayoutId);
    }
    this.frame?.setInput('handedDown', this.handsDown);
  }
}
