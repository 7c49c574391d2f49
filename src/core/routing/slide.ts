/** Where a screen stands before it comes in. */
const outside = {
  right: 'translateX(100%)',
  left: 'translateX(-100%)',
  below: 'translateY(100%)',
  above: 'translateY(-100%)',
} as const;

export type Side = keyof typeof outside;

/** Comes in with the app's calm speed, and at once for customers who want no movement. */
export const slide = (screen: Element, from: Side): Animation =>
  screen.animate(
    { transform: [outside[from], 'none'] },
    { duration: calm(), easing: 'cubic-bezier(0.2, 0, 0, 1)' },
  );

/** Milliseconds. */
export function calm(): number {
  const time = getComputedStyle(document.documentElement).getPropertyValue('--calm');
  return (parseFloat(time) || 0) * (time.endsWith('ms') ? 1 : 1000);
}
