export type Transition = 'slide' | 'fade' | 'flip' | 'none';
export type Direction = 'forward' | 'reverse';

/** Cuts the transition in progress short, if there is one. */
let finish = () => {};

/**
 * Moves one page or panel out and another in. Only looks: both stand where they belong before it starts. The
 * style sheet says how the classes move, so nothing moves where the customer asked for calm.
 */
export function playTransition(
  entering: Element,
  leaving: Element,
  transition: Exclude<Transition, 'none'>,
  direction: Direction,
): Promise<void> {
  finish();
  return new Promise((resolve) => {
    const shared = direction === 'reverse' ? [transition, 'reverse'] : [transition];
    entering.classList.add(...shared, 'in');
    leaving.classList.add(...shared, 'out');

    const end = () => {
      if (finish !== end) return;
      finish = () => {};
      entering.classList.remove(...shared, 'in');
      leaving.classList.remove(...shared, 'out');
      resolve();
    };
    finish = end;
    const moves = [entering, leaving].flatMap((element) => element.getAnimations());
    void Promise.allSettled(moves.map((move) => move.finished)).then(end);
  });
}
