/*
 * Shows answers as round buttons whose places and size come from a `Bubbles` model, and turns
 * pointer events into drags, pinches and taps. The first finger opens a gesture with listeners on
 * the window, and the last one to lift ends it. In between, moves go to the model, and the view is
 * then refreshed by hand. The chart never changes an answer itself: it emits the tapped one, and
 * the parent passes in new answers.
 */
import {
  ChangeDetectorRef,
  Component,
  DestroyRef,
  ElementRef,
  EventEmitter,
  inject,
  Input,
  NgZone,
  type OnInit,
  Output,
} from '@angular/core';
import { controls } from '#core/controls/controls';
import type { ProfilingAnswer } from '../../risk-profile/public';
import { Bubbles, getDistanceBetweenPoints, type Point } from '../bubbles';

/** How far a finger must come, in pixels: less is a tap. */
const reach = 12;

/**
 * Measured from the viewport, not from the chart. That is enough, since only differences and
 * distances between such points are used.
 */
const pointOf = ({ clientX, clientY }: PointerEvent): Point => ({ x: clientX, y: clientY });

/** Short answers as bubbles, of which the customer taps all that hold. He can drag them, and pinch them smaller. */
@Component({
  selector: 'profiling-bubble-chart',
  imports: [controls],
  host: { role: 'group', '[attr.aria-label]': 'label', '(pointerdown)': 'begin($event)' },
  template: `
    @for (answer of answers; track answer.answerId) {
      <button
        type="button"
        [attr.aria-pressed]="answer.selectedFlag"
        [style.width.px]="2 * bubbles.radius"
        [style.translate]="placeOf($index)"
        (click)="tap($event, answer)"
      >
        {{ answer.answerText }}
        @if (answer.selectedFlag) {
          <line-icon name="tick" />
        }
      </button>
    }
  `,
  styles: `
    :host {
      position: relative;
      display: block;
      height: min(25rem, 55dvh);
      touch-action: none;
      user-select: none;
    }

    button {
      position: absolute;
      top: 0;
      left: 0;
      display: grid;
      place-content: center;
      justify-items: center;
      aspect-ratio: 1;
      padding: 0;
      border: 2px solid var(--paper);
      border-radius: 50%;
      background: var(--brand-soft);
      color: var(--action);
      font-weight: 600;
      line-height: var(--leading-tight);
      cursor: pointer;
      transition: background var(--quick) var(--ease);
    }

    [aria-pressed='true'] {
      background: var(--action);
      color: var(--on-action);
    }

    line-icon {
      font-size: var(--text-s);
    }
  `,
})
export class ProfilingBubbleChart implements OnInit {
  private readonly element = inject<ElementRef<HTMLElement>>(ElementRef).nativeElement;
  private readonly view = inject(ChangeDetectorRef);
  private readonly zone = inject(NgZone);
  /** Where each finger is that touches the chart. */
  private readonly fingers = new Map<number, Point>();
  /**
   * Kept beyond `begin` so that the listeners on the window can also be removed when the chart is
   * destroyed in the middle of a gesture.
   */
  private gesture?: AbortController;
  /** How far the fingers have come since the first touched the chart. */
  private moveDistance = 0;
  /** Between two fingers, as the second came down. */
  private touchesDistance = 0;
  /**
   * Empty until `ngOnInit`, because inputs are not set yet when the fields are.
   */
  protected bubbles = new Bubbles(0);

  @Input({ required: true }) label!: string;
  @Input({ required: true }) answers!: readonly ProfilingAnswer[];
  @Output() readonly choose = new EventEmitter<ProfilingAnswer>();

  constructor() {
    // The observer also reports once after it starts, which gives the first layout. On later
    // changes of size the bubbles go back to their rings and to the level that fits, so what the
    // customer has dragged or pinched is lost.
    const sizes = new ResizeObserver(() => {
      this.bubbles.layOut(this.element.clientWidth, this.element.clientHeight);
      this.view.detectChanges();
    });
    sizes.observe(this.element);
    inject(DestroyRef).onDestroy(() => {
      sizes.disconnect();
      this.gesture?.abort();
    });
  }

  ngOnInit(): void {
    // The number of bubbles is taken once. New answers may come in later without moving anything,
    // as long as their number and order stay the same, because buttons find their bubbles by
    // index.
    this.bubbles = new Bubbles(this.answers.length);
  }

  protected placeOf(index: number): string {
    const { all, radius } = this.bubbles;
    const { x, y } = all[index]?.center ?? { x: 0, y: 0 };
    // The model keeps centers, but the button is moved by its top left corner. With a center at
    // 200, 150 and a radius of 60 this gives "140px 90px".
    return `${x - radius}px ${y - radius}px`;
  }

  /** What ends a drag is no tap, but for the keyboard, which has no fingers. */
  protected tap({ detail }: MouseEvent, answer: ProfilingAnswer): void {
    // A click from the keyboard has a `detail` of 0. It must pass by the distance, which keeps its
    // value after a drag until the next first finger comes down.
    if (detail === 0 || this.moveDistance < reach) this.choose.emit(answer);
  }

  protected begin(event: PointerEvent): void {
    this.fingers.set(event.pointerId, pointOf(event));
    // Measured after the new finger is in the map. With one finger it is 0; with the second it
    // becomes the measure for the pinch.
    this.touchesDistance = this.distance;
    // Further fingers join the running gesture. Going on would register the listeners twice and
    // forget how far the first finger has come.
    if (this.fingers.size > 1) return;
    this.moveDistance = 0;
    const gesture = new AbortController();
    this.gesture = gesture;
    const letGo = ({ pointerId }: PointerEvent) => {
      this.fingers.delete(pointerId);
      if (this.fingers.size === 0) gesture.abort();
    };
    // Screens need not be checked for every step of a finger.
    this.zone.runOutsideAngular(() => {
      // The controller itself serves as the options, of which `signal` is read, so one `abort`
      // removes the three listeners. On the window they still hear a finger that has left the
      // chart.
      addEventListener('pointermove', (step) => this.follow(step), gesture);
      addEventListener('pointerup', letGo, gesture);
      addEventListener('pointercancel', letGo, gesture);
    });
  }

  private follow(event: PointerEvent): void {
    const before = this.fingers.get(event.pointerId);
    // The window also reports pointers that did not come down on the chart, such as a mouse that
    // merely passes.
    if (!before) return;
    const now = pointOf(event);
    this.fingers.set(event.pointerId, now);
    // The length of the way, not the distance from the start: 7 pixels out and 7 back make 14,
    // which is over `reach` and no longer a tap.
    this.moveDistance += getDistanceBetweenPoints(before, now);
    if (this.fingers.size > 1) this.bubbles.pinch(this.distance - this.touchesDistance);
    else if (this.moveDistance >= reach) this.bubbles.drag({ x: now.x - before.x, y: now.y - before.y });
    // These events come from outside the Angular zone, so nothing else would show the new places.
    this.view.detectChanges();
  }

  private get distance(): number {
    const [one, other] = [...this.fingers.values()];
    // A map keeps the order in which fingers came down, even when their points are replaced. The
    // first two count, and a third has no part in the distance.
    return one && other ? getDistanceBetweenPoints(one, other) : 0;
  }
}
