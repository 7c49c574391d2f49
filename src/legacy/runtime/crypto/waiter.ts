/** A promise that its owner settles from outside: how legacy pages wait for answers that come to a receiver. */
export interface Waiter<Answer> {
  readonly promise: Promise<Answer>;
  resolve(answer: Answer): void;
  reject(reason?: unknown): void;
}

export function createWaiter<Answer = void>(): Waiter<Answer> {
  let settle!: Omit<Waiter<Answer>, 'promise'>;
  const promise = new Promise<Answer>((resolve, reject) => (settle = { resolve, reject }));
  return { promise, ...settle };
}
