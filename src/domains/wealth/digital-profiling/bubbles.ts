/** Bubbles of one size in a container: how large they are, where they lie, and how they make room for one another. */
export interface Point {
  readonly x: number;
  readonly y: number;
}

interface Bubble {
  center: Point;
  /** All but the first, around which the others lie. */
  readonly movable: boolean;
}

/** Pixels. */
const originalRadius = 60;
const gap = 10;
/** In percent of the original radius. */
const [smallest, largest] = [50, 100];
/** Pixels that two fingers part for each step by which the bubbles grow. */
const pinchStep = 50;
/** As often as bubbles that lie in a corner need to get out of each other's way. */
const passes = 60;

const clamp = (value: number, low: number, high: number) => Math.min(Math.max(value, low), high);

export const getDistanceBetweenPoints = (one: Point, other: Point): number =>
  Math.hypot(one.x - other.x, one.y - other.y);

export class Bubbles {
  readonly all: readonly Bubble[];
  private size = { width: 0, height: 0 };
  private level = largest;
  /** The level at which all of them have room. */
  private limit = largest;

  constructor(count: number) {
    this.all = Array.from({ length: count }, (_, place) => ({ center: { x: 0, y: 0 }, movable: place > 0 }));
  }

  get zoomLevel(): number {
    return this.level;
  }

  get radius(): number {
    return (originalRadius * this.level) / 100;
  }

  /** The container has got its size, or another one. */
  layOut(width: number, height: number): void {
    this.size = { width, height };
    this.zoomToFit();
    this.disperseBubbles();
    this.settle();
  }

  /** The customer drags them along, no faster than they can give way to one another. */
  drag(by: Point): void {
    const most = this.radius / 2;
    this.updatePosition({ x: clamp(by.x, -most, most), y: clamp(by.y, -most, most) });
    this.settle();
  }

  /** @param spread how much further apart two fingers are than when they came down. */
  pinch(spread: number): void {
    const wanted = clamp(this.level + Math.floor(spread / pinchStep), smallest, largest);
    this.level = Math.min(wanted, this.limit);
    this.settle();
  }

  /** Four by three of them have room, or five by four where there are more. */
  private zoomToFit(): void {
    const { width, height } = this.size;
    const [columns, rows] = this.all.length > 12 ? [5, 4] : [4, 3];
    const room = Math.min(Math.max(width, height) / columns, Math.min(width, height) / rows);
    this.limit = Math.min(largest, (room / (2 * originalRadius)) * 100);
    this.level = this.limit;
  }

  /** Six to a ring, and every second ring turned by half a place. */
  private disperseBubbles(): void {
    const spacing = 2 * this.radius + gap;
    const center = { x: this.size.width / 2, y: this.size.height / 2 };
    for (const [place, bubble] of this.all.entries()) {
      const ring = Math.ceil(place / 6);
      const isTurned = ring % 2 === 0;
      const angle = (((place - 1) % 6) + (isTurned ? 0.5 : 0)) * (Math.PI / 3);
      const distance = spacing * (isTurned ? (ring * Math.sqrt(3)) / 2 : (ring + 1) / 2);
      bubble.center =
        place === 0
          ? center
          : { x: center.x + Math.cos(angle) * distance, y: center.y + Math.sin(angle) * distance };
    }
  }

  private settle(): void {
    for (let pass = 0; pass < passes; pass++) {
      this.resolveCollisions();
      this.updatePosition({ x: 0, y: 0 });
    }
  }

  /** None leaves the container. */
  private updatePosition(by: Point): void {
    const { radius, size } = this;
    for (const bubble of this.all) {
      if (!bubble.movable) continue;
      bubble.center = {
        x: clamp(bubble.center.x + by.x, radius, size.width - radius),
        y: clamp(bubble.center.y + by.y, radius, size.height - radius),
      };
    }
  }

  private resolveCollisions(): void {
    for (const [place, one] of this.all.entries())
      for (const other of this.all.slice(place + 1)) this.part(one, other);
  }

  /** Each gives way by half of what they overlap, or the one that can by all of it. */
  private part(one: Bubble, other: Bubble): void {
    // Of two that lie on one another, neither could be tapped for good.
    const x = other.center.x - one.center.x || 0.01;
    const y = other.center.y - one.center.y;
    const distance = Math.hypot(x, y);
    const overlap = 2 * this.radius - distance;
    if (overlap <= 0) return;
    const share = one.movable ? 0.5 : 1;
    const move = (bubble: Bubble, by: number) => {
      const { center } = bubble;
      bubble.center = { x: center.x + (x / distance) * by, y: center.y + (y / distance) * by };
    };
    if (one.movable) move(one, -overlap * share);
    move(other, overlap * share);
  }
}
