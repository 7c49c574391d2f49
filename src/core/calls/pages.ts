import { defer, EMPTY, expand, type Observable, toArray } from 'rxjs';

/** Where a list goes on. Some replies write it as a number. */
type Start = string | number | null;

/** Asks for one page after another until none follows. An index that comes again would bring the same page for ever. */
export const allPages = <Page extends { readonly nextStartIndex?: Start }>(
  ask: (start?: string) => Observable<Page>,
): Observable<readonly Page[]> =>
  defer(() => {
    const asked = new Set<string>();
    return ask().pipe(
      expand(({ nextStartIndex }) => {
        const next = String(nextStartIndex ?? '');
        if (!next || asked.has(next)) return EMPTY;
        asked.add(next);
        return ask(next);
      }),
      toArray(),
    );
  });
