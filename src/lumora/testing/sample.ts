/** A widget, a provider and a slice as small as can be, for the tests of the engine. */
import { Component, Input } from '@angular/core';
import { map, type Observable, of, Subject, take } from 'rxjs';
import type { Heard } from '#base/words';
import { defineSlice } from '#core/domains/domain';
import type { PageDocument } from '#core/domains/page';
import { textsIn } from '../metadata/placeholders';
import type { Changes } from '../primitives/core/changes';
import type { Entry, Tap, Upload } from '../providers/calls';
import { LumoraProviderBase } from '../providers/provider-base';
import { LumoraWidgetBase } from '../widgets/core/widget-base';

/**
 * Serves twice: `text` is made from it for the provider, and `shelf` answers it as the slice's
 * content.
 */
const content = { sample: { Hdr_Title: 'Your "accounts"', Btn_Go: 'Go' } };
export const text = textsIn('test', content)('sample');

/**
 * Its one button shows title and note run together, so a test can read both inputs from the
 * button's text; `count` is not drawn.
 */
@Component({
  selector: 'test-cell',
  template: `<button type="button" (click)="choose()">{{ title }}{{ note }}</button>`,
})
export class Cell extends LumoraWidgetBase<'itemClicked'> {
  @Input() title = '';
  @Input() note = '';
  @Input() count?: number;
  blockedByEngine = false;
  readonly heard: Changes[] = [];

  /**
   * Keeps each set of changes in the order of the calls, so a test can check what was passed and
   * how often.
   */
  override lvDataChange(changes: Changes): void {
    this.heard.push(changes);
  }

  protected choose(): void {
    this.events.emit({ type: 'itemClicked', payload: this.payload });
  }
}

export interface Line {
  readonly title?: string;
  readonly note?: string;
  readonly payload: { readonly id: string };
  /**
   * Lets a line carry further keys of any type, as long as they begin with an underscore.
   */
  readonly [instruction: `_${string}`]: unknown;
}

/** Answers whatever a test pushes into `answers`, and notes how it was called. */
export class SampleFdm extends LumoraProviderBase {
  readonly text = this.texts(text);
  /**
   * The function makes a fresh start value, so a name set in one session is 'nobody' again in the
   * next.
   */
  readonly road = this.pageRoad(() => ({ name: 'nobody' }));
  /**
   * One subject for all waiting calls: a pushed value reaches whichever are subscribed at that
   * moment, and is not replayed to later ones. Call first, then push.
   */
  readonly answers = new Subject<unknown>();
  readonly calls: unknown[][] = [];

  greeting() {
    return this.road.live(({ name }) => ({
      title: `${this.text.Btn_Go}, ${name}`,
      label: { of: name },
      size: 1,
    }));
  }

  line = () => this.wait<Line>();
  lines = () => this.wait<readonly Line[]>();
  slide = (slide: { currentIndex: number }) => this.wait<{ note: string }>(slide);
  isOffered = () => this.wait<boolean>();
  excluded = () => ({ exclusionIds: ['extra'] as const });
  /**
   * The rest parameter records the arguments as they came: a call with none notes `[]`, not
   * `[undefined]`.
   */
  pay = (...given: [tap: Tap<{ id: string }>]) =>
    this.wait<'paid' | { key: 'more'; args: { id: string } }>(...given);
  decide = () => this.wait<'yes' | 'no'>();
  hear = () => this.wait<Heard<'yes' | 'no'>>();
  admit = (entry: Entry) => this.wait<'yes' | 'no'>(entry);
  take = (upload: Upload) => this.wait<'yes'>(upload.files);
  parameters = () => this.wait<{ id: string }>();
  tag = (payload: { id: string }) => ({ overwriteData: { page: { pageName: payload.id } }, action: 'tap' });

  note(...given: [tap?: object]): void {
    this.calls.push(given);
  }

  /**
   * Notes the call when it is made, even if nobody subscribes. `Answer` is only a cast, so the
   * test itself must push values of the right shape.
   */
  private wait<Answer>(...given: unknown[]): Observable<Answer> {
    this.calls.push(given);
    return this.answers as Observable<Answer>;
  }
}

/**
 * Belongs to the module, not to a session or a test bed, so ending a session does not complete it.
 */
export const requests = new Subject<readonly Line[]>();

export const shelf = defineSlice({
  first: { count: 0, lines: undefined as readonly Line[] | undefined },
  reducers: {
    addAction: (state, by: number) => ({ ...state, count: state.count + by }),
    fetchedAction: (state, lines: readonly Line[]) => ({ ...state, lines }),
  },
  effects: {
    fetchAction: () =>
      requests.pipe(
        take(1),
        map((payload) => ({ action: 'fetchedAction', payload })),
      ),
  },
  content: () => of(content),
});

/**
 * Merges the samples into the app's own name types, so that `dispatch('testShelf', 'addAction',
 * 1)` is checked like a call for a real slice.
 */
declare module '#core/domains/names' {
  interface Widgets {
    'test-cell': Cell;
  }
  interface Providers {
    Sample: SampleFdm;
  }
  interface Slices {
    testShelf: typeof shelf;
  }
  interface Pages extends Record<'test-first' | 'test-second', PageDocument> {}
}
