import type { State } from '../../primitives/core/uiux-base';

/** How one element loads. */
export interface Loading {
  /** The element shows although it has no content yet. */
  readonly enabled?: boolean;
  readonly shimmerState?: State;
}

/**
 * Without a rule an element is in the state of its record. "enabled": only while the record is. "gated": the same, and
 * then it either shimmers or not. "content-first": it stops as soon as it has content.
 */
export type LoadingRule = 'enabled' | 'gated' | 'content-first';

/** Zero is something to show; an empty list is not. */
export const hasContent = (content: unknown): boolean =>
  Array.isArray(content) ? content.length > 0 : Boolean(content) || content === 0;

export function stateOf(
  loading: Loading | undefined,
  content: unknown,
  rule?: LoadingRule
): State | undefined {
  if (rule === 'gated') return loading?.enabled && loading.shimmerState === 'shimmer' ? 'shimmer' : 'normal';
  if (rule === 'enabled' && !loading?.enabled) return undefined;
  return rule === 'content-first' && hasContent(content) ? 'normal' : loading?.shimmerState;
}

/** The `shimmerProps` of a widget whose data has not come. */
export const waitingFor = (...keys: string[]) =>
  Object.fromEntries(keys.map((key) => [key, { enabled: true, shimmerState: 'shimmer' }]));
