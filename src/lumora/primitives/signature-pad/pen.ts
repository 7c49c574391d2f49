/**
 * Filters a page's loose record down to the settings a pen can take. Each entry is looked up by
 * name and kept only if its test passes, so a missing config gives an empty object.
 */
export interface Pen {
  readonly dotSize?: number;
  readonly minWidth?: number;
  readonly maxWidth?: number;
  readonly throttle?: number;
  readonly velocityFilterWeight?: number;
  readonly backgroundColor?: string;
  readonly penColor?: string;
}

/**
 * Zero passes; negative numbers, NaN and numbers written as texts do not.
 */
const isMeasure = (value: unknown) => typeof value === 'number' && value >= 0;

const tests: Record<keyof Pen, (value: unknown) => boolean> = {
  dotSize: Boolean,
  backgroundColor: Boolean,
  penColor: Boolean,
  minWidth: isMeasure,
  maxWidth: isMeasure,
  throttle: isMeasure,
  velocityFilterWeight: isMeasure,
};

/** The settings of a page's record that a pen can take. */
export const usableSettings = (config: Pen | undefined): Pen =>
  Object.fromEntries(
    Object.entries(config ?? {}).filter(([name, value]) => tests[name as keyof Pen]?.(value)),
  );
