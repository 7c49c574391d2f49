/*
 * Feeds `allPages` scripted next indexes and checks that it asks once per scripted reply, each
 * time with another start.
 */
import { firstValueFrom, of } from 'rxjs';
import { expect, it } from 'vitest';
import { allPages } from './pages';

it.each<{ list: string; nexts: (string | number | undefined)[] }>([
  { list: 'a single page', nexts: [undefined] },
  { list: 'three pages', nexts: [20, '40', ''] },
  { list: 'its last page, named again', nexts: ['20', '20'] },
  { list: 'an index that has come before', nexts: ['20', '0', '20'] },
])('asks for each page once: $list', async ({ nexts }) => {
  const starts: (string | undefined)[] = [];
  // `push` returns the new length: the first call, with no start, gets `nexts[0]`, the second
  // `nexts[1]`.
  const pages = allPages((start) => of({ nextStartIndex: nexts[starts.push(start) - 1] }));
  expect(await firstValueFrom(pages)).toHaveLength(nexts.length);
  expect(new Set(starts).size).toBe(nexts.length);
});
