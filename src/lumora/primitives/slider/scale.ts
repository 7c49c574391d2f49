import { percentOf } from '../core/percent';

/** What a slider's track stands for. */
export interface Scale {
  readonly min: number;
  readonly max: number;
  /** The highest value that the customer may reach. */
  readonly available: number;
  /** 0: any value. */
  readonly step: number;
}

/** In floating point 0.29 / 0.01 is a little less than 29. */
const tolerance = 1e-9;

const inCents = (value: number) => Math.round(value * 100) / 100;

/** Where the value lies on the track. A track without length keeps its handle at 1 percent. */
export const percentageOf = (value: number, { min, max }: Scale): number =>
  max > min ? percentOf(((value - min) / (max - min)) * 100) : 1;

/** The value at this place, lowered to a whole step. */
export function valueAt(percentage: number, scale: Scale): number {
  const { min, max, available, step } = scale;
  if (percentage >= percentageOf(available, scale)) return inCents(available);
  const raw = (percentage / 100) * Math.max(max - min, 0);
  return inCents(min + (step > 0 ? Math.floor(raw / step + tolerance) * step : raw));
}

/** Keys move by steps, or by hundredths where there are none. */
const stride = ({ min, max, step }: Scale) => step || Math.max((max - min) / 100, 0.01);

/** How many presses of a key lead to the value. The last may be a short one. */
export const stopOf = (value: number, scale: Scale): number =>
  Math.max(Math.ceil((value - scale.min) / stride(scale) - tolerance), 0);

export const valueOfStop = (stop: number, scale: Scale): number =>
  inCents(Math.min(scale.min + stop * stride(scale), scale.available));
