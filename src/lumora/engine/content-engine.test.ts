/*
 * Checks blocks, lists and the carousel by drawing them in a page and reading what a customer
 * would see. A test describes its blocks with the builders and has showBlocks draw them; where a
 * source matters it then plays that source, sending records or errors and letting the page settle.
 * It compares the shown texts, or the cells' own values and what they have heard. Steps within a
 * test build on each other, since the state that one record leaves is what the next one meets.
 */
import { TestBed } from '@angular/core/testing';
import { By } from '@angular/platform-browser';
import { of } from 'rxjs';
import { describe, expect, it, vi } from 'vitest';
import { noValue } from '#base/text';
import { CallFailure } from '#core/calls/failure';
import type { Block } from '#core/domains/page';
import { block, fromStore, group, inherited, page, provider, tell, waitingFor } from '../builders';
import { FdmService } from '../stores/fdm-service';
import { Cell, requests, text } from '../testing/sample';
import { showPage } from '../testing/show-page';

/**
 * Blocks name their sources through this one, while showPage hands back a `sample` whose answers
 * and calls a test controls. Tests rename that to `fdm`: under its own name it would hide this
 * constant, and reading it in the same declaration would throw.
 */
const sample = provider('Sample');

async function showBlocks(...blocks: Block[]) {
  const shown = await showPage(page({ blocks }));
  return {
    ...shown,
    // Searches the tree anew at each call, so a cell kept from before an answer can be compared
    // with the one found after it.
    cells: () =>
      shown.fixture.debugElement.queryAll(By.directive(Cell)).map((one) => one.componentInstance as Cell),
    isWaiting: () => shown.element.querySelector('lv-core-shimmer') !== null,
  };
}

describe('a block', () => {
  it('is filled with what the page fixes, maps, names alike and inherits', async () => {
    const { shown } = await showBlocks(
      block('test-cell', { set: { title: text.Hdr_Title } }),
      group({ from: sample.greeting }, (place) => [
        place('test-cell', {}),
        place('test-cell', { set: { title: 'For ' }, map: { note: 'label.of' } }),
      ]),
      block('test-cell', { from: inherited<{ title: string }>() }),
    );
    // In the third cell the fixed title 'For ' wins over the record's, as valuesFor skips fixed
    // names, and the note is read at label.of: 'For nobody'.
    expect(shown()).toEqual(['Your "accounts"', 'Go, nobody', 'For nobody', 'Inherited']);
  });

  it('shows a placeholder, then keeps what later values leave out and tells only of changes', async () => {
    const { shown, answer, isWaiting, cells } = await showBlocks(
      block('test-cell', { from: sample.line, set: { count: 1 } }),
    );
    expect([isWaiting(), shown()]).toEqual([true, []]);
    await answer({ title: 'A', note: '1', payload: { id: 'a' } });
    await answer({ note: '2', payload: { id: 'a' } });
    expect([isWaiting(), shown()]).toEqual([false, ['A2']]);
    // The fixed count is heard alone, before the source has answered. The second payload is
    // another object with the same content, so the last record tells of the note only.
    expect(cells()[0]?.heard).toEqual([
      { count: { previousValue: undefined, currentValue: 1, firstChange: true } },
      expect.objectContaining({ title: { previousValue: '', currentValue: 'A', firstChange: false } }),
      { note: { previousValue: '1', currentValue: '2', firstChange: false } },
    ]);
  });

  it('takes back what the customer changed in a widget when the same value comes again', async () => {
    const { answer, cells } = await showBlocks(block('test-cell', { from: sample.line }));
    await answer({ note: 'off' });
    // Written past the engine, as a customer's switch would be. The next answer equals the one
    // before it, so comparing records alone would find nothing to do and leave 'on'.
    cells().forEach((cell) => (cell.note = 'on'));
    await answer({ note: 'off' });
    expect(cells()[0]?.note).toBe('off');
  });

  it("ends what the customer has switched on in a list's row once its record no longer names it", async () => {
    const { answer, cells } = await showBlocks(block('test-cell', { from: sample.lines }));
    await answer([{ title: 'A' }]);
    const [cell] = cells();
    const off = cell?.note;
    if (cell) cell.note = 'on';
    // This record gives the value that the cell already has. The next one leaves it out, and that
    // must still bring back the default kept in `off`.
    await answer([{ title: 'A', note: 'on' }]);
    await answer([{ title: 'A' }]);
    expect(cell?.note).toBe(off);
  });

  it('keeps a list that comes again as it was, but hands back the latest payload', async () => {
    const { answer, cells } = await showBlocks(block('test-cell', { from: sample.line }));
    // `list` goes out with the first answer and `payload` with the second, so toBe can tell which
    // of two equal objects the cell holds.
    const [list, payload] = [['a'], { id: 'a' }];
    await answer({ note: '1', whitelistedClickEvents: list, payload: { id: 'a' } });
    await answer({ note: '2', whitelistedClickEvents: ['a'], payload });
    expect(cells()[0]?.whitelistedClickEvents).toBe(list);
    expect(cells()[0]?.payload).toBe(payload);
  });

  it("heads a list's sections, and shows the block's failure for an entry that has failed", async () => {
    const error = block('test-cell', { set: { note: ' is not there' } });
    const { shown, answer, element } = await showBlocks(
      block('test-cell', { from: sample.lines, widgetOnFailure: { error } }),
    );
    // An element refuses an empty class name and one with a blank, so these two entries have to
    // become the classes `two` and `names`. The second item takes its title from the record and
    // its note from the failure block.
    await answer([
      { title: 'A', sectionTitle: 'Today', _addClass: ['', 'two names'] },
      { title: 'B', error: true },
    ]);
    expect([element.querySelector('h2')?.textContent?.trim(), ...shown()]).toEqual([
      'Today',
      'A',
      'B is not there',
    ]);
  });

  it('leaves out facts without a value', async () => {
    const { shown, answer } = await showBlocks(block('test-cell', { from: sample.lines, tellsFacts: true }));
    // A goes because its value is present but says nothing. C has no `value` member at all, so it
    // does not count as a fact without one and stays.
    await answer([{ title: 'A', value: noValue }, { title: 'B', value: '1' }, { title: 'C' }]);
    expect(shown()).toEqual(['B', 'C']);
  });

  it('holds back a widget that asks for it until the page has come to rest', async () => {
    const { cells, fixture } = await showBlocks(block('test-cell', {}));
    fixture.componentInstance.arrival.end();
    expect(cells()[0]?.heard.at(-1)).toEqual({
      blockedByEngine: { previousValue: true, currentValue: false, firstChange: false },
    });
  });

  it('checks no other widget when one value changes', async () => {
    const {
      sample: fdm,
      settle,
      cells,
      shown,
    } = await showBlocks(
      block('test-cell', { from: sample.greeting }),
      block('test-cell', { set: { title: 'Other' } }),
    );
    // Watched only from here on, since the checks of the first drawing would count otherwise.
    const checked = vi.spyOn(cells()[1] as Cell, 'lvAfterViewChecked');
    fdm.road.set({ name: 'Ann' });
    await settle();
    expect(shown()).toEqual(['Go, Ann', 'Other']);
    expect(checked).not.toHaveBeenCalled();
  });

  it('lets a widget be its own placeholder', async () => {
    const { answer, cells, isWaiting } = await showBlocks(
      block('test-cell', {
        from: sample.line,
        shimmerStatus: 'shimmer',
        set: { shimmerProps: waitingFor('title') },
      }),
    );
    // Taken before the answer and examined after it: the same instance has to turn from
    // placeholder into content, not give way to a new one.
    const [cell] = cells();
    expect([isWaiting(), cell?.shimmerStatus]).toEqual([false, 'shimmer']);
    await answer({ title: 'A' });
    expect(cell).toMatchObject({ title: 'A', shimmerStatus: undefined, shimmerProps: undefined });
  });

  // With null the content is 'off', while the other three are bound records whose own instructions
  // hide the row or the widget. Either way the placeholder has to go as well.
  it.each([
    [null],
    [{ title: 'A', disableComponent: true }],
    [{ title: 'A', dropWidget: true }],
    [{ title: 'A', hiddenConfig: { widget0: true } }],
  ])('does not show for %j', async (value) => {
    const { shown, answer, isWaiting } = await showBlocks(block('test-cell', { from: sample.line }));
    await answer(value);
    expect([isWaiting(), shown()]).toEqual([false, []]);
  });

  it('leaves a widget in sight that refuses the taps by itself', async () => {
    const { shown, answer, cells } = await showBlocks(block('test-cell', { from: sample.line }));
    await answer({ title: 'A' });
    // The flag has to be on the cell before the disabling record arrives; without it, such a
    // record hides the cell, as in the cases above.
    cells().forEach((cell) => Object.assign(cell, { staysWhenDisabled: true }));
    await answer({ title: 'B', disableComponent: true });
    expect(shown()).toEqual(['B']);
  });

  it('shows only while its guard says so, and not at all when that fails', async () => {
    const {
      shown,
      answer,
      settle,
      sample: fdm,
    } = await showBlocks(block('test-cell', { when: sample.isOffered, set: { title: 'A' } }));
    expect(shown()).toEqual([]);
    await answer(true);
    expect(shown()).toEqual(['A']);
    // contentOf reads a failed guard as false, so the block just goes, without the offer to try
    // again that a failed source brings.
    fdm.answers.error(new CallFailure(500, ''));
    await settle();
    expect(shown()).toEqual([]);
  });

  it('says that its source has failed and offers to try again, unless the page has a block for it', async () => {
    const widgetOnFailure = { CLOSED: block('test-cell', { set: { title: 'Closed today' } }) };
    const {
      shown,
      settle,
      tap,
      sample: fdm,
    } = await showBlocks(
      block('test-cell', { from: sample.line }),
      block('test-cell', { from: sample.line, widgetOnFailure }),
    );
    // Both blocks get the same failure. Its code matches a template of the second block only, so
    // the first falls back to the offer.
    fdm.answers.error(new CallFailure(400, '{"code":"CLOSED"}'));
    await settle();
    expect(shown()).toEqual(['Try again', 'Closed today']);
    // A subject that has failed passes its error on to every later subscriber, so the new try
    // needs another source to succeed.
    vi.spyOn(fdm, 'line').mockReturnValue(of({ title: 'A', payload: { id: 'a' } }));
    await tap();
    expect(shown()).toEqual(['A', 'Closed today']);
  });

  it('gives way to a template when its values ask for it, until they come again', async () => {
    const widgetOnFailure = { CLOSED: block('test-cell', { set: { title: 'Closed today' } }) };
    const { shown, answer } = await showBlocks(block('test-cell', { from: sample.line, widgetOnFailure }));
    // Unlike an error, this record leaves the source's stream open, which is why the next answer
    // can bring the widget back.
    await answer({ statusCode: 1, template: 'CLOSED' });
    expect(shown()).toEqual(['Closed today']);
    await answer({ statusCode: 0, title: 'A' });
    expect(shown()).toEqual(['A']);
  });

  it('stops listening when it goes, and tells its provider once', async () => {
    const { fixture, sample: fdm } = await showBlocks(
      block('test-cell', { from: sample.line, destroy: sample.note }),
    );
    fixture.destroy();
    // `observed` would stay true if a subscription were left behind, and a second call on leaving
    // would make `calls` longer.
    expect([fdm.answers.observed, fdm.calls]).toEqual([false, [[], []]]);
  });
});

describe('a list', () => {
  it('rebinds its rows in place, and leaves nothing of the item before', async () => {
    const { shown, answer, cells } = await showBlocks(block('test-cell', { from: sample.lines }));
    // D and E take over the rows of A and B. A note left behind would show as 'D!', and a class
    // left behind would keep E out of sight.
    await answer([{ title: 'A', note: '!' }, { title: 'B', _addClass: ['d-none'] }, { title: 'C' }]);
    expect(shown()).toEqual(['A!', 'C']);
    const [first] = cells();
    await answer([{ title: 'D' }, { title: 'E' }]);
    expect(shown()).toEqual(['D', 'E']);
    expect(cells()[0]).toBe(first);
  });

  it('draws a long one piece by piece, and follows when it changes', async () => {
    const { shown, answer } = await showBlocks(block('test-cell', { from: sample.lines }));
    // The list first shrinks, then outgrows its first length. Each title carries the length, as in
    // 0/23 and 0/12, so a row left from an earlier list cannot pass for a new one.
    for (const length of [23, 12, 31]) {
      const titles = Array.from({ length }, (_, index) => `${index}/${length}`);
      await answer(titles.map((title) => ({ title })));
      await vi.waitFor(() => expect(shown()).toEqual(titles));
    }
  });

  it('is known to grow until all of it is drawn', async () => {
    const { answer, element } = await showBlocks(block('test-cell', { from: sample.lines }));
    const isGrowing = () => element.querySelector('lumora-list-view')?.matches('.growing');
    // Not awaited yet, because the mark can be gone once the page has settled; it has to be looked
    // for while the rows are still being drawn.
    const answered = answer(Array.from({ length: 14 }, () => ({ title: 'Clause' })));
    await Promise.resolve();
    expect(isGrowing()).toBe(true);
    await answered;
    await vi.waitFor(() => expect(isGrowing()).toBe(false));
  });

  it('keeps to its display sequence, and can wait for its first item', async () => {
    const { shown, answer, isWaiting } = await showBlocks(
      block('test-cell', { from: sample.lines, displaySequence: ['A', 'B'], shimmerOnEmpty: true }),
    );
    await answer([]);
    expect(isWaiting()).toBe(true);
    // The type is the title's first letter. A comes before B as the sequence says, B1 and B2 keep
    // their order from the source, and C1 falls out because no place names its type.
    await answer(['B1', 'A1', 'C1', 'B2'].map((title) => ({ title, type: title[0] })));
    expect(shown()).toEqual(['A1', 'B1', 'B2']);
  });

  it('comes from the store, and is not rebound for a change elsewhere in it', async () => {
    const from = fromStore('testShelf', 'lines', { dispatch: [['fetchAction']], until: 'title' });
    const { shown, settle, isWaiting, fixture } = await showBlocks(block('test-cell', { from }));
    const store = TestBed.inject(FdmService);
    // The first item has no title, which is what the block waits for, so a list that is not empty
    // still leaves the placeholder up.
    store.dispatch('testShelf', 'fetchedAction', [{ payload: { id: 'a' } }]);
    await settle();
    expect(isWaiting()).toBe(true);
    requests.next([{ title: 'A', payload: { id: 'a' } }]);
    await settle();
    expect(shown()).toEqual(['A']);

    const bound = vi.spyOn(fixture.componentInstance, 'widgetBound');
    // First the same content in new objects, then a change outside the block's `lines`. The
    // store's values are compared by content, so neither should bind the widget again.
    store.dispatch('testShelf', 'fetchedAction', [{ title: 'A', payload: { id: 'a' } }]);
    store.dispatch('testShelf', 'addAction', 1);
    await settle();
    expect(bound).not.toHaveBeenCalled();
  });
});

it('starts a carousel at the selected slide, and asks only for the one where the customer rests', async () => {
  const {
    element,
    answer,
    sample: fdm,
  } = await showBlocks(
    block('test-cell', {
      from: sample.lines,
      viewmode: 'horizontal-view',
      slide: sample.slide,
      indexChange: tell(sample.note),
      swiper: { sitecatalystOption: { methodName: 'Sample:tag' } },
    }),
  );
  const tag = vi.spyOn(fdm, 'tag');
  // In place before the list arrives, since the slide selected at the start is asked for at once.
  const slide = vi
    .spyOn(fdm, 'slide')
    .mockImplementation(({ currentIndex }) => of({ note: `+${currentIndex}` }));
  // Slides out of turn are hidden from screen readers, so this finds the current one alone.
  const spoken = () =>
    [...element.querySelectorAll('test-cell:not([aria-hidden])')].map((one) => one.textContent);
  await answer([...'ABCDEFGHI'].map((title) => ({ title, isSelected: title === 'B' })));
  expect(spoken()).toEqual(['B+1']);

  for (const label of ['Slide 5 of 9', 'Slide 7 of 9']) {
    element.querySelector<HTMLElement>(`[aria-label="${label}"]`)?.click();
    // Lets the page react to the click but stays far below the 200 milliseconds of rest, so slide
    // 5 is passed over. Labels count from 1: slide 7 is index 6.
    await new Promise((resolve) => setTimeout(resolve));
  }
  await vi.waitFor(() => expect(spoken()).toEqual(['G+6']));
  // Once for index 1 at the start and once for index 6; index 4 is never asked for.
  expect(slide).toHaveBeenCalledTimes(2);
  expect(fdm.calls.slice(1)).toEqual([[{ type: 'indexChange', payload: 6 }]]);
  expect(tag.mock.calls).toEqual([[{ index: 6 }, undefined]]);
});
