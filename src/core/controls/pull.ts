import { Directive, EventEmitter, inject, Input, NgZone, Output } from '@angular/core';

/** How far a finger must come, in pixels: less is a tap. */
const reach = 40;

/** A handle by which a finger pulls a panel up or down. The panel's styles follow the finger with `--pulled`. */
@Directive({
  selector: '[pull]',
  host: { '(pointerdown)': 'begin($event)', '[style.touch-action]': 'pull && "none"' },
})
export class Pull {
  private readonly zone = inject(NgZone);
  /** The panel; without one it is no handle. */
  @Input({ required: true }) pull?: HTMLElement;
  @Output() readonly pullUp = new EventEmitter<PointerEvent>();
  @Output() readonly pullDown = new EventEmitter<PointerEvent>();

  begin({ clientY: start }: PointerEvent): void {
    if (!this.pull) return;
    const { style } = this.pull;
    const end = new AbortController();
    const move = ({ clientY }: PointerEvent) => {
      style.setProperty('--pulled', `${clientY - start}px`);
      style.transition = 'none';
    };
    const letGo = (event: PointerEvent) => {
      end.abort();
      style.removeProperty('--pulled');
      style.removeProperty('transition');
      const distance = event.clientY - start;
      if (event.type === 'pointercancel' || Math.abs(distance) < reach) return;
      this.zone.run(() => (distance > 0 ? this.pullDown : this.pullUp).emit(event));
    };
    // Screens need not be checked for every step of the finger.
    this.zone.runOutsideAngular(() => {
      addEventListener('pointermove', move, end);
      addEventListener('pointerup', letGo, end);
      addEventListener('pointercancel', letGo, end);
    });
  }
}
