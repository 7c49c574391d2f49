/*
 * Places the card, acts on it as a customer would and compares what it reports. A table covers
 * single taps, while the zoom tests drive the icons and pointer events and read the scale from the
 * picture's inline style. Each report starts with the event type, followed by its payload.
 */
import { describe, expect, it, vi } from 'vitest';
import { hooked, place } from '../../testing/place';
import { ImageLabelGroupV2 } from './image-label-group-v2';

type Fields = Partial<ImageLabelGroupV2>;

// Each row gives the inputs, the part to tap and the event types expected. An empty whitelist
// silences the icon, a disabled actionButton wins over the page's button, and actionButtonState in
// turn overrides the state in the record.
it.each<[Fields, string, string[]]>([
  [{ icon: 'c-close' }, hooked('ldr1'), ['closeIconClicked']],
  [{ icon: 'c-close', whitelistedClickEvents: [] }, hooked('ldr1'), []],
  [{ subBtnText: 'Save', subImgSrc: 'without-a-size.png' }, 'button', ['subButtonClicked']],
  [{ actionButtonConfig: { text: 'Go' } }, 'button', ['buttonClicked']],
  [{ actionButtonConfig: { text: 'Go' }, actionButton: { text: 'Wait', state: 'disabled' } }, 'button', []],
  [
    { actionButton: { text: 'Go', state: 'disabled' }, actionButtonState: 'active' },
    'button',
    ['buttonClicked'],
  ],
  [{ checkboxInputs: {} }, 'input', ['checkboxChanged']],
])('with %j, a tap on %s reports %j', (fields, selector, types) => {
  const { tap, reported } = place(ImageLabelGroupV2, fields);
  tap(selector);
  expect(reported.map(([type]) => type)).toEqual(types);
});

describe('the zoom', () => {
  function viewer() {
    const card = place(ImageLabelGroupV2, { variation: 'imageZoom', imgSrc: 'cheque.png' });
    const image = card.find('.wrapper > div') as HTMLElement;
    const finger = (type: string, pointerId: number, clientX = 0) =>
      image.dispatchEvent(new PointerEvent(`pointer${type}`, { pointerId, clientX }));
    const press = (...names: string[]) => names.forEach((name) => card.tap(`[aria-label="${name}"]`));
    return { ...card, finger, press, scale: () => image.style.transform };
  }

  it('stays between 1 and 4, tells which icons rest, and outlasts its variation', () => {
    const { press, give, scale, reported } = viewer();
    give({ variation: 'card' });
    press('Zoom out', 'Zoom in', 'Zoom in', 'Zoom in', 'Zoom in');
    expect(scale()).toBe('scale(4)');
    press('Reset zoom');
    // One digit per icon in the order zoom out, zoom in, reset, with 1 for resting. The first tap
    // at scale 1 and the last at 4 report nothing, so four reports remain: for 2, 3, 4 and back to
    // 1.
    const resting = reported.map(([, icons]) =>
      (icons as { isDisabled: boolean }[]).map((icon) => Number(icon.isDisabled)).join('')
    );
    expect(resting).toEqual(['000', '000', '010', '101']);
  });

  it('follows exactly two fingers, from their second move', () => {
    const { finger, reported, scale } = viewer();
    // Finger 1 stays at 0, so the move to 50 just stores a distance and the move to 60 adds one
    // step of 1/16. The later calls add nothing: first three fingers are down, then one.
    const spread = () => [50, 60].forEach((x) => finger('move', 2, x));
    finger('down', 1);
    finger('down', 2, 40);
    spread();
    finger('down', 3);
    spread();
    finger('up', 3);
    finger('cancel', 1);
    spread();
    expect([reported.length, scale()]).toEqual([1, 'scale(1.0625)']);
  });

  it('goes back to the left edge after zooming out, unless the customer zooms in again', () => {
    vi.useFakeTimers();
    const { press, find } = viewer();
    const box = find('.wrapper') as HTMLElement;
    const scrolledAfter = (...names: string[]) => {
      press(...names);
      // Set after the taps, because zooming in scrolls the box to its middle at once.
      box.scrollLeft = 80;
      vi.advanceTimersByTime(300);
      return box.scrollLeft;
    };
    expect([scrolledAfter('Zoom in', 'Zoom out', 'Zoom in'), scrolledAfter('Zoom out')]).toEqual([80, 0]);
    vi.useRealTimers();
  });
});

it('takes the button of a first-generation page', () => {
  // The button comes in as actionButtonConf and its label under actionButton, and the two still
  // meet.
  const { tap, reported } = place(ImageLabelGroupV2, {
    actionButtonConf: { text: 'Apply' },
    a11yUIUXAria: { actionButton: { ariaLabel: 'Apply for the card' } },
    payload: 2,
  });
  tap('[aria-label="Apply for the card"]');
  expect(reported).toEqual([['buttonClicked', 2]]);
});
