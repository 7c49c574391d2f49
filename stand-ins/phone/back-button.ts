/** The key F2 stands for the phone's back button: the one thing that the phone answers again and again. */
let listener: (() => void) | undefined;

addEventListener('keydown', ({ key }) => {
  if (key === 'F2') listener?.();
});

export function reportBackPresses(to?: () => void): void {
  listener = to;
}
