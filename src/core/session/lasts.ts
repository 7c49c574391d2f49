import { perSession } from '#base/session';

/**
 * Says for how long a service keeps what a field holds. The linter lets no field that can change do without it.
 *
 *     @Lasts('session') selectedCard?: Card = undefined;
 *     @Lasts('page') private locale = 'en';
 *
 * "session": the next customer finds the field's first value again. That must be a plain one: lists, records and
 * streams are made anew by `perSession`. "page": it says nothing of any customer.
 */
export const Lasts =
  (span: 'session' | 'page') =>
  (prototype: object, field: string): void => {
    if (span === 'page') return;
    Object.defineProperty(prototype, field, {
      // Hears the field's initialiser only: from then on the service has a property of its own.
      set(this: object, first: unknown) {
        const held = perSession(() => ({ value: first }));
        Object.defineProperty(this, field, {
          enumerable: true,
          configurable: true,
          get: () => held().value,
          set: (value: unknown) => (held().value = value),
        });
      },
    });
  };
