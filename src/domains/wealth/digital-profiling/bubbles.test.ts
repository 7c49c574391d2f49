/*
 * Checks how `Bubbles` lays out circles in a given space, zooms them to fit or by pinching, and
 * keeps them apart and inside while dragged. Each case goes through `laidOut`, as a size must be
 * known first.
 */
import { expect, it } from 'vitest';
import { Bubbles, getDistanceBetweenPoints } from './bubbles';

const laidOut = (count: number, width: number, height: number) => {
  const bubbles = new Bubbles(count);
  bubbles.layOut(width, height);
  return bubbles;
};

it('spreads them around the first, six to a ring', () => {
  const { all, radius } = laidOut(13, 2000, 2000);
  const distances = all.map(({ center }) => getDistanceBetweenPoints(center, { x: 1000, y: 1000 }));
  const spacing = 2 * radius + 10;
  // Neighbours stand a diameter and a gap of 10 apart. Thirteen make the one in the middle, six at
  // one spacing and six at √3 spacings, as in a honeycomb.
  const rings = [0, ...Array(6).fill(spacing), ...Array(6).fill(spacing * Math.sqrt(3))];
  for (const [place, distance] of distances.entries()) expect(distance).toBeCloseTo(rings[place]);
  expect(all[1]?.center).toEqual({ x: 1000 + spacing, y: 1000 });
  expect(all[7]?.center.y).toBeCloseTo(1000 + spacing * Math.sqrt(3) * 0.5);
});

it.each([
  [10, 450, 300, 83.33],
  [10, 300, 450, 83.33],
  [12, 450, 300, 83.33],
  [13, 450, 300, 62.5],
  [13, 600, 480, 100],
])('makes %i of them fit into %i by %i', (count, width, height, level) => {
  expect(laidOut(count, width, height).zoomLevel).toBeCloseTo(level, 1);
});

it('shrinks under two fingers at once, and grows by what they part, as far as there is room', () => {
  const bubbles = laidOut(8, 900, 900);
  // One set of bubbles takes all five, so each level builds on the last. They fit steps of the
  // spread divided by 50 and rounded down: -1 gives -1, 49 gives 0, -60 gives -2, and 500 stops at
  // 100.
  const levels = [-1, 49, -60, 100, 500].map((spread) => {
    bubbles.pinch(spread);
    return bubbles.zoomLevel;
  });
  expect(levels).toEqual([99, 99, 97, 99, 100]);
  // Eighty steps down would pass 50, where the zoom has to stop.
  for (let time = 0; time < 80; time++) bubbles.pinch(-1);
  expect(bubbles.zoomLevel).toBe(50);
});

it.each([
  [8, 358, 400],
  [8, 288, 385],
  [12, 288, 385],
  [20, 358, 400],
])('keeps each of %i in reach in %i by %i, wherever they are dragged', (count, width, height) => {
  const bubbles = laidOut(count, width, height);
  const directions = [
    { x: 0, y: 0 },
    { x: -500, y: 0 },
    { x: 500, y: 500 },
    { x: 0, y: -500 },
  ];
  for (const direction of directions) {
    // Drags add up, and each direction starts where the former ended; the first, of zero, checks
    // the layout at rest.
    for (let time = 0; time < 30; time++) bubbles.drag(direction);
    const { all, radius } = bubbles;
    const between = all.flatMap(({ center }, place) =>
      all.slice(place + 1).map((other) => getDistanceBetweenPoints(center, other.center)),
    );
    // At 1 two circles touch, so they may overlap by less than a quarter of their diameter.
    expect(Math.min(...between) / (2 * radius)).toBeGreaterThan(0.75);
    for (const { center } of all) {
      // A centre equals its clamped self only if the whole circle lies inside.
      expect(center.x).toBe(Math.min(Math.max(center.x, radius), width - radius));
      expect(center.y).toBe(Math.min(Math.max(center.y, radius), height - radius));
    }
  }
});
