/** Where a screen or a picture stands before it comes in, or after it has left. */
export const outside = {
  right: 'translateX(100%)',
  left: 'translateX(-100%)',
  below: 'translateY(100%)',
  above: 'translateY(-100%)',
} as const;

export type Side = keyof typeof outside;

/** Moves with the app's calm speed, and not at all for customers who want no movement. */
export const slide = (element: Element, from: string, to: string): Animation =>
  element.animate({ transform: [from, to] }, { duration: calm(), easing: 'cubic-bezier(0.2, 0, 0, 1)' });

/** Milliseconds. */
export function calm(): number {
  const time = getComputedStyle(document.documentElement).getPropertyValue('--calm');
  return (parseFloat(time) || 0) * (time.endsWith('ms') ? 1 : 1000);
}
