/** The place of the segment that is brought forward, or that none is, or that the wanted one is not there. */
export type Focus = number | 'none' | 'missing';

interface Pose {
  /** The hole, in percent of the radius. */
  readonly cutOut: number;
  /** Degrees from the top at which the first segment begins. */
  readonly rotation: number;
  readonly opacities: readonly number[];
}

/** By so much the ring grows thinner around a segment that is brought forward. */
const shrinkPercent = 0.4;
/** The opacity of the others. */
const shadowAlpha = 0.3;

const sum = (sizes: readonly number[]) => sizes.reduce((total, size) => total + size, 0);

/** The segment in focus has its middle at the top; without one, the first has. */
export function poseOf(sizes: readonly number[], focus: Focus, cutOut: number): Pose {
  const isForward = typeof focus === 'number';
  const top = isForward ? focus : 0;
  const middle = sum(sizes.slice(0, top)) + (sizes[top] ?? 0) / 2;
  return {
    cutOut: isForward ? cutOut + (100 - cutOut) * shrinkPercent : cutOut,
    rotation: (-360 * middle) / (sum(sizes) || 1),
    opacities: sizes.map((_, place) => (focus === 'none' || focus === place ? 1 : shadowAlpha)),
  };
}
