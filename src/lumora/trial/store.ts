/*
 * Holds one notice, undefined at first: `fetchAction` waits 600 ms and then emits `fetchedAction`,
 * whose reducer puts the title into the state.
 */
import { map, timer } from 'rxjs';
import { defineSlice } from '#core/domains/domain';

interface Notice {
  readonly title: string;
}

export const notices = defineSlice({
  first: { notice: undefined as Notice | undefined },
  reducers: { fetchedAction: (_, notice: Notice) => ({ notice }) },
  effects: {
    fetchAction: () =>
      timer(600).pipe(
        map(() => ({ action: 'fetchedAction', payload: { title: 'Your statement is ready' } })),
      ),
  },
});
