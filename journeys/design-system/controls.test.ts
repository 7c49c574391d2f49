/*
 * Works the controls that are tapped, dragged or swiped, from checkboxes to a map, and compares
 * the reports they send to their host. Two helpers serve the tests: one drags the mouse between
 * two shares of an element's width, the other gives the latest report. Reports are mostly polled
 * because they can come after the act. Where a control leaves the decision to its host, the test
 * also checks that nothing has moved by itself.
 */
import type { Locator } from 'playwright-core';
import { expect, it } from 'vitest';
import { openSample, reportsOf } from '../support/samples';

/** Drags the mouse over the element, between two shares of its width. */
async function drag(element: Locator, from: number, to: number): Promise<void> {
  // The box is measured against the window, in which the mouse moves too, so the element has to be
  // in view first. An element without a box would count as zeros, and the drag would not leave the
  // corner.
  await element.scrollIntoViewIfNeeded();
  const { x, y, width, height } = (await element.boundingBox()) ?? { x: 0, y: 0, width: 0, height: 0 };
  const { mouse } = element.page();
  await mouse.move(x + from * width, y + height / 2);
  await mouse.down();
  // Five steps give the control moves on the way and not just the end. From 0.2 to 0.6 of 300
  // pixels, the mouse goes from 60 to 180.
  await mouse.move(x + to * width, y + height / 2, { steps: 5 });
  await mouse.up();
}

const lastReport = async (sample: Locator) => (await reportsOf(sample)).at(-1);

it('reports a tick once, whether a finger or a key made it', async () => {
  const sample = await openSample('checkbox', 'With its text');
  await sample.getByText('I have read').tap();
  await expect.poll(() => reportsOf(sample)).toHaveLength(1);
  // Asking for a ticked box waits until the tap has worked, so the key takes the tick away and
  // does not race with it.
  await sample.getByRole('checkbox', { checked: true }).press('Space');
  await expect
    .poll(async () => (await reportsOf(sample)).map((report) => report.replace(/ .*"checked"/, '')))
    .toEqual(['checkboxResultTouch:true}]', 'checkboxResult:false}]']);
});

it('leaves a card as it is until its host agrees', async () => {
  const sample = await openSample('checkbox', 'Cards');
  await sample.getByText('24 months').tap();
  await expect.poll(() => reportsOf(sample)).toEqual(['valueChanged {"value":"24","checked":true}']);
  expect(await sample.getByRole('checkbox', { name: '24 months' }).isChecked()).toBe(false);
});

it('tells a chip that was chosen from the start from one that is tapped', async () => {
  const sample = await openSample('chips', 'One of them');
  await sample.getByRole('button', { name: '1 year' }).tap();
  // The chip chosen beforehand reports itself without a tap, and `defaultSelected` is what sets it
  // apart.
  await expect
    .poll(() => reportsOf(sample))
    .toEqual([
      'selectionUpdated {"clickedItem":"1 month","selected":true,"defaultSelected":true}',
      'selectionUpdated {"clickedItem":"1 year","selected":true,"defaultSelected":false}',
    ]);
});

it('moves a slider by a tap and by keys, and says the amount', async () => {
  const sample = await openSample('slider', 'Amount');
  await sample.locator('.area').tap();
  await sample.getByRole('slider').press('ArrowRight');
  // The tap in the middle gives 6000 and the arrow adds a step of 500. Both send the change and
  // then the end of the slide.
  await expect
    .poll(() => reportsOf(sample))
    .toEqual([
      'valueChangedEmitter 6000',
      'rangeSlideEndEmitter 6000',
      'valueChangedEmitter 6500',
      'rangeSlideEndEmitter 6500',
    ]);
  // Any one sign may stand between the thousands.
  expect(await sample.getByRole('slider').getAttribute('aria-valuetext')).toMatch(/^\$6\D500$/);
});

it('holds a dragged handle at what is available', async () => {
  const sample = await openSample('slider', 'Not all is available');
  // This drag starts in the part that is not available, so it moves nothing. The next one takes
  // hold further left and goes on to 0.95, but the value stops at 60.
  await drag(sample.locator('.area'), 0.9, 0.5);
  expect(await reportsOf(sample)).toEqual([]);
  await drag(sample.locator('.area'), 0.23, 0.95);
  await expect.poll(() => lastReport(sample)).toBe('rangeSlideEndEmitter 60');
});

it('closes a dropdown on a choice and on Escape, with the focus back on its head', async () => {
  const sample = await openSample('dropdown', 'Head and list');
  const head = sample.getByRole('button');
  await head.tap();
  await sample.getByText('Rent').tap();
  // Looking for a head that is not expanded waits for the choice to have closed the list. Enter
  // then opens it by key.
  await sample.getByRole('button', { name: 'Rent', expanded: false }).press('Enter');
  await sample.getByRole('checkbox', { name: 'Rent', checked: true }).press('Escape');
  await expect.poll(() => head.getAttribute('aria-expanded')).toBe('false');
  expect(await head.evaluate((button) => button === document.activeElement)).toBe(true);
});

it('turns a carousel by button and swipe, and keeps the slide while it is hidden', async () => {
  const sample = await openSample('carousel', 'Two at once, with buttons');
  const active = () => sample.locator('.swiper-slide-active').textContent();
  await sample.getByRole('button', { name: 'Next slide' }).tap();
  await expect.poll(active).toBe('Kyoto');
  // The slides are still moving after the button. The swipe waits for their animations to finish,
  // so that it starts from a slide at rest.
  await sample
    .locator('.swiper-wrapper')
    .evaluate((slides) => Promise.all(slides.getAnimations().map(({ finished }) => finished)));
  await drag(sample.locator('.swiper'), 0.9, 0.4);
  await expect.poll(active).toBe('Cusco');
  for (const name of ['Hide', 'Show']) await sample.getByRole('button', { name }).tap();
  await expect.poll(active).toBe('Cusco');
});

it.each([
  ['Open', ['strokeBegan undefined', 'signatureChanged "data:image/png']],
  ['Locked', []],
])('takes a signature only on a pad that is open: %s', async (caption, reports) => {
  const sample = await openSample('signature-pad', caption);
  await drag(sample.locator('canvas[width]'), 0.2, 0.6);
  // What follows the semicolon is the picture itself, which is cut off: a drawn line is proved by
  // the start of the data. A locked pad reports nothing at all.
  await expect
    .poll(async () => (await reportsOf(sample)).map((report) => report.split(';')[0]))
    .toEqual(reports);
});

it('hands a tapped marker back as it was given', async () => {
  const sample = await openSample('map', 'Fitted to its markers');
  await sample.getByRole('button', { name: 'Harbour branch' }).tap();
  await expect
    .poll(() => reportsOf(sample))
    .toEqual(['markerClick {"lat":1.2839,"lng":103.8515,"label":"Harbour branch"}']);
});

it('offers the days of one year at a time, from the one that is chosen', async () => {
  const sample = await openSample('retail-date-picker', 'Over years');
  await sample.getByRole('button', { name: 'Choose a day' }).tap();
  await sample.getByRole('button', { name: '30 November 2028', pressed: true }).waitFor();
  await sample.getByRole('tab', { name: '2047' }).tap();
  // This day cannot be chosen, so the tap has to be forced. That the 15th is the only report shows
  // that it had no effect.
  await sample.getByRole('button', { name: '16 February 2047' }).tap({ force: true });
  await sample.getByRole('button', { name: '15 February 2047' }).tap();
  await expect.poll(() => reportsOf(sample)).toEqual(['selectedDate "2047-02-15"']);
});
